// Paints pictures by name into one PNG, to be looked at: paint_sheet OUT.png [--scale N] [--width POINTS]
// [--bare] [--trim] [--size WxH] NAME... A name ending in "*" stands for all rows of the art tables that begin so;
// names joined by "+" are drawn over one another, foot on foot.
#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "engine/core/Files.h"
#include "engine/paint/PaintCanvas.h"
#include "engine/paint/PaintedArt.h"

using namespace engine;

namespace {

struct Options {
    std::string out;
    float scale = 1, width = 1280;
    bool labels = true, trim = false;  // without the empty space round a picture
    Size stretch;                      // as a widget of this size would show it
    std::vector<std::string> names;
};

// The first word that is no option names the output, even if it ends in a star; later ones are
// pictures.
Options readOptions(int count, char **arguments, const PaintedArt &art) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string word = arguments[i];
        // Empty rather than null after the last word, so the number readers below always get a
        // string.
        const char *next = i + 1 < count ? arguments[i + 1] : "";
        if (word == "--scale")
            options.scale = float(std::atof(next)), ++i;
        else if (word == "--width")
            options.width = float(std::atof(next)), ++i;
        else if (word == "--size")
            std::sscanf(next, "%fx%f", &options.stretch.width, &options.stretch.height), ++i;
        else if (word == "--bare")
            options.labels = false;
        else if (word == "--trim")
            options.trim = true;
        else if (options.out.empty())
            options.out = word;
        else if (word.ends_with('*')) {
            // Only a star at the end counts, and a star alone takes every sample, since each name
            // begins with nothing.
            for (const std::string &name : art.samples())
                if (name.starts_with(word.substr(0, word.size() - 1))) options.names.push_back(name);
        } else
            options.names.push_back(word);
    }
    return options;
}

// What is painted on, in points at scale 1.
Rect paintedPart(const Image &image) {
    // Starts inside out, so that the first painted pixel sets all four edges. Right and bottom lie
    // one past the last pixel: paint from x 3 to 7 gives left 3, right 8 and width 5. If nothing
    // is painted, right stays 0 and the result is empty.
    int left = image.width, top = image.height, right = 0, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            // The top byte is the opacity; even the faintest pixel counts as painted.
            if (image.at(x, y) >> 24 == 0) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    }
    return right > left ? Rect{float(left), float(top), float(right - left), float(bottom - top)} : Rect{};
}

// A negative size gives an empty image, but the part itself must lie within the image, as nothing
// here checks that.
Image part(const Image &image, int x, int y, int width, int height) {
    Image cut(std::max(0, width), std::max(0, height));
    for (int row = 0; row < cut.height; ++row)
        for (int column = 0; column < cut.width; ++column) cut.at(column, row) = image.at(x + column, y + row);
    return cut;
}

// Draws the picture in nine parts: corners keep their size, edges stretch one way and the middle
// both ways.
void drawSliced(PaintCanvas &canvas, const Image &image, const PictureInfo &info, const Rect &target) {
    // The borders are in the order left, right, top, bottom; with none given, each third of the
    // picture is a part.
    std::array<float, 4> b = info.borders;
    if (b == std::array<float, 4>{})
        b = {info.size.width / 3, info.size.width / 3, info.size.height / 3, info.size.height / 3};
    float from[2][4] = {{0, b[0], info.size.width - b[1], info.size.width},
                        {0, b[2], info.size.height - b[3], info.size.height}};
    // With borders of 10, a picture 30 wide on a target 100 wide has its cuts at 0, 10, 20, 30 and
    // puts them at 0, 10, 90, 100, so the middle grows from 10 to 80.
    float to[2][4] = {{0, b[0], target.width - b[1], target.width}, {0, b[2], target.height - b[3], target.height}};
    float scale = float(image.width) / info.size.width;
    // Rounds the cuts, not the widths, so neighbouring parts share an edge with no gap or overlap
    // in the source.
    auto pixel = [&](float points) { return int(std::lround(points * scale)); };
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            int x = pixel(from[0][column]), y = pixel(from[1][row]);
            Image cut = part(image, x, y, pixel(from[0][column + 1]) - x, pixel(from[1][row + 1]) - y);
            canvas.picture(cut, {target.x + to[0][column], target.y + to[1][row], to[0][column + 1] - to[0][column],
                                 to[1][row + 1] - to[1][row]});
        }
    }
}

}  // namespace

int main(int count, char **arguments) {
    Files files("/tmp");
    files.addSearchPath("res");
    PaintedArt art(files);
    Options options = readOptions(count, arguments, art);

    struct Layer {
        std::string name;
        PictureInfo info;
    };
    // One place on the sheet, with all layers of a name joined by "+".
    struct Cell {
        std::vector<Layer> layers;
        Size size;
        Vec2 at, foot;  // the foot from the upper left corner
    };
    std::vector<Cell> cells;
    // x and y are where the next cell goes; rowHeight is the tallest cell of the current row so
    // far.
    float gap = options.labels ? 16 : 8, x = gap, y = gap, rowHeight = 0, label = options.labels ? 14 : 0;
    for (const std::string &names : options.names) {
        Cell cell;
        // How far the layers reach from their common foot to each side, which is what lets
        // pictures of different sizes share a cell.
        float left = 0, right = 0, above = 0, below = 0;
        for (size_t begin = 0, end; begin <= names.size(); begin = end + 1) {
            // Without a further "+" the end is that of the whole string, and begin then passes it,
            // which ends the loop.
            end = std::min(names.find('+', begin), names.size());
            std::string name = names.substr(begin, end - begin);
            auto info = art.find(name);
            if (!info) {
                std::printf("no picture: %s\n", name.c_str());
                // Only this layer is dropped; the others of the cell are still drawn.
                continue;
            }
            cell.layers.push_back({name, *info});
            Rect seen{0, 0, info->size.width, info->size.height};
            // Painted at scale 1, so that the pixels found can be used as points.
            if (options.trim) seen = paintedPart(art.paint(name, 1));
            // The foot is measured from the bottom but rows from the top: at a height of 40 and a
            // foot of 5 the ground is at 35.
            float ground = info->size.height - info->foot.y;
            left = std::max(left, info->foot.x - seen.x), right = std::max(right, seen.x + seen.width - info->foot.x);
            below = std::max(below, seen.y + seen.height - ground), above = std::max(above, ground - seen.y);
        }
        if (cell.layers.empty()) continue;
        cell.size = options.stretch.width > 0 ? options.stretch : Size{left + right, above + below};
        cell.foot = {left, above};
        // Starts a new row when the cell would pass the right edge. The first of a row stays even
        // if it is too wide, or an empty row would come before it.
        if (x > gap && x + cell.size.width > options.width) x = gap, y += rowHeight + gap + label, rowHeight = 0;
        cell.at = {x, y};
        // A narrow picture still takes 70 points if there are labels, which leaves room for its
        // name.
        x += std::max(cell.size.width, options.labels ? 70.f : 0.f) + gap;
        rowHeight = std::max(rowHeight, cell.size.height);
        cells.push_back(std::move(cell));
    }

    // Made only now, since the height is known once all cells have their places.
    PaintCanvas sheet({options.width, y + rowHeight + gap + label}, options.scale);
    sheet.fill(PaintPath::rect(sheet.box()), Color::rgb(0x54605a));
    double total = 0;
    for (const Cell &cell : cells) {
        for (const Layer &layer : cell.layers) {
            // Times the painting alone, without slicing or drawing onto the sheet, and reports
            // what takes more than 8 ms.
            auto start = std::chrono::steady_clock::now();
            Image image = art.paint(layer.name, options.scale);
            double spent = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
            total += spent;
            if (spent > 8) std::printf("%6.1f ms  %s\n", spent, layer.name.c_str());
            Size size = layer.info.size;
            // Puts the layer's foot on the cell's. A trimmed picture is still drawn whole; its
            // empty border just reaches into the gap around the cell.
            Vec2 corner = cell.at + cell.foot - Vec2{layer.info.foot.x, size.height - layer.info.foot.y};
            // Stretched layers all fill the same box, so their feet play no part.
            if (options.stretch.width > 0)
                drawSliced(sheet, image, layer.info, {cell.at.x, cell.at.y, cell.size.width, cell.size.height});
            else
                sheet.picture(image, {corner.x, corner.y, size.width, size.height});
        }
        if (!options.labels) continue;
        TextLook look{.font = "DejaVu Sans", .size = 9, .bold = false};
        // Joined layers are labelled with the name of the last one only.
        sheet.textAt(cell.layers.back().name, {cell.at.x, cell.at.y + cell.size.height + 11}, look);
    }
    // Counts cells, not layers, so joined names are one picture with their times added up. The 1
    // avoids dividing by zero when nothing was found.
    std::printf("%zu pictures, %.2f ms each\n", cells.size(), total / double(std::max<size_t>(1, cells.size())));
    // The exit status tells a script whether the sheet was written; names that were not found
    // don't change it.
    return sheet.finish().savePng(options.out) ? 0 : 1;
}
