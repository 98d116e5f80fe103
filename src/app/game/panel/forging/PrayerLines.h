// The extra attributes of one piece, as both prayer pages show them: up to four lines, each with a lock. A prayer rolls
// the lines anew that are not locked, and uses up a seal stone for each that is. Locks stay on their kind of attribute,
// in whatever line it comes back.
#pragma once

#include <functional>
#include <set>

#include "app/game/model/ItemRef.h"
#include "app/ui/LayoutView.h"

class PrayerLines {
public:
    static constexpr int LINES = 4;

    struct Form {
        const char *text, *lock, *openLock;  // names in the layout, before the number of the line
        int firstOpenLock;                   // that number for the first open lock
        const char *buyStones;               // the box
        const char *lastLineRefusal;
        bool artifact;  // graded more strictly
    };
    PrayerLines(const ui::LayoutView &view, const Form &form);
    PrayerLines(const PrayerLines &) = delete;  // its buttons know it

    void choose(const ItemRef &piece);  // with no line locked
    const ItemRef &piece() const { return piece_; }
    void redraw() const;

    int getPropNum() const { return int(lines().size()); }

    // At once, or after a question when a line of ten stars is not locked.
    void whenSure(engine::Node &owner, const std::function<void()> &deed) const;
    void pray(bool buyJade) const;       // or tells what is missing
    static bool tellResult(int result);  // true for a success

private:
    struct Line {
        int kind, value, stars;
    };
    std::vector<Line> lines() const;
    std::vector<int> lockedKinds() const;  // in the order of the lines
    bool risksBestLine() const;
    void changeLockState(size_t line);
    bool buysStones() const;

    ui::LayoutView view_;
    Form form_;
    ItemRef piece_;
    std::set<int> lockedProps;
};
