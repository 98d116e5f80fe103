/*
 * Checks when the director lets a speaker appear and where it puts him. For the timing, labels
 * that live one second are announced and the visible text is read after each wait. For the places,
 * plain cards of a given size are handed over, the stage runs for a second, and their screen areas
 * are compared with each other, with a window or with the character. The cards never leave by
 * themselves, so those placed earlier in a test still take up room.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/main/StageDirector.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/ui/Label.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using engine::Node;

namespace {

struct OnStage : InTheWorld {
    OnStage() { letItPass(), letItPass(); }  // the map's sign, and what else begins with the map

    StageDirector &director() { return *hud().part<StageDirector>(); }

    std::shared_ptr<Node> card(engine::Size size) {
        auto card = std::make_shared<Node>();
        card->setSize(size);
        return card;
    }
    // Hands over a function and not a finished label, so the label is made only when the director
    // lets the speaker begin. The text is kept as a bare pointer and must outlive the wait, as the
    // literals used here do.
    void announce(Speaker speaker, const char *text) {
        director().announce(speaker, [this, text] {
            auto *label = hud().msg_layer_->add(std::make_shared<engine::Label>(text, 20, engine::Color{}));
            // The label removes itself after a second, which ends the turn and lets the next
            // speaker begin.
            label->run(engine::sequence({engine::delay(1), engine::removeSelf()}));
            return label;
        });
    }
    // What passes stands before the bar and toasts after it, so "|full" means a toast alone.
    std::string after(double seconds) {
        stage.advance(seconds);
        return passing() + "|" + toasts();
    }
};

}  // namespace

TEST(StageDirector, OneSpeaksAtATime) {
    OnStage game;
    // News begins at once as the stage is free. Of the two that wait, the stamp goes first
    // although it was announced last, so rank decides and not the order of arrival.
    game.announce(Speaker::BigNews, "news");
    game.announce(Speaker::Achievement, "achievement");
    game.announce(Speaker::TaskStamp, "stamp");
    EXPECT_EQ(game.after(0.5), "news|");
    EXPECT_EQ(game.after(1), "stamp|");
    EXPECT_EQ(game.after(1.1), "achievement|");

    // Beside a window there is room for one. An answer cuts in, and the other one goes on after it.
    game.hud().openPanel(resmng::BOTTOM_BAG_INFO);
    game.stage.advance(1);
    game.announce(Speaker::Achievement, "achievement");
    EXPECT_EQ(game.after(0.5), "achievement|");
    FadeMsgPanel::show_common_msg("full");
    EXPECT_EQ(game.after(0.5), "|full");
    EXPECT_EQ(game.after(1), "achievement|");
    EXPECT_EQ(game.after(1), "|");

    // What is gained meanwhile is told afterwards.
    game.announce(Speaker::BigNews, "news");
    // The gain is not shown beside the news but kept until the news has gone.
    game.hud().playFadeMsgRight("gain");
    EXPECT_EQ(game.after(0.5), "news|");
    EXPECT_EQ(game.after(1), "gain|");
}

TEST(StageDirector, NobodyStandsOnAnotherOrOnAWindow) {
    OnStage game;
    std::vector<Node *> cards;
    for (Speaker speaker : {Speaker::Toasts, Speaker::Offer, Speaker::Horn, Speaker::PowerChange})
        game.director().place(speaker, *cards.emplace_back(game.hud().msg_layer_->add(game.card({300, 50}))));
    game.stage.advance(1);
    for (const Node *one : cards)
        for (const Node *other : cards)
            EXPECT_TRUE(one == other || one->screenArea().intersection(other->screenArea()).empty());

    const FeaturePanel *bag = game.hud().openPanel(resmng::BOTTOM_BAG_INFO);
    game.stage.advance(1);
    for (const char *part : {"text:背包", "text:装备", "text:金币"}) {
        const Node *covered = engine::Tour::find(part);
        ASSERT_TRUE(covered && bag) << part;
        // Beside the window only the first and the last card, toasts and the change of power, are
        // held against its texts.
        for (const Node *one : {cards[0], cards[3]})
            EXPECT_TRUE(one->screenArea().intersection(covered->screenArea()).empty()) << part;
    }
}

TEST(StageDirector, NobodyWhoSpeaksBesideAnOfferStandsOnTheCharacter) {
    // Runs once with a boar on the map's list and once with the list empty. The ways out and
    // creatures are cleared first, so that nothing else can be a goal when checkAutoMove looks.
    for (bool isOwnFight : {false, true}) {
        OnStage game;
        info().getNetMap().clearMConn();
        info().getNetMap().clearMMiniNpc();
        if (!isOwnFight) info().getUserData().pushMiniMap({"", "野猪 Lv:6", 0, 0});
        role().checkAutoMove();
        game.director().place(Speaker::Offer, *game.hud().msg_layer_->add(game.card({455, 100})));
        for (Speaker speaker : {Speaker::PowerChange, Speaker::LevelUp, Speaker::Toasts}) {
            Node *card = game.hud().msg_layer_->add(game.card({300, 50}));
            game.director().place(speaker, *card);
            game.stage.advance(1);
            const engine::Vec2 foot = role().getSceenPosition();
            // The character is taken as a box 40 wide and 100 high. The foot point is the middle
            // of its lower edge, as y grows upwards.
            EXPECT_TRUE(card->screenArea().intersection({foot.x - 20, foot.y, 40, 100}).empty()) << isOwnFight;
        }
    }
}

TEST(StageDirector, AnOfferHidesNoPointsOfAnAchievement) {
    OnStage game;
    Node *offer = game.hud().msg_layer_->add(game.card({455, 100}));
    game.director().place(Speaker::Offer, *offer);
    game.hud().showAchieve("牛刀小试", 40);
    game.stage.advance(1);
    // Looks for the line with the points alone, since that is the part the offer must leave
    // readable.
    const Node *points = engine::Tour::find("text:成就点 +40");
    ASSERT_TRUE(points);
    EXPECT_TRUE(points->screenArea().intersection(offer->screenArea()).empty());
}

TEST(StageDirector, ATaskIsStampedAboveTheNamesOfTheCharacterAndHisGuild) {
    constexpr float NAMES = 136;  // above his feet
    OnStage game;
    Node *stamp = game.hud().msg_layer_->add(game.card({400, 68}));
    game.director().place(Speaker::TaskStamp, *stamp);
    game.stage.advance(1);
    // The lower edge of the stamp is compared, so the whole card lies above the names.
    EXPECT_GE(stamp->screenArea().y, role().getSceenPosition().y + NAMES);
}

TEST(StageDirector, TheSignOfAutoCombatLiesNeitherOnAHornNorOnTheCharacter) {
    OnStage game;
    std::vector<Node *> cards;
    for (Speaker speaker : {Speaker::Requests, Speaker::Horn})
        game.director().place(speaker, *cards.emplace_back(game.hud().msg_layer_->add(game.card({418, 58}))));
    // Setting the flag is enough: the sign comes while the stage runs.
    info().getUserData().m_isStartAutoFight = 1;
    game.stage.advance(1);
    const Node *sign = engine::Tour::find("Button_setting");
    ASSERT_TRUE(sign);
    // Only the horn's card is compared, though the one for requests also takes up room.
    EXPECT_TRUE(sign->screenArea().intersection(cards[1]->screenArea()).empty());
    EXPECT_LT(sign->screenArea().top(), role().getSceenPosition().y);
}

TEST(StageDirector, BesideATalkNobodyStandsOnTheOffer) {
    OnStage game;
    game.hud().openPanel(resmng::BOTTOM_BAG_INFO);
    std::vector<Node *> cards;
    for (Speaker speaker : {Speaker::OfferBesideTalk, Speaker::Toasts, Speaker::Gains, Speaker::LevelUp})
        game.director().place(speaker, *cards.emplace_back(game.hud().msg_layer_->add(game.card({340, 96}))));
    game.stage.advance(1);
    // Each card is compared with the offer alone. Whether the others touch one another is not
    // asked here.
    for (const Node *one : cards)
        EXPECT_TRUE(one == cards[0] || one->screenArea().intersection(cards[0]->screenArea()).empty());
}
