// Names the fields of a row once, for reading and for checking; they have the same names in the file.
#pragma once

#include <string_view>
#include <vector>

#define DATA_FIELDS(...)                                   \
    template <class Visitor>                               \
    void fields(Visitor &&visit) {                         \
        static const data::FieldNames NAMES(#__VA_ARGS__); \
        visit(NAMES, __VA_ARGS__);                         \
    }

namespace data {

class FieldNames {
public:
    explicit FieldNames(std::string_view text);  // "id, name, drops"
    std::string_view operator[](size_t i) const { return names_[i]; }
    size_t size() const { return names_.size(); }

private:
    std::vector<std::string_view> names_;
};

}  // namespace data
