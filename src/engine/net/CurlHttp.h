// Real requests, on one thread of their own that starts with the first of them.
#pragma once

#include <memory>

#include "engine/core/MainQueue.h"
#include "engine/net/Http.h"

namespace engine {

struct HttpLimits {
    long timeoutMs = 15'000;
    size_t bodyBytes = 1 << 20;
    std::string authority = {};  // the only certificate that is trusted, as PEM; "": those of the system
};

// Only http and https, also after redirects, and never from https to http. A status outside 200 to 299, a body that is
// too large and an answer that takes too long are failures.
class CurlHttp : public Http {
public:
    explicit CurlHttp(MainQueue &answers, HttpLimits limits = {});
    ~CurlHttp() override;

    void get(const std::string &url, Callback done, Owner owner = {}) override;
    bool isBusy() const override;

private:
    class Worker;

    MainQueue &answers_;
    HttpLimits limits_;
    std::unique_ptr<Worker> worker_;
};

}  // namespace engine
