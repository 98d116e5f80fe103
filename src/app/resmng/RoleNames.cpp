/*
 * Builds random names from word lists in a data table and strips blanks from typed ones.
 */
#include "app/resmng/RoleNames.h"

#include "app/game/data/RoleNames.h"
#include "app/resmng/Texts.h"
#include "engine/core/Engine.h"
#include "engine/core/Random.h"

namespace resmng {

namespace {

// A missing row is split as an empty text, which gives one empty piece, so draw has something to
// pick.
std::vector<std::string> partsOf(const char *list) {
    const data::NameParts *row = data::roleNames.find(list);
    return split(row ? row->parts : "", " ");
}

const std::string &draw(const std::vector<std::string> &parts) {
    return parts[size_t(engine::Engine::get().random().between(0, int(parts.size()) - 1))];
}

}  // namespace

std::string get_random_name(int gender) {
    static const auto surnames = partsOf("surnames"), male = partsOf("male"), female = partsOf("female");
    const auto &given = gender == SEX_MALE ? male : female;
    std::string name = draw(surnames);
    name += draw(given);
    return name += draw(given);
}

std::string trimmed(std::string_view name) {
    // Runs until a pass removes nothing, as the two blanks may alternate: space, wide, space
    // before a name takes two passes, and a third ends the loop.
    for (size_t before = 0; before != name.size();) {
        before = name.size();
        for (std::string_view blank : {" ", "\u3000"}) {
            if (name.starts_with(blank)) name.remove_prefix(blank.size());
            if (name.ends_with(blank)) name.remove_suffix(blank.size());
        }
    }
    return std::string(name);
}

}  // namespace resmng
