/*
 * Feeds markup to HtmlParser and compares the elements it makes. parsed() writes the whole list as
 * one line of text, so each case is a pair of strings. One table holds well-formed markup, the
 * other what is cut off, unknown or empty.
 */
#include "native/model/HtmlParser.h"

#include <gtest/gtest.h>

namespace {

// One letter an element: T text, / line end, L link, I image, F pointing hint; colours and actions in brackets.
std::string parsed(std::string_view markup) {
    HtmlParser parser;
    parser.startMarkup(markup);
    std::string all;
    for (const auto &element : parser.getElementList()) {
        if (!all.empty()) all += " ";
        // The type is the index into this text: 1 text, 2 line end, 3 link, 5 image, 6 hint. The
        // types 0 and 4 show as a question mark.
        all += "?T/L?IF"[element.m_nType];
        all += element.m_strText + element.m_strHeadPicture;
        if (!element.m_strColor.empty()) all += "(" + element.m_strColor + ")";
        for (const auto &param : element.getParamList()) all += "[" + param + "]";
    }
    return all;
}

}  // namespace

// Bold doesn't split a text, a new colour does: x, y and z become three elements, and z has the
// outer colour again.
TEST(HtmlParser, ReadsStylesLinksAndLineEnds) {
    struct {
        const char *markup, *elements;
    } cases[] = {
        {"攻击 <b>强</b>", "T攻击 强"},
        {"a<br>b<br/>c\nd", "Ta / Tb / Tc / Td"},
        {"<font color='#00FF00' size='20'>x<font color=\"#0000FF\">y</font>z</font>w",
         "Tx(#00FF00) Ty(#0000FF) Tz(#00FF00) Tw"},
        {"<span class='i_need_fail'>x</span>", "Tx(#FF0000)"},
        {"see <a href='local,go,v103,52,81'>the <b>smith</b></a>!", "Tsee  Lthe smith[local][go][v103][52][81] T!"},
        {"<img src='头像'><float>", "I头像 F"},
        {"1 &lt; 2 &amp;&amp; 3 > 2", "T1 < 2 && 3 > 2"},
    };
    for (auto &[markup, elements] : cases) EXPECT_EQ(parsed(markup), elements);
}

// A tag without its closing bracket stays text, an unknown tag vanishes, and a link without a
// target still has one parameter, an empty one.
TEST(HtmlParser, TakesWhateverComes) {
    struct {
        const char *markup, *elements;
    } cases[] = {
        {"", ""},
        {"a < b", "Ta < b"},
        {"x<", "Tx<"},
        {"<font color='#00FF00'", "T<font color='#00FF00'"},
        {"<blink x>y</blink></font>", "Ty"},
        {"<font color='red'>x", "Tx"},
        {"<a href='exit'>out", "Lout[exit]"},
        {"<a>out</a>", "Lout[]"},
        {"<a href=", "T<a href="},
        {"<a href=>x</a>", "Lx[]"},
    };
    for (auto &[markup, elements] : cases) EXPECT_EQ(parsed(markup), elements) << markup;

    // A thousand open colours around one letter must give one element and no empty ones.
    std::string deep;
    for (int i = 0; i < 1000; ++i) deep += "<font color='#00FF00'>";
    EXPECT_EQ(parsed(deep + "x"), "Tx(#00FF00)");
}

TEST(HtmlParser, GivesPlainText) {
    EXPECT_EQ(HtmlParser::removeTextFormat("需要<font color='#FF0000'>职业</font>:<br>战士"), "需要职业:\n战士");
}
