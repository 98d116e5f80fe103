/*
 * Hosts the atlas and attach tabs and turns the server's state text into the SoulAtlasState.
 * show() sends the request for that state; dealMsg() stores a complete answer and then refreshes
 * the tab in front.
 */
#include "app/game/panel/character/LianHun.h"

#include "app/game/data/RuleTexts.h"
#include "app/game/data/SoulAtlas.h"
#include "app/game/model/SoulAtlasState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/SoulAtlasView.h"
#include "app/game/panel/character/SoulAttachView.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/BriefPopup.h"
#include "app/ui/Panels.h"
#include "native/net/Protocol.h"

using resmng::Fields;

namespace {
const PanelRow row = panelRow<LianHun>(resmng::LIANHUN);
}

LianHun::LianHun(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Lianhun", "Button_CloseArtifact") {
    view().onQuietTap("Button_rule", [this] { showBrief(); });
    tabs_.setHost(view().get("Panel_344596"));
    tabs_.setSound(false);
    tabs_.add(view().get("Button_Tujian"), "atlas", [] { return std::make_shared<SoulAtlasView>(); });
    tabs_.add(view().get("Button_Fuhun"), "attach", [] { return std::make_shared<SoulAttachView>(); });
    tabs_.onSelect([this](int) { static_cast<RoleTab *>(tabs_.page())->update(); });
    // Comes after onSelect(), since the handler set there is what updates the first page.
    tabs_.select(0);
}

void LianHun::show() {
    NetSend::to_server(scriptmsg::c2s_lianhun, ASK, 1);
}

void LianHun::refresh() {
    static_cast<RoleTab *>(tabs_.page())->refresh();
}

// Text: "true#false#...@50#0#...", whether each entry is active, and its charge.
void LianHun::dealMsg(int kind, int, const std::string &text) {
    Fields lists(text, "@"), flags(lists.text(0), "#"), charges(lists.text(1), "#");
    // Both lists must cover the whole table, or the stored state stays as it was. With three
    // entries in the table, "true#false@50#0" is dropped whole.
    if (kind != STATE || std::min(flags.count(), charges.count()) < int(data::tujianTB.size())) return;
    int place = 0;
    for (const data::AtlasEntry &entry : data::tujianTB) {
        // Entries are matched by their place in tujianTB, not by id, so the table's order must be
        // the server's. The charge is held between 0 and needPower: 120 for an entry that needs
        // 100 is stored as 100.
        stateOf<SoulAtlasState>().entries[entry.id] = {flags.text(place) == "true",
                                                       std::clamp(charges.num(place), 0, entry.needPower)};
        ++place;
    }
    refresh();
}

void LianHun::showBrief() {
    ui::showPopup(*this, std::make_shared<ui::BriefPopup>(data::ruleTexts.find("soul refining")->text));
}
