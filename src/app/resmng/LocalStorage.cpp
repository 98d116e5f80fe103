/*
 * Holds the one storage of the process, made in memory on first use. Opening a file replaces it,
 * so earlier values are not carried over and references from localStorage() dangle.
 */
#include "app/resmng/LocalStorage.h"

namespace resmng {

namespace {
std::unique_ptr<engine::Storage> storage;
}

engine::Storage &localStorage() {
    if (!storage) storage = std::make_unique<engine::Storage>();
    return *storage;
}

void openLocalStorage(const std::filesystem::path &file) {
    closeLocalStorage();
    std::error_code failed;  // the storage tells when it can't write
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), failed);
    storage = std::make_unique<engine::Storage>(file);
}

void closeLocalStorage() {
    storage = nullptr;
}

}  // namespace resmng
