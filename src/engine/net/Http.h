// Asks web services. Answers come later, on the main thread.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Owner.h"

namespace engine {

// The body of a completed request, which may be empty; nothing when the request failed.
using HttpAnswer = std::optional<std::string>;

class Http {
public:
    using Callback = std::function<void(const HttpAnswer &)>;

    virtual ~Http() = default;

    // Any number at a time. Asking again with the same arguments is a new request.
    virtual void get(const std::string &url, Callback done, Owner owner = {}) = 0;
    virtual bool isBusy() const { return false; }  // an answer is still to come
};

// For the values of a query: every byte but letters, digits and "-._~" as "%XX".
std::string percentEncoded(std::string_view text);

}  // namespace engine
