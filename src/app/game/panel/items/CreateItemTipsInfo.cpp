/*
 * Turns an item and a TipContext into the styled lines of its tip. Builder looks up the item's row
 * in the static table, derives a definition from it and gives both to ItemFacts, which supplies
 * the numbers while Builder chooses order, colours and wording. build() takes one of two sets of
 * sections, consumable or everything else, and drops those that came out empty. A line is a chain
 * of segments joined by TIP_SEPARATOR, most opening with a style constant. Bonuses come from the
 * item's own definition, not from the row, so that definition has to be attached before the text
 * is built.
 */
#include "app/game/panel/items/CreateItemTipsInfo.h"

#include "app/game/data/HolyEquipment.h"
#include "app/game/data/Prayer.h"
#include "app/game/data/PropItem.h"
#include "app/game/model/InlayState.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/Texts.h"
#include "native/model/HtmlParser.h"

using namespace resmng;

namespace {

using Lines = TipText::Lines;

// What a segment opens with.
const std::string NEED = "{color='#D2B48C'}", MET = "{color='#00FF00'}", UNMET = "{color='#FF0000'}",
                  PRICE = "{color='#DC9855'}", BASE = "{color='#87BA55'}", BASE_LARGE = "{color='#87BA55',size=20}",
                  SPECIAL = "{color='#ED6655'}", RAISED = "{color='#3386B9'}", TITLE = "{color='#CCBB77',size=20}",
                  BINDING = "{color='#CCBB77'}", YELLOW = "{color='#FFFF00'}", GREY = "{color='#AAAAAA'}",
                  WHITE = "{color='#FFFFFF'}", WHITE_LARGE = "{color='#FFFFFF',size=20}",
                  YELLOW_SMALL = "{color='#FFFF00',size=18}";

// The blank line is a space and not "", so it still counts as text. JOB_WORD decides where a
// description goes: with the word it becomes the advice in the equipment header, without it the
// description stands in the last section.
constexpr const char *BLANK_LINE = " ", *JOB_WORD = "职业";
constexpr int STARS_A_LINE = 9, LONG_GRADE = 8;

// One line of the gem section. The members are pointers into InlayRecord, so one loop can print
// every row; a row appears when its upper end is above 0.
struct InlayRange {
    const char *label;
    float InlayRecord::*low, InlayRecord::*high;
    const char *unit;
};
// The labels come twice, first for shares and then for flat amounts. Where a record has both, only
// the unit tells the two lines apart.
constexpr InlayRange INLAY_RANGES[]{
    {"物理防御", &InlayRecord::mACMul, &InlayRecord::mACMaxMul, "%"},
    {"魔法防御", &InlayRecord::mMACMul, &InlayRecord::mMACMaxMul, "%"},
    {"物理攻击", &InlayRecord::mDCMul, &InlayRecord::mDCMaxMul, "%"},
    {"魔法攻击", &InlayRecord::mMCMul, &InlayRecord::mMCMaxMul, "%"},
    {"道术攻击", &InlayRecord::mSCMul, &InlayRecord::mSCMaxMul, "%"},
    {"物理防御", &InlayRecord::mACAdd, &InlayRecord::mACMaxAdd, ""},
    {"魔法防御", &InlayRecord::mMACAdd, &InlayRecord::mMACMaxAdd, ""},
    {"物理攻击", &InlayRecord::mDCAdd, &InlayRecord::mDCMaxAdd, ""},
    {"魔法攻击", &InlayRecord::mMCAdd, &InlayRecord::mMCMaxAdd, ""},
    {"道术攻击", &InlayRecord::mSCAdd, &InlayRecord::mSCMaxAdd, ""},
};

// Finds the first segment by its address and puts the separator before all others: {"a", "b"}
// becomes "a@@b". An empty segment keeps its separator, so {"", "b"} becomes "@@b".
std::string line(std::initializer_list<std::string> segments) {
    std::string line;
    for (const std::string &segment : segments) line += (&segment == segments.begin() ? "" : TIP_SEPARATOR) + segment;
    return line;
}

// The unit follows the whole range once, not each end.
std::string rangeLine(const std::string &label, double low, double high, const char *unit = "") {
    return line({BASE + label + ": ", WHITE + rangeText(low, high) + unit});
}

// A bonus of 5 with "%" reads "(+5%)"; 0 or less gives "", so callers can append the result
// without a test.
std::string bonusText(double bonus, const char *unit = "") {
    return bonus > 0 ? "(+" + numberText(bonus) + unit + ")" : "";
}

// Nothing without lines.
Lines titled(const char *title, Lines lines) {
    // An empty list must stay empty, because build() recognises a missing section by its having no
    // lines; a lone title would keep it alive.
    if (!lines.empty()) lines.insert(lines.begin(), TITLE + title);
    return lines;
}

// Both bounds are exclusive: 30001 to 39998 and 140001 to 149998 count as clothes.
bool isClothes(int typeId) {
    return (typeId > 30000 && typeId < 39999) || (typeId > 140000 && typeId < 149999);
}

// The tip reads the table, whatever the server has said of the type.
NetItemDef valuesOf(const data::PropItem *row) {
    // An empty definition keeps facts_ usable without a row; the methods that read row_ itself
    // test it first.
    if (!row) return {};
    // A copy of its own, since the next line changes it for the tip alone.
    NetItemDef values = *definitionFromRow(*row);
    values.HPChange = row->ac;  // also of what is no potion
    return values;
}

// Keeps references to the item and the context, so both must outlive it; generate() uses it as a
// temporary within one expression.
class Builder {
public:
    // Each member is built from the ones before it: row_ from the item, type_ from row_, facts_
    // from type_. Members are initialised in the order of their declaration, so that order must
    // stay as it is.
    Builder(const NetItem &item, const TipContext &context)
        : item_(item),
          context_(context),
          row_(data::propItem.find(item.mTypeID)),
          type_(valuesOf(row_)),
          facts_(item, type_, context) {}

    TipText build() const {
        TipText text;
        // The kind of item decides both the header and the list of sections; the order in each
        // list is the order on screen.
        if (IsDissipative(item_.mTypeID)) {
            text.header = make_head_other();
            text.sections = {tip_make_dissipative(), tip_make_desp()};
        } else {
            text.header = make_head_equip();
            text.sections = {tip_make_equip_base(),    tip_make_equip_plus_all(),  tip_make_equip_jiping(),
                             tip_make_equip_upgrade(), tip_make_equip_xiangqian(), tip_make_equip_upstar(),
                             tip_make_equip_other()};
        }
        // Keeps the promise of TipText that no section is empty. The header is not covered and can
        // be empty when the table has no row.
        std::erase(text.sections, Lines());
        text.flag = tip_make_flag();
        // Stays unset for other items and while the definition is missing. The cast widens the
        // first number before the addition, so the sum cannot overflow int.
        if (isEquipMent(item_.mTypeID) && item_.m_pBaseInfo)
            text.gs = int64_t(item_.m_pBaseInfo->mBaseGS) + item_.mUpdGS;
        return text;
    }

private:
    // The label keeps one colour; only the requirement itself turns green or red.
    static std::string needLine(const char *label, bool met, const std::string &need) {
        return line({NEED + label, (met ? MET : UNMET) + need});
    }

    // Reads row_ without a test, as levelLine() and description() do; callers must have ruled out
    // null.
    std::string rebirthLine() const {
        return needLine("等级: ", row_->zslevel <= context_.rebirths, "转生" + numberText(row_->zslevel) + "级");
    }

    std::string levelLine(const char *label) const {
        return needLine(label, row_->needlevel <= context_.level, numberText(row_->needlevel));
    }

    // Takes only the text elements of the parsed description, each as its own line in yellow; the
    // description's own styling is lost.
    Lines description() const {
        HtmlParser parser;
        parser.start(row_->desc);
        Lines lines;
        for (const HtmlElement &element : parser.getElementList())
            if (element.m_nType == TYPE_TEXT) lines.push_back(YELLOW + element.m_strText);
        return lines;
    }

    // --- consumables

    Lines make_head_other() const {
        if (!row_) return {};
        Lines lines;
        // A rebirth requirement hides the level requirement. With a need other than 0 neither line
        // appears here.
        if (row_->need == 0 && row_->zslevel > 0) {
            lines.push_back(rebirthLine());
        } else if (row_->need == 0 && row_->needlevel != 0) {
            lines.push_back(levelLine("等级:"));
        }
        lines.push_back(PRICE + "出售:" + facts_.sellPrice());
        return lines;
    }

    Lines tip_make_dissipative() const {
        if (!row_ || !item_.m_pBaseInfo) return {};
        Lines lines;
        // A graded item gets its text from grade(), because effects() returns nothing for it and
        // the loop below then adds no line.
        if (row_->sub_type == ItemFacts::GRADED) {
            lines.push_back(WHITE_LARGE + facts_.grade());
            // The grade is kept in mDuraMax; from 9 upwards a blank line follows the row of stars.
            if (item_.mDuraMax > LONG_GRADE) lines.push_back(BLANK_LINE);
        }
        // Value and unit are optional, and each present one becomes a segment. A title effect with
        // only a label stays a single large segment.
        for (const ItemFacts::Effect &effect : facts_.effects()) {
            std::string text = (effect.isTitle ? BASE_LARGE : BASE) + effect.label;
            if (!effect.value.empty()) text = line({text, effect.value});
            if (!effect.unit.empty()) text = line({text, BASE + effect.unit});
            lines.push_back(text);
        }
        return lines;
    }

    // The closing blank line is added only after a description, so an item without one gets no
    // section at all.
    Lines tip_make_desp() const {
        if (!row_ || row_->desc.empty()) return {};
        Lines lines = description();
        lines.push_back(BLANK_LINE);
        return lines;
    }

    // --- everything else

    Lines make_head_equip() const {
        if (!row_) return {};
        // The order of the choice below matters: rebirths first, then level, else "无限制", which is
        // passed as met and so shows green. Unlike the consumable header, this one shows rebirths
        // whatever `need` says.
        const bool needsLevel = row_->need == 0 && row_->needlevel != 0;
        Lines lines{row_->zslevel > 0 ? rebirthLine()
                    : needsLevel      ? levelLine("等级: ")
                                      : needLine("等级: ", true, "无限制")};
        // Only clothes show a gender, since isForMen() judges by a look number that has this
        // meaning for clothes alone.
        if (isClothes(row_->id))
            lines.push_back(
                needLine("性别: ", facts_.fitsGender(), facts_.isForMen() ? cShowGenderMan : cShowGenderFamale));

        // Formatting is removed first so that tags do not end up in the advice. The word itself
        // drops out and the parts are joined by spaces: "A职业B" gives "A B". Without the word there
        // is one part and no line.
        const std::vector<std::string> advice = split(HtmlParser::removeTextFormat(row_->desc), JOB_WORD);
        if (advice.size() > 1) {
            std::string text = advice.front();
            for (size_t i = 1; i < advice.size(); ++i) text += " " + advice[i];
            lines.push_back(line({NEED + "推荐: ", YELLOW + text}));
        }
        // Level 12 gives a line of nine stars and a second of three; level 9 fills the first line
        // and adds no second.
        if (item_.mLevel > 0) lines.push_back(YELLOW + ItemFacts::stars(std::min(item_.mLevel, STARS_A_LINE)));
        if (item_.mLevel > STARS_A_LINE) lines.push_back(YELLOW + ItemFacts::stars(item_.mLevel - STARS_A_LINE));
        return lines;
    }

    // Strengthening raises only the upper end, and then that end is coloured apart: 5 to 10 with
    // gain 3 and bonus 2 reads "5-" and "13(+2)". The bonus is shown beside the number and not
    // added to it. Adding in double avoids int overflow.
    static std::string baseLine(const ItemFacts::Range &range) {
        const std::string label = BASE + range.label + ": ", bonus = bonusText(range.bonus);
        if (range.gain <= 0) return line({label, rangeText(range.low, range.high) + bonus});
        return line({label, numberText(range.low) + "-", RAISED + numberText(double(range.high) + range.gain) + bonus});
    }

    // Luck gets its own colour and a closing explanation. The label is a std::string, so the
    // comparison is by content; a curse has another label and takes the ordinary form.
    static std::string baseLine(const ItemFacts::Single &single) {
        const std::string value = "+" + numberText(single.value) + single.unit + bonusText(single.bonus, single.unit);
        if (single.label == ItemFacts::LUCK)
            return line({MET + single.label + ": ", value, WHITE + "   提高最大伤害机率"});
        return line({SPECIAL + single.label + ": ", value});
    }

    // The title is there from the start, so this section survives even without a row or any
    // attribute.
    Lines tip_make_equip_base() const {
        Lines lines{TITLE + "基础属性"};
        if (!row_) return lines;
        // A range whose base and gain are both 0 is skipped even if an open bonus would raise it;
        // that bonus still shows in its own section.
        for (const ItemFacts::Range &range : facts_.ranges())
            if (range.low > 0 || int64_t(range.high) + range.gain > 0) lines.push_back(baseLine(range));
        for (const ItemFacts::Single &single : facts_.singles())
            if (single.value > 0) lines.push_back(baseLine(single));
        // Both shares must be above 0, otherwise neither line appears.
        if (facts_.absorbs()) {
            lines.push_back(line({SPECIAL + "吸收魔法伤害:", "+" + numberText(row_->xishou_prob) + "%"}));
            lines.push_back(line({SPECIAL + "吸收物理伤害:", "+" + numberText(row_->xishou_pres) + "%"}));
        }
        return lines;
    }

    Lines tip_make_equip_plus_one(const NetItemPlusDef &bonus) const {
        // An open bonus has its condition met, but it is active only if the item's position is not
        // 0. Open yet inactive shows a yellow condition before grey values.
        const bool open = facts_.is_equip_plus_attr_open(bonus), active = open && item_.mPosition != 0;
        std::string condition = facts_.conditionOf(bonus);
        if (!condition.empty()) condition = (open ? YELLOW : GREY) + condition;

        Lines lines;
        // The condition is repeated before each value, so every line can be read alone. A bonus
        // without positive values yields no line.
        for (const auto &[label, value, isRange] : facts_.valuesOf(bonus)) {
            // The choice is between named constants, so the reference binds to one of them and not
            // to a temporary.
            const std::string &labelStyle = !active ? GREY : label == ItemFacts::LUCK ? MET : YELLOW;
            lines.push_back(
                line({condition, labelStyle + label + (isRange ? ": " : ":"), (active ? WHITE : GREY) + value}));
        }
        return lines;
    }

    // The title depends on there being bonuses, open or not; closed ones are listed in grey.
    Lines tip_make_equip_plus_all() const {
        if (facts_.bonuses().empty()) return {};
        Lines lines{TITLE + "可激活"};
        for (const NetItemPlusDef *bonus : facts_.bonuses())
            for (const std::string &text : tip_make_equip_plus_one(*bonus)) lines.push_back(text);
        return lines;
    }

    Lines tip_make_equip_jiping() const {
        Lines lines;
        for (const auto &[label, value, kind] : facts_.prayers()) {
            // Kind 0 has no stars; the text is put together for it too but not appended below.
            const std::string stars = "(" + numberText(data::getPropStar(kind, value, item_.mTypeID)) + "星)";
            lines.push_back(RAISED + label + "+" + numberText(value) + (kind ? stars : ""));
        }
        return titled("极品属性", lines);
    }

    Lines tip_make_equip_upgrade() const {
        Lines lines;
        for (const ItemFacts::Gain &gain : facts_.strengthening())
            lines.push_back(BASE + gain.label + "+" + numberText(gain.value));
        return titled("强化属性", lines);
    }

    // Without an inlay record the section is left out.
    Lines tip_make_equip_xiangqian() const {
        if (!context_.inlay) return {};
        const InlayRecord &inlay = *context_.inlay;
        Lines lines;
        // A share counts hundredths of a percent, so 250 comes to 2.5 percent. Share and flat
        // amount are tested apart and may both give a line.
        auto addMaximum = [&](const char *label, double share, double amount) {
            if (share > 0) lines.push_back(line({BASE_LARGE + label, numberText(share / 100) + "%"}));
            if (amount > 0) lines.push_back(line({BASE_LARGE + label, numberText(amount)}));
        };
        addMaximum("最大生命值增加: ", inlay.mMaxHpMul, inlay.mMaxHpAdd);
        addMaximum("最大魔法值增加: ", inlay.mMaxMpMul, inlay.mMaxMpAdd);
        // The upper end alone decides, so a range that starts at 0 is still shown.
        for (const auto &[label, low, high, unit] : INLAY_RANGES)
            if (inlay.*high > 0) lines.push_back(rangeLine(label, inlay.*low, inlay.*high, unit));
        return titled("宝石镶嵌属性", lines);
    }

    Lines tip_make_equip_upstar() const {
        const int stars = getItemStarlv(item_);
        if (stars <= 0) return {};
        Lines lines{line({TITLE + "升星属性", YELLOW_SMALL + "【" + numberText(stars) + "星】"})};
        // The table's key comes from the type id by integer division: 30123 gives 3, and so -6.
        const data::HolyPart *part = data::getUpStarAttrPropByPos(-2 * (item_.mTypeID / 10000));
        // More stars than the table describes leave just the title with the star count.
        if (!part || size_t(stars) > part->stars.size()) return lines;

        // Stars count from 1 and the table from 0; the tests above keep the index in range.
        const data::HolyStar &star = part->stars[size_t(stars - 1)];
        if (star.hp > 0) lines.push_back(line({BASE_LARGE + "最大生命值增加: ", numberText(star.hp)}));
        // From here on the lower end decides whether a range is shown.
        if (star.dc > 0) lines.push_back(rangeLine("物理攻击", star.dc, star.dcmax));
        if (star.mc > 0) lines.push_back(rangeLine("魔法攻击", star.mc, star.mcmax));
        if (star.sc > 0) lines.push_back(rangeLine("道术攻击", star.sc, star.scmax));
        if (star.dr > 0) lines.push_back(rangeLine("伤害减免", star.dr, star.drmax));
        return lines;
    }

    Lines tip_make_equip_other() const {
        if (!row_) return {};
        Lines lines{PRICE + "出售: " + facts_.sellPrice()};
        // Experience and 魂石 share one line, which is added when at least one of them is above 0.
        std::string recycling = row_->huishou_exp > 0 ? MET + "回收 经验: " + numberText(row_->huishou_exp) : "";
        if (row_->hunshi > 0) recycling += " 魂石: " + numberText(row_->hunshi);
        if (!recycling.empty()) lines.push_back(recycling);
        if (row_->gongxian > 0) lines.push_back(MET + "行会贡献值: " + numberText(row_->gongxian));
        // A description with JOB_WORD has already been used for the advice in the header and is
        // not repeated here.
        if (!row_->desc.empty() && row_->desc.find(JOB_WORD) == std::string::npos) {
            lines.push_back(BLANK_LINE);
            for (const std::string &text : description()) lines.push_back(text);
        }
        if (const std::string time = facts_.remainingTime(); !time.empty())
            lines.push_back(line({NEED + "剩余时间:", time}));
        return lines;
    }

    // An unbound item is called "未绑定" only if it is the main character's own; for others the
    // footer holds just the blank text.
    std::string tip_make_flag() const {
        const std::string words = facts_.bindingWords();
        if (words.empty() && !context_.isOwn) return BLANK_LINE;
        return BINDING + "【" + (words.empty() ? "未绑定" : words) + "】";
    }

    const NetItem &item_;
    const TipContext &context_;
    const data::PropItem *row_;  // null: only the server knows the type
    // facts_ keeps a reference to this member, so a copied Builder would have facts that still
    // read the original's type_.
    const NetItemDef type_;
    const ItemFacts facts_;
};

}  // namespace

// The definition has to be attached first: Builder sees the item as const and can only read what
// is there.
TipText CreateItemTipsInfo::generate(NetItem &net_item, unsigned srcid) {
    definitionOf(net_item);
    return generate(net_item, TipContext::of(net_item, srcid));
}

// An item without a definition still gets what the table tells, but no bonuses and no effects of a
// consumable.
TipText CreateItemTipsInfo::generate(const NetItem &item, const TipContext &context) {
    return Builder(item, context).build();
}
