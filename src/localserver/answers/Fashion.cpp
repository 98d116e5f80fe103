// Whether a character shows the fashion that it wears.

#include "localserver/Bonus.h"
#include "localserver/Kept.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Keeps three switches for a character, which say whether its fashion cloth, weapon and cloak are
// shown; all are on at first. A request sets one switch, sends all three back and calls
// changeClothes, and a greeting sends them as well. As a look source, hide zeroes the parts of a
// look that are switched off.
struct ShownFashion {
    static constexpr const char *KEY = "shown fashion";
    bool cloth = true, weapon = true, cloak = true;
    DATA_FIELDS(cloth, weapon, cloak)
};

void tell(Player &player) {
    const ShownFashion &shown = kept<ShownFashion>(player);
    player.data(AlertDataCode::SHOW_FASHION_CLOTHES, shown.cloth ? "1" : "0");
    player.data(AlertDataCode::SHOW_FASHION_WEAPON, shown.weapon ? "1" : "0");
    player.data(AlertDataCode::SHOW_FASHION_CLOAK, shown.cloak ? "1" : "0");
}

template <bool ShownFashion::*part>
void setShown(Player &player, uint32_t, const std::string &value) {
    // Whatever is not exactly "0" switches the part on, an empty value too.
    kept<ShownFashion>(player).*part = value != "0";
    tell(player);
    player.changeClothes();
}

void hide(const Character &me, Look &look) {
    // The cast is there because kept is given a mutable character; the switches are only read
    // here.
    const ShownFashion &shown = kept<ShownFashion>(const_cast<Character &>(me));
    if (!shown.cloth) look.fashionCloth = 0;
    if (!shown.weapon) look.fashionWeapon = 0;
    if (!shown.cloak) look.lightCloak = 0;
}

const WordAnswers words{
    {cReqGiftHandle, "setFashionCloth", setShown<&ShownFashion::cloth>},
    {cReqGiftHandle, "setFashionWeapon", setShown<&ShownFashion::weapon>},
    {cReqGiftHandle, "setFashionCloak", setShown<&ShownFashion::cloak>},
};
const Greetings greetings{{tell}};
const LookSources looks{{hide}};

}  // namespace
}  // namespace localserver
