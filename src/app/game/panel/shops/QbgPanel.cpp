/*
 * Plays a dice board: a tap asks the server for a roll, and the answer, which already holds the
 * result, is acted out by a marker that hops from cell to cell. walk_ is set for as long as that
 * lasts; it blocks further rolls and holds back the price and the badge. finishWalk() is the one
 * way out of a walk, whether the hops have ended or something newer cuts them short, and it puts
 * the marker at its goal and lets the prizes fly to the store. Many rolls at once skip the walk
 * and list their prizes in a popup.
 */
#include "app/game/panel/shops/QbgPanel.h"

#include "app/game/audio/GameAudio.h"
#include "app/game/model/ChanceState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/Hud.h"
#include "app/ui/Paying.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/core/Log.h"
#include "engine/ui/ImageView.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace engine;
using data::QBG_LAYER_LEN;

namespace {

struct FloorMarks {
    const char *title, *start;
};
constexpr FloorMarks FLOORS[data::QBG_MAX_LAYER]{
    {"1guan.png", "tex_img_go.png"}, {"2guan.png", "tex_img_shuangbei.png"}, {"3guan.png", "tex_img_sanbei.png"}};

// Cell 0 is the start, 1 to QBG_LAYER_LEN are the cells walked over, and the floor's great prizes
// follow from here.
constexpr int FIRST_FLOOR_PRIZE = QBG_LAYER_LEN + 1;  // as a cell
constexpr double HOP = 0.2, FLIGHT = 0.6;             // seconds
constexpr float HOP_HEIGHT = 40;
// Tags the marker's walk, so that finishWalk() can stop just that.
constexpr int WALKING = 1;

std::optional<QbgInfo> &board() {
    return stateOf<DiceBoardState>().qbgInfo_;
}

// Floors count from 0 in the code and from 1 in the table: floor 2 is row 3. The range check also
// keeps showFloor() within FLOORS.
const data::BoardFloor *floorRow(int floor) {
    return floor >= 0 && floor < data::QBG_MAX_LAYER ? data::boardFloors.find(floor + 1) : nullptr;
}

std::string faceOf(int value) {
    return "img_qbg_" + std::to_string(value) + ".png";
}

const PanelRow row = panelRow<QbgPanel>(resmng::QIBAO);

}  // namespace

QbgPanel::QbgPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_qbg"), marker_(view().get("ImageView_YiDong")) {
    auto leave = [this] {
        GameAudio::playSound(resmng::GameSound::sound_switch_panel);
        this->close();
    };
    view().onQuietTap("Button_CloseCharge", leave);
    view().onTap("Button_brief", [this] { ShowRuleManager::show(*this, "qbg"); });
    view().onTap("Button_xbsd", [this] { shop_.open(*this, [this] { refresh(); }); });
    view().onTap("Button_store", [this] { store_.open(*this, [this] { refresh(); }); });

    // The pay buttons are quiet because roll() plays the click itself, and only for a roll that it
    // really sends.
    ui::onQuietPay(view(), "Button_MianFei", [this] { roll(1); });
    for (auto [button, times] : {std::pair{"Button_ShiCi", 10}, {"Button_BaiCi", 100}}) {
        ui::onQuietPay(view(), button, [this, times = times] { roll(times); });
        view().part(button).setText("Label_yuanbao", times * data::DICE_VCOIN);
    }
    view().get("Panel_free")->add(ui::FrameEffect{"qbgfree", "qbgfree_%d.png", 1, 10, 0.12}.looping());
    update();
}

void QbgPanel::roll(int times) {
    // The last result is still being acted out, so the tap is ignored without a sound.
    if (walk_) return;
    ui::playClick();
    if (times == 1) return NetSend::to_server(scriptmsg::c2s_qbg_qb_one);
    NetSend::to_server(scriptmsg::c2s_qbg_qb_more, times);
}

// --- standing still

void QbgPanel::update() {
    // Without a board there is nothing to draw, so this only asks the server for one.
    if (!board()) return NetSend::to_server(scriptmsg::c2s_qbg_info);
    // A running walk ends first, with its prizes sent off; then the marker goes where the board's
    // own state says.
    finishWalk();
    showFloor(board()->layer);
    placeMarker(board()->pos);
    refresh();
}

void QbgPanel::refresh() {
    view().setText("Label_goldnumber", role().mVCoin);
    // Open windows are brought up to date even during a walk; only what comes after the check
    // below has to wait.
    if (XunBaoMallPanel *shop = shop_.get()) shop->updateJiFen();
    if (TreasureCangKU *store = store_.get()) store->updateCangKuItemUI();
    if (walk_) return;  // what follows would give the result away
    showPrice();
    updateNtips();
}

void QbgPanel::updateNtips() {
    // Checks the walk itself, so that a direct call during one does not reveal a new prize either.
    if (!walk_) ui::setBadge(view().get("Button_store"), resmng::checkTreasureDepot());
}

// The layout counts from 1, so cell 0 is item1.
Widget &QbgPanel::cellWidget(int cell) const {
    return *view().get("item" + std::to_string(cell + 1));
}

void QbgPanel::showFloor(int floor) {
    const data::BoardFloor *row = floorRow(floor);
    if (!row) return logWarning("wrong layer %d", floor);
    // Counted up before use, so the first prize lands in cell 1 and the start stays free. The
    // great prizes run on from the last cell, which fits FIRST_FLOOR_PRIZE only if the row lists
    // QBG_LAYER_LEN cells.
    int cell = 0;
    const auto showNext = [&](const data::Prize &prize) { ui::cellIn(cellWidget(++cell)).show(shops::viewOf(prize)); };
    std::ranges::for_each(row->cells, showNext);
    for (const data::WeightedPrize &great : row->prizes) showNext(great.prize);
    view().setPicture("ImageView_name", FLOORS[floor].title);
    view().setPicture("ImageView_KaiShi", FLOORS[floor].start);
}

void QbgPanel::placeMarker(int cell) {
    if (cell < 0 || cell > QBG_LAYER_LEN) return logWarning("wrong pos %d", cell);
    marker_->setPosition(cellWidget(cell).position());
    marker_->setVisible(true);
}

void QbgPanel::showPrice() {
    if (!board()) return;
    if (board()->free != 0 && board()->free != 1) return logWarning("wrong free state");
    const bool free = board()->free == 1;
    // A free roll comes before owned dice, and dice before ingots. The label then shows a blank,
    // the number of dice left, or the price of one roll.
    const int dice = resmng::getItemNumByID(data::ITEM_DICE_ID).number;
    view().setPicture("ImageView_MianFei", free ? "tex_img_mfy.png" : "tex_img_y1.png");
    view().setPicture("ImageView_YuanBao_1", free || dice > 0 ? "00576.png" : "img_vcoin.png");
    view().setText("Label_yuanbao_1", free ? " " : std::to_string(dice > 0 ? dice : data::DICE_VCOIN));
    view().setVisible("Panel_free", free);
}

// --- one roll

std::vector<Gift> QbgPanel::readPrizes(const std::string &text) {
    std::vector<Gift> prizes;
    for (const std::string &entry : resmng::split(text, ",")) {
        const resmng::Fields fields(entry, "=");
        if (fields.count() < 2) continue;
        auto known = std::find_if(prizes.begin(), prizes.end(), [&](Gift one) { return one.type_id == fields.num(0); });
        Gift &prize = known != prizes.end() ? *known : prizes.emplace_back(Gift{fields.num(0), 0});
        prize.num = int(std::clamp<int64_t>(int64_t(prize.num) + fields.num(1), 0, INT32_MAX));
    }
    return prizes;
}

void QbgPanel::showQbOne(int from, int to, const std::string &won) {
    // An unfinished walk must hand out its prizes before walk_ is overwritten with the new one.
    finishWalk();
    const Walk walk{data::parseQbgPos(from), data::parseQbgPos(to), readPrizes(won)};
    walk_ = walk;
    // The walk begins from the position sent with the result, whatever the board showed before.
    showFloor(walk.from.floor);
    placeMarker(walk.from.cell);

    const int ahead = walk.to.cell - walk.from.cell;
    // The dice starts tumbling right here; what goes into the list is only the wait for it.
    std::vector<Action> steps{throwDice(ahead < 0 ? ahead + QBG_LAYER_LEN : ahead)};
    for (int cell = walk.from.cell; cell != walk.to.cell;) {
        // After the last cell comes the start, and the next floor's prizes are drawn just before
        // the marker hops onto it. With from.cell two short of the last and to.cell 1, the marker
        // visits the last two cells, the start and cell 1.
        cell = cell == QBG_LAYER_LEN ? 0 : cell + 1;
        if (cell == 0) steps.push_back(call([this, floor = walk.to.floor] { showFloor(floor); }));
        steps.push_back(hopTo(cell));
    }
    steps.push_back(call([this] { finishWalk(); }));
    // The sequence ends in finishWalk(), so a walk left alone cleans up after itself.
    marker_->run(sequence(std::move(steps)), WALKING);
}

// The dice leaps and tumbles through its faces. The action only waits for it.
Action QbgPanel::throwDice(int value) {
    constexpr double TUMBLE = 0.8, REST = 0.25;
    constexpr int FACES[]{3, 6, 2, 4, 1, 5, 2, 6};
    auto *dice = view().get<ImageView>("ImageView_ShaiZi_0");
    std::vector<Action> faces;
    for (int face : FACES) {
        faces.push_back(call([dice, face] { dice->setPicture(faceOf(face)); }));
        // Eight faces share the 0.8 seconds, 0.1 each, and the true value comes up as the tumbling
        // ends. The leap takes 0.28 up and 0.52 down, so it ends at the same moment.
        faces.push_back(delay(TUMBLE / std::size(FACES)));
    }
    faces.push_back(call([dice, value] { dice->setPicture(faceOf(value)); }));

    view().setVisible("ImageView_ShaiZi", false);
    dice->setVisible(true);
    // Ends what is left of an earlier throw, so that two tumbles do not fight over the picture,
    // and turns the dice upright again.
    dice->stopAll();
    dice->setRotation(0);
    Action leap = sequence(
        {ease(Easing::SineOut, scaleTo(TUMBLE * 0.35, 1.5f)), ease(Easing::BounceOut, scaleTo(TUMBLE * 0.65, 1))});
    dice->run(parallel({sequence(std::move(faces)), leap, ease(Easing::SineOut, rotateBy(TUMBLE, 720))}));
    // The marker waits 1.05 seconds, so that the value can be read before the first hop.
    return delay(TUMBLE + REST);
}

Action QbgPanel::hopTo(int cell) const {
    // A tent-shaped rise: share 0 gives 0, 0.25 gives 20, 0.5 gives the full 40, and 1 gives 0
    // again. It moves the shift, not the position, so it can run beside moveTo.
    auto rise = [](Node &marker, float share) { marker.setShift({0, HOP_HEIGHT * (1 - std::abs(2 * share - 1))}); };
    return parallel({moveTo(HOP, cellWidget(cell).position()), tween(HOP, 0, 1, rise)});
}

// Also ahead of its time, when the next result has come.
void QbgPanel::finishWalk() {
    if (!walk_) return;
    // walk_ is cleared first, since refresh() at the end shows the price and the badge only when
    // no walk is on.
    const Walk walk = *std::exchange(walk_, std::nullopt);
    marker_->stopByTag(WALKING);
    // A walk stopped in the middle of a hop would leave the marker hanging above its cell.
    marker_->setShift({});
    showFloor(walk.to.floor);
    placeMarker(walk.to.cell);
    for (const Gift &prize : walk.won) flyToStore(prize, walk);
    refresh();
}

void QbgPanel::flyToStore(const Gift &prize, const Walk &walk) const {
    std::shared_ptr<ui::ItemCell> item = ui::ItemCell::make({.typeId = prize.type_id, .tip = 0});
    if (!item || !ui::Hud::current()) return;
    // A prize starts from the cell landed on, unless the floor where the roll began lists it among
    // its great prizes; then it starts from that one's cell. The second great prize, i = 1, is
    // cell QBG_LAYER_LEN + 2.
    int from = walk.to.cell;
    if (const data::BoardFloor *floor = floorRow(walk.from.floor)) {
        for (size_t i = 0; i < floor->prizes.size(); ++i)
            if (floor->prizes[i].prize.item == prize.type_id) from = FIRST_FLOOR_PRIZE + int(i);
    }
    // Both ends are taken in screen coordinates, because the item flies in the HUD's top layer and
    // not inside this panel. It removes itself on arrival.
    const Vec2 store = view().get("Button_store")->screenArea().center();
    item->setPosition(cellWidget(from).screenArea().center());
    item->run(sequence({ease(Easing::SineOut, moveTo(FLIGHT, store)), removeSelf()}));
    ui::Hud::current()->top_layer_->add(std::move(item));
}

// --- many rolls

void QbgPanel::showQbMore(const std::string &won) {
    // Goes straight to the board's final state, with the resting dice picture in place of the
    // thrown one. The popup appears only if at least one prize could be read.
    update();
    view().setVisible("ImageView_ShaiZi", true);
    view().setVisible("ImageView_ShaiZi_0", false);
    if (std::vector<Gift> awards = readPrizes(won); !awards.empty()) showAwards(awards);
}

void QbgPanel::showAwards(const std::vector<Gift> &awards) {
    constexpr int COLUMNS = 4;
    constexpr float PITCH = 82;
    auto popup = std::make_shared<ui::Popup>("interface/UI_qbg_awards");
    ui::ItemGrid(popup->view().get("ListView_195173"), COLUMNS, PITCH)
        .fill(awards.size(), [&](int i, ui::ItemCell &cell) {
            cell.show({.typeId = awards[size_t(i)].type_id, .number = awards[size_t(i)].num});
            // The index is passed along so that the cells' entrances can differ by place.
            shops::popIn(cell, i);
        });
    ui::showPopup(*this, std::move(popup));
}
