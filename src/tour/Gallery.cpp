/*
 * Shows sample pages of the user interface, filled with made-up content, through the tour command
 * "kit". The command's first word is looked up in PAGES; show then sets up a fresh scene and calls
 * the page's function, which adds its nodes to it. Some pages also go through shared objects such
 * as LayerManager and UserDataInfo, so not everything they touch belongs to the scene.
 */
#include "tour/Gallery.h"

#include "app/game/data/RuleTexts.h"
#include "app/game/loading/LoadProgress.h"
#include "app/game/main/GamePromptLayer.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/system/ErrorInfoPanel.h"
#include "app/game/panel/system/GameNoticePanel.h"
#include "app/game/panel/system/LoginProcessPanel.h"
#include "app/game/panel/system/NewUserGuidePanel.h"
#include "app/resmng/Effects.h"
#include "app/resmng/Emoticons.h"
#include "app/resmng/PanelKeys.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/Badge.h"
#include "app/ui/BriefPopup.h"
#include "app/ui/CountDialog.h"
#include "app/ui/ItemGrid.h"
#include "app/ui/ItemManager.h"
#include "app/ui/PickerDialog.h"
#include "app/ui/PowerDigits.h"
#include "app/ui/Question.h"
#include "app/ui/RewardRow.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/tour/Tour.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

using namespace engine;

namespace ui {

namespace {

// Makes a sample item as if a player owned it, or null when the type is not known locally. The
// fields are written into the object that was handed out, so the cells page needs a separate
// object from each call to show its different levels.
std::shared_ptr<NetItem> owned(int typeId, int level = 0, int number = 1, int flags = 0, int state = 0) {
    std::shared_ptr<NetItem> item = ItemManager::getLocalNetItem(typeId);
    if (!item) return nullptr;
    item->mLevel = level;
    item->mNumber = number;
    item->mItemFlags = flags;
    item->mState = state;
    return item;
}

// --- messages

void toasts(Node &scene) {
    auto *prompts = scene.add(std::make_shared<GamePromptLayer>());
    // Texts of growing length, to show how a toast copes with a short and a long line.
    for (const char *text :
         {"背包空间不足", "获得物品：双倍宝典", "您的等级不足，需要达到60级才能进入无间地狱挑战首领"})
        prompts->addToast(text);
    for (const char *text : {"第一条消息", "第二条消息", "世界BOSS暗翼雷龙已刷新", "第四条消息", "第五条消息"})
        prompts->addStacked(text);
    // This message goes to the shared UserDataInfo and not to the scene's prompt layer.
    UserDataInfo::getInstance().addRollMsg("恭喜玩家【剑啸九州】在祈宝阁中获得轩辕剑·至尊，大家快来围观！");
}

void question(Node &scene) {
    // No action is passed, so the page shows the question without buying anything.
    confirmThen(scene, "确定要花费200元宝购买5个双倍宝典吗？", nullptr);
}

void message(Node &scene) {
    // One long paragraph and a blank line, to show wrapping and spacing.
    tell(
        scene,
        "您当前的客户端版本过低，部分功能可能无法正常使用。\n\n请前往应用商店更新到最新版本，更新期间您的角色数据不会受"
        "到影响。");
}

void notice(Node &scene) {
    auto board = std::make_shared<GameNoticePanel>();
    showPopupIn(scene, board);
    // The pieces join into one string without line breaks, so the ends of the source lines mean
    // nothing to the board. The sample mixes colour marks, ### and $ signs and an update log in a
    // single text.
    board->showContent(
        "{color='#ffe7ad',size=28}新区【龙腾四海】火爆开启###"
        "亲爱的玩家：###"
        "　　为了给大家带来更好的游戏体验，服务器将于$"
        "{color='#7fe36d'}周四早上6:00至8:00$进行停机维护，期间将无法登录游戏，"
        "请各位玩家提前下线，以免造成不必要的损失。###"
        "###"
        "{color='#ff6d56'}1、新增首领：$炎狱魔龙，等级80级以上的玩家可前往挑战；###"
        "{color='#ff6d56'}2、优化：$行会仓库的兑换记录现在可以查看最近三十条。"
        "<UPDATELOG>版本1.9.0###修复了组队时偶尔掉线的问题");
}

void errors(Node &scene) {
    auto *log = scene.add(std::make_shared<ErrorInfoPanel>());
    // A short entry and a long one, for lines that fit and lines that may not.
    log->addInfo("----------------------------------------");
    log->addInfo(
        "a message could not be read: cNotifyItemChange, 12 bytes are missing at its end, the rest is dropped");
}

void loginWait(Node &scene) {
    scene.add(std::make_shared<LoginProcessPanel>());
}

void disconnect(Node &) {
    // The page leaves its scene parameter alone. The panel comes from LayerManager, which show has
    // given the new scene beforehand.
    LayerManager::getInstance().showDisconnectPanel();
}

// --- items

void cells(Node &scene) {
    // Room for four rows of eight. The 25 entries below fill three rows and put one cell into the
    // fourth.
    auto *place = scene.add(std::make_shared<Panel>(Size{8 * ItemGrid::PITCH, 4 * ItemGrid::PITCH}));
    centerOnScreen(*place);
    // All swords are of one type, so what differs between their cells comes from level, flags,
    // state and the marks beside them.
    auto sword = [](int level, int flags = 0, int state = 0) { return owned(20037, level, 1, flags, state); };
    ItemGrid grid(place, 8);
    grid.fill({
        // Qualities and counts; an unknown item; an empty place.
        {.typeId = 20001},
        {.typeId = 20004},
        {.typeId = 20013},
        {.typeId = 20016},
        {.typeId = 20019},
        {.typeId = 20037},
        {.typeId = 999999999},
        {},
        {.typeId = 10053, .number = 3},
        {.typeId = 10065, .number = 99},
        {.typeId = 10768, .number = 10000},
        {.typeId = 10769, .number = 10001},
        {.typeId = 10087, .number = 250000, .bound = true},
        itemNamed("双倍宝典", 2),
        {.item = owned(10053, 0, 20), .isNew = true},
        {.item = sword(0), .mark = Mark::Better, .isNew = true},
        // Strengthened, bound, broken, better, worse, with gems.
        {.item = sword(3)},
        {.item = sword(7), .stars = true},
        {.item = sword(10), .stars = true},
        {.item = sword(12), .stars = true},
        {.item = sword(5, resmng::ITEM_FLAG_BIND)},
        {.item = sword(0, 0, 1)},
        {.item = sword(0), .mark = Mark::Better},
        {.item = sword(0), .mark = Mark::Worse},
        {.item = sword(9), .gems = {10300, 0, 10310, 10320}},
    });
    grid.cell(1)->setSelected(true);
}

void tip(Node &scene) {
    // A strengthened and bound item, so that the tip has more to tell than the plain definition.
    ItemManager::showItemTips(scene, owned(20037, 7, 1, resmng::ITEM_FLAG_BIND));
}

void rewards(Node &scene) {
    // One row for each state, in this order from top to bottom.
    constexpr RewardState STATES[] = {RewardState::Claimable, RewardState::NotMet, RewardState::Claimed};
    for (int i = 0; i < 3; ++i) {
        // Each row loads its own copy of the layout, since take hands the nodes to the scene at
        // the end of the round.
        LayoutView view("interface/UI_ConsumeReward_Elment");
        RewardRow row(view);
        row.setCaption("累计消费" + std::to_string(i + 1) + "万元宝");
        // The first count grows with the row: 1, 2, 3. The middle row ends with another item than
        // its neighbours.
        row.setRewards(
            {itemNamed("双倍宝典", i + 1), {.typeId = 10769, .number = 5}, {.typeId = i == 1 ? 30030 : 20037}});
        row.setState(STATES[i], nullptr);
        // The rows stand 100 apart: i of 0, 1 and 2 gives 70, -30 and -130.
        pinToScreen(*view.root(), {0.5, 0.5}, {-400, 70 - 100 * float(i)});
        scene.add(view.take());
    }
}

// --- choices and explanations

void count(Node &scene) {
    // The price is worked out anew from the count: 3 places cost 30, the maximum of 30 costs 300.
    showPopup(scene,
              std::make_shared<CountDialog>(CountDialog::Question{.title = "请确定要扩增的背包格子数量",
                                                                  .maximum = 30,
                                                                  .tooMany = "超过背包格子限制",
                                                                  .price = [](int count) { return count * 10; }}));
}

void picker(Node &scene) {
    // Levels and counts differ on purpose, so the list shows strengthened items, a stack and plain
    // ones. A type that is not known locally puts a null into the list.
    PickerDialog::Items items{owned(20037, 7), owned(20019, 3), owned(10053, 0, 20), owned(30030), owned(40113)};
    showPopup(scene, std::make_shared<PickerDialog>("请选择装备", items, nullptr));
}

void emptyPicker(Node &scene) {
    // The same dialog with nothing to choose from, to see its empty state.
    showPopup(scene, std::make_shared<PickerDialog>("神符", PickerDialog::Items{}, nullptr));
}

void rules(Node &scene) {
    // The page depends on ruleTexts having an entry under this key.
    showPopup(scene, std::make_shared<BriefPopup>(data::ruleTexts.find("GuildUpInfo")->text));
}

void guide(Node &scene) {
    scene.add(std::make_shared<NewUserGuidePanel>(resmng::GuideInfo{resmng::BOTTOM_SMELTER_INFO, 1}));
}

// --- small things

void small(Node &scene) {
    // The layout has to contain every name asked for below, from "bag" to "dear"; renaming one
    // there means changing it here.
    LayoutView view("interface/gallery/buttons");
    setBadge(view.get("bag"), 3, &RING);
    setBadge(view.get("gift"), 1);
    setBadge(view.get("tab"), 1);
    setBadge(view.get("claim"), 1);

    // Puts a node in the middle of a holder of fixed size and the holder into the named row. With
    // a size of 80 by 80 the node's centre goes to (40, 40), whatever its own size. It is aligned
    // first because the move leaves the pointer empty.
    auto add = [&](const char *row, std::shared_ptr<Node> node, Size size) {
        auto holder = std::make_shared<Panel>(size);
        node->align({0.5, 0.5}, {size.width / 2, size.height / 2});
        holder->add(std::move(node));
        view.get(row)->add(std::move(holder));
    };
    for (const FrameEffect &effect : {RING, HEAD_RING, CELL_GLOW, STARS[0], STARS[1], STARS[2], SPINNER})
        add("effects", effect.looping(), {80, 80});
    for (const char *suffix : {"", "2", "3"}) add("numbers", resmng::getArtLabel(1290, suffix), {80, 30});
    add("numbers", std::make_shared<PowerDigits>(128064), {190, 36});
    for (int level : {1, 7, 12}) add("numbers", resmng::getVipIcon2(level), {40, 30});
    add("numbers", std::make_shared<Sprite>("#" + resmng::getVipBTypeIcon(9)), {64, 64});
    for (const auto &[code, emoticon] : resmng::BIAO_QING_TBL) {
        // The pointer is copied into the call below, not moved: the order of arguments is open,
        // and a moved one could be empty when its size is read.
        std::shared_ptr<Node> face = resmng::getBiaoQing(emoticon);
        add("faces", face, face->size());
    }
    view.get("progress")->add(std::make_shared<LoadProgress>())->setPercent(60);
    // Two pairs, each with one case that is covered and one that is not: 12 and 3 against 10, then
    // 500 and 50000 against 9000.
    needLabel(view.get<Label>("enough"), 12, 10);
    needLabel(view.get<Label>("short"), 3, 10);
    costLabel(view.get<Label>("paid"), 500, 9000);
    costLabel(view.get<Label>("dear"), 50000, 9000);
    // Done while the view still holds the nodes; take gives them away in the next line.
    centerOnScreen(*view.root());
    scene.add(view.take());
}

void burst(Node &scene) {
    resmng::playEffect({.path = "interface/zuoqibaoji", .parent = &scene});
}

using Page = void (*)(Node &scene);
// A page can be reached only through its entry here; the key is the word typed after the command.
const std::map<std::string, Page> PAGES = {
    {"toasts", toasts},
    {"question", question},
    {"message", message},
    {"notice", notice},
    {"errors", errors},
    {"login", loginWait},
    {"disconnect", disconnect},
    {"cells", cells},
    {"tip", tip},
    {"rewards", rewards},
    {"count", count},
    {"picker", picker},
    {"emptyPicker", emptyPicker},
    {"rules", rules},
    {"small", small},
    {"guide", guide},
    {"burst", burst},
};

std::string show(const std::vector<std::string> &words) {
    // The check for an empty list comes first, so words[0] is not read without a word. Further
    // words are ignored.
    auto page = words.empty() ? PAGES.end() : PAGES.find(words[0]);
    if (page == PAGES.end()) return "there is no such page";
    auto scene = std::make_shared<Scene>();
    // The plain background goes in before the page's nodes and covers the whole screen behind
    // them.
    coverScreen(*scene->add(std::make_shared<ColorLayer>(Color{70, 80, 62, 255})));
    Engine::get().replaceScene(scene);
    // A step without any time passing runs between asking for the new scene and building the page,
    // so the engine can take up the change before nodes are added.
    Engine::get().step(0);
    LayerManager::getInstance().SetMainScene(scene);
    page->second(*scene);
    // An empty answer means the page was built; a text tells what went wrong.
    return {};
}

}  // namespace

void addGallery(Tour &tour) {
    tour.addCommand("kit", show);
}

}  // namespace ui
