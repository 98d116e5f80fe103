// Whom an answer is for. Without an owner an answer always arrives; with one it is dropped once the owner is gone.
#pragma once

#include <memory>
#include <type_traits>

namespace engine {

class Owner {
public:
    Owner() = default;  // nobody
    template <class T>
    Owner(const std::shared_ptr<T> &owner) : owner_(owner), named_(true) {}
    template <class T>
    Owner(const std::weak_ptr<T> &owner) : owner_(owner), named_(true) {}

    bool gone() const { return named_ && owner_.expired(); }
    // Keeps the owner alive while its answer is delivered.
    std::shared_ptr<const void> hold() const { return owner_.lock(); }

private:
    std::weak_ptr<const void> owner_;
    bool named_ = false;
};

}  // namespace engine
