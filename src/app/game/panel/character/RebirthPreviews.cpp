/*
 * Builds the rebirth tab's popups out of data tables and hands them to the caller as plain nodes.
 * The equipment preview and the skill tip are filled once while they are built. The book exchange
 * is a class of its own, because it refills its list whenever another job's tab is chosen.
 */
#include "app/game/panel/character/RebirthPreviews.h"

#include "app/game/data/Rebirth.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Paying.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

namespace {

// The pointers lead into the table itself, so they are good as long as the table is left alone.
// Rows keep the table's order, and a job without rows gives an empty list.
template <class Row>
std::vector<const Row *> rowsOfJob(const data::DataTable<Row> &table, int job) {
    std::vector<const Row *> rows;
    for (const Row &row : table)
        if (row.job == job) rows.push_back(&row);
    return rows;
}

void showEquipment(const ui::LayoutView &row, const data::RebirthEquipment &set) {
    constexpr const char *NUMERALS[]{"一", "二", "三", "四",   "五",   "六",  "七",
                                     "八", "九", "十", "十一", "十二", "十三"};
    // Rebirths count from 1, so 1 takes the first numeral and 13 the last. A value outside 1 to 13
    // would read past the array; a further rebirth needs its numeral here first.
    row.setText("Label_ZhuangBei", std::string(NUMERALS[set.rebirth - 1]) + "转装备");
    // Pictures count from 1 too: items[0] goes to ImageView_1. The layout must have a picture for
    // each item of the set.
    for (size_t i = 0; i < set.items.size(); ++i)
        ui::cellIn(*row.get("ImageView_" + std::to_string(i + 1))).show(ui::itemNamed(set.items[i]));
}

void showExchange(const ui::LayoutView &row, const data::BookExchange &books) {
    ui::cellIn(*row.get("ImageView_CaiLiao")).show(ui::itemNamed(books.need_name));
    ui::cellIn(*row.get("ImageView_WuPin")).show(ui::itemNamed(books.up_name));
    row.setText("Label_XiaoHao", "x" + std::to_string(books.need_num));
    row.setText("Label_YuanBao_1", books.need_yuanbao);
    row.setText("Label_DuiHuan", books.up_name);
    // The handler copies the id, so it doesn't depend on the books reference after the row is
    // drawn.
    ui::onQuietPay(row, "Button_DuiHuan", [id = books.id] { NetSend::to_server(scriptmsg::c2s_jineng_duihuan, id); });
}

class SkillBookExchange : public ui::Popup {
public:
    SkillBookExchange()
        : Popup("interface/UI_ZhuangSheng_JN", Outside::Closes, "Button_GuanBi_0"),
          rows_(view().get<engine::ListView>("ListView_201239"),
                ui::LayoutView("interface/UI_ZhuangSheng_JN_LieBiao").root()) {
        // The order of the buttons is the order of the jobs, since the handler below takes tab 0
        // as job 1, tab 1 as job 2 and tab 2 as job 3.
        for (const char *button : {"Button_Warrior", "Button_Mage", "Button_DaoShi"})
            jobs_.add(view().get(button), button);
        jobs_.setSound(false);
        jobs_.onSelect([this](int tab) { showJob(tab + 1); });
        // Selected last, when the handler that fills the list is in place. The clamp turns a job
        // outside the range into the nearest tab. The subtraction here and the tab + 1 above agree
        // only while CARRER_ZS is 1.
        jobs_.select(std::clamp(role().mJob, resmng::CARRER_ZS, resmng::CARRER_DS) - resmng::CARRER_ZS);
    }

private:
    void showJob(int job) {
        auto books = rowsOfJob(data::zhuansheng_skill_shengji, job);
        // Another job's books start from the top, not from where the last list was scrolled to.
        rows_.fill(
            books.size(), [&](int i, const ui::LayoutView &row) { showExchange(row, *books[size_t(i)]); },
            ui::ScrollPlace::Top);
    }

    ui::TabGroup jobs_;
    ui::RowList rows_;
};

}  // namespace

std::shared_ptr<engine::Node> rebirthEquipmentPreview() {
    auto popup = std::make_shared<ui::Popup>("interface/UI_ZhuangSheng_ZB", ui::Popup::Outside::Nothing,
                                             "Button_CloseDailyCharge_0");
    auto sets = rowsOfJob(data::zhuansheng_chuang_bei, role().mJob);
    // This list is filled a single time, so its RowList may end with the function, unlike the one
    // that SkillBookExchange keeps as a member.
    ui::RowList rows(popup->view().get<engine::ListView>("ListView_195173"),
                     ui::LayoutView("interface/UI_ZhuangSheng_ZB_LieBiao").root());
    rows.fill(sets.size(), [&](int i, const ui::LayoutView &row) { showEquipment(row, *sets[size_t(i)]); });
    return popup;
}

std::shared_ptr<engine::Node> skillBookExchange() {
    return std::make_shared<SkillBookExchange>();
}

// The skill is read while the tip is built and no handler keeps the reference, so it need not
// outlive the call.
std::shared_ptr<engine::Node> rebirthSkillTip(const data::RebirthSkill &skill) {
    auto popup = std::make_shared<ui::Popup>("interface/UI_ZhuanSheng_skill_view", ui::Popup::Outside::Nothing,
                                             "Button_CloseTips");
    const ui::LayoutView &view = popup->view();
    view.setText("Label_MingCheng", skill.name);
    view.setPicture("ImageView_TuBiao_1", skillPicture(skill));
    view.setText("Label_DengJi_1", skill.need_level);
    view.setText("Label_ZhiYe_1", resmng::getJob(skill.job).text);
    view.setText("Label_XuYao_1", skill.need);
    view.setText("Label_ChanChu_1", skill.desc);
    return popup;
}

std::string skillPicture(const data::RebirthSkill &skill) {
    // Skill 12, for instance, gives "#skill12.png".
    return "#skill" + std::to_string(skill.id) + ".png";
}
