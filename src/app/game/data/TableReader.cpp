#include "app/game/data/TableReader.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace data {

namespace {

std::optional<std::string> readBelowWorkingDirectory(const std::string &table) {
    std::ifstream file("res/data/" + table + ".json", std::ios::binary);
    if (!file) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

TableSource &source() {
    static TableSource source = readBelowWorkingDirectory;
    return source;
}

}  // namespace

TableSource setTableSource(TableSource replacement) {
    return std::exchange(source(), std::move(replacement));
}

FieldNames::FieldNames(std::string_view text) {
    while (!text.empty()) {
        size_t end = std::min(text.find(','), text.size());
        names_.push_back(text.substr(0, end));
        text.remove_prefix(std::min(text.find_first_not_of(", ", end), text.size()));
    }
}

struct TableReader::File {
    std::string name;
    Json content;
    std::vector<const Json *> blocks;  // lists of rows, or {"columns", "rows"}
    size_t block = 0, row = 0;         // the next row
    size_t number = 0;                 // of the current row, from 1, for messages
    const Json *current = nullptr;
    std::vector<int> places;  // of the block's columns; found at its first row
    bool placesKnown = false;

    static bool isBlock(const Json &value) { return value.is_object() && value.contains("rows"); }
    static const Json &rowsOf(const Json &block) { return isBlock(block) ? block["rows"] : block; }
};

TableReader::TableReader(const char *table) : file_(std::make_unique<File>()) {
    file_->name = table;
    std::optional<std::string> text = source()(table);
    if (!text) fail("there is no such file");
    file_->content = Json::parse(*text, nullptr, false);

    const Json &content = file_->content;
    if (content.is_discarded()) fail("is not JSON");
    if (content.is_array() && !content.empty() && File::isBlock(content[0])) {
        for (const Json &block : content) file_->blocks.push_back(&block);
    } else {
        file_->blocks.push_back(&content);
    }
    for (const Json *block : file_->blocks)
        if (!File::rowsOf(*block).is_array()) fail("needs a list of rows");
}

TableReader::~TableReader() = default;

size_t TableReader::rowCount() const {
    size_t count = 0;
    for (const Json *block : file_->blocks) count += File::rowsOf(*block).size();
    return count;
}

bool TableReader::nextRow() {
    File &file = *file_;
    while (file.block < file.blocks.size()) {
        const Json &rows = File::rowsOf(*file.blocks[file.block]);
        if (file.row < rows.size()) {
            file.current = &rows[file.row++];
            ++file.number;
            inner_ = nullptr;
            return true;
        }
        ++file.block;
        file.row = 0;
        file.placesKnown = false;
    }
    return false;
}

TableReader::Record TableReader::enter(const FieldNames &names) {
    File &file = *file_;
    const Json &record = inner_ ? *inner_ : *file.current;
    const bool ownColumns = !inner_ && File::isBlock(*file.blocks[file.block]);
    if (!record.is_structured()) fail("needs an object or a list");

    auto fieldNumber = [&](const std::string &name) {
        for (size_t i = 0; i < names.size(); ++i)
            if (names[i] == name) return i;
        fail("has the unknown field \"" + name + "\"");
    };
    if (record.is_object()) {
        for (const auto &[name, value] : record.items()) fieldNumber(name);
        return {&record, &names, nullptr};
    }
    if (!ownColumns) {
        if (record.size() > names.size()) fail("has more values than fields");
        return {&record, &names, nullptr};
    }

    const Json &columns = (*file.blocks[file.block])["columns"];
    if (!file.placesKnown) {
        file.places.assign(names.size(), -1);
        for (size_t i = 0; i < columns.size(); ++i) file.places[fieldNumber(columns[i])] = int(i);
        file.placesKnown = true;
    }
    if (record.size() != columns.size()) fail("needs one value for each column");
    return {&record, &names, &file.places};
}

const nlohmann::json *TableReader::find(const Record &record, size_t field) {
    if (record.value->is_object()) {
        auto found = record.value->find((*record.names)[field]);
        return found == record.value->end() ? nullptr : &*found;
    }
    const int place = record.places ? (*record.places)[field] : int(field);
    return place < 0 || size_t(place) >= record.value->size() ? nullptr : &(*record.value)[size_t(place)];
}

void TableReader::read(const Json &from, int &to) {
    int64_t value = 0;
    read(from, value);
    to = int(value);
    if (to != value) fail("has a number out of range: " + from.dump());
}

void TableReader::read(const Json &from, int64_t &to) {
    if (!from.is_number_integer()) fail("needs a whole number where it has " + from.dump());
    to = from.get<int64_t>();
}

void TableReader::read(const Json &from, double &to) {
    if (!from.is_number()) fail("needs a number where it has " + from.dump());
    to = from.get<double>();
}

void TableReader::read(const Json &from, bool &to) {
    if (!from.is_boolean()) fail("needs true or false where it has " + from.dump());
    to = from.get<bool>();
}

void TableReader::read(const Json &from, std::string &to) {
    if (!from.is_string()) fail("needs a text where it has " + from.dump());
    to = from.get_ref<const std::string &>();
}

size_t TableReader::listSize(const Json &list) const {
    if (!list.is_array()) fail("needs a list where it has " + list.dump());
    return list.size();
}

const nlohmann::json &TableReader::element(const Json &list, size_t i) {
    return list[i];
}

void TableReader::fail(const std::string &what) const {
    std::string where = "res/data/" + file_->name + ".json";
    if (file_->number > 0) where += ", row " + std::to_string(file_->number);
    throw std::runtime_error(where + ": " + what);
}

void TableReader::failTwice(std::string_view id) const {
    throw std::runtime_error("res/data/" + file_->name + ".json: id " + std::string(id) + " stands twice");
}

}  // namespace data
