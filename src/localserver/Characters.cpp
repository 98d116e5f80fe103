#include "localserver/Characters.h"

#include <algorithm>
#include <stdexcept>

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

std::filesystem::path copyOf(std::filesystem::path file) {
    return file += ".old";
}

std::string reasonOf(const std::error_code &failure) {
    if (failure == std::errc::no_space_on_device) return "磁盘已满";
    bool locked = failure == std::errc::permission_denied || failure == std::errc::read_only_file_system;
    return locked ? "存档文件夹不可写" : failure.message();
}

std::string newSeed(engine::Random &random) {
    std::string seed;
    for (int i = 0; i < SEED_LENGTH; ++i) seed += char('a' + random.between(0, 25));
    return seed;
}

}  // namespace

// Each good start leaves a copy, for the day on which the file is damaged.
Characters::Characters(std::filesystem::path file) : file_(std::move(file)) {
    using namespace std::filesystem;
    std::error_code ignored;
    if (file_.empty() || status(file_, ignored).type() == file_type::not_found) return;
    std::optional<std::string> text = engine::Files::readFile(file_);
    if (!text) throw std::runtime_error("the characters can't be read from " + file_.string());
    if (Found found = read(*text); found == Found::All)
        copy_file(file_, copyOf(file_), copy_options::overwrite_existing, ignored);
    else
        mend(found);
}

void Characters::mend(Found found) {
    std::filesystem::path aside = engine::Files::setAside(file_);
    if (found == Found::Some) {
        damage_ = "存档有损坏，部分角色未能读取";
    } else if (read(engine::Files::readFile(copyOf(file_)).value_or("")) != Found::Nothing) {
        damage_ = "存档已损坏，角色恢复到上次启动时的状态";
    } else {
        damage_ = "存档已损坏且没有可用的备份，角色需重新创建";
    }
    engine::logError("server: %s (%s)", damage_.c_str(), aside.filename().c_str());
}

// What is no character is left out.
Characters::Found Characters::read(std::string_view text) {
    Json json = Json::parse(text);
    if (!json["characters"].isArray()) return Found::Nothing;
    Found found = Found::All;
    for (const Json &stored : json["characters"].items()) {
        if (!stored.isObject()) {
            found = Found::Some;
            continue;
        }
        Character &character = characters_.emplace_back();
        fromJson(stored, character);
        character.level = std::clamp(character.level, 1, HIGHEST_LEVEL);
    }
    for (const Json &account : json["accounts"].items()) known_.push_back(account.text());
    commons.read(json["commons"]);
    return found;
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

bool Characters::save() {
    for (Character &character : characters_) character.noteRecords();
    if (file_.empty()) return true;
    std::vector<Json> characters, accounts;
    for (Character &character : characters_) characters.push_back(toJson(character));
    for (const std::string &account : known_) accounts.push_back(account);
    Json json = Json::object(
        {{"accounts", Json::array(accounts)}, {"characters", Json::array(characters)}, {"commons", commons.write()}});
    std::string text = json.encode();
    if (text == saved_) return true;
    std::error_code ignored;
    std::filesystem::create_directories(file_.parent_path(), ignored);
    std::error_code failure = engine::Files::writeAtomically(file_, text);
    if (failure && failure != failure_) engine::logError("server: nothing is stored: %s", failure.message().c_str());
    failure_ = failure;
    if (!failure) saved_ = std::move(text);
    return !failure;
}

std::string Characters::warning() const {
    return failure_ ? "无法存档（" + reasonOf(failure_) + "），现在退出将失去之后的进度！" : damage_;
}

}  // namespace localserver
