// Texts that several screens show. A text that only one screen shows stands with that screen.
#pragma once

namespace resmng {

// --- characters
constexpr const char *cShowJobZhanshi = "战士", *cShowJobFashi = "法师", *cShowJobDaoshi = "道士";
constexpr const char *cShowGenderMan = "男", *cShowGenderFamale = "女";

// A display name, and the word that tables and files use.
struct DisplayName {
    const char *text = "", *word = "";
};
DisplayName getJob(int job);        // "warrior", "wizard", "taoist"
DisplayName getGender(int gender);  // "male", "female"

// --- gains and losses; the amount follows. The HUD tells losses by "失去".
constexpr const char *cGetGameMoney = "获得金币", *cLostGameMoney = "失去金币";
constexpr const char *cGetGameMoneyBind = "获得绑定金币", *cLostGameMoneyBind = "失去绑定金币";
constexpr const char *cGetVcoin = "获得元宝", *cLostVcoin = "失去元宝";
constexpr const char *cGetVcoinBind = "获得绑定元宝", *cLostVcoinBind = "失去绑定元宝";
constexpr const char *cGetItem = "获得 ";  // the item's name follows

// --- items and forging
constexpr const char *cItemTipGM = "金币", *cItemTipBindGM = "绑定金币", *cItemTipVcoin = "元宝",
                     *cItemTipVcoinBind = "绑定元宝";  // kinds of a price
constexpr const char *cItemBreak = "装备已损坏，请尽快修理";
constexpr const char *cUpgradeEquipNotEnouphGM = "金币不足，无法强化";
constexpr const char *cBagFullAlert = "背包已满，无法拾取物品";

// --- login
constexpr const char *cMSCLoginFail = "登录失败，请稍后重试";
constexpr const char *cMSCCharCreateFailSystem = "服务器繁忙，创建角色失败，请稍后重试";
constexpr const char *cMSCCharCreateFailNomore = "角色数量已达上限，无法继续创建";
constexpr const char *cMSCCharCreateFailDul = "该名字已被使用，请换一个名字";
constexpr const char *cMSCCharCreateFailError = "名字含有不可使用的字符，请换一个名字";

// --- teams and guilds
constexpr const char *cGroupOnline = "在线", *cGroupOffline = "离线", *cGroupDead = "死亡";
constexpr const char *cInviteGroupToMemberMsg = "邀请你加入队伍";  // a player's name stands before these two
constexpr const char *cJoinGroupToLeader = "申请加入你的队伍";
constexpr const char *cGuildTitleAdmin = "会长", *cGuildTitleAdv = "长老", *cGuildTitleMember = "会员";
constexpr const char *cGuildLeaveConfirm = "退出行会后，行会贡献将被清空，确定要退出吗？";

// --- death
constexpr const char *cReliveBackToHome = "回城复活", *cReliveOnTheSpot = "原地复活";
constexpr const char *unSlotReliveTip = "元宝和还魂丹不足，无法原地复活";

// --- chat: the channel of a line, shown before it
constexpr const char *cChatSystem = "[系统]", *cChatNormal = "[附近]", *cChatMap = "[地图]", *cChatGroup = "[组队]",
                     *cChatGuild = "[行会]", *cChatWorld = "[世界]", *cChatHorn = "[喇叭]", *cChatPrivate1 = "[私聊]";
constexpr const char *cChatYouSay = "你";  // in place of the own name

}  // namespace resmng
