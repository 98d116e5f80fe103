/*
 * Fills the pages of the settings: each add function sets the widgets of a page to the current
 * state and attaches handlers that store changes at once. Tables pair widget names with switches,
 * flags and setters, and the wire functions walk them. Handlers keep references to table rows, so
 * the tables must be static. The state lies in several places: role switches, the user data for
 * potions, global settings, and fields of info().
 */
#include "app/game/panel/system/SettingTabs.h"

#include "app/BuildConfig.h"
#include "app/game/data/SkillLists.h"
#include "app/game/data/SkillNames.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/WaysOut.h"
#include "app/game/main/BottomSkillLayer.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/system/PercentPicker.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Settings.h"
#include "app/ui/StyledText.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "native/bridge/Bridges.h"
#include "native/role/GameRole.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace settings {

namespace {

// --- switches of auto-combat

struct SwitchBox {
    const char *box, *name;
    bool fallback;  // while nothing is stored
};
constexpr SwitchBox PICK_UP[]{
    {"CheckBox_money", "PICKUP_GOLD", true},
    {"CheckBox_other", "PICKUP_OTHER", true},
    {"CheckBox_normal", "PICKUP_NORMAL_DRUG", false},
    {"CheckBox_sun", "PICKUP_SUNWATER", false},
    {"CheckBox_s_sun", "PICKUP_SUPER_SUNWATER", false},
    {"CheckBox_white", "PICKUP_WHITE_EQUIP", true},
    {"CheckBox_green", "PICKUP_GREEN_EQUIP", true},
    {"CheckBox_blue", "PICKUP_BLUE_EQUIP", true},
    {"CheckBox_p_blue", "PICKUP_PBLUE_EQUIP", true},
    {"CheckBox_purple", "PICKUP_PURPLE_EQUIP", true},
    {"CheckBox_orange", "PICKUP_ORANGE_EQUIP", true},
};
constexpr SwitchBox IN_DANGER[]{
    {"CheckBox_autorandom", "AUTORANDOM", false},
    {"CheckBox_autotp", "AUTOTP", false},
    {"CheckBox_autopk", "AUTOPK", false},
};

void wireSwitches(const ui::LayoutView &page, std::span<const SwitchBox> boxes) {
    // applyRoleSwitch() yields the state for the tick. The handler refers to the row itself, so
    // boxes must view a static table, not a temporary one.
    for (const SwitchBox &one : boxes)
        wireBox(page, one.box, applyRoleSwitch(one.name, one.fallback),
                [&one](bool on) { setRoleSwitch(one.name, on); });
}

// --- potions

struct Potion {
    // Widgets: the button, its labels for off and on, and the holder of the drum. name is the role
    // switch; flag and threshold address the same potion in the user data.
    const char *button, *off, *on, *picker, *name;
    FlagOption flag;
    NumberOption threshold;
};
constexpr Potion POTIONS[]{
    {"Button_332474", "Label_332476", "Label_332477", "ImageView_332469", "AUTOHP", DRINK_HP, HP_THRESHOLD},
    {"Button_332475", "Label_332478", "Label_332479", "ImageView_332471", "AUTOMP", DRINK_MP, MP_THRESHOLD},
};

void showPotion(const ui::LayoutView &page, const Potion &potion) {
    bool on = getRoleSwitch(potion.name);
    page.setVisible(potion.on, on);
    page.setVisible(potion.off, !on);
    if (engine::Widget *button = page.get(potion.button)) button->setFocused(on);
}

void wirePotion(const ui::LayoutView &page, const Potion &potion) {
    showPotion(page, potion);
    auto toggle = [page, &potion] {
        // The new state is the opposite of the flag in the user data: 1 turns the potion off,
        // another value turns it on. showPotion() then reads the role switch that was just set.
        setRoleSwitch(potion.name, info().getUserData().getfGroup(potion.flag) != 1);
        showPotion(page, potion);
    };
    page.onQuietTap(potion.button, toggle);

    int step = getPotionStep(potion.threshold);
    // A step is a tenth, while the user data take percent: step 7 is written as 70. This happens
    // even if the layout has no holder for the drum.
    info().getUserData().settGroup(potion.threshold, step * 10);
    if (engine::Widget *holder = page.get(potion.picker))
        holder->add(std::make_shared<PercentPicker>(
            holder->size(), step, [&potion](int chosen) { setPotionStep(potion.threshold, chosen); }));
}

// --- skills

struct SkillSlot {
    const char *number, *name;  // of its widgets; of its switch
};
// The order is that of the slots, not of the widget numbers: index 2 is the widget with number 4.
// GROUP_A, GROUP_B and the arrays of job_skill_info() count by this index, so they change
// together.
constexpr SkillSlot SKILL_SLOTS[]{
    {"1", "SKILL_DANTI"}, {"2", "SKILL_QUNGONG_A"}, {"4", "SKILL_QUNGONG_B"}, {"3", "SKILL_SUPPORT"}};
constexpr size_t GROUP_A = 1, GROUP_B = 2;

bool getSkillVisible(int skill) {
    std::shared_ptr<NetSkill> learnt = role().m_skill.find(skill);
    return learnt && learnt->mLevel > 0;
}

// The first learnt skill of the list wins. If none is learnt, the first of the list comes back,
// and getSkillVisible() then hides its slot. The list must not be empty.
int getRecommendSKill(std::initializer_list<int> bestFirst) {
    auto learnt = std::find_if(bestFirst.begin(), bestFirst.end(), getSkillVisible);
    return learnt == bestFirst.end() ? *bestFirst.begin() : *learnt;
}

// By slot; 0: none.
std::array<int, std::size(SKILL_SLOTS)> job_skill_info() {
    // Only the mage has a skill in both group slots; an unknown job leaves all four at 0.
    switch (role().mJob) {
        case CARRER_ZS:
            return {SKILL_TYPE_CiShaJianShu, SKILL_TYPE_BanYueWanDao, 0,
                    getRecommendSKill({SKILL_TYPE_ZhuRiJianFa, SKILL_TYPE_PoTianZhan, SKILL_TYPE_LieHuoJianFa})};
        case CARRER_FS:
            return {SKILL_TYPE_LeiDianShu, SKILL_TYPE_DiYuLeiGuang,
                    getRecommendSKill({SKILL_TYPE_LiuXingHuoYu, SKILL_TYPE_HuoLongQiYan, SKILL_TYPE_BingPaoXiao}),
                    SKILL_TYPE_MoFaDun};
        case CARRER_DS:
            return {
                SKILL_TYPE_LingHunHuoFu, 0, 0,
                getRecommendSKill({SKILL_TYPE_ZhaoHuanYueLing, SKILL_TYPE_ZhaoHuanShenShou, SKILL_TYPE_ZhaoHuanKuLou})};
        default:
            return {};
    }
}

ui::LayoutView buttonOf(const ui::LayoutView &page, const SkillSlot &slot) {
    return page.part("Button_skill" + std::string(slot.number));
}

void showSkillSwitches(const ui::LayoutView &page) {
    for (const SkillSlot &slot : SKILL_SLOTS) {
        buttonOf(page, slot).setVisible("Image_on", getRoleSwitch(slot.name));
        buttonOf(page, slot).setBright("Image_icon", getRoleSwitch(slot.name));
    }
}

// A mage casts only one of her two group skills.
void toggleSkill(size_t slot) {
    setRoleSwitch(SKILL_SLOTS[slot].name, !getRoleSwitch(SKILL_SLOTS[slot].name));
    if (role().mJob != CARRER_FS || (slot != GROUP_A && slot != GROUP_B)) return;
    // The other one goes off in any case, so tapping the lit skill leaves both off.
    setRoleSwitch(SKILL_SLOTS[slot == GROUP_A ? GROUP_B : GROUP_A].name, false);
}

// --- the system

struct HideBox {
    const char *box;
    // A reference to the live setting, so the page shows the value at the time it is filled, not
    // when the table was set up.
    const bool &hidden;
    void (*set)(bool hidden);
};
const HideBox HIDE_BOXES[]{
    {"CheckBox_player", HIDE_PLAYER, setHidePlayer},
    {"CheckBox_guild", HIDE_GUILD_PLAYER, setHideGuildPlayer},
    {"CheckBox_title", HIDE_COOLNAME, setHideCoolName},
    {"CheckBox_effect", HIDE_EFFECT, setHideEffect},
};

// These are the server's to remember.
struct FashionBox {
    // The command lacks its last character, the 0 or 1 that the handler adds.
    const char *box, *command;
    int UserDataInfo::*shown;
};
constexpr FashionBox FASHION_BOXES[]{
    {"CheckBox_avatar_weapon", "setFashionWeapon_", &UserDataInfo::show_fashion_weapon},
    {"CheckBox_avatar_cloth", "setFashionCloth_", &UserDataInfo::show_fashion_cloth},
    {"CheckBox_avatar_wing", "setFashionCloak_", &UserDataInfo::show_fashion_cloak},
};

void changeAccount() {
    LoginController::getInstance().IsNeedReLogin = true;
    reLogin();
}

void openPersonalCentre() {
    if (bridges().c_personal_center) bridges().c_personal_center();
}

}  // namespace

void wireBox(const ui::LayoutView &page, std::string_view name, bool ticked, std::function<void(bool)> changed) {
    auto *box = page.get<engine::CheckBox>(name);
    if (!box) return;
    // Ticked before the handler is attached, so the first state does not reach it as a change by
    // the player.
    box->setSelected(ticked);
    box->onChange(std::move(changed));
}

void wireSoundAndTrade(const ui::LayoutView &page, bool clicks) {
    auto wire = [&](const char *box, bool on, void (*set)(bool)) {
        wireBox(page, box, on, [clicks, set](bool ticked) {
            // Comes before set(), so the click is played under the old setting when the box
            // switches the sound itself.
            if (clicks) ui::playClick();
            set(ticked);
        });
    };
    wire("CheckBox_music", MUSIC_STATE, setIsPlayMusic);
    wire("CheckBox_sound", SOUND_STATE, setIsPlaySound);
    wire("CheckBox_trade", TRADE_STATE, setIsAllowTrade);
}

void addFightTab(const ui::LayoutView &page, FeaturePanel &) {
    wireSwitches(page, PICK_UP);
}

void addRecoverTab(const ui::LayoutView &page, FeaturePanel &) {
    wireSwitches(page, IN_DANGER);
    for (const Potion &potion : POTIONS) wirePotion(page, potion);
}

void addSkillTab(const ui::LayoutView &page, FeaturePanel &panel) {
    auto skills = job_skill_info();
    // If both group skills are stored as on and the second is learnt, the second stays and the
    // first goes off.
    if (getSkillVisible(skills[GROUP_B]) && getRoleSwitch(SKILL_SLOTS[GROUP_B].name))
        setRoleSwitch(SKILL_SLOTS[GROUP_A].name, false);

    for (size_t i = 0; i < skills.size(); ++i) {
        std::string number = SKILL_SLOTS[i].number;
        page.setVisible("Panel_skill" + number, getSkillVisible(skills[i]));
        // A hidden slot gets no text, picture or handler.
        if (!getSkillVisible(skills[i])) continue;
        page.setText("Label_skillname" + number, skillName(skills[i]));
        buttonOf(page, SKILL_SLOTS[i]).setPicture("Image_icon", getSkillIcon(skills[i]));
        // The handler outlives the loop, so it copies the index and the page view.
        auto toggle = [page, i] {
            toggleSkill(i);
            showSkillSwitches(page);
        };
        page.onQuietTap("Button_skill" + number, toggle);
    }
    showSkillSwitches(page);
    page.setVisible("Label_none", std::none_of(skills.begin(), skills.end(), getSkillVisible));

    auto start = [&panel] {
        // The wheel may be absent from the HUD; the panel closes either way.
        if (auto *wheel = hudPart<BottomSkillLayer>()) wheel->openAutoFight();
        panel.close();
    };
    page.onQuietTap("Button_fight", start);  // the wheel clicks
}

void addSettingTab(const ui::LayoutView &page, FeaturePanel &) {
    wireSoundAndTrade(page, false);
    for (const HideBox &one : HIDE_BOXES) wireBox(page, one.box, one.hidden, one.set);
    for (const FashionBox &one : FASHION_BOXES) {
        // Only 1 in the field means shown. A change is stored here first and then sent as text:
        // ticking the weapon box sends setFashionWeapon_1.
        wireBox(page, one.box, info().*one.shown == 1, [&one](bool shown) {
            info().*one.shown = shown;
            NetSend::getGiftReward(one.command + std::to_string(int(shown)));
        });
    }
    page.onTap("Button_role", changePlayer);
    // Without a personal centre the button changes the account; with one it gets another label and
    // opens that instead.
    if (!BuildConfig::get().edition.personalCentre) return page.onTap("Button_account", changeAccount);
    page.setText("Label_21741", "个人中心");
    page.onQuietTap("Button_account", openPersonalCentre);
}

void addNoticeTab(const ui::LayoutView &page, FeaturePanel &) {
    auto *list = page.get<engine::ListView>("ListView_notice");
    const std::string &notice = LoginController::getInstance().notice_;
    if (!list || notice.empty()) return;
    // Shows only the part before the update log. Without the mark, find() returns npos and
    // substr() keeps the whole notice.
    for (const std::string &line : split(notice.substr(0, notice.find("<UPDATELOG>")), "###"))
        list->append(ui::styledLine(line, "$", list->size().width, {.size = 24}));
    list->scrollToTop();
}

}  // namespace settings
