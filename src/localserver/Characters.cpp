#include "localserver/Characters.h"

#include <algorithm>

#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "localserver/Content.h"
#include "localserver/Growth.h"
#include "localserver/Records.h"

namespace localserver {

using engine::Json;

namespace {

constexpr int SEED_LENGTH = 20;

std::filesystem::path withSuffix(std::filesystem::path file, const char *suffix) {
    return file += suffix;
}

std::string newSeed(engine::Random &random) {
    std::string seed;
    for (int i = 0; i < SEED_LENGTH; ++i) seed += char('a' + random.between(0, 25));
    return seed;
}

}  // namespace

// Each good start leaves a copy. When the file is damaged it is put aside, and the copy takes its place.
Characters::Characters(std::filesystem::path file) : file_(std::move(file)) {
    std::error_code ignored;
    std::filesystem::path copy = withSuffix(file_, ".old");
    if (read(file_)) {
        std::filesystem::copy_file(file_, copy, std::filesystem::copy_options::overwrite_existing, ignored);
    } else if (std::filesystem::exists(file_, ignored)) {
        engine::logError("server: the stored characters are damaged, those of the last start are used");
        std::filesystem::rename(file_, withSuffix(file_, ".damaged"), ignored);
        read(copy);
    }
}

bool Characters::read(const std::filesystem::path &file) {
    Json json = Json::parse(engine::Files::readFile(file).value_or(""));
    if (!json["characters"].isArray()) return false;
    for (const Json &stored : json["characters"].items()) {
        Character &character = characters_.emplace_back();
        fromJson(stored, character);
        character.level = std::clamp(character.level, 1, HIGHEST_LEVEL);
    }
    for (const Json &account : json["accounts"].items()) known_.push_back(account.text());
    commons.read(json["commons"]);
    return true;
}

std::vector<Character *> Characters::of(const std::string &account, engine::Random &random) {
    bool isNew = std::find(known_.begin(), known_.end(), account) == known_.end();
    if (isNew && (account.starts_with("ready") || account.starts_with("guest"))) {
        known_.push_back(account);
        for (const RoleRow &role : roles) {
            std::string name = role.name;
            for (int n = 2; find(name); ++n) name = role.name + std::to_string(n);
            create(account, name, role.job, role.gender, role.level, random);
        }
    }
    std::vector<Character *> own;
    for (Character &character : characters_)
        if (character.account == account) own.push_back(&character);
    return own;
}

Character *Characters::find(std::string_view name) {
    auto found =
        std::find_if(characters_.begin(), characters_.end(), [name](auto &other) { return other.name == name; });
    return found == characters_.end() ? nullptr : &*found;
}

Character &Characters::create(const std::string &account, const std::string &name, int job, int gender, int level,
                              engine::Random &random) {
    Character &character = characters_.emplace_back();
    character.account = account;
    character.name = name;
    character.seed = newSeed(random);
    character.job = job;
    character.gender = gender;
    character.level = level;
    character.map = level < 10 ? FIRST_MAP : HOME_MAP;
    equip(character);
    return character;
}

void Characters::remove(const Character &character) {
    characters_.remove_if([&character](const Character &other) { return &other == &character; });
}

void Characters::save() {
    for (Character &character : characters_) character.noteRecords();
    if (file_.empty()) return;
    std::vector<Json> characters, accounts;
    for (Character &character : characters_) characters.push_back(toJson(character));
    for (const std::string &account : known_) accounts.push_back(account);
    Json json = Json::object(
        {{"accounts", Json::array(accounts)}, {"characters", Json::array(characters)}, {"commons", commons.write()}});
    std::string text = json.encode();
    if (text == saved_) return;
    std::error_code ignored;
    std::filesystem::create_directories(file_.parent_path(), ignored);
    if (!engine::Files::writeAtomically(file_, text)) return engine::logError("server: characters are not stored");
    saved_ = std::move(text);
}

}  // namespace localserver
