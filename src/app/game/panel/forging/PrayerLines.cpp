/*
 * Shows the extra attributes of one piece as numbered lines, lets the player lock some of them and
 * sends the prayer. The lines are never stored: each call reads them anew from the item behind the
 * reference, so they follow whatever the last prayer made of it. Only the locks are state, kept as
 * a set of attribute kinds. Drawing, locking and the request all match that set against the
 * present lines.
 */
#include "app/game/panel/forging/PrayerLines.h"

#include "app/game/data/Prayer.h"
#include "app/game/data/PropItem.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Question.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Layout.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using FadeMsgPanel::show_common_msg;

namespace {

constexpr int MOST_STARS = 10;

std::string numbered(const char *name, int number) {
    return name + std::to_string(number);
}

// 250 hundredths are "2.5%".
std::string valueText(int kind, int value) {
    return kind == data::BAOJI ? resmng::numberText(value / 100.0) + "%" : std::to_string(value);
}

// The better a line, the nobler its colour.
engine::Color colorOf(int stars) {
    // Stars must be from 1 to 10, since they index the array less one. Seven stars take entry 6,
    // which is quality 3; eight take quality 5.
    constexpr int QUALITY_BY_STARS[MOST_STARS]{1, 1, 2, 2, 3, 3, 3, 5, 5, 6};
    return engine::Layout::color(numbered("quality", QUALITY_BY_STARS[stars - 1]));
}

int64_t sealStones() {
    return ItemQuery::bag().ofType(data::LockID).count();
}

}  // namespace

// The form's names are kept as bare pointers, so the strings must outlive this object. Both lock
// buttons of a line share one handler, as redraw shows at most one of them. With firstOpenLock at
// 5, the second line has its open lock at number 6.
PrayerLines::PrayerLines(const ui::LayoutView &view, const Form &form) : view_(view.root()), form_(form) {
    for (int i = 0; i < LINES; ++i) {
        const auto change = [this, i] { changeLockState(size_t(i)); };
        view_.onQuietTap(numbered(form_.lock, i + 1), change);
        view_.onQuietTap(numbered(form_.openLock, i + form_.firstOpenLock), change);
    }
}

// Locks go by kind, so those left from the last piece would also hold on the new one.
void PrayerLines::choose(const ItemRef &piece) {
    piece_ = piece;
    lockedProps.clear();
}

// The lines come in the order of GoodProps, whatever their values. An attribute of 0 or less makes
// no line, any beyond the fourth is passed over, and a piece that has gone yields an empty list.
std::vector<PrayerLines::Line> PrayerLines::lines() const {
    std::vector<Line> lines;
    const std::shared_ptr<NetItem> item = piece_.get();
    for (const data::PrayerKind &kind : data::GoodProps) {
        const int value = item ? (*item).*kind.prop : 0;
        if (value <= 0 || lines.size() == LINES) continue;
        lines.push_back(
            {kind.id, value, form_.artifact ? data::getJfPropStar(kind.id, value) : data::getPropStar(kind.id, value)});
    }
    return lines;
}

// The set can hold a kind that the piece doesn't have at the moment. Such a lock stays in the set
// but is left out here, so it costs no stone and isn't sent.
std::vector<int> PrayerLines::lockedKinds() const {
    std::vector<int> kinds;
    for (const Line &line : lines())
        if (lockedProps.contains(line.kind)) kinds.push_back(line.kind);
    return kinds;
}

bool PrayerLines::risksBestLine() const {
    return std::ranges::any_of(
        lines(), [this](const Line &line) { return line.stars == MOST_STARS && !lockedProps.contains(line.kind); });
}

void PrayerLines::whenSure(engine::Node &owner, const std::function<void()> &deed) const {
    if (!risksBestLine()) return deed();
    ui::confirmThen(owner, "有满级属性未锁定，是否继祈灵？", deed);
}

bool PrayerLines::buysStones() const {
    return view_.get<engine::CheckBox>(form_.buyStones)->selected();
}

void PrayerLines::redraw() const {
    const std::vector<Line> shown = lines();
    for (int i = 0; i < LINES; ++i) {
        // A line without an attribute has a null pointer, which hides both its locks and leaves
        // its text empty.
        const Line *line = size_t(i) < shown.size() ? &shown[size_t(i)] : nullptr;
        const bool locked = line && lockedProps.contains(line->kind);
        const std::string label = numbered(form_.text, i + 1);
        view_.setActive(numbered(form_.lock, i + 1), locked);
        view_.setActive(numbered(form_.openLock, i + form_.firstOpenLock), line && !locked);
        view_.setText(label, "");
        if (!line) continue;
        // The name is looked up by kind less one, so the ids in GoodProps must run from 1 in the
        // order of the table.
        view_.setText(label, std::string(data::GoodProps[size_t(line->kind - 1)].name) + "+" +
                                 valueText(line->kind, line->value) + "(" + std::to_string(line->stars) + "星)");
        view_.setColor(label, colorOf(line->stars));
    }
}

void PrayerLines::changeLockState(size_t line) {
    const std::vector<Line> shown = lines();
    if (line >= shown.size()) return;
    // When erase finds the kind, the tap was an unlocking, which needs no check. Otherwise it is a
    // new lock.
    if (lockedProps.erase(shown[line].kind) == 0) {
        // The count includes the lock being asked for. With four lines and three locked it comes
        // to 4 and is refused, so at least one line stays free to be rolled; a single line can't
        // be locked at all.
        const size_t locks = lockedKinds().size() + 1;
        if (locks >= shown.size()) return show_common_msg(form_.lastLineRefusal);
        if (sealStones() < int64_t(locks) && !buysStones()) return show_common_msg("封印石不足");
        lockedProps.insert(shown[line].kind);
    }
    redraw();
}

// The text of the request: whether to buy a jade, how many seal stones, and the locked kinds, as in "0,2,3:6".
void PrayerLines::pray(bool buyJade) const {
    if (!piece_.exists()) return;
    const std::vector<int> kinds = lockedKinds();
    // Three locks with one stone in the bag leave 2 to buy. More stones than locks give 0, not a
    // negative number.
    const int64_t missing = std::max<int64_t>(std::ssize(kinds) - std::max<int64_t>(sealStones(), 0), 0);
    if (missing > 0 && !buysStones()) return show_common_msg("材料不足，缺少封印石");
    // Bag and box may have changed since the locks were set, so stones and money are tested again
    // here. Two missing stones at a price of 10 need 20.
    if (missing > 0 && role().mVCoin < missing * data::propItem.find(data::LockID)->price)
        return show_common_msg("元宝不足");

    std::string locks;
    for (int kind : kinds) locks += (locks.empty() ? "" : ":") + std::to_string(kind);
    NetSend::to_server(scriptmsg::c2s_equip_pray, piece_.typeId, piece_.position,
                       (buyJade ? "1," : "0,") + std::to_string(missing) + "," + locks);
}

bool PrayerLines::tellResult(int result) {
    show_common_msg(result == 1 ? "洗练成功" : "洗练失败");
    return result == 1;
}
