/*
 * Builds item definitions from the data tables for types that the user data does not hold yet.
 * makeItemDefByID asks the user data first; failing that, it finds the row, has definitionFromRow
 * copy it and hands the result to the user data for later calls. definitionFromRow also makes a
 * bonus definition for each id that simpleItemPlus lists, and fillItemPlus fills it from a table
 * of its own.
 */
#include "app/game/model/ItemDefinitions.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/PropItemPlus.h"
#include "app/game/data/SimpleItem.h"
#include "app/resmng/ItemKinds.h"
#include "engine/core/Log.h"
#include "native/items/NetItemDef.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

std::shared_ptr<NetItemDef> definitionFromRow(const data::PropItem &row) {
    auto def = std::make_shared<NetItemDef>();
    def->mTypeID = row.id;
    def->mName = row.name;
    def->mDesp = row.desc;
    def->mIconID = row.icon_id;
    def->mPrice = row.price;
    def->mWeight = row.weight;
    def->mTeXiao = row.texiao;
    def->mLastTime = row.lasttime * 60;
    def->mTongYi = row.notips;
    def->mDurationMax = row.duramax;
    def->mNeedType = row.need;
    def->mNeedParam = row.needlevel;
    def->mColor = resmng::Quality2color(row.shape);
    def->mConsign = row.nologsrc;
    def->mResourceID = row.res_id;
    def->mAC = row.ac;
    def->mACMax = row.ac2;
    def->mMAC = row.mac;
    def->mMACMax = row.mac2;
    def->mDC = row.dc;
    def->mDCMax = row.dc2;
    def->mMC = row.mc;
    def->mMCMax = row.mc2;
    def->mSC = row.sc;
    def->mSCMax = row.sc2;
    def->mLuck = row.luck;
    def->mCurse = row.curse;
    def->mAccuracy = row.hit;
    def->mDodge = row.dge;
    def->mAntiMagic = row.mdeg;
    def->mAntiPoison = row.ddeg;
    def->mHpRecover = row.rHP;
    def->mMpRecover = row.rMP;
    def->mPoisonRecover = row.rDU;
    def->SubType = row.sub_type;
    // These two sub types use the columns ac and mac a second time, as the change of HP and MP.
    // mAC and mMAC keep the same numbers from above.
    if (row.sub_type == 7 || row.sub_type == 8) {
        def->HPChange = row.ac;
        def->MPChange = row.mac;
    }
    // Sub type 9 reads ac as ZipType and duramax as ZipNumber: ac 20001 with duramax 10 gives
    // 20001 and 10. Other sub types get 0 and 1. mDurationMax holds duramax in either case.
    def->ZipType = row.sub_type == 9 ? row.ac : 0;
    def->ZipNumber = row.sub_type == 9 ? row.duramax : 1;
    def->mXiShouProb = row.xishou_prob;
    def->mXiShouPres = row.xishou_pres;
    def->mFantanProb = row.fantan_prob;
    def->mFantanPres = row.fantan_pres;
    def->mMaxHp = row.max_hp;
    def->mMaxMp = row.max_mp;
    def->mMaxHpPres = row.max_hp_pres;
    def->mMaxMpPres = row.max_mp_pres;
    def->mBaseGS = row.fight;
    def->maxNumber = row.duidie;

    // Each bonus is an object of its own, since it carries the id of this item type. One whose id
    // has no row is inserted all the same, with just its two ids filled in.
    for (int bonusId : resmng::simpleItemPlus(row.id)) {
        auto bonus = std::make_shared<NetItemPlusDef>();
        fillItemPlus(*bonus, bonusId, row.id);
        def->insertPlusDef(bonusId, std::move(bonus));
    }
    return def;
}

// Null when the type has no row. That failure is not remembered, so another call searches and logs
// again.
std::shared_ptr<NetItemDef> makeItemDefByID(int typeId) {
    std::shared_ptr<UserData> user = GameData::userData();
    std::shared_ptr<NetItemDef> def = user ? user->getItemDefByID(typeId) : nullptr;
    if (def) return def;

    const data::PropItem *row = data::propItem.find(typeId);
    if (!row) {
        engine::logError("  makeItemDefByID  error  info is nil   id =  %d", typeId);
        return nullptr;
    }
    def = definitionFromRow(*row);
    // Without user data nothing keeps the definition: the caller holds the sole pointer, and the
    // next call builds a new one.
    if (user) user->insertNetItemDef(def);
    return def;
}

// The two ids are set before the search, so they are there even without a row. The other fields
// then keep what the object held, so a reused one would carry old numbers along.
void fillItemPlus(NetItemPlusDef &bonus, int bonusId, int typeId) {
    bonus.mItemPlusDef = bonusId;
    bonus.mItemTypeID = typeId;
    const data::PropItemPlus *row = data::propItemPlus.find(bonusId);
    if (!row) return;

    bonus.mNeedType = row->need_type;
    bonus.mNeedParam1 = row->need_param1;
    bonus.mNeedParam2 = row->need_param2;
    bonus.mNeedParam3 = row->need_param3;
    bonus.mNeedParam4 = row->need_param4;
    bonus.mNeedParam5 = row->need_param5;
    bonus.mAC = row->ac;
    bonus.mACMax = row->ac_max;
    bonus.mMAC = row->mac;
    bonus.mMACMax = row->mac_max;
    bonus.mDC = row->dc;
    bonus.mDCMax = row->dc_max;
    bonus.mMC = row->mc;
    bonus.mMCMax = row->mc_max;
    bonus.mSC = row->sc;
    bonus.mSCMax = row->sc_max;
    bonus.mLuck = row->luck;
    bonus.mCurse = row->curse;
    bonus.Accuracy = row->accuracy;
    bonus.Dodge = row->dodge;
    bonus.AntiMagic = row->antimagic;
    bonus.AntiPosion = row->antipoison;
    bonus.HpRecover = row->hprecover;
    bonus.MpRecover = row->mprecover;
    bonus.PosionRecover = row->poisonrecover;
    bonus.XixueProb = row->xixue_prob;
    bonus.XixuePres = row->xixue_pres;
    bonus.FantanProb = row->fantan_prob;
    bonus.FantanPres = row->fantan_pres;
    bonus.MaxHP = row->max_hp;
    bonus.MaxMP = row->max_mp;
    bonus.MaxHPPres = row->max_hp_pres;
    bonus.MaxMPPres = row->max_mp_pres;
}
