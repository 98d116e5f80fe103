// Where files are: an ordered list of resource roots to read from, and one folder to write to.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

class Files {
public:
    explicit Files(std::filesystem::path writable) : writable_(std::move(writable)) {}

    void addSearchPath(std::filesystem::path root);  // asked after those added before
    const std::filesystem::path &writable() const { return writable_; }

    // The first root that has the file. Names that leave the roots ("..", absolute) are not found.
    std::optional<std::filesystem::path> find(std::string_view name) const;
    bool exists(std::string_view name) const { return find(name).has_value(); }
    std::optional<std::string> read(std::string_view name) const;

    static std::optional<std::string> readFile(const std::filesystem::path &file);
    // Writes whole or not at all: through a temporary file and a rename, flushed to the disk. Gives what went wrong.
    static std::error_code writeAtomically(const std::filesystem::path &file, std::string_view content);
    // Adds to the end of a file that is there, whole or not at all.
    static std::error_code append(const std::filesystem::path &file, std::string_view content);
    // Gives a damaged file another name, beside those that were damaged before it, and returns that name.
    static std::filesystem::path setAside(const std::filesystem::path &file);

    // Whether a name that came from outside may become part of a path: letters, digits, "_" and "-", at most one
    // suffix.
    static bool isPlainName(std::string_view name);

private:
    std::vector<std::filesystem::path> roots_;
    std::filesystem::path writable_;
};

}  // namespace engine
