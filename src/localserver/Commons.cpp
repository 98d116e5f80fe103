#include "localserver/Commons.h"

namespace localserver {

void Commons::read(const engine::Json &stored) {
    for (const auto &[key, json] : stored.entries()) writers_[key] = [json = json] { return json; };
}

engine::Json Commons::write() const {
    std::vector<std::pair<std::string, engine::Json>> entries;
    for (const auto &[key, writer] : writers_) entries.emplace_back(key, writer());
    return engine::Json::object(entries);
}

}  // namespace localserver
