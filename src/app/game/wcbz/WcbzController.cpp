/*
 * Links the server's city lord messages with wcbzView. The show message opens the panel, whose
 * view then asks for the info text. The other answers look up the open panel and are passed on to
 * it, so nothing is kept here. Worship and despise answers share one handler because a record
 * names its own kind.
 */
#include "app/game/wcbz/WcbzController.h"

#include "app/game/handler/ScriptDispatch.h"
#include "app/game/protocol/NetSend.h"
#include "app/game/wcbz/wcbzView.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "native/net/Protocol.h"

namespace WcbzController {

namespace {

void onShowWcbz(int, int, const std::string &) {
    openPanel(resmng::WCBZ_INFO);
}

void onWcbzInfo(int, int, const std::string &text) {
    if (auto *view = findPanel<wcbzView>()) view->update(text);
}

void onWcbzAct(int, int, const std::string &record) {
    if (auto *view = findPanel<wcbzView>()) view->updateOneRecord(record);
}

void onWcbzAnnce(int, int, const std::string &) {
    if (auto *view = findPanel<wcbzView>()) view->onEdtAnnceResp();
}

const GameClient::ScriptHandlers rows{
    {scriptmsg::s2c_wcbz_show, onShowWcbz},     {scriptmsg::s2c_wcbz_info, onWcbzInfo},
    {scriptmsg::s2c_worship, onWcbzAct},        {scriptmsg::s2c_despise, onWcbzAct},
    {scriptmsg::s2c_edt_announce, onWcbzAnnce},
};

}  // namespace

void getWcbzInfo() {
    NetSend::to_server(scriptmsg::c2s_wcbz_info);
}

// The text comes back inside the info text, whose separators it must not hold.
void edtWcbzAnnce(const std::string &text) {
    std::string safe;
    // "a=b,c" goes out as "a＝b，c". Going byte by byte keeps UTF-8 text whole, since neither
    // separator's byte can occur inside a longer character.
    for (char c : text) safe += c == ',' ? "，" : c == '=' ? "＝" : std::string(1, c);
    NetSend::to_server(scriptmsg::c2s_edt_announce, 0, 0, safe);
}

void wcbzWorship() {
    NetSend::to_server(scriptmsg::c2s_worship);
}

void wcbzDespise() {
    NetSend::to_server(scriptmsg::c2s_despise);
}

}  // namespace WcbzController
