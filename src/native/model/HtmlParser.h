// Reads the light markup of item texts, rules and old dialogues into a flat list of elements.
//
//     <b> <font color='#RRGGBB' size='n'> <span class='name'>   style of the text inside
//     <a href='talk,word'>text</a>                             a link; its action is the list of words
//     <br> <br/> or a line end, <img src='name'>, <float>
//     &lt; &gt; &amp;
//
// It takes whatever comes: unknown tags vanish, and a "<" that begins no tag is text. Names that players chose never
// pass through it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "native/shared/SharedValues.h"

struct HtmlElement {
    int m_nType = TYPE_NULL;
    std::string m_strText;
    std::string m_strColor;  // "#RRGGBB" or ""
    std::string m_strHeadPicture;
    std::vector<std::string> params;  // a link's action

    const std::vector<std::string> &getParamList() const { return params; }
};

class HtmlParser {
public:
    void startMarkup(std::string_view text);
    void start(std::string_view text) { startMarkup(text); }
    const std::vector<HtmlElement> &getElementList() const { return elements_; }

    static std::string removeTextFormat(std::string_view text);  // the plain text, line ends kept

private:
    struct Style {
        std::string tag, color;
    };

    void readTag(std::string_view tag);
    void openTag(const std::string &name, std::string_view tag);
    void closeTag(const std::string &name);
    void finishText();
    void add(HtmlElement element);

    std::vector<HtmlElement> elements_;
    std::vector<Style> styles_;
    std::string text_;  // not yet an element
    bool inLink_ = false;
    std::vector<std::string> link_;  // the open link's action
};
