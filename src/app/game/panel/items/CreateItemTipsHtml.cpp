/*
 * Turns an item into the markup of its tip. generate() hands the item and the viewer's context to
 * a Builder, which takes derived facts from ItemFacts and joins one string per section. A section
 * with nothing to say returns an empty string, and each brings its own line breaks, so changing
 * their order also changes the spacing. Colours come mostly from style classes, chosen by whether
 * a need is met, a bonus is open or a value is raised.
 */
#include "app/game/panel/items/CreateItemTipsHtml.h"

#include <algorithm>
#include <cstdio>

#include "app/game/data/Prayer.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/NumberText.h"

using namespace resmng;
using CreateItemTipsHtml::makespan;

namespace {

const std::string BREAK = "<br>";

// Where the markup words a label in its own way.
std::string reworded(const std::string &label) {
    // Only a whole label matches, colon and trailing space included; others come back unchanged.
    constexpr std::pair<const char *, const char *> WORDS[]{
        {ItemFacts::ACCURACY, "精确"}, {"持续恢复:", "持续恢复"}, {"提升强化成功率: ", "提升成功率: "}};
    for (const auto &[usual, own] : WORDS)
        if (label == usual) return own;
    return label;
}

std::string spanIfAny(std::string_view styleClass, const std::string &text) {
    return text.empty() ? "" : makespan(styleClass, text);
}

class Builder {
public:
    Builder(const NetItem &item, const TipContext &context)
        : item_(item), type_(*item.m_pBaseInfo), context_(context), facts_(item, type_, context) {
        facts_.setPrayerNeed(ItemFacts::PrayerNeed::Sum);
    }

    std::string build() const {
        // These closing sections are shared. Consumables skip durability, base values, bonuses and
        // the rest that belongs to equipment.
        const std::string end = binding() + sellPrice() + description();
        if (IsDissipative(item_.mTypeID)) return name() + weight() + effects() + needs() + end;
        return name() + stars() + weight() + durability() + base() + bonuses() + needs() + prayers() + strengthening() +
               end + remainingTime();
    }

private:
    std::string name() const {
        char font[32];
        // Pads to six digits, so a colour value of 255 gives #0000ff. Even eight digits would need
        // only 25 bytes with the terminator.
        std::snprintf(font, sizeof font, "<font color='#%06x'>", unsigned(type_.mColor));
        // A colour of 0 or less means none is set, and the style class decides instead.
        std::string text = type_.mColor > 0 ? font + type_.mName + "</font>" : makespan("i_name", type_.mName);
        if (item_.mLevel > 0) text += makespan("i_name_upgrade_lv", " +" + numberText(item_.mLevel));
        return text + BREAK + BREAK;
    }

    std::string weight() const {
        return type_.mWeight > 0 ? makespan("i_weight", "重量: " + numberText(type_.mWeight)) + BREAK : "";
    }

    std::string effects() const {
        // This subtype shows its grade alone, without the list of effects.
        if (type_.SubType == ItemFacts::GRADED) return makespan("i_value_base", facts_.grade()) + BREAK;
        std::string text;
        for (const ItemFacts::Effect &effect : facts_.effects()) {
            text += makespan("i_domain_base", reworded(effect.label)) + spanIfAny("i_value_base", effect.value) +
                    spanIfAny("i_domain_base", effect.unit) + BREAK;
        }
        return text;
    }

    static std::string need(bool met, const std::string &text) {
        return makespan(met ? "i_need_ok" : "i_need_fail", text) + BREAK;
    }

    std::string needs() const {
        // The order matters: mNeedType is the index into this table.
        const std::pair<const char *, int> kinds[]{{"需要等级: ", context_.level},
                                                   {"需要攻击: ", context_.attack},
                                                   {"需要魔法: ", context_.magic},
                                                   {"需要道术: ", context_.spirit}};
        std::string text;
        // The cast turns a negative type into a huge number, so one comparison rejects both ends.
        // With type 1 and parameter 40, an attack of 38 gives the failed style and 40 the met one.
        if (type_.mNeedParam != 0 && size_t(type_.mNeedType) < std::size(kinds)) {
            const auto &[label, have] = kinds[type_.mNeedType];
            text = need(have >= type_.mNeedParam, label + numberText(type_.mNeedParam));
        }
        // Type ids 30001 to 39998 get the gender line, whether or not the wearer fits.
        if (item_.mTypeID > 30000 && item_.mTypeID < 39999)
            text += need(facts_.fitsGender(), facts_.isForMen() ? "需要性别:男" : "需要性别:女");
        return text;
    }

    std::string binding() const {
        const std::string words = facts_.bindingWords();
        return words.empty() ? "" : makespan("i_flag", words) + BREAK;
    }

    // Ends without a break; description() opens with one.
    std::string sellPrice() const { return makespan("i_sell_price", "卖给商店: " + facts_.sellPrice()); }

    std::string description() const { return type_.mDesp.empty() ? "" : BREAK + makespan("i_desp", type_.mDesp); }

    std::string stars() const {
        return item_.mLevel > 0 ? makespan("i_upgrade_star", ItemFacts::stars(item_.mLevel)) + BREAK : "";
    }

    std::string durability() const {
        // At 0 or below the broken notice replaces the figures, in the style of an unmet need.
        if (item_.mDuration <= 0) return need(false, cItemBreak);
        return makespan("i_duration", "耐久: " + ItemFacts::durabilityOf(item_)) + BREAK;
    }

    static std::string baseLine(const ItemFacts::Range &range) {
        // Prayer and gain raise the upper end only, and a negative sum counts as 0. Low 3, high 5,
        // prayer 2 and gain 0 show 3 and 7, the 7 in the raised style.
        const double gain = std::max(double(range.prayer) + range.gain, 0.0);
        if (range.low <= 0 && range.high + gain <= 0) return "";
        std::string text = makespan("i_domain_base", std::string(range.label) + ": ") +
                           makespan("i_value_base", numberText(range.low) + "-") +
                           makespan(gain > 0 ? "i_value_add" : "i_value_base", numberText(range.high + gain));
        // The bonus is shown apart and is not part of the upper figure.
        if (range.bonus > 0) text += makespan("i_value_base", "(+" + numberText(range.bonus) + ")");
        return text + BREAK;
    }

    static std::string baseLine(const ItemFacts::Single &single) {
        // A negative prayer is ignored: 10 with prayer 2 gives 12, with prayer -2 it stays 10.
        const double value = single.value + std::max(single.prayer, 0);
        if (value <= 0) return "";
        std::string text =
            makespan("i_domain_adv", reworded(single.label) + ": ") +
            makespan(single.prayer > 0 ? "i_value_add" : "i_value_base", "+" + numberText(value) + single.unit);
        if (single.bonus > 0) text += makespan("i_value_plus", "(+" + numberText(single.bonus) + single.unit + ")");
        return text + BREAK;
    }

    static std::string absorption(const char *label, int percent) {
        return makespan("i_domain_adv", label) + makespan("i_value_plus", "+" + numberText(percent) + "%");
    }

    std::string base() const {
        // The break stands even if no line follows, which sets the block apart from the
        // durability.
        std::string text = BREAK;
        for (const ItemFacts::Range &range : facts_.ranges()) text += baseLine(range);
        for (const ItemFacts::Single &single : facts_.singles()) text += baseLine(single);
        if (!facts_.absorbs()) return text;
        return text + absorption("吸收魔法伤害:", type_.mXiShouProb) + "<br/>" +
               absorption("吸收物理伤害:", type_.mXiShouPres) + BREAK;
    }

    std::string bonuses() const {
        struct Classes {
            const char *condition, *label, *value;
        };
        constexpr Classes OPEN{"i_title_plus_succ", "i_domain_plus_succ", "i_value_plus_succ"},
            CLOSED{"i_title_plus_fail", "i_domain_plus_fail", "i_value_plus_fail"};

        if (facts_.bonuses().empty()) return "";
        std::string text = BREAK + makespan("i_title_jiping", "可激活属性");
        for (const NetItemPlusDef *bonus : facts_.bonuses()) {
            // One state picks all three styles, so condition, label and value of a bonus change
            // together.
            const Classes &classes = facts_.is_equip_plus_attr_open(*bonus) ? OPEN : CLOSED;
            // The condition is repeated before every value: a bonus with two values yields two
            // full lines.
            for (const ItemFacts::BonusValue &value : facts_.valuesOf(*bonus)) {
                text += BREAK + spanIfAny(classes.condition, facts_.conditionOf(*bonus)) +
                        makespan(classes.label, reworded(value.label) + ":") + makespan(classes.value, value.value);
            }
        }
        return text + BREAK;
    }

    // The item's own fields decide whether the section appears; without one above 0 even the title
    // is left out.
    std::string prayers() const {
        if (std::max({item_.mAddAC, item_.mAddMAC, item_.mAddDC, item_.mAddMC, item_.mAddSC, item_.mAddHp,
                      item_.mAddMp}) <= 0)
            return "";
        std::string text = makespan("i_title_jiping", "极品属性") + BREAK;
        for (const auto &[label, value, kind] : facts_.prayers()) {
            // The star rating needs a property kind; a kind of 0 leaves the value without stars.
            const std::string stars = kind ? "(" + numberText(data::getPropStar(kind, value)) + "星)" : "";
            text += BREAK + makespan("i_value_jiping", "+" + numberText(value) + " " + label + stars);
        }
        return text;
    }

    std::string strengthening() const {
        if (facts_.strengthening().empty()) return "";
        // The breaks lie inside the title's span, which works because makespan() inserts its text
        // as it stands.
        std::string text = makespan("i_title_upgrade", BREAK + BREAK + "强化属性") + BREAK;
        for (const ItemFacts::Gain &gain : facts_.strengthening())
            text += makespan("i_value_upgrade", "+" + numberText(gain.value) + " " + gain.label) + BREAK;
        return text;
    }

    std::string remainingTime() const {
        const std::string time = facts_.remainingTime();
        return time.empty() ? "" : makespan("", "剩余时间:" + time);
    }

    const NetItem &item_;
    const NetItemDef &type_;
    const TipContext &context_;
    // Built from type_, so it must stay declared after it. The references above oblige item and
    // context to outlive the builder, which lasts for one build() call.
    ItemFacts facts_;
};

}  // namespace

std::string CreateItemTipsHtml::makespan(std::string_view styleClass, std::string_view text) {
    return "<span class='" + std::string(styleClass) + "'>" + std::string(text) + "</span>";
}

std::string CreateItemTipsHtml::generate(NetItem &net_item) {
    // The result is dropped; the overload called next reads the definition from the item's
    // m_pBaseInfo.
    definitionOf(net_item);
    return generate(net_item, TipContext::of(net_item));
}

std::string CreateItemTipsHtml::generate(const NetItem &item, const TipContext &context) {
    // The check must come first, as the Builder's constructor dereferences this pointer. An item
    // without a definition gives an empty string.
    return item.m_pBaseInfo ? Builder(item, context).build() : "";
}
