/*
 * Finds the folder with the game's resources and the one for its own data, and locks a folder
 * against a second program for as long as a FolderLock lives.
 */
#include "engine/core/Folders.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <stdexcept>

namespace fs = std::filesystem;

namespace engine {

fs::path resourceFolder() {
    std::error_code ignored;
    auto holdsResources = [&](const fs::path &folder) { return fs::exists(folder / "res/theme.json", ignored); };
    if (holdsResources(".")) return "res";
    // For /opt/game/bin/run this asks /opt/game/bin, /opt/game, /opt and /, where no relative part
    // is left. If the link can't be read, the path is empty and the loop doesn't start.
    for (fs::path folder = fs::read_symlink("/proc/self/exe", ignored); folder.has_relative_path();) {
        folder = folder.parent_path();
        if (holdsResources(folder)) return folder / "res";
    }
    throw std::runtime_error("the folder \"res\" is neither here nor beside the program");
}

fs::path userFolder(const std::string &program) {
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    // A variable that is set but empty counts as missing.
    fs::path all = data && *data ? fs::path(data) : fs::path(home && *home ? home : ".") / ".local/share";
    std::error_code ignored;
    fs::permissions(all / program, fs::perms::owner_all, ignored);  // old ones could be read by everybody
    return all / program;
}

// A folder that can't be written to has nothing to lose.
FolderLock::FolderLock(const fs::path &folder) {
    std::error_code ignored;
    fs::create_directories(folder, ignored);
    file_ = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // Only EWOULDBLOCK means that another one holds the lock; after any other failure the program
    // goes on without it.
    if (file_ < 0 || flock(file_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(file_);
    throw std::runtime_error("another one is using " + folder.string() + "; --data names another folder");
}

FolderLock::~FolderLock() {
    // Closing gives up the lock, while the file itself stays.
    if (file_ >= 0) close(file_);
}

}  // namespace engine
