#include "localserver/Journal.h"

#include <algorithm>

#include "engine/core/Files.h"

namespace localserver {

using engine::Files;
using engine::Json;

std::vector<Json> Journal::open(std::string_view text) {
    size_ = std::min(text.find('\n'), text.size());
    std::vector<Json> lines{Json::parse(text.substr(0, size_))};
    if (!lines.front().exists()) {  // somebody may have edited it, and broken the line up
        size_ = text.size();
        lines.front() = Json::parse(text);
    }
    added_ = text.size() - size_;
    for (size_t at = size_, end; at < text.size(); at = end) {
        end = std::min(text.find('\n', at + 1), text.size());
        lines.push_back(Json::parse(text.substr(at, end - at)));
    }
    if (lines.size() > 1 && !lines.back().exists()) lines.pop_back();
    return lines;
}

bool Journal::exists() const {
    std::error_code ignored;
    return std::filesystem::exists(file_, ignored);
}

std::error_code Journal::add(const std::string &change, const std::function<std::string()> &everything) {
    const bool isNew = !exists();
    if (isNew || added_ > size_) {
        const std::error_code failure = rewrite(everything());
        if (!failure || isNew) return failure;
    }
    added_ += change.size() + 1;
    return Files::append(file_, "\n" + change);
}

std::error_code Journal::rewrite(const std::string &everything) {
    std::error_code failure;
    std::filesystem::create_directories(file_.parent_path(), failure);
    if (!failure) failure = Files::writeAtomically(file_, everything);
    if (!failure) size_ = everything.size();
    added_ = 0;  // after a failure, too: another try is worth it only much later
    return failure;
}

}  // namespace localserver
