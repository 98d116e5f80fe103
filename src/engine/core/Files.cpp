/*
 * Finds and reads resources below an ordered list of roots, and writes files so that a failure
 * leaves the old content. Reading by name goes through find(), which refuses names that lead out
 * of the roots; the static methods take a path as it is. Both ways of writing end in writeAll(),
 * which reports success only after the data is flushed. Writers give an error code, readers just
 * nothing.
 */
#include "engine/core/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <fstream>

#include "engine/core/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

bool staysInside(const fs::path &name) {
    // Whole parts of the path are compared: "a..b" is allowed, while "a/../b" is refused even
    // though it would stay inside.
    return !name.empty() && !name.is_absolute() && std::find(name.begin(), name.end(), "..") == name.end();
}

std::error_code lastError() {
    return {errno, std::generic_category()};
}

std::error_code writeAll(int handle, std::string_view content) {
    while (!content.empty()) {
        // One write() may take only a part: of 10 bytes perhaps 4, and the next turn sends the
        // other 6. An interrupted call is simply repeated.
        ssize_t written = write(handle, content.data(), content.size());
        if (written < 0 && errno != EINTR) return lastError();
        if (written > 0) content.remove_prefix(size_t(written));
    }
    return fsync(handle) == 0 ? std::error_code() : lastError();
}

std::error_code writeAndFlush(const fs::path &file, std::string_view content) {
    int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (handle < 0) return lastError();
    std::error_code error = writeAll(handle, content);
    // Closing can fail too, but an earlier error is the one worth reporting.
    if (close(handle) != 0 && !error) error = lastError();
    return error;
}

}  // namespace

void Files::addSearchPath(fs::path root) {
    roots_.push_back(std::move(root));
}

std::optional<fs::path> Files::find(std::string_view name) const {
    if (!staysInside(name)) return std::nullopt;
    for (const fs::path &root : roots_) {
        fs::path file = root / name;
        // A root that can't be looked into counts as one without the file, and the next is asked.
        std::error_code ignored;
        if (fs::is_regular_file(file, ignored)) return file;
    }
    return std::nullopt;
}

std::optional<std::string> Files::read(std::string_view name) const {
    auto file = find(name);
    return file ? readFile(*file) : std::nullopt;
}

std::optional<std::string> Files::readFile(const fs::path &file) {
    std::error_code ignored;
    std::ifstream stream(file, std::ios::binary | std::ios::ate);
    // Linux lets a directory be opened for reading, so that has to be ruled out before its size is
    // used.
    if (!stream || fs::is_directory(file, ignored)) return std::nullopt;
    // The stream was opened at its end, so its position is the size. An empty file gives an empty
    // string, not nothing.
    std::string content(size_t(stream.tellg()), '\0');
    stream.seekg(0).read(content.data(), std::streamsize(content.size()));
    if (!stream) return std::nullopt;
    return content;
}

std::error_code Files::writeAtomically(const fs::path &file, std::string_view content) {
    fs::path temporary = file;
    temporary += ".new";
    std::error_code error = writeAndFlush(temporary, content), ignored;
    // The new file lies beside the old one, hence normally on the same file system, where a rename
    // replaces it in one step.
    if (!error) fs::rename(temporary, file, error);
    if (error) fs::remove(temporary, ignored);
    return error;
}

std::error_code Files::append(const fs::path &file, std::string_view content) {
    // No O_CREAT: a missing file is an error.
    int handle = open(file.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
    if (handle < 0) return lastError();
    // If a file of 100 bytes gets only 30 of 50 new ones, it is cut back to 100.
    const off_t size = lseek(handle, 0, SEEK_END);
    std::error_code error = writeAll(handle, content);
    if (error && ftruncate(handle, size) != 0) logError("%s keeps half a record", file.filename().c_str());
    close(handle);
    return error;
}

fs::path Files::setAside(const fs::path &file) {
    std::error_code ignored;
    fs::path aside = fs::path(file) += ".damaged";
    // Tries ".damaged", then ".damaged2", ".damaged3" and so on until a name is free.
    for (int n = 2; fs::exists(aside, ignored); ++n) aside = fs::path(file) += ".damaged" + std::to_string(n);
    fs::rename(file, aside, ignored);
    return aside;
}

bool Files::isPlainName(std::string_view name) {
    auto isWord = [](std::string_view part) {
        return !part.empty() && std::all_of(part.begin(), part.end(), [](char c) {
            return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '-';
        });
    };
    size_t dot = name.find('.');
    if (dot == std::string_view::npos) return isWord(name);
    // Splits at the first dot, so "a.b.c" fails by the dot in "b.c", and ".a" or "a." by an empty
    // part.
    return isWord(name.substr(0, dot)) && isWord(name.substr(dot + 1));
}

}  // namespace engine
