/*
 * Puts figures, labels, drops and maps into a small headless world and checks what the view makes
 * of them, mostly by comparing pixels. A test sets up ghosts and settings on the stage and lets
 * some time run so that the view catches up. It then takes a picture, changes one thing and takes
 * another. Where no time runs between the two pictures, the change alone can make them differ.
 * Figures, map pictures and the art pages are also asked directly where pixels would say too
 * little.
 */
#include <gtest/gtest.h>

#include "engine/ui/Panel.h"
#include "native/items/NetItemDef.h"
#include "native/items/QualityColors.h"
#include "native/model/HeroModel.h"
#include "native/view/ActorView.h"
#include "native/view/FigureArt.h"
#include "native/view/MapPicture.h"
#include "tools/world/WorldStage.h"

using namespace resmng;

namespace {

struct Seen {
    // Must stay above the stage: members are built in this order and destroyed in reverse, so the
    // engine is there for as long as the stage.
    engine::Engine engine{[] {
        engine::EngineOptions options;
        options.headless = true, options.sound = false, options.resources = {"res"};
        options.width = 240, options.height = 160;  // quickly painted
        return options;
    }()};
    WorldStage stage{"v02", {50, 45}};

    // The empty frame brings a change made since the last run() onto the picture, while animations
    // stay where they were.
    engine::Image picture() {  // without time passing
        stage.frame(0);
        return engine.renderer().readPixels();
    }
};

bool visible(const std::shared_ptr<AliveGhost> &ghost) {
    return ghost->m_pBodySprite->visible();
}

}  // namespace

TEST(WorldView, TheSettingsHideOthersButNeverTheCharacter) {
    Seen seen;
    WorldStage &stage = seen.stage;
    auto stranger = stage.add<HeroAvatar>(GHOST_TYPE_PLAYER, {51, 45}, "a", 101);
    auto comrade = stage.add<HeroAvatar>(GHOST_TYPE_PLAYER, {52, 45}, "b", 101);
    auto robot = stage.add<HeroAvatar>(GHOST_TYPE_ROBOT, {53, 45}, "c", 101);
    auto monster = stage.add(GHOST_TYPE_MONSTER, {54, 45}, "d", 4001);
    // The comrade shares the character's guild and the stranger does not, which is all that tells
    // these two players apart below.
    stage.role->mGuildName = comrade->mGuildName = "guild";

    struct Case {
        int players, guild;
        bool stranger, comrade, robot;
    };
    // The guild setting takes away the comrade alone. The setting for players takes away stranger,
    // comrade and robot alike, so a robot counts as a player here but not as a guild mate.
    for (Case expected : {Case{0, 0, true, true, true}, {0, 1, true, false, true}, {1, 0, false, false, false}}) {
        stage.user->m_bHidePlayer = expected.players, stage.user->m_bHideGuildPlayer = expected.guild;
        stage.run(0.1);
        EXPECT_EQ(visible(stranger), expected.stranger);
        EXPECT_EQ(visible(comrade), expected.comrade);
        EXPECT_EQ(visible(robot), expected.robot);
        // The character is in the hidden guild too, so this also checks that the guild setting
        // passes him over.
        EXPECT_TRUE(visible(monster) && visible(stage.role));
    }
}

TEST(WorldView, TitlesGoAsSoonAsTheSettingHidesThem) {
    Seen seen;
    WorldStage &stage = seen.stage;
    // Gives the first picture with the title and the second without. No time runs after the
    // setting changes, so the title has to go with the very next frame, not with some later
    // refresh.
    auto pictures = [&](AliveGhost &who) {
        who.mNamePre = "天下第一", who.updateName();
        stage.user->m_bHideTitle = 0;
        stage.run(0.5);
        engine::Image with = seen.picture();
        stage.user->m_bHideTitle = 1;
        return std::pair(std::move(with), seen.picture());
    };
    auto own = pictures(*stage.role);
    // The character's own title stays, so his two pictures are equal; the other player's below
    // must differ.
    EXPECT_TRUE(own.first.pixels == own.second.pixels);
    auto others = pictures(*stage.add<HeroAvatar>(GHOST_TYPE_PLAYER, {51, 46}, "a", 101));
    EXPECT_TRUE(others.first.pixels != others.second.pixels);
}

TEST(WorldView, EverybodyIsDrawnWhateverHeWears) {
    Seen seen;
    for (int clothes : {0, -1, 4, 999999}) {  // nothing, something, and what nobody has painted
        auto one = seen.stage.add(GHOST_TYPE_MONSTER, {51, 45}, "", clothes);
        seen.stage.run(0.5);
        engine::Image with = seen.picture();
        // Without the ghost the picture must change, which proves that something was drawn for it.
        // Its empty name keeps name text out of the comparison. The removal also clears the tile
        // for the next clothes.
        seen.stage.user->m_pGhostManager->removeGhost(one->mID);
        EXPECT_TRUE(with.pixels != seen.picture().pixels) << clothes;
    }
}

TEST(WorldView, WhoRidesWearsHisOwnClothesAndWings) {
    constexpr int HORSE = 71, CAR = 86, WARRIOR = 101, MAGE = 131, WINGS = 1111;
    Seen seen;
    GameRole &hero = *seen.stage.role;
    // The first round has both horse and car, the second only the car, since the driver's part is
    // put on again each time.
    for (int mount : {HORSE, 0}) {
        hero.insertDress(AVATAR_TYPE_HORSE, mount);
        hero.insertDress(AVATAR_TYPE_DRIVER, CAR);
        hero.setOnHorse(true, 1);
        // Sets both clothes and wings on each call, so nothing is left over from the call before
        // and two pictures of one mount differ in what was asked for.
        auto pictureIn = [&](int clothes, int wings) {
            hero.insertDress(AVATAR_TYPE_CLOTH, clothes);
            hero.insertDress(AVATRA_TYPE_CLOAK, wings);
            seen.stage.run(0.5);
            return seen.picture().pixels;
        };
        const auto warrior = pictureIn(WARRIOR, 0);
        EXPECT_TRUE(warrior != pictureIn(MAGE, 0)) << mount;
        EXPECT_TRUE(warrior != pictureIn(WARRIOR, WINGS)) << mount;
    }
}

TEST(WorldView, InACrowdOnlyTheTargetIsNamed) {
    Seen seen;
    WorldStage &stage = seen.stage;
    auto one = stage.add(GHOST_TYPE_MONSTER, {53, 45}, "a", 4001);
    auto other = stage.add(GHOST_TYPE_MONSTER, {54, 45}, "b", 4001);
    // Finds out whether a name is drawn by making it one letter longer: the picture changes only
    // if the name is on it. The letter stays, so names grow from call to call.
    auto isNamed = [&](AliveGhost &who) {
        stage.run(0.5);
        engine::Image before = seen.picture();
        who.mName += "c", who.updateName();
        return seen.picture().pixels != before.pixels;
    };
    // The monsters stand on neighbouring tiles and nobody is aimed at, so neither gets a name.
    EXPECT_FALSE(isNamed(*one));
    stage.role->changeTheAim(one);
    EXPECT_TRUE(isNamed(*one));
    EXPECT_FALSE(isNamed(*other));
    // Now three tiles from the first monster instead of one, it is no longer in a crowd and is
    // named though the aim is still on the other.
    other->forceMoveTo(0, 56, 45);
    EXPECT_TRUE(isNamed(*other));
}

TEST(WorldView, TheMainCharacterWearsNobodyElsesName) {
    constexpr int HEN = 4001;
    constexpr float SHOULDERS = 24;
    Seen seen;
    const Tile hero = seen.stage.role->tile();
    auto hen = seen.stage.add(GHOST_TYPE_MONSTER, hero + Tile{0, -1}, "hen", HEN);
    // The aim keeps its name in a crowd, so the hen has a label that must find a place beside the
    // character.
    seen.stage.role->changeTheAim(hen);
    auto *view = static_cast<SceneView *>(hen->view());
    seen.stage.run(0.5);
    // Either side will do, hence the absolute value: an offset of -30 passes as well as 30, and 20
    // would still touch the shoulders.
    EXPECT_GT(std::abs(view->labelAside()), SHOULDERS);
    // Three tiles to the side nothing is in the way, and the label must return to exactly the
    // middle.
    hen->forceMoveTo(0, hero.x + 3, hero.y);
    seen.stage.run(0.5);
    EXPECT_EQ(view->labelAside(), 0);
}

TEST(WorldView, ANumberThatAButtonWouldHideGoesToTheOtherSide) {
    // Builds a new world for each picture, so that all of them go through the same moments and may
    // be compared pixel by pixel.
    auto pictureWithButton = [](engine::Vec2 fromMonster) {
        Seen seen;
        auto monster = seen.stage.add(GHOST_TYPE_MONSTER, seen.stage.role->tile() + Tile{-2, 0}, "", 4001);
        // The monster stands two tiles to the left in the same row, so its foot is the character's
        // place on the screen less two tile widths.
        const engine::Vec2 foot = seen.stage.role->getSceenPosition() - engine::Vec2{2 * TILE_WIDTH, 0};
        seen.stage.run(0.1);
        auto *button = engine::Engine::get().scene()->add(std::make_shared<engine::Panel>(engine::Size{100, 200}));
        // Anchored at half its width: with an offset of 80 the 100 wide button covers 30 to 130 to
        // the right of the foot, with -80 the same stretch to the left.
        button->setAnchor({0.5, 0});
        button->setPosition(foot + fromMonster);
        button->setTouchable(true);
        monster->Add_Injury(-888);
        seen.stage.run(0.4);
        return seen.picture().pixels;
    };
    const auto usual = pictureWithButton({0, -250});
    // A button on the right changes nothing and one on the left does, so the number usually goes
    // to the left. The first picture has the button 250 away, clear of the number.
    EXPECT_TRUE(usual == pictureWithButton({80, 0}));
    EXPECT_TRUE(usual != pictureWithButton({-80, 0}));
}

TEST(WorldView, NumbersOfOneMomentStandAboveOneAnotherAtOnce) {
    // The first pixel that differs gives the row: with 240 pixels to a row, index 12010 lies in
    // row 50. No time runs between the pictures, so the numbers must have their places in their
    // first frame.
    auto upperEdgeOf = [](int blows) {  // in rows of the picture
        Seen seen;
        auto monster = seen.stage.add(GHOST_TYPE_MONSTER, seen.stage.role->tile() + Tile{2, 0}, "", 4001);
        seen.stage.run(0.1);
        const engine::Image before = seen.picture();
        while (blows-- > 0) monster->Add_Injury(-888);
        const engine::Image after = seen.picture();
        const auto changed = std::ranges::mismatch(before.pixels, after.pixels).in1 - before.pixels.begin();
        return int(changed) / before.width;
    };
    // A smaller row is higher up. The second number must lift the edge by five rows or more, which
    // two numbers on the same spot would not do.
    EXPECT_LE(upperEdgeOf(2), upperEdgeOf(1) - 5);
}

TEST(WorldView, WoundsOfFriendsAndTheirBeastsAreRedToTheLast) {
    Seen seen;
    const Tile below = seen.stage.role->tile() + Tile{1, 2};
    auto redIn = [](const engine::Image &picture) {
        return std::ranges::count_if(picture.pixels, [](uint32_t pixel) {
            // Red is the lowest byte and green the next. Red 200 with green 32 counts, since 64 is
            // less than 200; red 200 with green 150 is a yellow and does not.
            const uint32_t red = pixel & 0xff, green = pixel >> 8 & 0xff;
            return red > 130 && green * 2 < red;
        });
    };
    auto isRed = [&](int type, unsigned master, bool dies) {
        auto one = seen.stage.add<HeroAvatar>(type, below, "", 101);
        one->mMaster = master;
        // Set before the blow, so that the number appears over somebody who is already dying.
        if (dies) one->setState(AVATAR_ACTION_DIE, 0);
        seen.stage.run(0.1);
        // Figure and ground may have red of their own, so only the increase counts, and it must be
        // more than 20 pixels.
        const auto before = redIn(seen.picture());
        one->Add_Injury(-888);
        const auto after = redIn(seen.picture());
        seen.stage.user->m_pGhostManager->removeGhost(one->mID);
        return after > before + 20;
    };
    EXPECT_TRUE(isRed(GHOST_TYPE_PLAYER, 0, false));
    EXPECT_TRUE(isRed(GHOST_TYPE_PLAYER, 0, true));
    // The master's id makes this beast the character's own; the monster below has no master, and
    // its number must have another colour.
    EXPECT_TRUE(isRed(GHOST_TYPE_SLAVE, seen.stage.role->mID, false));
    EXPECT_FALSE(isRed(GHOST_TYPE_MONSTER, 0, false));
}

TEST(WorldView, ADropWearsItsQualityFromTheStart) {
    auto pictureOf = [](int color) {
        Seen seen;
        GameData::makeItemDefByID = [color](int) {
            auto type = std::make_shared<NetItemDef>();
            type->mColor = color;
            return type;
        };
        auto drop = std::make_shared<ItemGhost>();
        // Both drops have the same name, type and place, so the quality colour is all that can
        // tell the pictures apart.
        drop->mType = GHOST_TYPE_MAP_ITEM, drop->mID = 77, drop->mName = "MMMM", drop->mMapItemType = 20001;
        drop->forceMoveTo(0, seen.stage.role->tile().x + 1, seen.stage.role->tile().y);
        seen.stage.user->m_pGhostManager->addGhost(drop);
        seen.stage.run(0.5);
        // The hook lies outside of Seen and would otherwise go on serving the tests that follow.
        GameData::makeItemDefByID = nullptr;
        return seen.picture().pixels;
    };
    EXPECT_TRUE(pictureOf(QUALITY_COLORS[1]) != pictureOf(QUALITY_COLORS[4]));
}

TEST(WorldView, NothingIsLeftOfADeadMonsterAfterAMoment) {
    Seen seen;
    for (int clothes : {4001, 4041, 9102}) {
        auto monster = seen.stage.add(GHOST_TYPE_MONSTER, {53, 45}, "a", clothes);
        seen.stage.run(0.5);
        monster->setState(AVATAR_ACTION_DIE, 0);
        seen.stage.run(0.65);
        // The dead monster is still in the ghost manager here. If the picture stays the same once
        // it is removed, neither body nor name was being drawn any more.
        engine::Image with = seen.picture();
        seen.stage.user->m_pGhostManager->removeGhost(monster->mID);
        EXPECT_TRUE(with.pixels == seen.picture().pixels) << clothes;
    }
}

TEST(HeroModel, WearsWhatItIsToldInTheOrderOfItsParts) {
    Seen seen;
    engine::Node layer;
    HeroModel model;
    model.attach(layer);
    // Lists the z of the body's children in the order they are kept, so a wrong order shows as
    // well as a missing part.
    auto parts = [&] {
        std::vector<int> places;
        for (const auto &part : model.body().children()) places.push_back(part->z());
        return places;
    };
    using Places = std::vector<int>;
    struct Case {
        std::vector<int> dress;
        Places places;
    };
    // One model goes through all cases, so each update must also take off what the former dress
    // had. Entries of 0 and -1 give no part, and neither does a fifth entry, whether 4, 1 or 99.
    for (const Case &one : {Case{{101, 101, 1111, 0}, {1, 2, 4}},
                            {{101, -1, 0}, {2}},
                            {{4022, -1, -1, -1, 4}, {2}},
                            {{-1, -1, -1, -1, 1}, {}},
                            {{101, 0, 0, 0, 99}, {2}},
                            {{}, {}}}) {
        model.update(one.dress);
        EXPECT_EQ(parts(), one.places);
        // Turning may change what the parts show, but not which there are or how they are stacked.
        model.turnRight();
        EXPECT_EQ(parts(), one.places);
    }
}

TEST(MapPicture, ShowsTheWholeMapOrNothing) {
    Seen seen;
    std::vector<engine::Size> sizes;
    auto keep = [&](const engine::Picture &picture) { sizes.push_back(picture.size); };
    wholeMapPicture("v02", 200, keep);  // 100 x 90 tiles of 48 x 32
    wholeMapPicture("nowhere", 200, keep);
    seen.stage.run(0.1);
    ASSERT_EQ(sizes.size(), 2u);
    // The map measures 4800 x 2880, so at a width of 200 it is 120 high; 2 leaves room for
    // rounding.
    EXPECT_NEAR(sizes[0].height, 200 * 90 * 32 / (100 * 48.f), 2);
    // An unknown map is answered too, with an empty picture, so whoever asked isn't left waiting.
    EXPECT_EQ(sizes[1].width, 0);
}

// What isn't drawn any more must not keep the page that it lay on.
TEST(WorldView, FiguresOfAPageThatWasGivenUpAreForgotten) {
    constexpr int MORE_THAN_FIT = 400;
    Seen seen;
    auto art = FigureArt::get();
    auto former = art->picture("19000.png"), present = art->picture("19001.png");
    ASSERT_TRUE(art->prepare(*former) && art->prepare(*present));
    auto large = [](float) { return engine::Pictures::Pixels{engine::Image(250, 250, 0xFFFFFFFF), {{250, 250}}}; };
    // Each is 250 x 250, so 400 of them come to 25 million pixels, which forces the art to give up
    // older pages.
    for (int i = 0; i < MORE_THAN_FIT; ++i) art->prepare(*std::make_shared<Cutout>(large));
    for (int frame = 0; frame < 200; ++frame) {
        // Asking for this one in each frame keeps it in use. The other is not asked for again and
        // has to lose its place, while steps of zero length count frames without time.
        EXPECT_TRUE(art->prepare(*present));
        seen.engine.step(0);
    }
    EXPECT_FALSE(former->ready());
}
