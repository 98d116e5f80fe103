// What the client keeps on the device between two starts: settings, the login history, each character's own flags.
#pragma once

#include <filesystem>

#include "engine/storage/Storage.h"

namespace resmng {

// Kept in memory until a file is opened.
engine::Storage &localStorage();
void openLocalStorage(const std::filesystem::path &file);
void closeLocalStorage();

}  // namespace resmng
