/*
 * Turns a short painter name such as "sword" into the function that draws that sort of picture.
 * The functions are declared here by hand and their bodies live in other sources, so the linker
 * joins the two. A single constant table pairs names with functions, and findPainter is the way
 * into it. Nothing is drawn here: the caller gets a function and runs it with a canvas and a job.
 * A new painter needs both a declaration and a table entry, since the declaration alone leaves it
 * out of reach by name.
 */
#include "engine/graphics/Painters.h"

namespace engine {

// These stand in engine itself and not in an unnamed namespace, because they must name the same
// functions that the other sources define. A changed parameter list here would declare a different
// overload, and the mismatch would show up only when linking.
void paintFrame(PaintCanvas &, const PaintJob &);
void paintRibbon(PaintCanvas &, const PaintJob &);
void paintDivider(PaintCanvas &, const PaintJob &);
void paintBubble(PaintCanvas &, const PaintJob &);
void paintButton(PaintCanvas &, const PaintJob &);
void paintSlot(PaintCanvas &, const PaintJob &);
void paintSelection(PaintCanvas &, const PaintJob &);
void paintBar(PaintCanvas &, const PaintJob &);
void paintBadge(PaintCanvas &, const PaintJob &);
// Reads its pictogram from the option "text", whereas paintSign parses the option "mark" as a
// path.
void paintIcon(PaintCanvas &, const PaintJob &);
void paintSign(PaintCanvas &, const PaintJob &);
// Words too wide for the canvas shrink in proportion: at size 24, a width of 200 in a room of 150
// gives 24 * 150 / 200 = 18.
void paintCaption(PaintCanvas &, const PaintJob &);
// Splits the canvas into equal cells: with a width of 200 and a count of 10 each is 20 wide, and
// the sign at index 3 is centred on 20 * 3.5 = 70.
void paintDigits(PaintCanvas &, const PaintJob &);
void paintSword(PaintCanvas &, const PaintJob &);
void paintSabre(PaintCanvas &, const PaintJob &);
void paintStaff(PaintCanvas &, const PaintJob &);
void paintGarment(PaintCanvas &, const PaintJob &);
void paintHelmet(PaintCanvas &, const PaintJob &);
void paintBoots(PaintCanvas &, const PaintJob &);
void paintBelt(PaintCanvas &, const PaintJob &);
void paintRing(PaintCanvas &, const PaintJob &);
void paintBracelet(PaintCanvas &, const PaintJob &);
void paintNecklace(PaintCanvas &, const PaintJob &);
void paintWings(PaintCanvas &, const PaintJob &);
void paintMedal(PaintCanvas &, const PaintJob &);
void paintGem(PaintCanvas &, const PaintJob &);
void paintFlask(PaintCanvas &, const PaintJob &);
void paintIngot(PaintCanvas &, const PaintJob &);
void paintCoin(PaintCanvas &, const PaintJob &);
void paintToken(PaintCanvas &, const PaintJob &);
void paintChest(PaintCanvas &, const PaintJob &);
void paintOre(PaintCanvas &, const PaintJob &);
void paintTalisman(PaintCanvas &, const PaintJob &);
void paintBook(PaintCanvas &, const PaintJob &);
void paintScroll(PaintCanvas &, const PaintJob &);
void paintPearl(PaintCanvas &, const PaintJob &);
void paintPouch(PaintCanvas &, const PaintJob &);
void paintKey(PaintCanvas &, const PaintJob &);
void paintVessel(PaintCanvas &, const PaintJob &);
void paintHalo(PaintCanvas &, const PaintJob &);
void paintSparks(PaintCanvas &, const PaintJob &);
void paintFire(PaintCanvas &, const PaintJob &);
void paintBurst(PaintCanvas &, const PaintJob &);
void paintPillar(PaintCanvas &, const PaintJob &);
void paintPortal(PaintCanvas &, const PaintJob &);
void paintSlash(PaintCanvas &, const PaintJob &);
void paintFireball(PaintCanvas &, const PaintJob &);
void paintIce(PaintCanvas &, const PaintJob &);
void paintLightning(PaintCanvas &, const PaintJob &);
void paintCloud(PaintCanvas &, const PaintJob &);
void paintHeal(PaintCanvas &, const PaintJob &);
void paintShield(PaintCanvas &, const PaintJob &);
void paintRunes(PaintCanvas &, const PaintJob &);
void paintSkill(PaintCanvas &, const PaintJob &);
void paintStamp(PaintCanvas &, const PaintJob &);
void paintEmblem(PaintCanvas &, const PaintJob &);
void paintDisc(PaintCanvas &, const PaintJob &);
void paintGlow(PaintCanvas &, const PaintJob &);
void paintRays(PaintCanvas &, const PaintJob &);
void paintFirework(PaintCanvas &, const PaintJob &);
void paintMeteor(PaintCanvas &, const PaintJob &);
void paintFigure(PaintCanvas &, const PaintJob &);
void paintBeast(PaintCanvas &, const PaintJob &);
void paintShadow(PaintCanvas &, const PaintJob &);
void paintPlant(PaintCanvas &, const PaintJob &);

// Takes the bare painter name, not the name of a picture: "icon" gives paintIcon, but
// "icon/item/20010.png" gives nullptr. The match is exact and case-sensitive.
PaintFunction findPainter(std::string_view name) {
    // Built once, on the first call; C++ makes that safe even when several threads arrive
    // together, and later calls only read. The keys are views that own no characters, which works
    // because string literals live as long as the program. A key built from a temporary string
    // would dangle. Keys must be unique: a repeated one compiles, but only one of its entries is
    // kept.
    static const std::unordered_map<std::string_view, PaintFunction> PAINTERS = {
        {"frame", paintFrame},         {"ribbon", paintRibbon},     {"divider", paintDivider},
        {"bubble", paintBubble},       {"button", paintButton},     {"slot", paintSlot},
        {"selection", paintSelection}, {"bar", paintBar},           {"badge", paintBadge},
        {"icon", paintIcon},           {"sign", paintSign},         {"caption", paintCaption},
        {"digits", paintDigits},       {"sword", paintSword},       {"sabre", paintSabre},
        {"staff", paintStaff},         {"garment", paintGarment},   {"helmet", paintHelmet},
        {"boots", paintBoots},         {"belt", paintBelt},         {"ring", paintRing},
        {"bracelet", paintBracelet},   {"necklace", paintNecklace}, {"wings", paintWings},
        {"medal", paintMedal},         {"gem", paintGem},           {"flask", paintFlask},
        {"ingot", paintIngot},         {"coin", paintCoin},         {"token", paintToken},
        {"chest", paintChest},         {"ore", paintOre},           {"talisman", paintTalisman},
        {"book", paintBook},           {"scroll", paintScroll},     {"pearl", paintPearl},
        {"pouch", paintPouch},         {"key", paintKey},           {"vessel", paintVessel},
        {"halo", paintHalo},           {"sparks", paintSparks},     {"fire", paintFire},
        {"burst", paintBurst},         {"pillar", paintPillar},     {"portal", paintPortal},
        {"slash", paintSlash},         {"fireball", paintFireball}, {"ice", paintIce},
        {"lightning", paintLightning}, {"cloud", paintCloud},       {"heal", paintHeal},
        {"shield", paintShield},       {"runes", paintRunes},       {"skill", paintSkill},
        {"stamp", paintStamp},         {"emblem", paintEmblem},     {"disc", paintDisc},
        {"glow", paintGlow},           {"rays", paintRays},         {"firework", paintFirework},
        {"meteor", paintMeteor},       {"figure", paintFigure},     {"beast", paintBeast},
        {"shadow", paintShadow},       {"plant", paintPlant},
    };
    // find leaves the table untouched on a miss, and being const it offers no operator[] that
    // could insert.
    auto found = PAINTERS.find(name);
    // An unknown or empty name yields nullptr, so the result has to be tested before it is called.
    return found == PAINTERS.end() ? nullptr : found->second;
}

}  // namespace engine
