/*
 * Decides whether a thing may leave the player in a given way and words the refusal. whyKept runs
 * its checks in order and returns the first reason that holds, drawing on the item table and a
 * fixed set of names.
 */
#include "app/game/data/Parting.h"

#include <unordered_set>

#include "app/game/data/PropItem.h"
#include "app/game/data/Wings.h"

namespace data {

namespace {

std::unordered_set<std::string> indestructibleNames() {
    std::unordered_set<std::string> names{"轩辕剑·北冥", "轩辕剑·浑元", "轩辕剑·至尊", "天星龙渊杖",
                                          "封魔流星剑",  "旋风流星刀",  "无极玄光剑",  "灭世天雷杖",
                                          "玄铁破魔刃",  "紫金天龙刀",  "紫金雷鸣杖",  "诛仙灭魔剑"};
    // The empty prefix adds the plain rings; with the five others this makes 48 names.
    for (const char *level : {"", "战神", "战魂", "王者", "神威", "至尊"})
        for (const char *ring : {"九宫", "复活", "护身", "火焰", "红魔", "记忆", "防御", "麻痹"})
            names.insert(std::string(level) + ring + "戒指");
    for (const char *tier : {"七煞", "九五", "八方", "轩辕"})
        for (const char *clothes : {"神甲·", "神衣·"})
            for (const char *job : {"北冥", "浑元", "至尊"}) names.insert(std::string(tier) + clothes + job);
    return names;
}

}  // namespace

const char *nameOf(Parting way) {
    // Indexed by the enum's value, so the order must follow Parting; both kinds of sale share a
    // word.
    constexpr const char *NAMES[]{"出售", "出售", "回收", "摧毁", "捐献", "消耗"};
    return NAMES[size_t(way)];
}

// The guild's warehouse shows how far its pieces are strengthened: whoever takes one out has the crystals.
std::string whyKept(Parting way, int typeId, int level) {
    const PropItem *row = propItem.find(typeId);
    if (way == Parting::Sale && isWing(typeId)) return "羽翼不能出售";
    if (way == Parting::Destruction && isWing(typeId)) return "羽翼不能被摧毁";
    if (way == Parting::Sale && hasNoPrice(typeId)) return "该物品不能出售";
    // Donation and Material pass this and the other checks, so their answer is always empty.
    if (way != Parting::Donation && way != Parting::Material && level > 0)
        return "装备强化后，在熔炉拆分玄晶后再" + std::string(nameOf(way)) + "可避免损失";
    // Comes after the crystal check, so a strengthened piece is first asked to give up its
    // crystals.
    if (way == Parting::Destruction && row && isIndestructible(row->name)) return "神器或特戒无法被摧毁";
    return "";
}

bool hasNoPrice(int typeId) {
    const PropItem *row = propItem.find(typeId);
    // A type without a row gives false.
    return row && row->price <= 0;
}

bool isIndestructible(std::string_view name) {
    static const std::unordered_set<std::string> NAMES = indestructibleNames();
    return NAMES.contains(std::string(name));
}

}  // namespace data
