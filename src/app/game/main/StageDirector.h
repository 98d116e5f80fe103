// Everything that speaks above the game has a place and an order: toasts, gains, offers, banners. Each has a row in the
// table of StageDirector.cpp, which says where it stands on the free HUD and where beside an open window. Who would lie
// on somebody else makes room, upwards; who would lie on the target's name stands below it.
//
//     stage.place(Speaker::Horn, *banner);
//     stage.announce(Speaker::Achievement, [this] { return addAchievement(); });
#pragma once

#include <cmath>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/game/main/HudPart.h"

// Who comes first here speaks first, and stays in his place when another one comes.
enum class Speaker : uint8_t {
    Event,
    EventBelowTarget,
    Requests,
    Horn,
    FoldedOffer,
    Offer,
    OfferBesideTalk,
    ActionBar,
    PowerChange,
    Toasts,
    Experience,
    Gains,
    // Those that are announced.
    TaskStamp,
    LevelUp,
    Achievement,
    News,
    MapSign,
    BigNews,
};

class StageDirector : public HudPart {
public:
    explicit StageDirector(GameUILayer &hud);
    void onEnter() override;

    // The node, a child of a layer, stands at the speaker's place until it leaves by itself. It may be placed anew.
    void place(Speaker speaker, engine::Node &node);
    // One speaks at a time: `enter` adds its node to a layer when its turn has come.
    void announce(Speaker speaker, std::function<engine::Node *()> enter);
    void withdraw(Speaker speaker);  // what it says, and what it still wanted to say

    bool isSpeaking() const { return speaking_ != nullptr; }  // who was announced
    bool isAwaited(Speaker speaker) const;                    // announced, but not heard yet
    bool isStanding(Speaker speaker) const { return standing(speaker); }
    bool isTaken() const;                        // the room beside a window, by somebody who was announced
    bool hasRoomToRoll() const;                  // along the lower edge, where a window leaves room for one
    engine::Rect areaOf(Speaker speaker) const;  // on the screen; empty: he isn't there
    std::optional<engine::Rect> window() const;  // what hides the middle of the screen

    engine::Vec2 placeOf(Speaker speaker) const;  // where it would stand now

private:
    struct Standing {
        Speaker speaker;
        std::weak_ptr<engine::Node> node;
        engine::Rect area;
        float ceiling = INFINITY;  // below the target, also between two fights
    };
    struct Waiting {
        Speaker speaker;
        std::function<engine::Node *()> enter;
    };

    const Standing *standing(Speaker speaker) const;
    void arrange();
    void letAnswersCutIn();
    void dismiss();
    void callNext();
    bool mayEnter(Speaker speaker) const;
    bool hasPlace(Speaker speaker) const;
    bool isAnswering() const;

    std::vector<Standing> standing_;          // in the order of speakers
    std::vector<Waiting> waiting_;            // in the order of speakers
    std::shared_ptr<engine::Node> speaking_;  // who was announced
    engine::Node *interruptedOn_ = nullptr;   // the layer that it has left for an answer
};
