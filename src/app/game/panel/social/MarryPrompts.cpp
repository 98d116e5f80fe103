/*
 * Asks the questions of a wedding or divorce and sends the answers. All of them share one slot, so
 * a new question takes the place of the one before. ask opens the box, pledge builds an answer
 * that sends when it is chosen, and the public functions pick the text and the answers for each
 * step.
 */
#include "app/game/panel/social/MarryPrompts.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/MarryRingPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/Hud.h"
#include "app/ui/Question.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

namespace {

constexpr int CALLED_OFF = 0, GROOM = 1, BRIDE = 2;
constexpr int CONSENT = 0, GROOMS_VOW = 1, NO_VOW = 3;  // what a pledge says
constexpr int NO = 0, YES = 1, REFUSED_KIND = 2;

ui::PopupSlot question{ui::PopupSlot::Replace};

// Who is asked anew no longer answers what was asked before: a late "no" to that would call off what he has agreed to.
void ask(const std::string &text, const ui::Answer &yes, const ui::Answer &no = nullptr) {
    if (ui::Hud *hud = ui::Hud::current()) question.open(*hud, [&] { return ui::questionBox(text, yes, no); });
}

ui::Answer pledge(int word, int value) {
    return [word, value] { NetSend::to_server(scriptmsg::c2s_marry_pledge, word, value); };
}

void askProposal() {
    // Name and type are copied now, so the answer still belongs to this proposal if the role's
    // fields change while the box is open.
    const std::string suitor = role().mMarryFrom;
    const ui::Answer accept = pledge(CONSENT, role().mMarryType);
    auto refuse = [suitor] {
        NetSend::agreeMarryInvite(NO, REFUSED_KIND, suitor, role().mName);
        ui::tell(ui::hudOrScene(), "你拒绝了这场求婚");
    };
    // With a ring already owned, the first yes only leads to the warning. Consent goes out after a
    // second yes, and a no there refuses the suitor just as in the first box.
    auto agree = [accept, refuse] { checkIsHadRing() ? ask(SECOND_RING_WARNING, accept, refuse) : accept(); };
    ask(suitor + "向您求婚,将举行" + weddingName(role().mMarryType) + ",是否同意？", agree, refuse);
}

}  // namespace

bool checkIsHadRing() {
    return std::ranges::any_of(role().getNetItemMap(),
                               [](const auto &entry) { return resmng::IsWeddingRing(entry.second->mTypeID); });
}

void showMarryInfo(MarryInfo kind) {
    if (kind == MarryInfo::Proposal) return askProposal();
    ask(
        role().mDivorceFrom + "申请和你解除夫妻关系,是否同意？", [] { NetSend::agreeOrNotDivorceInviteReq(YES); },
        [] { NetSend::agreeOrNotDivorceInviteReq(NO); });
}

void marryShowPledge(int who, int value, const std::string &partner) {
    // The bride's yes is an answer to the invitation and not a pledge. Only value is captured, so
    // the names are read when she answers.
    auto bridesVow = [value] { NetSend::agreeMarryInvite(YES, value, role().mMarryFrom, role().mName); };
    if (who == GROOM)
        ask("新郎" + role().mName + "发誓永远爱新娘" + partner + "么?", pledge(GROOMS_VOW, value),
            pledge(NO_VOW, value));
    if (who == BRIDE) ask("新娘" + role().mName + "发誓永远爱新郎" + partner + "么?", bridesVow, pledge(NO_VOW, value));
    if (who == CALLED_OFF) question.close();
}

// There is no action for a refusal: the matchmaker hears of it only after a yes.
void confirmPeaceDivorce(int npc) {
    ask("协议离婚会保留你的结婚戒指，但是会收回\n结婚礼服，离婚需双方各支付250万金币",
        [npc] { NetSend::NpcTalk(npc, "PeaceDivorce"); });
}

void confirmForceDivorce(int npc) {
    ask("强制离婚会保留你的结婚戒指，但是会收回\n结婚礼服，离婚需支付800万金币",
        [npc] { NetSend::NpcTalk(npc, "ForceDivorce"); });
}
