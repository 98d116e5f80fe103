#include "engine/ui/Blueprint.h"

#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/DigitLabel.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutReader.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/RichText.h"
#include "engine/ui/TextField.h"

namespace engine {

using nlohmann::json;

namespace {

using Make = std::function<std::shared_ptr<Widget>()>;

// ---- one reader for each kind of widget

struct WantedSize {
    Size size;
    bool width = false, height = false, screen = false;
    bool given() const { return width && height; }
};

WantedSize readSize(LayoutReader &in) {
    WantedSize wanted;
    const json *size = in.take("size");
    if (size && *size == "screen") {
        wanted.screen = wanted.width = wanted.height = true;
    } else if (size) {
        Vec2 sides = in.pair("size");
        wanted.size = {sides.x, sides.y};
    }
    wanted.size.width = in.number("width", wanted.size.width);
    wanted.size.height = in.number("height", wanted.size.height);
    wanted.width |= wanted.size.width > 0;
    wanted.height |= wanted.size.height > 0;
    return wanted;
}

// A picture's natural size fills in the sides that the file leaves open.
template <class T>
void applySize(T &widget, const WantedSize &wanted) {
    if (wanted.screen) return widget.setSize(Engine::get().screen());
    if (!wanted.width && !wanted.height) return;
    Size natural = widget.size();
    widget.setSize(
        {wanted.width ? wanted.size.width : natural.width, wanted.height ? wanted.size.height : natural.height});
}

Make readBox(LayoutReader &in, Flow flow) {
    BoxStyle style;
    style.flow = in.choice<Flow>(
        "layout", {{"free", Flow::Free}, {"row", Flow::Row}, {"column", Flow::Column}, {"grid", Flow::Grid}}, flow);
    style.gap = in.number("gap");
    style.pad = in.sides("pad");
    style.justify = in.choice<Along>(
        "justify",
        {{"start", Along::Start}, {"center", Along::Center}, {"end", Along::End}, {"between", Along::Between}},
        Along::Start);
    style.align = in.choice<Across>(
        "align",
        {{"start", Across::Start}, {"center", Across::Center}, {"end", Across::End}, {"stretch", Across::Stretch}},
        Across::Start);
    style.columns = in.integer("columns", 1);
    Vec2 cell = in.pair("cell");
    style.cell = {cell.x, cell.y};
    WantedSize size = readSize(in);
    style.fitWidth = !size.width && style.flow != Flow::Free;
    style.fitHeight = !size.height && style.flow != Flow::Free;
    style.screen = size.screen;
    Color fill = in.color("fill", {0, 0, 0, 0});
    bool clip = in.flag("clip");
    std::string picture = in.picture("picture");
    return [=] {
        auto box = std::make_shared<Box>(size.screen ? Engine::get().screen() : size.size);
        box->setBoxStyle(style);
        box->setFill(fill);
        box->setClipping(clip);
        if (!picture.empty()) box->setBackground(picture);
        return box;
    };
}

Make readText(LayoutReader &in) {
    TextStyle style = in.textStyle();
    std::string text = in.text("text");
    Color color = in.color("color");
    VAlign valign = in.choice<VAlign>(
        "valign", {{"top", VAlign::Top}, {"center", VAlign::Center}, {"bottom", VAlign::Bottom}}, VAlign::Top);
    bool shadow = in.flag("shadow");
    float outline = in.number("outline");
    auto fit =
        in.choice<Label::Fit>("fit", {{"shrink", Label::Fit::Shrink}, {"cut", Label::Fit::Cut}}, Label::Fit::Wrap);
    in.flag("wrap");  // see readItem: the width comes from the container
    WantedSize size = readSize(in);
    return [=] {
        auto label = std::make_shared<Label>(text, style.size, color);
        label->setStyle(style);
        label->setArea(size.size, style.align, valign);
        label->setFit(fit);
        label->setShadow(shadow);
        label->setOutline(outline);
        return label;
    };
}

Make readButton(LayoutReader &in) {
    TextStyle style = in.textStyle(22);
    std::string text = in.text("text"), normal = in.picture("picture"), pressed = in.picture("pressed");
    std::string disabled = in.picture("disabled");
    Color color = in.color("color");
    Vec2 textOffset = in.pair("textOffset");
    bool sliced = in.flag("sliced", true), focused = in.flag("focused"), cross = in.flag("cross");
    WantedSize size = readSize(in);
    return [=] {
        auto button = std::make_shared<Button>(normal, pressed, disabled);
        button->setSliced(sliced);
        button->setCross(cross);
        button->setTitleStyle(style);
        button->setTitle(text);
        button->setTitleColor(color);
        button->setTitleOffset(textOffset);
        button->setFocused(focused);
        button->setTouchable(true);
        applySize(*button, size);
        return button;
    };
}

Make readImage(LayoutReader &in) {
    std::string picture = in.picture("picture");
    bool sliced = in.flag("sliced");
    WantedSize size = readSize(in);
    return [=] {
        auto image = std::make_shared<ImageView>(picture);
        image->setSliced(sliced);
        applySize(*image, size);
        return image;
    };
}

Make readDigits(LayoutReader &in) {
    std::string text = in.text("text"), picture = in.picture("picture"), first = in.text("first", "0");
    Vec2 cell = in.pair("cell", {18, 21});
    return [=] {
        return std::make_shared<DigitLabel>(text, picture, Size{cell.x, cell.y}, first.empty() ? '0' : first[0]);
    };
}

Make readBar(LayoutReader &in) {
    std::string picture = in.picture("picture"), back = in.picture("back");
    float percent = in.number("percent", 100);
    bool sliced = in.flag("sliced", true);
    WantedSize size = readSize(in);
    return [=] {
        auto bar = std::make_shared<ProgressBar>(picture);
        if (!back.empty()) bar->setBack(back);
        bar->setSliced(sliced);
        bar->setPercent(percent);
        applySize(*bar, size);
        return bar;
    };
}

Make readCheck(LayoutReader &in) {
    std::string picture = in.picture("picture"), mark = in.picture("mark");
    bool selected = in.flag("selected");
    WantedSize size = readSize(in);
    return [=] {
        auto box = std::make_shared<CheckBox>(picture, mark);
        box->setSelected(selected);
        box->setTouchable(true);
        applySize(*box, size);
        return box;
    };
}

void readScrolling(LayoutReader &in, std::vector<std::function<void(ScrollView &)>> &steps) {
    ScrollDirection direction = in.choice<ScrollDirection>("direction",
                                                           {{"vertical", ScrollDirection::Vertical},
                                                            {"horizontal", ScrollDirection::Horizontal},
                                                            {"both", ScrollDirection::Both},
                                                            {"none", ScrollDirection::None}},
                                                           ScrollDirection::Vertical);
    Vec2 inner = in.pair("inner");
    bool bounce = in.flag("bounce", true), scrolls = in.flag("scrolls", true);
    Color fill = in.color("fill", {0, 0, 0, 0});
    std::string picture = in.picture("picture");
    steps.push_back([=](ScrollView &view) {
        view.setDirection(direction);
        view.setInnerSize({inner.x, inner.y});
        view.setBounce(bounce);
        view.setScrolling(scrolls);
        view.setFill(fill);
        if (!picture.empty()) view.setBackground(picture);
        view.setTouchable(true);
    });
}

template <class View>
Make makeScrolling(std::vector<std::function<void(ScrollView &)>> steps, const WantedSize &size) {
    return [steps = std::move(steps), size] {
        auto view = std::make_shared<View>();
        applySize(*view, size);
        for (const auto &step : steps) step(*view);
        return view;
    };
}

Make readList(LayoutReader &in) {
    std::vector<std::function<void(ScrollView &)>> steps;
    readScrolling(in, steps);
    float gap = in.number("gap");
    ListGravity gravity = in.choice<ListGravity>("gravity",
                                                 {{"left", ListGravity::Left},
                                                  {"right", ListGravity::Right},
                                                  {"center", ListGravity::CenterHorizontal},
                                                  {"top", ListGravity::Top},
                                                  {"bottom", ListGravity::Bottom},
                                                  {"middle", ListGravity::CenterVertical}},
                                                 ListGravity::Left);
    bool fromEnd = in.flag("fromEnd");
    steps.push_back([=](ScrollView &view) {
        auto &list = static_cast<ListView &>(view);
        list.setGap(gap);
        list.setGravity(gravity);
        list.setStackedFromEnd(fromEnd);
    });
    return makeScrolling<ListView>(std::move(steps), readSize(in));
}

Make readScroll(LayoutReader &in) {
    std::vector<std::function<void(ScrollView &)>> steps;
    readScrolling(in, steps);
    return makeScrolling<ScrollView>(std::move(steps), readSize(in));
}

Make readPages(LayoutReader &in) {
    WantedSize size = readSize(in);
    float distance = in.number("distance");
    return [=] {
        auto pages = std::make_shared<PageView>(size.size);
        if (distance > 0) pages->setDistance(distance);
        pages->setTouchable(true);
        return pages;
    };
}

Make readRich(LayoutReader &in) {
    WantedSize size = readSize(in);
    float lineHeight = in.number("lineHeight"), gap = in.number("gap");
    return [=] {
        auto rich = std::make_shared<RichText>(size.size);
        rich->setLineHeight(lineHeight);
        rich->setRowGap(gap);
        return rich;
    };
}

Make readInput(LayoutReader &in) {
    TextStyle style = in.textStyle();
    std::string text = in.text("text"), placeholder = in.text("placeholder"), picture = in.picture("picture");
    Color color = in.color("color"), placeholderColor = in.color("placeholderColor", Color::rgb(0xA09682));
    int maxLength = in.integer("maxLength");
    InputMode mode =
        in.choice<InputMode>("mode", {{"any", InputMode::Any}, {"number", InputMode::Decimal}}, InputMode::Any);
    bool hidden = in.flag("hidden");
    WantedSize size = readSize(in);
    return [=] {
        auto field = std::make_shared<TextField>(size.size, style.size);
        field->setStyle(style);
        field->setColor(color);
        field->setMaxLength(maxLength);
        field->setText(text);
        field->setPlaceholder(placeholder);
        field->setPlaceholderColor(placeholderColor);
        field->setInputMode(mode);
        field->setHidden(hidden);
        if (!picture.empty()) field->setBackground(picture);
        field->setTouchable(true);
        return field;
    };
}

struct Kind {
    std::string_view name;
    Make (*read)(LayoutReader &in);
};

constexpr Kind KINDS[] = {
    {"panel", [](LayoutReader &in) { return readBox(in, Flow::Free); }},
    {"node", [](LayoutReader &in) { return readBox(in, Flow::Free); }},
    {"row", [](LayoutReader &in) { return readBox(in, Flow::Row); }},
    {"column", [](LayoutReader &in) { return readBox(in, Flow::Column); }},
    {"grid", [](LayoutReader &in) { return readBox(in, Flow::Grid); }},
    {"text", readText},
    {"button", readButton},
    {"image", readImage},
    {"digits", readDigits},
    {"bar", readBar},
    {"check", readCheck},
    {"list", readList},
    {"scroll", readScroll},
    {"pages", readPages},
    {"rich", readRich},
    {"input", readInput},
};

// ---- what all kinds share

BoxItem readItem(LayoutReader &in, std::string_view kind, Vec2 &position) {
    BoxItem item;
    item.grow = in.number("grow");
    item.collapse = in.flag("collapse");
    item.stretch = in.flag("stretch", kind == "text" && in.flag("wrap") && !in.has("width") && !in.has("size"));
    item.offset = in.pair("offset");
    if (in.has("at")) {
        item.place = BoxItem::Place::Edge;
        item.at = in.edge("at");
    } else if (in.has("pos")) {
        item.place = BoxItem::Place::Own;
        position = in.pair("pos");
    }
    return item;
}

std::function<void(Widget &)> readCommon(LayoutReader &in) {
    std::string name = in.text("name");
    bool visible = in.flag("visible", true), mirrored = in.flag("mirrored"), bright = in.flag("bright", true);
    bool hasTouch = in.has("touchable"), touchable = in.flag("touchable");
    bool hasAnchor = in.has("anchor");
    Vec2 anchor = in.edge("anchor"), scale = in.pair("scale", {1, 1});
    int opacity = in.integer("opacity", 255);
    float rotation = in.number("rotation");
    Color tint = in.color("tint");
    return [=](Widget &widget) {
        widget.setName(name);
        widget.setVisible(visible);
        if (hasTouch) widget.setTouchable(touchable);
        if (hasAnchor) widget.setAnchor(anchor);
        widget.setScale(scale.x, scale.y);
        widget.setOpacity(opacity);
        widget.setRotation(rotation);
        widget.setMirrored(mirrored);
        widget.setTint(tint);
        if (!bright) widget.setBright(false);
    };
}

// Defaults first: those of the type, then of the style, then the node itself. Children are read from the node.
json withStyle(const json &node, const std::string &type, LayoutReader &in) {
    const json &styles = LayoutTheme::get().styles;
    json merged = json::object();
    if (auto found = styles.find(type); found != styles.end()) merged.update(*found);
    if (std::string style = in.text("style"); !style.empty()) {
        auto found = styles.find(type + "." + style);
        if (found == styles.end()) {
            in.mistake("style", "\"" + type + "." + style + "\" is not in styles.json");
        } else {
            merged.update(*found);
        }
    }
    if (node.contains("size")) merged.erase("width"), merged.erase("height");
    for (const auto &[key, value] : node.items()) {
        if (key != "children") merged[key] = value;
    }
    return merged;
}

}  // namespace

Blueprint readBlueprint(const json &raw, const std::string &where, std::vector<std::string> &mistakes, int depth) {
    Blueprint blueprint;
    if (!raw.is_object() || depth > 64) {
        mistakes.push_back(where + ": not a widget");
        return blueprint;
    }
    std::string type = raw.value("type", json("panel")).is_string() ? raw.value("type", "panel") : "";
    std::string name = raw.contains("name") && raw["name"].is_string() ? raw["name"].get<std::string>() : type;
    LayoutReader styleReader(raw, where + ": " + name, mistakes);
    const json node = withStyle(raw, type, styleReader);
    LayoutReader in(node, where + ": " + name, mistakes);

    const Kind *kind = std::find_if(std::begin(KINDS), std::end(KINDS), [&](const Kind &k) { return k.name == type; });
    if (kind == std::end(KINDS)) {
        in.mistake("type", "no such kind: " + type);
        return blueprint;
    }
    blueprint.make = kind->read(in);
    blueprint.item = readItem(in, type, blueprint.position);
    blueprint.common = readCommon(in);
    blueprint.z = in.integer("z");
    blueprint.tag = in.integer("tag", Node::NO_TAG);
    for (const char *known : {"type", "style", "animations", "comment"}) in.take(known);
    in.reportUnknownKeys();
    auto children = raw.find("children");
    if (children == raw.end()) return blueprint;
    if (!children->is_array()) in.mistake("children", "not a list");
    for (const json &child : *children) {
        Blueprint made = readBlueprint(child, where, mistakes, depth + 1);
        if (made.make) blueprint.children.push_back(std::move(made));
    }
    return blueprint;
}

}  // namespace engine
