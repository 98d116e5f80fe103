/*
 * Holds the characters and the commons in memory and stores them as lines of JSON, where a later
 * line overlays the earlier ones. The constructor reads them, mends what is damaged and writes one
 * fresh state; save() adds a line with what differs from the text last stored, and end() folds the
 * lines together. Two things decide whether a character is looked at: "touched", set whenever a
 * changeable one is handed out, and "stored", its last text. Who keeps a character beyond a save
 * must set "touched" again for later changes to count.
 */
#include "localserver/Characters.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "localserver/Content.h"
#include "localserver/Growth.h"
#include "localserver/Names.h"
#include "localserver/Records.h"
#include "localserver/Wording.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using engine::Json;

namespace {

constexpr int SEED_LENGTH = 20;
constexpr std::string_view PARTS[]{"accounts", "characters", "commons", "gone"};

std::string reasonOf(const std::error_code &failure) {
    // Comparison with std::errc goes by the portable meaning, so the system's own codes match as
    // well.
    if (failure == std::errc::no_space_on_device) return "磁盘已满";
    bool locked = failure == std::errc::permission_denied || failure == std::errc::read_only_file_system;
    return locked ? "存档文件夹不可写" : failure.message();
}

// The values must be JSON already, since they go in as they are; just the keys are encoded here.
std::string objectOf(const std::map<std::string, std::string> &entries) {
    std::string text;
    for (const auto &[key, value] : entries) appendTo(text, ",", Json(key).encode() + ":" + value);
    return "{" + text + "}";
}

std::string arrayOf(const std::vector<std::string> &texts) {
    return Json::array({texts.begin(), texts.end()}).encode();
}

std::string newSeed(engine::Random &random) {
    std::string seed;
    for (int i = 0; i < SEED_LENGTH; ++i) seed += char('a' + random.between(0, 25));
    return seed;
}

// For characters from the file that come without a seed, where no generator is at hand.
std::string newSeed() {
    engine::Random random;
    return newSeed(random);
}

// A damaged file may hold any number, and so may a line at the console.
void keepWithinBounds(Character &character) {
    character.level = std::clamp(character.level, 1, HIGHEST_LEVEL);
    character.job = std::clamp<int>(character.job, resmng::CARRER_ZS, resmng::CARRER_DS);
    character.gender = std::clamp<int>(character.gender, resmng::SEX_MALE, resmng::SEX_FEMALE);
}

}  // namespace

// What one line of the journal will hold. The pointers stay good because the characters live in a
// list, and save() needs them afterwards to undo its marks when the line can't be stored.
struct Characters::Changes {
    std::vector<Character *> characters;
    Texts commons;
};

// What was mended is stored at once: this start may yet fail, and the next one must not find less.
Characters::Characters(std::filesystem::path file) : file_(std::move(file)), journal_(file_) {
    using namespace std::filesystem;
    // An error other than "not found" counts as there. A file that can't be looked at thus leads
    // to an attempt to read it, and to the throw below, instead of an empty start.
    const auto isThere = [](const path &one) {
        std::error_code ignored;
        return status(one, ignored).type() != file_type::not_found;
    };
    if (file_.empty() || (!isThere(file_) && !isThere(journal_.copy()))) return;
    // With just the copy left, an empty text goes on, so that mend() can turn to the copy.
    std::optional<std::string> text = isThere(file_) ? engine::Files::readFile(file_) : "";
    if (!text) throw std::runtime_error("the characters can't be read from " + file_.string());
    const Found found = read(*text);
    // Nothing to mend or fold in: the text becomes the new copy, and the file itself isn't
    // rewritten.
    if (found == Found::All && !journal_.hasChanges()) {
        engine::Files::writeAtomically(journal_.copy(), *text);
        return;
    }
    if (found != Found::All) mend(found, *text);
    // Called for its effect on the stored texts, from which everything() is built; the list of
    // changes isn't needed.
    takeChanges();
    journal_.rewrite(everything());
}

// Where the first line is damaged, its copy stands in, and the changes since then still count: by themselves, if the
// copy is damaged, too.
void Characters::mend(Found found, std::string_view text) {
    const std::filesystem::path aside = engine::Files::setAside(file_);
    // From the first line break on, with the break, so that it can be put right behind the copy's
    // text. Without a break, npos is cut down to the size and nothing remains. The second attempt
    // below drops the break, so that the first change becomes the front line.
    const std::string changes(text.substr(std::min(text.find('\n'), text.size())));
    // What was readable is in memory by now, so this branch reads nothing again.
    if (found == Found::Some) {
        std::error_code ignored;
        std::filesystem::create_hard_link(aside, file_, ignored);  // what is whole in it counts until it is replaced
        engine::Files::setAside(journal_.copy());                  // it may have what is lost here
        damage_ = "存档有损坏，部分内容未能读取";
    } else if (read(engine::Files::readFile(journal_.copy()).value_or("") + changes) != Found::Nothing ||
               read(std::string_view(changes).substr(std::min<size_t>(1, changes.size()))) != Found::Nothing) {
        damage_ = "存档已损坏或丢失，角色已从备份恢复";
    } else {
        damage_ = "存档已损坏且没有可用的备份，角色需重新创建";
        engine::Files::setAside(journal_.copy());
    }
    engine::logError("server: %s (%s)", damage_.c_str(), aside.filename().c_str());
}

Characters::Found Characters::read(std::string_view text) {
    const std::vector<Json> lines = journal_.open(text);
    // Returns before anything is taken in, so mend() can try another text without remains of this
    // one.
    if (!lines.front()["characters"].isArray()) return Found::Nothing;
    Found found = Found::All;
    // A damaged line doesn't end the reading; the later ones still count.
    for (const Json &line : lines)
        if (!readLine(line)) found = Found::Some;
    return found;
}

// What is no character is left out. False when something was damaged.
bool Characters::readLine(const Json &line) {
    bool whole = line.isObject();
    for (const Json &stored : line["characters"].items()) {
        whole = whole && stored.isObject();
        if (!stored.isObject()) continue;
        Character &character = entryFor(stored);
        // Remembered because fromJson may leave the seed empty. A character that was found by its
        // name then stays the same one instead of getting a new seed.
        const std::string seed = character.seed;
        const bool isDamaged = fromJson(stored, character).damaged || character.name.empty();
        whole = whole && !isDamaged;
        // A touched one is encoded in full by takeChanges() and compared with the text below,
        // which is this line's alone. One seen for the first time and whole needs no such look.
        character.touched = isDamaged || !character.stored.empty();  // what this line lacks, an earlier one had
        if (character.seed.empty()) character.seed = seed.empty() ? newSeed() : seed;
        // Needs the seed from the line above: one that begins with "abcd" gives "无名abcd".
        if (character.name.empty()) character.name = "无名" + character.seed.substr(0, 4);
        character.stored = stored.encode();
        keepWithinBounds(character);
    }
    // After the characters, so that the deletion wins where a line has the same seed in both.
    for (const Json &seed : line["gone"].items())
        characters_.remove_if([&seed](const Character &character) { return character.seed == seed.text(); });
    for (const Json &account : line["accounts"].items())
        if (!std::ranges::count(known_, account.text())) known_.push_back(account.text());
    commons.read(line["commons"]);
    // By key, so a later line replaces just the parts it names, and takeChanges() compares with
    // the latest.
    for (const auto &[key, part] : line["commons"].entries()) commonsStored_[key] = part.encode();
    // Parts that nobody here knows are carried along, and lineOf() writes them out again.
    for (const auto &[key, part] : line.entries())
        if (!std::ranges::count(PARTS, key)) unknown_[key] = part.encode();
    return whole;
}

// The seed tells who it is. Where that is damaged, the name does, which nobody else has.
Character &Characters::entryFor(const Json &stored) {
    auto known = std::ranges::find(characters_, stored["seed"].text(), &Character::seed);
    if (known == characters_.end()) known = std::ranges::find(characters_, stored["name"].text(), &Character::name);
    return known != characters_.end() ? *known : characters_.emplace_back();
}

std::vector<Character *> Characters::of(const std::string &account, engine::Random &random) {
    bool isNew = std::find(known_.begin(), known_.end(), account) == known_.end();
    // The account is noted as known, and the known ones are stored, so the ready characters are
    // made once: whoever deletes them doesn't get them back.
    if (isNew && (begins(account, "ready") || begins(account, "guest"))) {
        known_.push_back(account);
        for (const RoleRow &role : roles) {
            std::string name = role.name;
            // A taken name gets a number from 2 on: where the plain name and the one with 2 exist,
            // the next ends in 3.
            for (int n = 2; find(name); ++n) name = role.name + std::to_string(n);
            create(account, name, role.job, role.gender, role.level, random);
        }
    }
    std::vector<Character *> own;
    for (Character &character : characters_) {
        if (character.account != account) continue;
        // The caller may change it through the pointer, and nothing would tell save() of that.
        character.touched = true;
        own.push_back(&character);
    }
    return own;
}

// Leaves the mark alone, as nothing can be changed through its result.
const Character *Characters::find(std::string_view name) const {
    auto found = std::ranges::find(characters_, name, &Character::name);
    return found == characters_.end() ? nullptr : &*found;
}

Character *Characters::find(std::string_view name) {
    // as_const picks the other overload; without it this one would call itself. Casting the const
    // away is allowed because the list's characters aren't const.
    auto *found = const_cast<Character *>(std::as_const(*this).find(name));
    if (found) found->touched = true;
    return found;
}

Character &Characters::create(const std::string &account, const std::string &name, int job, int gender, int level,
                              engine::Random &random) {
    // A new one is touched and has no stored text, so the next save() writes it.
    Character &character = characters_.emplace_back();
    character.account = account;
    character.name = name;
    character.seed = newSeed(random);
    character.job = job;
    character.gender = gender;
    character.level = level;
    keepWithinBounds(character);
    // Level 9 begins on FIRST_MAP, level 10 on HOME_MAP.
    character.map = level < 10 ? FIRST_MAP : HOME_MAP;
    equip(character);
    return character;
}

void Characters::remove(const Character &character) {
    // The seed is copied first, for the reference is dead after the next line. Pointers to this
    // character must be given up as well.
    gone_.push_back(character.seed);
    characters_.remove_if([&character](const Character &other) { return &other == &character; });
}

// --- storing

Characters::Changes Characters::takeChanges() {
    Changes changes;
    for (Character &character : characters_) {
        // Takes the mark away as it reads it; save() puts it back if the store fails.
        if (!std::exchange(character.touched, false)) continue;
        // Open records must go into their notes before the encoding, or their old state would be
        // stored.
        character.noteRecords();
        std::string text = toJson(character).encode();
        if (text == character.stored) continue;
        character.stored = std::move(text);
        changes.characters.push_back(&character);
    }
    // The commons have no marks, so each part is encoded and compared. A new key meets an empty
    // text here, which no JSON equals, and so counts as changed.
    for (const auto &[key, part] : commons.write().entries())
        if (std::string text = part.encode(); text != commonsStored_[key]) changes.commons[key] = std::move(text);
    for (const auto &[key, text] : changes.commons) commonsStored_[key] = text;
    return changes;
}

std::string Characters::lineOf(const std::vector<std::string> &characters, const Texts &commons) const {
    // The unknown parts come first and the own ones are put over them.
    Texts parts = unknown_;
    parts["accounts"] = arrayOf(known_);
    parts["characters"] = "[" + listed(characters) + "]";
    parts["commons"] = objectOf(commons);
    if (!gone_.empty()) parts["gone"] = arrayOf(gone_);
    return objectOf(parts);
}

std::string Characters::everything() const {
    std::vector<std::string> characters;
    // Takes the stored texts, not the living characters, so takeChanges() must have run before.
    for (const Character &character : characters_) characters.push_back(character.stored);
    return lineOf(characters, commonsStored_);
}

bool Characters::save() {
    // Without characters and without a journal there is nothing worth a first file.
    if (file_.empty() || (characters_.empty() && !journal_.exists())) return true;
    const Changes changes = takeChanges();
    if (changes.characters.empty() && changes.commons.empty() && gone_.empty() && journal_.exists()) return true;

    std::vector<std::string> texts;
    for (const Character *character : changes.characters) texts.push_back(character->stored);
    // The full state is handed over as a function, so it is built just when the journal calls for
    // it.
    const std::error_code failure = journal_.add(lineOf(texts, changes.commons), [this] { return everything(); });
    // The same failure is logged once, however often save() is tried again.
    if (failure && failure != failure_)
        engine::logError("server: nothing is stored in %s: %s", file_.parent_path().c_str(), failure.message().c_str());
    failure_ = failure;
    if (!failure) {
        // Deletions are forgotten only after they are stored; until then each new line repeats
        // them.
        gone_.clear();
        return true;
    }
    // takeChanges() has already noted these as stored. Without the undoing here and below, the
    // next save() would find no difference and the changes would be lost.
    for (Character *character : changes.characters) {
        character->touched = true;
        character->stored.clear();
    }
    for (const auto &[key, text] : changes.commons) commonsStored_.erase(key);
    return false;
}

bool Characters::end() {
    const bool stored = save();
    // Right after save(), whose takeChanges() has brought the stored texts up to date. After a
    // failure the file stays as it is.
    if (stored && journal_.hasChanges()) journal_.rewrite(everything());
    return stored;
}

std::string Characters::warning() const {
    // A failing store hides the older damage, which shows again once storing works.
    return failure_ ? "无法存档（" + reasonOf(failure_) + "），现在退出将失去之后的进度！" : damage_;
}

}  // namespace localserver
