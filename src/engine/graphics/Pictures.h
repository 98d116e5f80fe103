// Every picture by name: from a file, from a frame of a loaded sheet, or painted.
//
// A leading "#" names a sheet frame; any other name is a file below the resource roots. What neither a file nor a
// sheet has is asked of the painter, so "no such frame" means that the painter's catalogue has none either.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Texture.h"

namespace engine {

class Files;
class Painter;
class Renderer;

enum class PictureSource : uint8_t { File = 0, Frame = 1 };

class Pictures {
public:
    // Runs a function on the main thread, between frames. Called from any thread.
    using Post = std::function<void(std::function<void()>)>;

    Pictures(Renderer &renderer, const Files &files, std::shared_ptr<const Painter> painter, Post post);
    ~Pictures();

    // Null and one log line for a name that nothing gives.
    Picture get(std::string_view name, PictureSource source = PictureSource::File);
    bool exists(std::string_view name, PictureSource source = PictureSource::File) const;
    Picture grey(const Picture &picture);  // the same without colour; made once

    // A sheet is a JSON file beside its picture: {"picture": "x.png", "frames": {"name.png": [x, y, w, h], ...}}.
    // One that does not exist counts as loaded, and its frames are painted. Loading twice is harmless.
    bool loadSheet(const std::string &path);
    void releaseSheet(const std::string &path);

    // Reads and decodes on a worker; `done` comes between frames, once per call, on failure too.
    void loadAsync(const std::string &path, std::function<void(bool ok)> done);

    // Drops the cache's own reference; what is on screen stays.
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
    ~PictureScope();
    PictureScope(const PictureScope &) = delete;
    void add(std::string path) { paths_.push_back(std::move(path)); }

private:
    Pictures &pictures_;
    std::vector<std::string> paths_;
};

}  // namespace engine
