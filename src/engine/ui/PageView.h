// Pages side by side, turned with a finger. Pages may be wider than their distance and overlap; each has its own z.
// Their x is live: 0 for the page in front, during a drag too.
#pragma once

#include "engine/ui/FingerDrag.h"
#include "engine/ui/Panel.h"

namespace engine {

class PageView : public Panel {
public:
    explicit PageView(Size size = {});
    ~PageView() override;

    template <class T>
    T *addPage(std::shared_ptr<T> page) {
        return add(std::move(page));
    }
    void clear();
    int count() const { return int(pages_.size()); }
    Widget *page(int index) const;   // from 0; null when there is none
    void setDistance(float points);  // from page to page; the view's width until set

    int current() const { return current_; }
    // At once. While a finger drags, only the number changes: the pages stay under the finger.
    void setCurrent(int index);
    void scrollToPage(int index, double seconds = 0.3);
    // The player's drag or scrollToPage chose another page.
    void onTurn(std::function<void(int page)> turned) { turned_ = std::move(turned); }

    void setSize(Size size) override;
    bool pan(const Touch &touch) override;
    void onEnter() override;
    void onExit() override;

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void cloneChildren(const Widget &from) override;
    void childrenChanged() override;

private:
    float distance() const { return distance_ > 0 ? distance_ : size().width; }
    float end() const { return distance() * float(std::max(0, count() - 1)); }
    void place(float scrolled);
    void release();
    void step(double seconds);
    void startTimer();
    void stopTimer();

    std::vector<std::shared_ptr<Widget>> pages_;
    std::function<void(int)> turned_;
    float scrolled_ = 0, from_ = 0, distance_ = 0;
    double time_ = 0, length_ = 0;
    FingerDrag finger_;
    uint64_t timer_ = 0;
    int current_ = 0;
    bool moving_ = false;
};

}  // namespace engine
