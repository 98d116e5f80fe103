// A feature's own record of a character. It is made at its first use and stored with the character, in the note of
// its KEY; there is nothing to call after a change.
//
//     struct Stable {
//         static constexpr const char *KEY = "stable";
//         int ridden = 0;
//         std::vector<int> levels;
//         DATA_FIELDS(ridden, levels)
//     };
//     kept<Stable>(player).ridden = 3;
//
// Fields are whole numbers, bool, texts, std::vector, std::array and further structs with DATA_FIELDS.
#pragma once

#include "localserver/Player.h"
#include "localserver/Records.h"

namespace localserver {

template <class Record>
Record &kept(Character &character) {
    auto [entry, fresh] = character.records.try_emplace(Record::KEY);
    if (fresh) {
        Record record;
        const std::string stored = character.note(Record::KEY);
        Unread rest;
        if (!stored.empty()) rest = fromJson(engine::Json::parse(stored), record);
        if (rest.damaged) character.setNoteAside(Record::KEY);
        entry->second = {std::move(record), std::move(rest.unknown), [](OpenRecord &open) {
                             return toJson(std::any_cast<Record &>(open.record), open.unknown).encode();
                         }};
    }
    return std::any_cast<Record &>(entry->second.record);  // throws when two records share a key
}

template <class Record>
Record &kept(const Player &player) {
    return kept<Record>(player.me);
}

}  // namespace localserver
