"""Writes a table in the form that src/app/game/data/DataTable.h describes, one row a line."""
import json
import os

DATA = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "res", "data")


def compact(value):
    return json.dumps(value, ensure_ascii=False, separators=(",", ":"))


def write(name, rows, split=None):
    """Rows are dictionaries. They become blocks, each with the columns that it needs; `split` tells a row's block."""
    blocks = {}
    for row in rows:
        blocks.setdefault(split(row) if split else 0, []).append(row)
    texts = []
    for rows in blocks.values():
        columns = list(dict.fromkeys(key for row in rows for key in row))
        kinds = {key: type(value) for row in rows for key, value in row.items()}
        lines = (compact([row.get(column, kinds[column]()) for column in columns]) for row in rows)
        texts.append('{"columns": %s,\n "rows": [\n%s\n]}' % (json.dumps(columns), ",\n".join(lines)))
    save(name, "[" + ",\n".join(texts) + "]")


def write_lists(name, rows):
    """Rows are lists of values in the order of the fields."""
    save(name, "[\n" + ",\n".join(map(compact, rows)) + "\n]")


def save(name, text):
    with open(os.path.join(DATA, name + ".json"), "w", encoding="utf-8") as file:
        file.write(text + "\n")
