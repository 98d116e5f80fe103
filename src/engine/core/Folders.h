// The folders of a program on this machine.
#pragma once

#include <filesystem>
#include <string>

namespace engine {

// "res" in the working folder, or else in the program's own or one above it. Throws when there is none.
std::filesystem::path resourceFolder();

std::filesystem::path userFolder(const std::string &program);  // for what it writes

// While it lives, no other program gets one for the same folder: two that write the same files lose each other's work.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path &folder);  // throws when another one has it
    ~FolderLock();
    FolderLock(const FolderLock &) = delete;

private:
    int file_;
};

}  // namespace engine
