/*
 * Shows the soul atlas as a list of pages or as one opened page, whose entries are activated with
 * items from the bag. page_ decides between the two: turnTo sets it, shows the matching layout and
 * hides the other, then has refresh fill the one in front. A refresh from elsewhere therefore
 * leaves an opened page open, while coming to the front returns to the list. Activation only sends
 * a request, and whether an entry counts as active is read from SoulAtlasState at each refill.
 */
#include "app/game/panel/character/SoulAtlasView.h"

#include <algorithm>

#include "app/game/data/SoulAtlas.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/SoulAtlasState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/LianHun.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "app/ui/SlideIn.h"
#include "native/net/Protocol.h"

using data::AtlasEntry;
using data::AtlasPage;

namespace {

// How many Label_shuxing labels a page and an entry row have; showLines goes through that many, so
// the numbers must fit the layouts.
constexpr size_t PAGE_LINES = 4, ENTRY_LINES = 2;
constexpr engine::Vec2 SLIDE_FROM{0, -200};
constexpr double SLIDE_SECONDS = 0.3;

bool isActive(int entry) {
    return stateOf<SoulAtlasState>().entries[entry].active;
}

int64_t getActiNum(const AtlasEntry &entry) {
    return ItemQuery::bag().ofType(entry.actiId).count();
}

// With 3 of 8 entries active this gives "3/8".
std::string progressOf(const AtlasPage &page) {
    return std::to_string(std::ranges::count_if(page.entries, isActive)) + "/" + std::to_string(page.entries.size());
}

std::string pictureOf(const AtlasPage &page) {
    return "interface/big_pucture/datu" + std::to_string(page.id) + ".png";
}

// Two lines on four labels fill the first two and hide the others. Lines beyond the number of
// labels are left out. Visibility is set both ways, so a label hidden earlier comes back when
// there is text for it.
void showLines(const ui::LayoutView &view, const std::vector<std::string> &lines, size_t labels) {
    for (size_t i = 0; i < labels; ++i) {
        std::string label = "Label_shuxing" + std::to_string(i + 1);
        view.setVisible(label, i < lines.size());
        if (i < lines.size()) view.setText(label, lines[i]);
    }
}

}  // namespace

SoulAtlasView::SoulAtlasView()
    : RoleTab("interface/UI_Lianhun_tujian_2"),
      detailPanel("interface/UI_Lianhun_tujian_4"),
      pages_(view().get<engine::ListView>("ListView_403318"), ui::LayoutView("interface/UI_Lianhun_tujian").root()),
      entries_(detailPanel.get<engine::ListView>("ListView_403317"),
               ui::LayoutView("interface/UI_Lianhun_tujian_3").root()) {
    // The detail layout is a second child beside the one that the base class added, in the same
    // place. Both are kept, and turnTo sees to it that one is visible.
    add(detailPanel.take())->align({0, 0}, {0, 0});
    detailPanel.onQuietTap("ImageView_403306", [this] { turnTo(nullptr); });
}

void SoulAtlasView::update() {
    turnTo(nullptr);
}

void SoulAtlasView::turnTo(const AtlasPage *page) {
    // Must be set before refresh, which chooses by it what to fill.
    page_ = page;
    view().root()->setVisible(!page);
    detailPanel.root()->setVisible(page);
    refresh();
    // Runs after refresh because it moves the rows just filled. It's kept out of refresh so that a
    // mere change of data doesn't scroll the list back and replay the motion.
    if (page) showListAction();
}

void SoulAtlasView::refresh() {
    if (page_) return showPage();
    pages_.fill(data::sortTujian.size(), [this](int i, const ui::LayoutView &row) {
        const AtlasPage &page = data::sortTujian.rows()[size_t(i)];
        row.setPicture("ImageView_page", pictureOf(page));
        row.setText("Label_page", page.name);
        row.setText("Label_hunzhi_1", progressOf(page));
        // The handler keeps a reference to the table's own row, and turnTo stores its address in
        // page_, so the table must stay in place while the view exists.
        row.onTap("Button_yaowang", [this, &page] { turnTo(&page); });
    });
}

void SoulAtlasView::showPage() {
    detailPanel.setPicture("ImageView_tujian", pictureOf(*page_));
    detailPanel.setText("Label_jishu", progressOf(*page_));
    showLines(detailPanel.part("ImageView_403306"), page_->attrs, PAGE_LINES);
    entries_.fill(page_->entries.size(), [this](int i, const ui::LayoutView &row) {
        // The pages hold just ids, so an id on a page needs a row in tujianTB.
        showEntry(row, *data::tujianTB.find(page_->entries[size_t(i)]));
    });
}

void SoulAtlasView::showEntry(const ui::LayoutView &row, const AtlasEntry &entry) {
    bool active = isActive(entry.id);
    ui::cellIn(*row.get("ImageView_item")).show({.typeId = entry.actiId});
    row.setText("Label_name", entry.boss);
    showLines(row, entry.addAttr, ENTRY_LINES);
    ui::needLabel(row.get<engine::Label>("Label_shuliang"), getActiNum(entry), entry.needActiNum);
    row.setVisible("Label_shuliang", !active);
    row.setText("Button_jihuo", active ? "已激活" : "激活");
    ui::onPay(row, "Button_jihuo", [this, &entry] { activate(entry); });
    // An active entry keeps its button as a sign of its state, but the button no longer takes
    // taps. Both settings follow active, so a row filled again for another entry is right too.
    row.get("Button_jihuo")->setTouchable(!active);
    row.setBright("Button_jihuo", !active);
}

// The rows rise into their places, one after the other.
void SoulAtlasView::showListAction() {
    entries_.list()->scrollToTop();
    ui::slideIn(entries_, SLIDE_FROM, SLIDE_SECONDS);
}

void SoulAtlasView::activate(const AtlasEntry &entry) {
    // The bag is counted anew at the tap. Exactly the needed number is enough: of 10 needed, 10
    // send the request and 9 open the message.
    if (getActiNum(entry) >= entry.needActiNum)
        return NetSend::to_server(scriptmsg::c2s_lianhun, LianHun::ACTIVATE, entry.id);
    refusal_.open(*this, [] { return ui::messageBox("激活图鉴所需碎片不足"); });
}
