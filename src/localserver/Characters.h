// All characters of all accounts, in memory and in a file.
#pragma once

#include <filesystem>
#include <list>
#include <map>
#include <string_view>
#include <system_error>
#include <vector>

#include "engine/core/Random.h"
#include "localserver/Character.h"
#include "localserver/Commons.h"
#include "localserver/Journal.h"

namespace localserver {

class Characters {
public:
    // Without a file, they last as long as this. Throws when there is one that can't be read.
    explicit Characters(std::filesystem::path file);

    Commons commons;

    // An account begins without any. Only one whose name begins with "ready" or "guest" finds some of different jobs
    // and levels.
    std::vector<Character *> of(const std::string &account, engine::Random &random);
    Character *find(std::string_view name);
    const Character *find(std::string_view name) const;
    const std::list<Character> &all() const { return characters_; }
    // At the beginning of its life, with the first equipment of its job.
    Character &create(const std::string &account, const std::string &name, int job, int gender, int level,
                      engine::Random &random);
    void remove(const Character &character);

    bool save();  // what has changed; false when it can't be stored
    bool end();   // the same, and leaves the file in its shortest form
    // What players must know: that nothing is stored, or what a damaged file has cost them. "": all is well.
    std::string warning() const;

private:
    enum class Found { All, Some, Nothing };
    using Texts = std::map<std::string, std::string>;  // JSON by key
    struct Changes;

    Found read(std::string_view text);
    bool readLine(const engine::Json &line);
    Character &entryFor(const engine::Json &stored);
    void mend(Found found, std::string_view text);
    Changes takeChanges();
    std::string lineOf(const std::vector<std::string> &characters, const Texts &commons) const;
    std::string everything() const;

    std::filesystem::path file_;
    Journal journal_;
    std::string damage_;               // what it has cost
    std::error_code failure_;          // of the last store
    std::list<Character> characters_;  // a list, so that they never move
    std::vector<std::string> known_;   // accounts

    Texts commonsStored_, unknown_;  // as the file has them; the latter are a newer version's
    std::vector<std::string> gone_;  // seeds of deleted characters that the file still has
};

}  // namespace localserver
