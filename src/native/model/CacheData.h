// Loads pictures ahead of their use and gives their memory back: a thin layer over the engine's pictures. What is on
// the screen stays there whatever is released here.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class CacheData {
public:
    static CacheData &getInstance();

    // Calls back exactly once for each call, between two frames, also when there is no such picture.
    void AsyncLoadData(const std::string &path, std::function<void()> loaded);
    void registerFunc(int) { waiting_ = std::make_shared<int>(); }  // drops all calls back

    void AsyncRemoveData(const std::string &path);
    void setCacheDataLoaded(const std::string &, bool) {}  // pictures know this themselves

    // Drops the ground pictures that lie more than two blocks away.
    void releaseMapData(const std::string &mapId, int row, int column);
    void releaseCacheDataFT();   // at a map change
    void releaseCacheDataAll();  // when the character is left

private:
    std::shared_ptr<int> waiting_ = std::make_shared<int>();  // owns the calls back
};
