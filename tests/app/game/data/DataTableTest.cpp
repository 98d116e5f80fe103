/*
 * Tests how JSON turns into typed rows, first with a made-up table "sample" and at the end with
 * the real files in res/data. Text puts a test's own JSON in place of the table source, and
 * DataTable<Sample> reads it, either directly or through failureOf(), which returns the error's
 * message. Values in list rows follow the order of DATA_FIELDS, so a change of that order changes
 * what the texts mean.
 */
#include "app/game/data/DataTable.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

using namespace data;

namespace {

// A list shorter than the fields leaves the rest at their defaults: [3] gives from 3 and to 0.
struct Window {
    int from = 0, to = 0;
    DATA_FIELDS(from, to)
};
struct Sample {
    std::string id;
    // The default is unlike 0, so a row without a price can be told from one that was merely
    // zeroed.
    int price = 7;
    bool open = false;
    std::vector<Window> windows;
    std::array<int, 2> tile{};
    ItemId item;
    DATA_FIELDS(id, price, open, windows, tile, item)
};
struct Unnamed {
    double share = 0;
    DATA_FIELDS(share)
};

// While it lives, the table "sample" has this text.
struct Text {
    explicit Text(std::string text) {
        // Other tables still come from the old source. The lambda holds this object's address, so
        // a Text must stay where it was built.
        old = setTableSource([this, text](const std::string &table) { return table == "sample" ? text : old(table); });
    }
    // Brings back the source found at the start, so nested Texts have to end in reverse order.
    ~Text() { setTableSource(old); }
    TableSource old;
};

std::string failureOf(const std::string &text) {
    Text source(text);
    // The table is built outside the try because reading, and so failing, is expected in rows()
    // and not in the constructor.
    const DataTable<Sample> table("sample");
    try {
        table.rows();
    } catch (const std::runtime_error &error) {
        return error.what();
    }
    return "";
}

}  // namespace

TEST(DataTable, ReadsObjectsListsAndColumnsAlike) {
    // Three spellings of the same two rows. Objects go by name and lists by position, while
    // columns may come in any order and each group names its own.
    const char *forms[] = {
        R"([{"id": "a", "open": true, "windows": [{"from": 1, "to": 2}, [3]], "tile": [8, 9], "item": 10001}, ["b", 3]])",
        R"([["a", 7, true, [[1, 2], [3]], [8, 9], 10001], {"id": "b", "price": 3}])",
        R"([{"columns": ["item", "id", "open", "windows", "tile"], "rows": [[10001, "a", true, [[1, 2], [3]], [8, 9]]]},
            {"columns": ["price", "id"], "rows": [[3, "b"]]}])",
    };
    for (const char *form : forms) {
        Text source(form);
        const DataTable<Sample> table("sample");
        ASSERT_EQ(table.size(), 2u) << form;
        const Sample *a = table.find("a");
        ASSERT_TRUE(a);
        EXPECT_EQ(a->price, 7);
        EXPECT_TRUE(a->open);
        ASSERT_EQ(a->windows.size(), 2u);
        EXPECT_EQ(a->windows[0].to, 2);
        EXPECT_EQ(a->windows[1].from, 3);
        EXPECT_EQ(a->tile[1], 9);
        EXPECT_EQ(a->item, 10001);
        EXPECT_EQ(table.find("b")->price, 3);
        EXPECT_FALSE(table.find("c"));
    }
}

TEST(DataTable, SaysWhatIsWrongWithAFile) {
    EXPECT_EQ(failureOf("{"), "res/data/sample.json: is not JSON");
    EXPECT_EQ(failureOf(R"([["a"], {"id": "b", "prize": 3}])"),
              "res/data/sample.json, row 2: has the unknown field \"prize\"");
    EXPECT_EQ(failureOf(R"([["a", "3"]])"), "res/data/sample.json, row 1: needs a whole number where it has a text");
    // The number is beyond the 2147483647 that a 32-bit int can hold.
    EXPECT_EQ(failureOf(R"([["a", 3000000000]])"),
              "res/data/sample.json, row 1: has a number out of range: 3000000000");
    EXPECT_EQ(failureOf(R"([["a"], ["a"]])"), "res/data/sample.json: id a stands twice");
    // A row under columns must be complete, whereas a plain list such as ["a"] may stop early.
    EXPECT_EQ(failureOf(R"({"columns": ["id", "price"], "rows": [["a"]]})"),
              "res/data/sample.json, row 1: needs one value for each column");
}

TEST(DataTable, FindsReferencesToNothingAtAnyDepth) {
    Text source(R"([{"id": "a", "item": 99}])");
    const DataTable<Sample> table("sample");
    Faults faults;
    // An unknown item doesn't stop the reading; check() collects it as a fault.
    table.check(faults);
    ASSERT_EQ(faults.lines().size(), 1u);
    EXPECT_EQ(faults.lines()[0], "sample row 1: item \"99\" names nothing that exists");
}

TEST(Tables, AllFilesAreKnownAndAllReferencesRight) {
    std::set<std::string> known;
    for (const AnyTable *table : allTables()) known.insert(table->name());
    // The path is relative, so the test has to run where res lies. Subfolders are not entered.
    for (const auto &file : std::filesystem::directory_iterator("res/data"))
        if (file.is_regular_file())
            EXPECT_TRUE(known.count(file.path().stem())) << file.path() << ": name its table in AllTables.cpp";

    for (const std::string &fault : checkAllTables()) ADD_FAILURE() << fault;
}
