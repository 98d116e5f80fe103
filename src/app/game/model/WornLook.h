// What a character wears, for pictures that show it as the world does: its head, and its large figure. The list of
// characters doesn't tell it, so the device remembers what was last seen.
#pragma once

#include <optional>
#include <string>

class AliveGhost;

struct WornLook {
    int clothes = 0, weapon = 0, cloak = 0;

    // Nothing for clothes of which there is no picture.
    static std::optional<WornLook> of(const AliveGhost &ghost);
    static std::optional<WornLook> remembered(const std::string &seedName, const std::string &name);
    void remember(const std::string &seedName, const std::string &name) const;

    std::string head() const;
    std::string figure() const;

    bool operator==(const WornLook &) const = default;
};
