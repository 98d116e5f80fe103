/*
 * Turns a JSON text into flat lists without building a tree. The constructor runs the library's
 * parser with a builder that keeps values on a stack; when a list ends, its values move together
 * into the final storage, and one value that names their range takes their place. The root is
 * stored last, where root() looks for it.
 */
#include "app/game/data/TableText.h"

#include <nlohmann/json.hpp>

namespace data {

// Receives the parser's events. Values wait in `open` until the list around them ends; then they move to their place.
struct TableText::Builder {
    using json = nlohmann::json;

    TableText &text;
    std::vector<Value> open;
    std::vector<size_t> starts;  // of the lists that have not ended

    bool add(Value::Kind kind, int64_t whole = 0) {
        Value &value = open.emplace_back();
        value.kind = kind;
        value.whole = whole;
        return true;
    }
    bool string(const std::string &characters) {
        add(Value::Text);
        open.back().first = uint32_t(text.characters_.size());
        open.back().count = uint32_t(characters.size());
        text.characters_ += characters;
        return true;
    }
    bool begin() {
        starts.push_back(open.size());
        return true;
    }
    // For [1,[2,3]] the inner end stores 2 and 3 at 0 and leaves a list with first 0 and count 2
    // beside the 1; the outer end stores these two at 2, and the constructor puts the root at 4.
    bool end(Value::Kind kind) {
        const auto start = open.begin() + ptrdiff_t(starts.back());
        Value list;
        list.kind = kind;
        list.first = uint32_t(text.values_.size());
        list.count = uint32_t(open.end() - start);
        text.values_.insert(text.values_.end(), start, open.end());
        open.erase(start, open.end());
        open.push_back(list);
        starts.pop_back();
        return true;
    }

    bool null() { return add(Value::Null); }
    bool boolean(bool value) { return add(Value::Truth, value); }
    bool number_integer(json::number_integer_t value) { return add(Value::Whole, value); }
    bool number_unsigned(json::number_unsigned_t value) { return add(Value::Whole, int64_t(value)); }
    bool number_float(json::number_float_t value, const std::string &) {
        add(Value::Real);
        open.back().real = value;
        return true;
    }
    bool binary(json::binary_t &) { return false; }
    // A name is stored as a text like any other, so an object's count is twice the number of its
    // members.
    bool key(const std::string &name) { return string(name); }
    bool start_object(size_t) { return begin(); }
    bool end_object() { return end(Value::Object); }
    bool start_array(size_t) { return begin(); }
    bool end_array() { return end(Value::List); }
    bool parse_error(size_t, const std::string &, const nlohmann::detail::exception &) { return false; }
};

TableText::TableText(const std::string &json) {
    values_.reserve(json.size() / 4);
    Builder builder{*this, {}, {}};
    valid_ = nlohmann::json::sax_parse(json, &builder, nlohmann::json::input_format_t::json, /*strict=*/true,
                                       /*ignore_comments=*/true);
    // A failed parse adds no root, so valid() must be asked before root().
    if (valid_) values_.push_back(builder.open.back());
}

const TableText::Value *TableText::find(const Value &object, std::string_view name) const {
    // The bound also covers an empty object; of equal names the first wins.
    for (size_t i = 0; i + 1 < object.count; i += 2)
        if (text(at(object, i)) == name) return &at(object, i + 1);
    return nullptr;
}

}  // namespace data
