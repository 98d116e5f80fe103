// What is kept of a character from one day to the next. The fields are named once and stored by name: a new one needs
// nothing else, and old files stay good.
#pragma once

#include <any>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "app/game/data/Fields.h"
#include "localserver/Records.h"

namespace localserver {

struct Item {
    int position = 0, type = 0, count = 1;
    int durability = 0, mostDurability = 0;
    int flags = 0, level = 0, luck = 0, state = 0, created = 0;
    std::string text;  // gems and the like
    int protect = 0, hp = 0, mp = 0;
    int prayerAc = 0, prayerMac = 0, prayerDc = 0, prayerMc = 0, prayerSc = 0;
    int upgradeAc = 0, upgradeMac = 0, upgradeDc = 0, upgradeMc = 0, upgradeSc = 0;  // by strengthening
    int accuracy = 0, critical = 0, evasion = 0, criticalDamage = 0, criticalDefence = 0;
    DATA_FIELDS(position, type, count, durability, mostDurability, flags, level, luck, state, created, text, protect,
                hp, mp, prayerAc, prayerMac, prayerDc, prayerMc, prayerSc, upgradeAc, upgradeMac, upgradeDc, upgradeMc,
                upgradeSc, accuracy, critical, evasion, criticalDamage, criticalDefence)
    Unknown unknown;
};

struct LearntSkill {
    int id = 0, level = 1, exp = 0, parameter = 0;
    DATA_FIELDS(id, level, exp, parameter)
    Unknown unknown;
};

struct WheelSlot {
    int slot = 0, kind = 0, parameter = 0;
    DATA_FIELDS(slot, kind, parameter)
};

// What a feature remembers of the character, under a key of its own.
struct Note {
    std::string key, text;
    DATA_FIELDS(key, text)
};

// A note that is in use as a record of its feature (Kept.h).
struct OpenRecord {
    std::any record;
    Unknown unknown;
    std::string (*text)(OpenRecord &open) = nullptr;
};

// The four kinds of money, numbered as the shops do.
enum Money { GOLD = 0, INGOTS = 1, BOUND_INGOTS = 2, BOUND_GOLD = 3, MONEY_KINDS = 4 };

struct Character {
    std::string name, seed, account;
    int job = 100, gender = 200, level = 1, exp = 0, hp = 0, mp = 0;
    std::string map;
    int x = 0, y = 0;
    int gold = 0, boundGold = 0, ingots = 0, boundIngots = 0, toppedUp = 0;
    int bagSlots = 0, depotSlots = 0;  // bought
    int quest = 1, questState = 1, questCount = 0;
    int attackMode = 101;
    std::vector<Item> items;
    std::vector<LearntSkill> skills;
    std::vector<WheelSlot> wheel;
    std::vector<Note> notes;
    DATA_FIELDS(name, seed, account, job, gender, level, exp, hp, mp, map, x, y, gold, boundGold, ingots, boundIngots,
                toppedUp, bagSlots, depotSlots, quest, questState, questCount, attackMode, items, skills, wheel, notes)
    Unknown unknown;

    std::string note(std::string_view key, std::string_view fallback = {}) const;
    int number(std::string_view key, int fallback = 0) const;
    void setNote(std::string_view key, std::string text);
    void setNumber(std::string_view key, int number) { setNote(key, std::to_string(number)); }
    void addNumber(std::string_view key, int64_t more = 1);  // it stays between 0 and the highest int
    void setNoteAside(std::string_view key);                 // a damaged one gets another key

    std::map<std::string, OpenRecord, std::less<>> records;
    void noteRecords();  // brings their notes up to date

    bool touched = true;  // perhaps it has changed since it was stored
    std::string stored;   // as the file has it
};

}  // namespace localserver
