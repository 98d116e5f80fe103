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
    return !name.empty() && !name.is_absolute() && std::find(name.begin(), name.end(), "..") == name.end();
}

bool writeAndFlush(const fs::path &file, std::string_view content) {
    int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (handle < 0) return false;
    while (!content.empty()) {
        ssize_t written = write(handle, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) break;
        content.remove_prefix(written);
    }
    bool flushed = fsync(handle) == 0;
    return close(handle) == 0 && flushed && content.empty();
}

}  // namespace

void Files::addSearchPath(fs::path root) {
    roots_.push_back(std::move(root));
}

std::optional<fs::path> Files::find(std::string_view name) const {
    if (!staysInside(name)) return std::nullopt;
    for (const fs::path &root : roots_) {
        fs::path file = root / name;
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
    std::ifstream stream(file, std::ios::binary | std::ios::ate);
    if (!stream) return std::nullopt;
    std::string content(size_t(stream.tellg()), '\0');
    stream.seekg(0).read(content.data(), std::streamsize(content.size()));
    if (!stream) return std::nullopt;
    return content;
}

bool Files::writeAtomically(const fs::path &file, std::string_view content) {
    fs::path temporary = file;
    temporary += ".new";
    std::error_code error;
    if (writeAndFlush(temporary, content)) {
        fs::rename(temporary, file, error);
        if (!error) return true;
    }
    logError("Cannot write %s", file.filename().c_str());
    fs::remove(temporary, error);
    return false;
}

bool Files::isPlainName(std::string_view name) {
    auto isWord = [](std::string_view part) {
        return !part.empty() && std::all_of(part.begin(), part.end(), [](char c) {
            return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '-';
        });
    };
    size_t dot = name.find('.');
    if (dot == std::string_view::npos) return isWord(name);
    return isWord(name.substr(0, dot)) && isWord(name.substr(dot + 1));
}

}  // namespace engine
