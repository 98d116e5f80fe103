/*
 * Keeps a file whose first line holds the whole state and whose further lines hold one change
 * each. Reading returns them in that order; adding appends a line, or writes everything anew once
 * the file has outgrown its first line. An existing file must be opened before anything is added,
 * because size_, the end of what counts, decides what gets cut off.
 */
#include "localserver/Journal.h"

#include <algorithm>

#include "engine/core/Files.h"

namespace localserver {

using engine::Files;
using engine::Json;

std::vector<Json> Journal::open(std::string_view text) {
    first_ = std::min(text.find('\n'), text.size());
    std::vector<Json> lines{Json::parse(text.substr(0, first_))};
    const bool isBlank = text.find_first_not_of(" \t\r\n") > first_;  // then the next line is a change
    if (!lines.front().exists() && !isBlank) {                        // somebody may have edited it, and broken it up
        first_ = text.size();
        lines.front() = Json::parse(text);
    }
    size_ = first_;
    for (size_t end; size_ < text.size(); size_ = end) {
        end = std::min(text.find('\n', size_ + 1), text.size());
        lines.push_back(Json::parse(text.substr(size_, end - size_)));
        // Leaves before size_ moves past the unreadable last line, so the next add cuts it off.
        // Unreadable lines further up stay in the result.
        if (end == text.size() && !lines.back().exists()) {
            lines.pop_back();
            break;
        }
    }
    most_ = 2 * first_;
    return lines;
}

bool Journal::exists() const {
    std::error_code ignored;
    return std::filesystem::exists(file_, ignored);
}

std::error_code Journal::add(const std::string &change, const std::function<std::string()> &everything) {
    const bool isNew = !exists();
    // A first line of 1000 bytes allows the file 2000. After a rewrite the change is not appended,
    // so everything() must already contain it.
    if (isNew || size_ > most_) {
        const std::error_code failure = rewrite(everything());
        if (!failure || isNew) return failure;
        most_ = 2 * size_;  // another try is worth it only much later
    }
    std::error_code failure = cutTornLine();
    if (!failure) failure = Files::append(file_, "\n" + change);
    if (!failure) size_ += change.size() + 1;
    return failure;
}

std::error_code Journal::cutTornLine() const {
    std::error_code failure;
    // On an error file_size returns the largest number, so the comparison alone would not do.
    if (std::filesystem::file_size(file_, failure) > size_ && !failure)
        std::filesystem::resize_file(file_, size_, failure);
    return failure;
}

std::error_code Journal::rewrite(const std::string &everything) {
    std::error_code failure;
    std::filesystem::create_directories(file_.parent_path(), failure);
    if (!failure) failure = Files::writeAtomically(file_, everything);
    if (failure) return failure;
    Files::writeAtomically(copy(), everything);
    first_ = size_ = everything.size();
    most_ = 2 * first_;
    return failure;
}

}  // namespace localserver
