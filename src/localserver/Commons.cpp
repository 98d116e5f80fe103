/*
 * Each key has a writer that gives its JSON. Those from read() repeat what was stored, until
 * make() puts in one that encodes the living state; so read() must come before the first get() of
 * a key.
 */
#include "localserver/Commons.h"

#include "engine/core/Log.h"

namespace localserver {

void Commons::read(const engine::Json &stored) {
    for (const auto &[key, json] : stored.entries()) writers_[key] = [json = json] { return json; };
}

// A damaged one gets another key.
void Commons::setAside(const std::string &key) {
    engine::logError("server: \"%s\" can't be read; it is kept as \"%s (damaged)\"", key.c_str(), key.c_str());
    writers_[key + " (damaged)"] = writers_[key];
}

engine::Json Commons::write() const {
    std::vector<std::pair<std::string, engine::Json>> entries;
    for (const auto &[key, writer] : writers_) entries.emplace_back(key, writer());
    return engine::Json::object(entries);
}

}  // namespace localserver
