#include "app/ui/Panels.h"

#include <map>
#include <stdexcept>
#include <typeindex>

#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"

using namespace resmng;

namespace {

struct PanelName {
    PanelKey key;
    const char *name;
};

constexpr PanelName NAMES[]{
    {ACHIEVE_INFO, "成就"},
    {ACTIVITY_ALL_BUTTON, "活动"},
    {BOTTOM_AROUND_INFO, "附近"},
    {BOTTOM_ARTIFACT_INFO, "神器"},
    {BOTTOM_BAG_INFO, "背包"},
    {BOTTOM_CHAT_INFO, "聊天"},
    {BOTTOM_FRIEND_INFO, "好友"},
    {BOTTOM_GROUP_INFO, "组队"},
    {BOTTOM_GUILD_INFO, "行会"},
    {BOTTOM_PAY_INFO, "充值"},
    {BOTTOM_RANK_INFO, "排行榜"},
    {BOTTOM_ROLE_INFO, "角色"},
    {BOTTOM_SETTING_INFO, "设置"},
    {BOTTOM_SKILL_INFO, "技能"},
    {BOTTOM_SMELTER_INFO, "熔炉"},
    {BUFF_INFO, "状态"},
    {CONFIRM_GROUP_INFO, "组队请求"},
    {COOL_NAME_INFO, "称号"},
    {DAILY_FIRST_CHARGE, "每日首充"},
    {DIAL_PANEL, "星运宝箱"},
    {FA_BAO_INFO, "法宝"},
    {FIRST_CHARGE_INFO, "首充礼包"},
    {GIFT_INFO_BTN, "奖励"},
    {GODPOWER_INFO, "神力"},
    {GOUHUO_INFO, "篝火"},
    {HELL_PANEL, "无间地狱"},
    {HUODONG, "神秘活动"},
    {HUODONG567, "假日活动"},
    {KILLDEMON, "降妖伏魔"},
    {KUNLUN_INFO, "昆仑秘境"},
    {LEI_JI_XIAO_FEI, "累计消费"},
    {LIANHUN, "炼魂"},
    {LIMITBUY, "限时抢购"},
    {MAIN_BUTTON_INFO, "系统菜单"},
    {MALL_INFO, "商城"},
    {MARRY_RING_INFO, "结婚戒指"},
    {MEI_RI_HUO_DONG, "每日活动"},
    {MERGE_ACTIVITY_INFO, "合服活动"},
    {MIDDLE_TASK_LIST_INFO, "任务"},
    {MILESTONES_INFO, "每日指引"},
    {MINI_MAP_INFO, "世界地图"},
    {MOPUP, "扫荡"},
    {MOPUP_CANGKU, "扫荡仓库"},
    {NPC_SHOP_INFO, "商店"},
    {NPC_TALK_INFO, "对话"},
    {OFFICIALAWARD_INFO, "官方有礼"},
    {OTHER_PLAYER_INFO, "玩家信息"},
    {PERSONALE_BOSS_INFO, "个人BOSS"},
    {PERSONCOPY, "个人副本"},
    {PINGLUN, "评价有礼"},
    {QIBAO, "骰子寻宝"},
    {RELIVE_INFO, "复活"},
    {REWARD_BAOX_PANLE, "宝箱奖励"},
    {REWARD_DETAIL_PANLE, "奖励详情"},
    {SCORE_SHOP, "积分商店"},
    {SEVEN_LOGIN_REWARD, "七日登录"},
    {SHENQITIANBING, "神兵天器"},
    {SLZT_BANK_INFO, "试炼仓库"},
    {SLZT_GETITEM_INFO, "试炼战利品"},
    {SLZT_INFO, "试炼之塔"},
    {SLZT_JIFEN_INFO, "试炼积分商店"},
    {SOULPROTECT_INFO, "元神"},
    {SOULSTONE_INFO, "魂石"},
    {SPRINT_ACTIVITY_INFO, "冲刺活动"},
    {SUOYAO_PANEL, "锁妖塔"},
    {SYS_BTN_CLG, "挑战"},
    {TEHUI_HUODONG, "特惠活动"},
    {TEJIE, "特戒"},
    {THIRTY_LOGIN_REWARD, "每月签到"},
    {TIGER, "打老虎"},
    {TRADE_INFO, "交易"},
    {TREASURE_INFO, "寻宝"},
    {VIP_INFO, "会员"},
    {VIP_SHOP_INFO, "随身商店"},
    {VITALILY, "活跃度"},
    {WARE_HOUSE_INFO, "仓库"},
    {WCBZ_INFO, "王城霸主"},
    {WING_EQUIP_INFO, "羽翼"},
    {WORLD_BOSS_GETREWARD_INFO, "世界BOSS奖励"},
    {WORLD_BOSS_INFO, "世界BOSS"},
    {XIANGQIAN_INFO, "镶嵌"},
    {XINQU_INFO, "新区活动"},
    {XMAS_TREE, "圣诞树"},
    {XUN_BAO_MALL_INFO, "寻宝积分商城"},
    {YANWU, "演武场"},
    {YANWUBET, "演武竞猜"},
    {YB_INFO, "押镖"},
    {YB_REWARD_INFO, "押镖奖励"},
    {ZUO_QI_HUO_DONG, "坐骑活动"},
};

std::map<PanelKey, PanelOpener> &openers() {
    static std::map<PanelKey, PanelOpener> openers;
    return openers;
}

std::map<std::type_index, PanelKey> &keys() {
    static std::map<std::type_index, PanelKey> keys;
    return keys;
}

OpenPanels *openPanels() {
    ui::Hud *hud = ui::Hud::current();
    return hud ? hud->panels.get() : nullptr;
}

// Stands in for a panel that this build lacks.
PanelOpener plainOpener(PanelKey key) {
    const PanelName *found =
        std::find_if(std::begin(NAMES), std::end(NAMES), [&](auto &one) { return one.key == key; });
    if (found == std::end(NAMES)) return {.make = [](auto, auto &) { return nullptr; }};
    return {.make = [name = found->name](FeaturePanel::CloseCallback close, const PanelArgs &) {
        auto panel = std::make_shared<FeaturePanel>(std::move(close), "interface/UI_Main_Plain");
        panel->view().setText("Label_title", name);
        return panel;
    }};
}

}  // namespace

PanelRow::PanelRow(PanelKey key, PanelOpener opener, const std::type_info &type) {
    if (!opener.make) throw std::logic_error("no way to make the panel of the key " + std::to_string(key));
    keys().emplace(type, key);
    if (!openers().emplace(key, std::move(opener)).second)
        throw std::logic_error("two panels under the key " + std::to_string(key));
}

const PanelOpener &openerOf(PanelKey key) {
    auto found = openers().find(key);
    return found == openers().end() ? openers().emplace(key, plainOpener(key)).first->second : found->second;
}

PanelKey keyOfPanel(const std::type_info &type) {
    auto found = keys().find(type);
    if (found == keys().end()) throw std::logic_error(std::string("no row for the panel ") + type.name());
    return found->second;
}

FeaturePanel *openPanel(PanelKey key, const PanelArgs &args) {
    ui::Hud *hud = ui::Hud::current();
    return hud ? hud->openPanel(key, args) : nullptr;
}

FeaturePanel *findPanel(PanelKey key) {
    return openPanels() ? openPanels()->get(key) : nullptr;
}

FeaturePanel *findPanel(bool (*fits)(const FeaturePanel &)) {
    if (!openPanels()) return nullptr;
    for (PanelKey key : openPanels()->keys())
        if (fits(*findPanel(key))) return findPanel(key);
    return nullptr;
}

bool closePanel(PanelKey key) {
    return openPanels() && openPanels()->remove(key);
}

void closeAllPanels() {
    if (openPanels()) openPanels()->removeAll();
}

void refreshPanel(PanelKey key) {
    if (openPanels()) openPanels()->refresh(key);
}

void refreshPanels() {
    if (!openPanels()) return;
    for (PanelKey key : openPanels()->keys()) refreshPanel(key);
}
