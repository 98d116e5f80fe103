// The first hour: a new character gets through the main line by taps on what the screen offers.
#include <gtest/gtest.h>

#include "app/game/model/TaskDesc.h"
#include "app/game/model/UserDataInfo.h"
#include "app/ui/Hud.h"
#include "engine/tour/Tour.h"
#include "native/role/GameRole.h"
#include "tour/GameTour.h"

using engine::Tour;

namespace {

constexpr double GLANCE = 0.5, PATIENCE = 30, LONGEST_STEP = 400;  // seconds

// Does the most urgent thing that it sees.
class Beginner {
public:
    explicit Beginner(GameTour &game) : game_(game) {}

    void act() {
        if (!followGuides() && !answer() && !closeWindow()) followTracker();
    }
    static int step() { return role().getTask(MAIN_TASK)->mState / 10; }

private:
    static bool tap(const char *widget) { return Tour::find(widget) && Tour::tap(widget).empty(); }

    bool tapAt(engine::Vec2 point) {
        return game_.playText("tap " + std::to_string(int(point.x)) + " " + std::to_string(int(point.y))).empty();
    }

    bool followGuides() {
        if (Tour::find("NewUserGuidePanel") || Tour::find("Label_bubble")) return tapAt({480, 400});
        if (engine::Node *spot = Tour::find("Node_spot")) return tapAt(spot->position());
        return tap("Button_understood") || Tour::find("Button_skip") || Tour::find("Panel_dimmer");
    }

    static bool answer() {
        return tap("Button_StartLegend") || tap("ImageView_reliveboard/Button_cancel") || tap("Button_accept") ||
               tap("Button_1156");
    }

    // What a tour has left open.
    static bool closeWindow() {
        const auto &windows = ui::Hud::current()->bottom_layer_->children();
        if (windows.empty()) return false;
        if (auto *window = dynamic_cast<FeaturePanel *>(windows.back().get()); window && !window->runningActions())
            window->close();
        return true;
    }

    // A tap on the task; where that leads to monsters, one on auto-combat.
    void followTracker() {
        std::shared_ptr<NetTask> task = role().getTask(MAIN_TASK);
        std::pair news{task->mState, task->mParam_1};
        bool fights = TaskDesc::of(*task).state == TaskDesc::UNDER_WAY;
        idle_ = news == news_ ? idle_ + GLANCE : 0;
        if (news.first != news_.first || idle_ > PATIENCE) {
            tap(("text:" + TaskDesc::of(*task).target.substr(fights ? std::string("消灭").size() : 0)).c_str());
            idle_ = 0;
        } else if (fights && !role().m_bAutoMove && !Tour::find("Panel_fighting")) {
            tap("Button_276878");
        }
        news_ = news;
    }

    GameTour &game_;
    std::pair<int, int> news_;
    double idle_ = 0;
};

struct Career {
    int job;
    int lastStep;
    int level;  // that it brings at least
};
class MainLine : public testing::TestWithParam<Career> {};

}  // namespace

TEST_P(MainLine, LeadsOnByTapsAlone) {
    GameTour game({});
    ASSERT_EQ(game.playText("enter 1 " + std::to_string(GetParam().job)), "");
    Beginner beginner(game);
    while (Beginner::step() <= GetParam().lastStep) {
        int step = Beginner::step();
        for (double seconds = 0; Beginner::step() == step; seconds += GLANCE) {
            ASSERT_LT(seconds, LONGEST_STEP) << "step " << step << " is a dead end";
            beginner.act();
            ASSERT_EQ(game.playText("wait " + std::to_string(GLANCE)), "") << "step " << step;
        }
    }
    EXPECT_GE(role().mLevel, GetParam().level);
    if (GetParam().level < 35) return;
    EXPECT_GT(info().yuan_shen_level, 0) << "the tours have done what they teach";
    EXPECT_TRUE(role().getNetItem(resmng::ITEM_CLOAK_POSITION));
}

// The frailest job goes all the way to the wings, which takes half an hour of the game's time. The others leave the
// village, where they get their first skills.
INSTANTIATE_TEST_SUITE_P(Jobs, MainLine,
                         testing::Values(Career{resmng::CARRER_FS, 26, 35}, Career{resmng::CARRER_ZS, 8, 9},
                                         Career{resmng::CARRER_DS, 8, 9}));
