// A file of lines. The first one holds everything, each further one what has changed since, so that a large world costs
// no more to store than the few who play. It is written anew when the changes have outgrown it, and a copy of that
// line lies beside it: whichever line of the file is damaged, nothing else is lost.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <system_error>
#include <vector>

#include "engine/core/Json.h"

namespace localserver {

class Journal {
public:
    explicit Journal(std::filesystem::path file) : file_(std::move(file)) {}

    std::filesystem::path copy() const { return file_.string() + ".old"; }

    // Takes over what the file holds. A line that can't be read has no value; one that a kill has torn is left out.
    std::vector<engine::Json> open(std::string_view text);

    bool exists() const;
    bool hasChanges() const { return size_ > first_; }
    std::error_code add(const std::string &change, const std::function<std::string()> &everything);
    std::error_code rewrite(const std::string &everything);

private:
    std::error_code cutTornLine() const;

    std::filesystem::path file_;
    size_t first_ = 0, size_ = 0;  // bytes of the first line, and of all that are whole
    size_t most_ = 0;              // bytes before it is written anew
};

}  // namespace localserver
