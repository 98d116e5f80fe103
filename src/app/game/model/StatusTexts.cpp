/*
 * Turns a status id and its value into a description and a picture name. statusDescription() finds
 * the row of DESCRIPTIONS, puts the value into its marks and appends what the row's `more`
 * function builds. Those functions take their figures from the value itself, the game parameters
 * or the data tables. The shared helpers begin each line with a line break, so their results can
 * be strung together behind a title.
 */
#include "app/game/model/StatusTexts.h"

#include "app/game/data/Mounts.h"
#include "app/game/data/SoulAtlas.h"
#include "app/game/data/SoulProtection.h"
#include "app/game/model/GameParam.h"
#include "app/resmng/NumberText.h"
#include "engine/scene/FrameAnimation.h"

namespace resmng {

namespace {

using Captions = std::span<const char *const>;

// Game parameters and the columns of the tables stand in this order: lowest and highest of each.
constexpr const char *FIVE[]{"物理防御提升:", "魔法防御提升:", "攻击属性提升:", "魔法属性提升:", "道术属性提升:"};
// Views into FIVE, which therefore has to keep its two defences first and its three attacks last.
constexpr Captions DEFENCES = Captions(FIVE).first(2), ATTACKS = Captions(FIVE).last(3);
constexpr const char *RAISED[]{"物理攻击提升", "魔法攻击提升", "道术攻击提升"};
constexpr const char *PLAIN[]{"物理攻击:", "魔法攻击:", "道术攻击:"};

constexpr int GUILD_LORD = 37;

// A line for each caption, from the values 0, 1, 2 ... in pairs.
std::string ranges(Captions captions, const std::function<double(int)> &value) {
    std::string lines;
    // Caption 1 takes values 2 and 3, so two captions ask for indices 0 to 3 and all of FIVE for 0
    // to 9.
    for (int i = 0; i < int(captions.size()); ++i)
        lines += "\n" + (captions[size_t(i)] + rangeText(value(2 * i), value(2 * i + 1)));
    return lines;
}

double times(int parameter, int p) {
    // Made a double before the multiplication, so a large product can't overflow an int.
    return double(gameParam(GameParam(parameter))) * p;
}

std::string ranges(Captions captions, GameParam first, int p) {
    // Counts on from `first`, so the parameters must stand side by side: ten for FIVE, six for
    // three attacks, four for the defences.
    return ranges(captions, [=](int i) { return times(first + i, p); });
}

std::string percent(const char *caption, double value) {
    return "\n" + (caption + numberText(value)) + "%";
}

std::string recovery(int p) {
    // Two numbers are packed into the value, life in bits 8 to 15 and magic in the low byte: 773
    // is 3 * 256 + 5, so 3 life and 5 magic.
    return "\n每秒生命恢复增加 " + std::to_string(p >> 8 & 0xff) + "  点\n每秒魔法恢复增加 " +
           std::to_string(p & 0xff) + "  点";
}

std::string rainbowPill(int p) {
    // Life and magic have a fixed base beside the gain: a base of 10 and a gap of 2 give 16% at p
    // = 3.
    return ranges(FIVE, StatusQiseshendanAC, p) +
           percent("HP最大值提升:", gameParam(StatusQiseshendanHpmaxBase) + times(StatusQiseshendanHpmaxGap, p)) +
           percent("MP最大值提升:", gameParam(StatusQiseshendanMpmaxBase) + times(StatusQiseshendanMpmaxGap, p));
}

std::string soul(int p) {
    // The columns count from 1, the captions' values from 0.
    return ranges(FIVE, [p](int i) { return data::getYuanShenAtt(p, i + 1); });
}

std::string mercenary(int p) {
    double absorbed = times(StatusGuyongbingXishouPres, p);
    return percent("吸收物理伤害:", absorbed) + percent("吸收魔法伤害:", absorbed) +
           ranges(RAISED, StatusGuyongbingDC, p);
}

std::string godPower(int level) {
    constexpr int LIFE = 5, ABSORBED = 6;  // columns
    // Columns 1 to 4 are the defences, lowest and highest of each.
    return ranges(DEFENCES, [level](int i) { return data::getShenLiAtt(level, i + 1); }) + "\n增加生命上限" +
           std::to_string(data::getShenLiAtt(level, LIFE)) + percent("伤害吸收：", data::getShenLiAtt(level, ABSORBED));
}

std::string rebirth(int p) {
    // The life line is left out altogether when its parameter isn't above 0.
    bool life = gameParam(StatusZhuanShenHPMaxPers) > 0;
    return ranges(ATTACKS, StatusZhuanShengDC, p) +
           (life ? percent("HP最大值提升:", times(StatusZhuanShenHPMaxPers, p)) : "");
}

std::string heroSuit(int p) {
    return percent("生命上限:", times(StatusHeroSuitMaxHP, p)) + percent("吸收伤害:", times(StatusHeroSuitXiShou, p)) +
           ranges(PLAIN, StatusHeroSuitDC, p);
}

std::string cityLord(int) {
    // The status's value plays no part here; the six figures are columns 0 to 5 of its table row.
    return ranges(PLAIN, [](int i) { return buffPropTbl.at(STATUS_TYPE_WCBZ)[size_t(i)]; });
}

std::string guildLord(int p) {
    constexpr double GAINS[]{0, StatusHanghuiDCMax, 0, StatusHanghuiMCMax, 0, StatusHanghuiSCMax};
    return ranges(PLAIN, [&](int i) { return GAINS[i] * p; });
}

std::string popularity(int status, const char *caption, int tier) {
    constexpr const char *TIERS[]{"(1-50)", "(51-100)", "(101-200)", "(201-500)", "(501-)"};
    // Tiers count from 1. Any other value adds nothing, and the title stands alone.
    if (tier < 1 || tier > int(std::size(TIERS))) return {};
    // The table holds fractions, and the caption already says whether it is a gain or a loss, so
    // the sign is dropped: -0.29 shows as 29%. Rounding hides that 0.29 * 100 falls just short of
    // 29 in a double.
    return TIERS[tier - 1] + percent(caption, std::round(std::abs(buffPropTbl.at(status)[size_t(tier - 1)]) * 100));
}

std::string attachedSoul(int p) {
    const data::AtlasEntry *entry = data::tujianTB.find(p);
    // The row's own text is empty, so an unknown entry leaves the whole description empty.
    if (!entry) return {};
    std::string lines = "附魂加成\n" + entry->boss;
    for (const std::string &line : entry->buffAttr) lines += "\n" + line;
    return lines;
}

std::string dragonGuard(int p) {
    constexpr const char *CAPTIONS[]{
        "物理防御提升:", "魔法防御提升:", "物理攻击提升:", "魔法攻击提升:", "道术攻击提升:"};
    constexpr int ROWS = 1000;  // of a value
    // Value 7 reads row 7001, the first of its block. The upper bound also keeps the product
    // within an int.
    const data::MountBonus *row = p > 0 && p < ROWS ? data::propHorseAdds.find(p * ROWS + 1) : nullptr;
    if (!row) return {};
    const std::array<int, 2> gains[]{row->ac, row->mac, row->dc, row->mc, row->sc};
    // i / 2 picks the attribute and i % 2 its lowest or highest: i = 5 is the highest of dc.
    return "蛟龙护体" + ranges(CAPTIONS, [&](int i) { return gains[i / 2][size_t(i % 2)]; }) +
           percent("无视物防提升:", row->acSub) + percent("无视魔防提升:", row->macSub);
}

// In `text`, "{}" stands for the value and "{%}" for a hundredth of it.
struct Description {
    int id;
    std::string_view text;
    // Builds what follows the text; null when the text is all. Being a plain function pointer, it
    // takes only lambdas without captures.
    std::string (*more)(int p) = nullptr;
};
const Description DESCRIPTIONS[]{
    {0, "法神灵盾"},
    {1, "隐身"},
    {2, "魔神庇护，魔法防御增强"},
    {3, "斗神庇护，物理防御增强"},
    {4, "中毒，持续伤害"},
    {5, "中毒，防御降低"},
    {6, "生命魔法恢复加速", recovery},
    {7, "经验加成{%}%"},
    {8, "物理防御提升{} 点"},
    {9, "魔法防御提升{} 点"},
    {10, "物理攻击提升{} 点"},
    {11, "魔法攻击提升{} 点"},
    {12, "道术攻击提升{} 点"},
    {13, "怪物掉极品几率提升{%}%"},
    {14, "泡点状态，持续加经验，每次{} 点"},
    {15, "无敌状态,忽略所有伤害,几率{%}%"},
    {16, "全隐身模式"},
    {17, "死亡物品保护,死亡时包裹物品不会掉落,几率{%}%"},
    {18, "PK值下降速度提升,提升{}倍"},
    {19, "七色神丹", rainbowPill},
    {20, "麻痹"},
    {21, "元神护体", soul},
    {22, "成就护体", [](int p) { return ranges(FIVE, StatusBaqihutiAC, p); }},
    {23, "增加生命值:{}"},
    {24, "增加魔法值:{}"},
    {25, "会员护体", [](int p) { return ranges(FIVE, StatusVipAC, p); }},
    {26, "神力护身", [](int p) { return ranges(RAISED, StatusShenlihushenDC, p); }},
    {27, "雇佣兵", mercenary},
    {28, "夫妻同心", [](int p) { return ranges(DEFENCES, StatusFuQiTongXinAC, p); }},
    {29, "神力附体", godPower},
    {30, "神威·神力附体", [](int) { return godPower(11); }},
    {31, "至尊·神力附体", [](int) { return godPower(12); }},
    {33, "转生状态", rebirth},
    {34, "传奇套装属性", heroSuit},
    {STATUS_TYPE_WCBZ, "王城霸主", cityLord},
    {GUILD_LORD, "行会争霸霸主", guildLord},
    {STATUS_TYPE_WANRENDI, "万人敌", [](int p) { return popularity(STATUS_TYPE_WANRENDI, "王城霸主状态减少", p); }},
    {STATUS_TYPE_WANRENMI, "万人迷", [](int p) { return popularity(STATUS_TYPE_WANRENMI, "王城霸主状态增加", p); }},
    {STATUS_TYPE_LIANHUN, "", attachedSoul},
    {STATUS_TYPE_TIMEHORSE, "", dragonGuard},
};

void fillIn(std::string &text, std::string_view mark, double value) {
    // Replaces the first mark only, and leaves a text without the mark as it is.
    if (size_t place = text.find(mark); place != text.npos) text.replace(place, mark.size(), numberText(value));
}

}  // namespace

std::string statusDescription(int id, int value) {
    for (const Description &row : DESCRIPTIONS) {
        if (row.id != id) continue;
        std::string text(row.text);
        fillIn(text, "{}", value);
        // "{}" doesn't match inside "{%}", so the two calls don't disturb each other. A value of
        // 250 becomes 2.5; dividing by a plain 100 would cut it to 2.
        fillIn(text, "{%}", value / 100.0);
        return row.more ? text + row.more(value) : text;
    }
    // An id without a row has no description.
    return {};
}

std::string statusIcon(int id) {
    constexpr int PICTURES = 100;
    constexpr std::pair<int, int> BORROWED[]{{GUILD_LORD, 12},           {STATUS_TYPE_WANRENDI, 32},
                                             {STATUS_TYPE_WANRENMI, 28}, {STATUS_TYPE_WCBZ, 36},
                                             {STATUS_TYPE_LIANHUN, 37},  {STATUS_TYPE_TIMEHORSE, 37}};
    // Keeps the number at two digits, as the picture names have them: 5 gives "#status_05.png" and
    // 120 gives "#status_99.png".
    int picture = std::clamp(id, 0, PICTURES - 1);
    // Compared with the id, not with the clamped number, so an id above 99 can borrow as well.
    // Status 37 shows picture 12.
    for (auto [status, other] : BORROWED)
        if (status == id) picture = other;
    return engine::numberedName("#status_%02d.png", picture);
}

}  // namespace resmng
