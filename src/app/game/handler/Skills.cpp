// What the main character has learnt: skills, their places on the wheel, inner power.
#include "app/game/handler/HandlerTools.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;

namespace GameClient {

namespace {

// Wire form: int skill, level, experience, parameter, hint for its place on the wheel.
void notifySkillChange(Packet &in) {
    int skill = in.read_int(), level = in.read_int(), experience = in.read_int(), param = in.read_int();
    int tag = in.read_int();
    if (in.failed()) return;
    Packet record = Packet::scratch(skill, level, experience, param);
    info().getMainRole().addOneSkill(record);
    hud(&GameUILayer::onSkillChange, skill, tag);
}

// Wire form: int skill; experience and character level that lead to level 1, to 2 and to 3; 0, milliseconds
// that it rests after each use.
void notifySkillDesp(Packet &in) {
    cNetSkillDef def{in.read_int(), in.read_int(), in.read_int(), in.read_int(), in.read_int(),
                     in.read_int(), in.read_int(), in.read_int(), in.read_int()};
    int place = info().getMainRole().getIndexSKill(def.skill_id);
    if (!in.failed() && place > 0) info().getMainRole().insertSkillsDesp(place, def);
}

// Wire form: int level, points, count; each: 16 ints and a text, as in NetXinFa.
void notifyXinFaList(Packet &in) {
    static constexpr int NetXinFa::*FIELDS[] = {
        &NetXinFa::mLevel,  &NetXinFa::mAC,        &NetXinFa::mACmax,     &NetXinFa::mMAC,
        &NetXinFa::mMACmax, &NetXinFa::mDC,        &NetXinFa::mDCmax,     &NetXinFa::mMC,
        &NetXinFa::mMCmax,  &NetXinFa::mSC,        &NetXinFa::mSCmax,     &NetXinFa::mHpmax,
        &NetXinFa::mXishou, &NetXinFa::mNeedLevel, &NetXinFa::mNeedXinfa, &NetXinFa::mNeedMoney};
    int level = in.read_int(), points = in.read_int();
    std::vector<NetXinFa> list;
    for (int left = in.readCount(17 * 4); left > 0; --left) {
        NetXinFa &entry = list.emplace_back();
        for (int NetXinFa::*field : FIELDS) entry.*field = in.read_int();
        entry.mDesp = in.read_string();
    }
    if (in.failed()) return;
    GameRole &role = info().getMainRole();
    role.mXinfaLevel = level;
    role.mXinfaPoint = points;
    for (const NetXinFa &entry : list) role.insertXinfaList(entry);
}

// Wire form: int count; each: int slot, kind, parameter.
void notLoadShortcut(Packet &in) {
    std::vector<ShortCut> cuts;
    for (int left = in.readCount(12); left > 0; --left)
        cuts.push_back({in.read_int(), in.read_int(), in.read_int(), 1});
    if (in.failed()) return;
    for (const ShortCut &cut : cuts) info().getMainRole().replaceShortCut(cut, cut.cut_id);
}

const Handlers rows{
    {cNotifySkillChange, notifySkillChange},
    {cNotifySkillDesp, notifySkillDesp},
    {cNotifyXinFaList, notifyXinFaList},
    {cNotLoadShortcut, notLoadShortcut},
};

}  // namespace

}  // namespace GameClient
