// Every picture by name: from a file, from a frame of a loaded sheet, or painted.
//
// A leading "#" names a sheet frame; any other name is a file below the resource roots. What neither a file nor a
// sheet has is asked of the painter, so "no such frame" means that the painter's catalogue has none either.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Owner.h"
#include "engine/core/Types.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"

namespace engine {

class Files;
class MainQueue;
class Renderer;

enum class PictureSource : uint8_t { File = 0, Frame = 1 };

class Pictures {
public:
    Pictures(Renderer &renderer, const Files &files, std::shared_ptr<const Painter> painter, MainQueue &queue);
    ~Pictures();

    // Null and one log line for a name that nothing gives.
    Picture get(std::string_view name, PictureSource source = PictureSource::File);
    bool exists(std::string_view name, PictureSource source = PictureSource::File) const;
    float frameSeconds(std::string_view name) const;  // how long a painted frame of an animation stands

    // Nothing when it would have to be read or painted first. Frames of loaded sheets are always at hand.
    std::optional<Picture> atHand(std::string_view name, PictureSource source = PictureSource::File) const;

    // The pixels of a file or a painting, for art that is put together from others. Any thread; nothing is kept.
    struct Pixels {
        Image image;
        PictureInfo info;
    };
    Pixels pixels(const std::string &name, float pixelsPerPoint) const;

    // A sheet is a JSON file beside its picture: {"picture": "x.png", "frames": {"name.png": [x, y, w, h], ...}}.
    // One that does not exist counts as loaded, and its frames are painted. Loading twice is harmless. False when the
    // file is damaged.
    bool loadSheet(const std::string &path);

    // Reads or paints on a worker; `done` comes between frames, once per call, on failure too. Without a window all is
    // loaded at once, so that a test or a tour takes the same number of frames each time.
    void loadAsync(const std::string &path, std::function<void(bool ok)> done, Owner owner = {});
    void loadInBackground(bool background);

    // Drops the cache's own reference to a picture or a sheet; what is on screen stays. Pictures that nobody uses go
    // by themselves when there are many.
    void release(const std::string &path);
    void releaseUnused();

    // Grows when painted pictures are made anew for another output scale: holders fetch theirs again.
    uint32_t generation() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

// Releases a list of pictures and sheets when it goes: a window's own art.
class PictureScope {
public:
    explicit PictureScope(Pictures &pictures) : pictures_(pictures) {}
    ~PictureScope() {
        for (const std::string &path : paths_) pictures_.release(path);
    }
    PictureScope(const PictureScope &) = delete;
    PictureScope &operator=(const PictureScope &) = delete;
    void add(std::string path) { paths_.push_back(std::move(path)); }

private:
    Pictures &pictures_;
    std::vector<std::string> paths_;
};

}  // namespace engine
