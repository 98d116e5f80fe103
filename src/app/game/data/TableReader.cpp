/*
 * Reads a JSON table row by row and hands its values over as typed fields. The constructor loads
 * the text and settles where the rows lie; then nextRow moves to a row, enter works out how that
 * row is laid out, find fetches a field's value and read converts it. Rows may be objects, or
 * lists in the order of the fields or of a "columns" list. Wrong data throws a std::runtime_error
 * that names the table.
 */
#include "app/game/data/TableReader.h"

#include <fstream>
#include <stdexcept>
#include <utility>

namespace data {

namespace {

std::optional<std::string> readBelowWorkingDirectory(const std::string &table) {
    std::ifstream file("res/data/" + table + ".json", std::ios::binary);
    if (!file) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

TableSource &source() {
    // Built at the first call, so it is ready even for a table read during static initialisation.
    static TableSource source = readBelowWorkingDirectory;
    return source;
}

std::string load(const std::string &table) {
    if (std::optional<std::string> text = source()(table)) return std::move(*text);
    throw std::runtime_error("res/data/" + table + ".json: there is no such file");
}

}  // namespace

TableSource setTableSource(TableSource replacement) {
    // Affects only readers constructed afterwards, since each loads its text in its constructor.
    // The former source is returned so that the caller can put it back.
    return std::exchange(source(), std::move(replacement));
}

FieldNames::FieldNames(std::string_view text) {
    while (!text.empty()) {
        size_t end = std::min(text.find(','), text.size());
        names_.push_back(text.substr(0, end));
        // Skips the comma and the blanks after it, so "id, group" gives "id" and "group".
        text.remove_prefix(std::min(text.find_first_not_of(", ", end), text.size()));
    }
}

TableReader::TableReader(const char *table) : name_(table), text_(load(table)) {
    if (!text_.valid()) fail("is not JSON");

    const Value &root = text_.root();
    // A root list counts as blocks only if its first element is an object with "rows"; otherwise
    // the root is itself the single block, as for a plain or an empty list of rows.
    const bool blocks = root.kind == Value::List && root.count > 0 && text_.at(root, 0).kind == Value::Object &&
                        text_.find(text_.at(root, 0), "rows");
    for (size_t i = 0; blocks && i < root.count; ++i) blocks_.push_back(&text_.at(root, i));
    if (!blocks) blocks_.push_back(&root);
    // Checked before any row is read, because rowCount and nextRow take the count of this value as
    // a number of rows.
    for (const Value *block : blocks_)
        if (rowsOf(*block).kind != Value::List) fail("needs a list of rows");
}

const TableReader::Value &TableReader::rowsOf(const Value &block) const {
    const Value *rows = block.kind == Value::Object ? text_.find(block, "rows") : nullptr;
    return rows ? *rows : block;
}

size_t TableReader::rowCount() const {
    size_t count = 0;
    for (const Value *block : blocks_) count += rowsOf(*block).count;
    return count;
}

bool TableReader::nextRow() {
    // An exhausted or empty block is left through the loop's step, which also clears places_: the
    // next block may have other columns.
    for (; block_ < blocks_.size(); ++block_, row_ = 0, places_.clear()) {
        const Value &rows = rowsOf(*blocks_[block_]);
        if (row_ == rows.count) continue;
        current_ = &text_.at(rows, row_++);
        // Otherwise enter would take a nested record of the row before instead of this row.
        inner_ = nullptr;
        // Runs on across blocks, so an error counts rows from the start of the table.
        ++number_;
        return true;
    }
    return false;
}

TableReader::Record TableReader::enter(const FieldNames &names) {
    const Value &record = inner_ ? *inner_ : *current_;
    if (record.kind == Value::Object) {
        // Names and values alternate in an object, hence the step of two. Looking up each name
        // makes a misspelt field fail here; find would only report the right one as absent.
        for (size_t i = 0; i < record.count; i += 2) fieldNumber(names, text_.at(record, i));
        return {&record, &names, nullptr};
    }
    if (record.kind != Value::List) failType("an object or a list", record);

    // Columns describe the rows of their block, not the records nested in them.
    const Value *columns =
        inner_ || blocks_[block_]->kind != Value::Object ? nullptr : text_.find(*blocks_[block_], "columns");
    if (!columns) {
        // Fewer values are allowed: find returns null for the fields at the end.
        if (record.count > names.size()) fail("has more values than fields");
        return {&record, &names, nullptr};
    }
    // Worked out once for each block. Fields id, type_id, price with the columns "price", "id"
    // give the places 1, -1, 0, where -1 marks a field without a column.
    if (places_.empty()) {
        places_.assign(names.size(), -1);
        for (size_t i = 0; i < columns->count; ++i) places_[fieldNumber(names, text_.at(*columns, i))] = int(i);
    }
    if (record.count != columns->count) fail("needs one value for each column");
    return {&record, &names, &places_};
}

size_t TableReader::fieldNumber(const FieldNames &names, const Value &name) const {
    for (size_t i = 0; i < names.size(); ++i)
        if (names[i] == text_.text(name)) return i;
    fail("has the unknown field \"" + std::string(text_.text(name)) + "\"");
}

const TableReader::Value *TableReader::find(const Record &record, size_t field) const {
    if (record.value->kind == Value::Object) return text_.find(*record.value, (*record.names)[field]);
    const int place = record.places ? (*record.places)[field] : int(field);
    return place < 0 || size_t(place) >= record.value->count ? nullptr : &text_.at(*record.value, size_t(place));
}

void TableReader::read(const Value &from, int &to) {
    int64_t value = 0;
    read(from, value);
    // The conversion wraps a number that is too large, and the comparison notices: 3000000000
    // turns into -1294967296.
    to = int(value);
    if (to != value) fail("has a number out of range: " + std::to_string(value));
}

void TableReader::read(const Value &from, int64_t &to) {
    if (from.kind != Value::Whole) failType("a whole number", from);
    to = from.whole;
}

void TableReader::read(const Value &from, double &to) {
    if (from.kind != Value::Whole && from.kind != Value::Real) failType("a number", from);
    // Whole numbers pass too, so a row may say 2 for 2.0.
    to = from.kind == Value::Real ? from.real : double(from.whole);
}

void TableReader::read(const Value &from, bool &to) {
    if (from.kind != Value::Truth) failType("true or false", from);
    to = from.whole;
}

void TableReader::read(const Value &from, std::string &to) {
    if (from.kind != Value::Text) failType("a text", from);
    to = text_.text(from);
}

size_t TableReader::listSize(const Value &list) const {
    if (list.kind != Value::List) failType("a list", list);
    return list.count;
}

void TableReader::fail(const std::string &what) const {
    std::string where = "res/data/" + name_ + ".json";
    // A failure before the first row, as in the constructor, has no row to name.
    if (number_ > 0) where += ", row " + std::to_string(number_);
    throw std::runtime_error(where + ": " + what);
}

void TableReader::failTwice(std::string_view id) const {
    throw std::runtime_error("res/data/" + name_ + ".json: id " + std::string(id) + " stands twice");
}

void TableReader::failType(const char *needed, const Value &found) const {
    // Indexed by the kind of the value, so the order must match that of the kinds.
    static constexpr const char *KINDS[] = {"nothing", "true or false", "a whole number", "a number",
                                            "a text",  "a list",        "an object"};
    fail(std::string("needs ") + needed + " where it has " + KINDS[found.kind]);
}

}  // namespace data
