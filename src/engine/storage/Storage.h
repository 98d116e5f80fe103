// Small texts and numbers that outlive the program, by key. Each write is in the file when the call returns, so that
// a kill at any moment loses nothing. A damaged file is set aside, and the store starts empty.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

class Storage {
public:
    // Without a file everything is kept in memory.
    explicit Storage(std::filesystem::path file = {});
    ~Storage();

    std::optional<std::string> get(std::string_view key) const;
    std::string text(std::string_view key, std::string_view fallback = {}) const;
    int64_t number(std::string_view key, int64_t fallback = 0) const;  // also when the text is no whole number

    // Numbers are kept as their decimal text, switches as 1 and 0.
    void set(std::string_view key, std::string_view text);
    void set(std::string_view key, int64_t number);
    void set(std::string_view key, double number);
    template <class Number, class = std::enable_if_t<std::is_arithmetic_v<Number>>>
    void set(std::string_view key, Number number) {
        set(key, std::conditional_t<std::is_integral_v<Number>, int64_t, double>(number));
    }
    void remove(std::string_view key);

private:
    class Database;

    std::unique_ptr<Database> database_;
};

}  // namespace engine
