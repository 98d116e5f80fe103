/*
 * Lets the player browse the mounts, compare a mount's bonuses with those of the next step, and
 * ask the server to buy, set, raise or transform it. What is shown follows from currHorse, which
 * selectHorse changes, and from MountState, out of which the helpers work out ownership,
 * experience and tier. A new selection redraws the figure, and refresh redraws the rest. The
 * actions check their conditions here and then send a request; they don't alter the state
 * themselves, so a result appears with a later refresh.
 */
#include "app/game/panel/character/RoleInfoZuoQiPanel.h"

#include <algorithm>

#include "app/game/data/Mounts.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/MountState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/AvatarReplace.h"
#include "app/resmng/NumberText.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/HeroView.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using data::Mount;
using data::MountBonus;
using FadeMsgPanel::show_common_msg;
using namespace scriptmsg;

namespace {

// These numbers go to the server as the mode of c2s_horseUpd and c2s_horseChange, so they can't be
// renumbered on this side alone.
constexpr int WITH_ITEM = 1, FOR_INGOTS = 2;
constexpr int FIRST_MOUNT = 1;
constexpr float FIGURE_SCALE = 1.9f;

// --- what the character has

const MountState &mounts() {
    return stateOf<MountState>();
}

// Gives the first owned mount of the same line, or null if there is none. The search goes by line
// because a raised mount is held under another id than the one asked about.
const Mount *ownedOfLine(const Mount &mount) {
    for (const auto &[id, experience] : mounts().horses)
        if (const Mount *owned = data::propHorsesBase.find(id); owned->line == mount.line) return owned;
    return nullptr;
}

// It has this mount, or has raised it to a higher one.
bool hasGot(const Mount &mount) {
    // Comparing ids relies on their rising with the level within a line. Whoever owns level 2 has
    // got level 1 as well, but not level 3.
    const Mount *owned = ownedOfLine(mount);
    return owned && owned->id >= mount.id;
}

bool isOwned(const Mount &mount) {
    return mounts().horses.contains(mount.id);
}

// A mount that was passed on the way to a higher one is no longer in the map, so it counts as
// complete with maxExp. One that doesn't grow, or wasn't got, has 0. The stored number is read
// only after isOwned has found the id, because at() throws for a missing key.
int experienceOf(const Mount &mount) {
    if (!mount.grows() || !hasGot(mount)) return 0;
    return isOwned(mount) ? mounts().horses.at(mount.id) : mount.maxExp;
}

// Growing mounts compete for the one default place. The others are shown through two ids of their
// own, so one of them can be shown while a growing mount is the default.
bool isShown(const Mount &mount) {
    if (mount.grows()) return mount.id == info().horseInfo.dftHorse;
    return mount.id == mounts().qilinid || mount.id == mounts().showHorsePropId;
}

// Looks at the owned mount of the line, not at the one passed in, so a lower mount of that line
// gives true too once the last lion has its full experience.
bool isCanChangeToJiaoLong(const Mount &mount) {
    const Mount *owned = ownedOfLine(mount);
    return owned && owned->id == data::LAST_LION && experienceOf(*owned) >= owned->maxExp;
}

// Null means that the line ends here; callers use it as their test for the highest level.
const Mount *nextLevelOf(const Mount &mount) {
    return data::propHorsesBase.find(data::mountOf(mount.line, mount.level + 1));
}

bool holds(int typeId) {
    return ItemQuery::bag().ofType(typeId).any();
}

// --- texts

template <auto RANGE>
std::string range(const MountBonus &row) {
    return resmng::rangeText((row.*RANGE)[0], (row.*RANGE)[1]);
}

// The member is a template argument and not a parameter, so each instance has the plain signature
// that Attribute::text asks for. A value of 5 reads "5%".
template <auto SHARE>
std::string share(const MountBonus &row) {
    return std::to_string(row.*SHARE) + "%";
}

struct Attribute {
    const char *caption, *label;
    std::string (*text)(const MountBonus &row);
};
constexpr Attribute ATTRIBUTES[]{
    {"物理防御", "Label_wufang1", range<&MountBonus::ac>},
    {"魔法防御", "Label_mofang1", range<&MountBonus::mac>},
    {"物理攻击", "Label_wugong1", range<&MountBonus::dc>},
    {"魔法攻击", "Label_mogong1", range<&MountBonus::mc>},
    {"道术攻击", "Label_daogong1", range<&MountBonus::sc>},
    {"无视物防", "Label_wushiwu1", share<&MountBonus::acSub>},
    {"无视魔防", "Label_wushimo1", share<&MountBonus::macSub>},
};

// The notes are indented for a wider label than the one that centres them.
std::string unindented(const std::string &note) {
    // Blanks go wherever they stand, not just at the start of a line, while line breaks stay.
    // Going byte by byte doesn't harm UTF-8 text, as no byte of a longer character equals a space
    // or a tab.
    std::string text;
    for (char c : note)
        if (c != ' ' && c != '\t') text += c;
    return text;
}

std::string nameOf(const Mount &mount, int tier) {
    return mount.name + "(" + std::to_string(tier) + "阶)";
}

}  // namespace

RoleInfoZuoQiPanel::RoleInfoZuoQiPanel(int mount)
    : RoleTab("interface/UI_zuoqi"),
      buttons_(view().get<engine::ListView>("ListView_btn"), ui::LayoutView("interface/UI_zuoqi_btn").root()),
      attributes_(view().get("Panel_shuxing")),
      stars_(view().get("Panel_stars"), data::MOUNT_TIERS, "ImageView_level"),
      horseAvt(view().get("Panel_figure")->add(std::make_shared<ui::HeroView>())) {
    horseAvt->setScale(FIGURE_SCALE);
    horseAvt->turnHalfRight();
    ui::onQuietPay(view(), "Button_get", [this] { buyHorse(); });
    view().onQuietTap("Button_set", [this] { setHorse(); });
    ui::onQuietPay(view(), "Button_jinjiedan", [this] { updHorse(WITH_ITEM); });
    ui::onQuietPay(view(), "Button_yuanbao", [this] { updHorse(FOR_INGOTS); });
    view().setText("Label_421657", "元宝升级每次" + std::to_string(data::horseUpdVcoin) + "元宝，有几率暴击");

    // The list must be complete before the first selectHorse, whose refresh fills the buttons from
    // it. It holds addresses of table rows, so a row can be compared with currHorse by pointer.
    for (const Mount &row : data::propHorsesBase) listed_.push_back(&row);
    std::ranges::sort(listed_, {}, [](const Mount *row) { return std::pair(row->line, row->level); });
    // The first id that has a row wins: the mount asked for, then the default one, then
    // FIRST_MOUNT. An id without a row leaves currHorse null, and so the next one is tried.
    for (int wanted : {mount, info().horseInfo.dftHorse, FIRST_MOUNT})
        if (!currHorse) selectHorse(wanted);
    buttons_.reveal(int(std::ranges::find(listed_, currHorse) - listed_.begin()));
    // Until the state is known, buying, setting and raising return without a word, so it's
    // requested as soon as the tab is made.
    if (!mounts().known) NetSend::to_server(c2s_horseInfo);
}

void RoleInfoZuoQiPanel::selectHorse(int mount) {
    const Mount *row = data::propHorsesBase.find(mount);
    // The row is tested before the exchange, so an unknown id leaves the selection alone. The
    // exchange returns the former row, and the figure is rebuilt only if that was another one.
    if (row && std::exchange(currHorse, row) != row) showFigure();
    // Before the first successful selection there is nothing to draw, and refresh would
    // dereference a null currHorse.
    if (currHorse) refresh();
}

// --- what it shows

void RoleInfoZuoQiPanel::refresh() {
    // The tier is worked out once and passed on, so that the bonuses and the stars speak of the
    // same tier.
    int experience = experienceOf(*currHorse), tier = data::mountTier(*currHorse, experience);
    showList();
    showAttributes(tier);
    showGrowth(tier, experience);
    showButtons();
}

void RoleInfoZuoQiPanel::showList() {
    buttons_.fill(listed_.size(), [this](int i, const ui::LayoutView &button) {
        const Mount &mount = *listed_[size_t(i)];
        button.setText("Label_name", mount.name);
        button.get("Label_name")->setOpacity(hasGot(mount) ? 255 : 150);
        button.setVisible("ImageView_selecte", isShown(mount));
        button.get("Button_zuoqi")->setFocused(&mount == currHorse);
        button.onQuietTap("Button_zuoqi", [this, &mount] { selectHorse(mount.id); });
    });
}

// A mount without a body of its own is a look of its rider.
void RoleInfoZuoQiPanel::showFigure() {
    int rider = role().mGender == resmng::SEX_FEMALE ? currHorse->resfemale : currHorse->resmale;
    bool hasBody = currHorse->resid > 0;
    int look = resmng::get_cloth_replace(hasBody ? currHorse->resid : rider);
    // One of the first two places gets the look and the other 0: the first for a mount with a
    // body, the second for a changed rider.
    horseAvt->setDress({hasBody ? look : 0, hasBody ? 0 : look, 0, 0, resmng::AVATAR_ACTION_RUN});
}

void RoleInfoZuoQiPanel::showAttributes(int tier) {
    // The second column is usually one tier up: tier 3 is set against tier 4 of the same mount. At
    // the last tier, and for a qilin at once, it is tier 1 of the next level. If there's no such
    // level, next stays null and the column is emptied.
    bool levelEnds = currHorse->isQilin() || tier == data::MOUNT_TIERS;
    const Mount *nextMount = levelEnds ? nextLevelOf(*currHorse) : currHorse;
    int nextTier = levelEnds ? 1 : tier + 1;
    const MountBonus *now = data::mountBonus(currHorse->id, tier);
    const MountBonus *next = nextMount ? data::mountBonus(nextMount->id, nextTier) : nullptr;
    if (!now) return;

    view().part("ImageView_title").setText("Label_name", nameOf(*currHorse, tier));
    view().setText("Label_name_next", next ? nameOf(*nextMount, nextTier) : "已经是最高等级");
    std::vector<ui::AttributeLine> lines;
    for (const auto &[caption, label, text] : ATTRIBUTES)
        lines.push_back({caption, text(*now), next ? text(*next) : "", label, std::string(label) + "_next"});
    attributes_.show(lines);
    attributes_.showPower(now->gs, next ? next->gs : 0);
}

void RoleInfoZuoQiPanel::showGrowth(int tier, int experience) {
    const Mount &mount = *currHorse;
    view().setVisible("Panel_growth", mount.grows());
    view().setVisible("Label_qilin", !mount.grows());
    view().setText("Label_qilin", unindented(mount.note));
    // What follows reads the tier thresholds, which matter just for mounts that grow.
    if (!mount.grows()) return;

    // A mount that wasn't got still has a tier for its bonuses, so its stars are put out here
    // explicitly.
    stars_.light(hasGot(mount) ? tier : 0);
    // The entries of stars are running totals, each the end of a tier. With 100, 300 and 600, an
    // experience of 350 is in tier 3: begin is 300, span is 300, and the bar reads 50/300.
    int begin = tier > 1 ? mount.stars[size_t(tier - 2)] : 0, span = mount.stars[size_t(tier - 1)] - begin;
    // The last lion counts as being at the top although its line may go on, because its next step
    // is the transformation and not more experience.
    bool atTop = tier == data::MOUNT_TIERS && (!nextLevelOf(mount) || mount.id == data::LAST_LION);
    view().setPercent("LoadingBar_level", atTop ? span : experience - begin, span);
    view().setText("Label_421360", atTop ? "" : std::to_string(experience - begin) + "/" + std::to_string(span));
}

void RoleInfoZuoQiPanel::showButtons() {
    const Mount &mount = *currHorse;
    view().setVisible("ImageView_get", mount.isQilin() ? isOwned(mount) : hasGot(mount));
    view().setText("Label_get", mount.getDesc);
    view().setActive("Button_get", mount.getDesc.empty());
    // Stays on for a mount that wasn't got, where a tap explains how to get it, unless it's a
    // qilin. It's off for a lower mount that has already been raised to a higher one.
    view().setActive("Button_set", isOwned(mount) || !(hasGot(mount) || mount.isQilin()));
    if (mount.grows()) {
        view().setText("Label_418656", isShown(mount) ? "已设为默认坐骑" : "设置为默认坐骑");
    } else {
        view().setText("Label_418656", isShown(mount) ? "已显示" : "显示");
    }
    view().setText("Label_418655_1", isCanChangeToJiaoLong(mount) ? "蛟龙化形" : "坐骑升级");
}

// --- what the player does

void RoleInfoZuoQiPanel::buyHorse() {
    const Mount &mount = *currHorse;
    if (!mounts().known) return;
    if (hasGot(mount)) return show_common_msg("你已拥有此坐骑");
    // Only the first level of a line is for sale; higher ones come from raising it.
    if (mount.level > 1) return show_common_msg("由初级同类型坐骑进阶获得");
    if (role().mVCoinBind < mount.bindcoin) return show_common_msg("绑定元宝不足");
    // The answer acts on the row held by the lambda and not on currHorse, so selecting another
    // mount meanwhile doesn't change what is bought.
    ui::confirmThen(*this, "是否花费" + std::to_string(mount.bindcoin) + "绑定元宝进行购买",
                    [&mount] { NetSend::to_server(c2s_horseGet, mount.id, 1); });
}

void RoleInfoZuoQiPanel::setHorse() {
    const Mount &mount = *currHorse;
    if (!mounts().known || mount.id == info().horseInfo.dftHorse) return;
    if (!hasGot(mount)) return show_common_msg(mount.tip);
    // The order of the tests matters: a mount that is both special and a qilin is sent as special.
    NetSend::to_server(mount.isSpecial() ? c2s_horseShow
                       : mount.isQilin() ? c2s_horseShowQilin
                                         : c2s_horseSet,
                       mount.id);
}

void RoleInfoZuoQiPanel::updHorse(int mode) {
    const Mount &mount = *currHorse;
    if (!mounts().known) return;
    if (!hasGot(mount)) return show_common_msg("尚未获得此坐骑");
    // hasGot has passed, so a mount that isn't owned itself was left behind for a higher one and
    // can't be raised. The other full case is the end of a line with all its experience.
    bool full = !isOwned(mount) || (!nextLevelOf(mount) && experienceOf(mount) >= mount.maxExp);
    // Only the button for the item leads to the transformation. Paying ingots for a lion with full
    // experience ends in the message below.
    if (!full && mode == WITH_ITEM && isCanChangeToJiaoLong(mount)) return transform();
    if (full || isCanChangeToJiaoLong(mount)) return show_common_msg("已满级");

    // Any one of the three pills will do. The request carries the mode and not the pill.
    bool hasPill =
        holds(data::normalHorseDragItemid) || holds(data::seniorHorseDragItemid) || holds(data::superHorseDragItemid);
    if (mode == WITH_ITEM && !hasPill) return show_common_msg("参加麒麟圣殿可获得坐骑经验丹");
    if (mode == FOR_INGOTS && role().mVCoin < data::horseUpdVcoin) return show_common_msg("元宝不足");
    NetSend::to_server(c2s_horseUpd, mount.id, mode);
}

// With the item in the bag the request goes out at once; otherwise the player is asked to pay
// ingots. The id is copied, so the question keeps to this mount even if the selection changes.
void RoleInfoZuoQiPanel::transform() {
    int mount = currHorse->id;
    if (holds(data::changeHorseDragItemid)) return NetSend::to_server(c2s_horseChange, mount, WITH_ITEM);
    confirmPanel.open(*this, [mount] {
        return ui::questionBox("坐骑化形需使用蛟魂丹，是否花费" + std::to_string(data::changehorseVcoin) + "元宝购买？",
                               [mount] { NetSend::to_server(c2s_horseChange, mount, FOR_INGOTS); });
    });
}
