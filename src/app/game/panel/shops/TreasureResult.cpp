/*
 * Plays the outcome of a draw as one chain of actions run by the chest: it shakes, bursts, sends
 * out a prize every 0.3 seconds and fades away. The constructor builds the whole chain up front,
 * and its steps call playItemEffect for the prizes. The layout with the price line and the two
 * draw buttons stays hidden until the last step. A tap on either button only passes 1 or 5 to the
 * caller's callback.
 */
#include "app/game/panel/shops/TreasureResult.h"

#include "app/game/data/Lotteries.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/panel/shops/TreasureHuntPanel.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "engine/ui/Label.h"

using namespace engine;

namespace {

constexpr Vec2 MIDDLE{0, -20};
constexpr Vec2 lottry_item_pos[]{{0, 200}, {300, 50}, {150, -200}, {-150, -200}, {-300, 50}};  // from the middle
constexpr double NEXT_PRIZE = 0.3;
constexpr ui::FrameEffect GLOW{"itemeffect", "itemeffect_0000%d.png", 1, 8, 0.2};
constexpr ui::FrameEffect BURST{"get", "get%d.png", 1, 8, 0.06};

bool isBound(int box, int typeId) {
    const std::vector<data::Prize> &prizes = data::propXunBaoBox.find(box)->prizes;
    // Searches from the end, so when an item stands in several rows of the box, the last of them
    // decides. An item the box doesn't list counts as unbound.
    auto last = std::find_if(prizes.rbegin(), prizes.rend(), [typeId](auto &prize) { return prize.item == typeId; });
    return last != prizes.rend() && last->bound;
}

Action shake() {
    return sequence({repeat(sequence({rotateTo(0.06, -7), rotateTo(0.06, 7)}), 5), rotateTo(0.04, 0)});
}

}  // namespace

TreasureResult::TreasureResult(CloseCallback close, int box, std::vector<Gift> prizes, std::function<void(int)> again)
    : FeaturePanel(std::move(close), "interface/UI_NewTreasureHunt_Result"), box_(box) {
    const data::TreasureBox &row = *data::propXunBaoBox.find(box);
    const std::string money = box == 1 ? "绑定元宝" : "元宝";
    const std::string one =
        TreasureHuntPanel::isPaidByToken(box) ? "1枚" + ui::itemName(row.token) : std::to_string(row.price1) + money;
    view().setText("Label_tips1", "奖品已存入寻宝仓库\n一次" + one + "，五次" + std::to_string(row.price5) + money);
    ui::onPay(view(), "Button_one", [again] { again(1); });
    ui::onPay(view(), "Button_five", [again] { again(5); });
    // Hides the buttons during the show. The rays, chest and prizes are added to the panel itself,
    // so they remain visible.
    view().root()->setVisible(false);

    auto *rays = add(std::make_shared<Sprite>("bg_light.png"), -1);
    rays->setPosition(MIDDLE);
    rays->setScale(0);
    rays->run(repeatForever(rotateBy(12, 360)));
    auto *chest = add(std::make_shared<Sprite>("treasure_box" + std::to_string(box) + ".png"));
    chest->setPosition(MIDDLE);

    std::vector<Action> steps{shake(), call([this, rays] {
                                  rays->run(scaleTo(0.2, 1.8f));
                                  Sprite *burst = add(BURST.once());
                                  burst->setPosition(MIDDLE);
                                  burst->setScale(3);
                              })};
    // Prizes are cut to the five places of lottry_item_pos, because playItemEffect uses the
    // prize's position in the list as an index into it.
    prizes.resize(std::min(prizes.size(), std::size(lottry_item_pos)));
    for (size_t i = 0; i < prizes.size(); ++i) {
        // The prize is copied into the step, since the constructor's vector is gone by the time
        // the step runs.
        steps.push_back(call([this, i, prize = prizes[i]] { playItemEffect(i, prize); }));
        steps.push_back(delay(NEXT_PRIZE));
    }
    steps.push_back(call([rays] { rays->run(fadeTo(0.2, 70)); }));
    steps.push_back(fadeOut(0.2));
    steps.push_back(call([this] { view().root()->setVisible(true); }));
    chest->run(sequence(std::move(steps)));
}

void TreasureResult::playItemEffect(size_t place, const Gift &prize) {
    const Color color = shops::nameColor(prize.type_id);
    auto *holder = add(std::make_shared<Node>());
    Sprite *glow = holder->add(GLOW.looping());
    glow->setTint(color);
    if (auto cell = ui::ItemCell::make(
            {.typeId = prize.type_id, .number = prize.num, .bound = isBound(box_, prize.type_id), .tip = 0}))
        holder->add(std::move(cell));
    auto *name = holder->add(std::make_shared<Label>(ui::itemName(prize.type_id), 20, color));
    name->setOutline(2);
    name->align({0.5, 0.5}, {0, 54});

    holder->setPosition(MIDDLE);
    holder->setScale(0.2f);
    // The flight takes 0.3 seconds, the same as NEXT_PRIZE, so one prize lands as the next sets
    // out. Place 1 ends at (300, 30), which is MIDDLE plus (300, 50).
    holder->run(ease(Easing::SineOut, parallel({moveTo(0.3, MIDDLE + lottry_item_pos[place]), scaleTo(0.3, 1.2f)})));
}
