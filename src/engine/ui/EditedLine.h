// A line of text that is being edited, with its caret and its selection. Places are counted in characters.
#pragma once

#include <string>
#include <string_view>

namespace engine {

class EditedLine {
public:
    void set(std::string_view text);  // the caret keeps its place, or stays at the end
    const std::string &text() const { return text_; }
    size_t length() const { return length_; }

    size_t caret() const { return caret_; }
    void moveTo(size_t place, bool selecting = false);  // selecting: from where the caret was, or the selection began

    bool selects() const { return caret_ != mark_; }
    size_t from() const { return std::min(caret_, mark_); }
    size_t to() const { return std::max(caret_, mark_); }
    std::string_view selection() const { return part(from(), to()); }
    std::string_view before() const { return part(0, from()); }  // what stands around it, or around the caret
    std::string_view after() const { return part(to(), length_); }
    void select(size_t from, size_t to);
    void selectWord(size_t place);        // or the blanks, or the marks there
    void replace(std::string_view text);  // the selection; the caret stands behind the new text

    // Where the next word to the left begins, and the next one to the right ends.
    size_t wordLeft() const;
    size_t wordRight() const;

private:
    std::string_view part(size_t from, size_t to) const;

    std::string text_;
    size_t length_ = 0, caret_ = 0, mark_ = 0;  // the selection lies between the last two
};

}  // namespace engine
