/*
 * Draws the player's own figures in two views, a main one and a detailed one, between which
 * toggleDetails switches. The constructor adds the doll, the title button and the badge once;
 * refresh then rewrites the numbers of both views, even the hidden one, and updates the doll.
 * update does the same and also calls for the doll's button action.
 */
#include "app/game/panel/character/AttributesTab.h"

#include "app/game/main/TitleEntrance.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/PaperDoll.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Effects.h"
#include "app/resmng/NumberText.h"
#include "app/ui/Question.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

using Texts = std::initializer_list<std::pair<const char *, std::string>>;

// Both views have a Label_Dodge and a Label_Accurate, so the caller passes the part in which the
// names are to be found.
void write(const ui::LayoutView &view, Texts texts) {
    for (const auto &[label, text] : texts) view.setText(label, text);
}

std::string partOf(int part, int whole) {
    return std::to_string(part) + "/" + std::to_string(whole);
}

std::string wholePercent(int hundredths) {
    // The remainder is cut off: 1250 gives 12%.
    return std::to_string(hundredths / 100) + "%";
}

std::string coupleLine(const GameRole &me) {
    // The empty text matters: refresh writes it too, and so wipes a line shown earlier.
    if (me.mCoupleID <= 0) return "";
    // The partner's name comes first and the player's own role follows, so a man reads as his
    // partner's husband.
    return me.mCoupleName + (me.mGender == SEX_MALE ? "的丈夫" : "的妻子");
}

}  // namespace

AttributesTab::AttributesTab() : RoleTab("interface/UI_RoleInterface") {
    doll_ = view().get("Panel_doll")->add(std::make_shared<PaperDoll>(PaperDoll::Own));
    view().get("Panel_titles")->add(getCoolNameButton());
    // Written once; refresh does not touch the name.
    view().setText("Label_RoleName", role().mName);
    if (auto badge = getVipIcon2()) view().get("Panel_vip")->add(std::move(badge));
    view().onTap("Button_clean", [this] { openReducePk(); });
    view().onTap("Button_Other", [this] { toggleDetails(); });
}

void AttributesTab::update() {
    refresh();
    doll_->showButtonAction();
}

void AttributesTab::refresh() {
    updateDetailInfo();
    XiangXiAttrUpdate();
    doll_->updateView();
}

void AttributesTab::updateDetailInfo() {
    const GameRole &me = role();
    view().setText("Label_couple", coupleLine(me));
    write(view().part("Panel_main"), {
        {"Label_Job", getJob(me.mJob).text},
        {"Label_Level", std::to_string(me.mLevel)},
        {"Label_PresentExp", partOf(me.mExperience, me.mExperienceNext)},
        {"Label_PkValue", std::to_string(me.mPKValue)},
        {"Label_PhyDef", rangeText(me.mAC, me.mMaxAC)},
        {"Label_MagDef", rangeText(me.mMAC, me.mMaxMAC)},
        {"Label_PhyAtk", rangeText(me.mDC, me.mMaxDC)},
        {"Label_MagAtk", rangeText(me.mMC, me.mMaxMC)},
        {"Label_DaoAtk", rangeText(me.mSC, me.mMaxSC)},
        {"Label_Hp", partOf(me.mHp, me.mMaxHp)},
        {"Label_MagValue", partOf(me.mMp, me.mMaxMp)},
        {"Label_Dodge", std::to_string(me.mDodge)},
        {"Label_Accurate", std::to_string(me.mAccuracy)},
    });
}

// The wire has no fields of their own for critical blows: they travel as load and brawn.
void AttributesTab::XiangXiAttrUpdate() {
    const GameRole &me = role();
    // mLoad and mBrawn are cut to whole percent, but mMaxBrawn is written as it stands.
    write(view().part("ImageView_shuxing_bg"), {
        {"Label_Accurate", std::to_string(me.mAccuracy)},
        {"Label_Dodge", std::to_string(me.mDodge)},
        {"Label_Crit", wholePercent(me.mLoad)},
        {"Label_Jiacheng", std::to_string(me.mMaxBrawn)},
        {"Label_Jianmian", wholePercent(me.mBrawn)},
        {"Label_wushiwufang", numberText(me.mAcSub) + "%"},
        {"Label_wushimofang", numberText(me.mMacSub) + "%"},
        {"Label_shanghaijianmian", rangeText(info().mDR, info().mDRMax)},
    });
}

void AttributesTab::toggleDetails() {
    // The state is read from the widget itself. Code that hides the details must also show
    // Panel_main, or neither view would be seen.
    bool details = !view().get("ImageView_shuxing_bg")->visible();
    view().setActive("ImageView_shuxing_bg", details);
    view().setVisible("Panel_main", !details);
    view().setText("Label_53881", details ? "返回" : "详细属性");
}

void AttributesTab::openReducePk() {
    // The price stands only in the question's text; the request carries just its name and goes out
    // from the question's callback.
    pk_panel.open(*this, [] {
        return ui::questionBox("是否花费200元宝清除200点pk值？", [] { NetSend::getGiftReward("onReducePk"); });
    });
}
