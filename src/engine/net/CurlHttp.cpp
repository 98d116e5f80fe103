/*
 * Runs GET requests through one libcurl multi handle on a worker thread. A request is queued under
 * a mutex, picked up by the worker's loop and kept in a map for as long as its transfer lives.
 * When the transfer ends, the callback and its answer are posted to the queue given at
 * construction. Closing the worker drops the transfers still open without calling their callbacks.
 */
#include "engine/net/CurlHttp.h"

#include <curl/curl.h>
#include <strings.h>

#include <atomic>
#include <map>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"

namespace engine {

namespace {

struct Request {
    std::string url;
    Http::Callback done;
    Owner owner;
    HttpLimits limits;
    std::string body;
};

size_t receive(char *data, size_t size, size_t count, void *context) {
    auto &request = *static_cast<Request *>(context);
    // Returning fewer bytes than were offered makes curl fail the transfer with a write error, so
    // finish posts an empty answer and not a truncated body.
    if (request.body.size() + size * count > request.limits.bodyBytes) return 0;  // ends the transfer
    request.body.append(data, size * count);
    return size * count;
}

// Without the query, which may hold an account.
std::string addressForLog(const std::string &url) {
    return url.substr(0, url.find_first_of("?#&=;"));
}

// The environment may name a proxy; this machine itself is never asked through one.
const std::string &hostsWithoutProxy() {
    static const std::string HOSTS = [] {
        const char *others = std::getenv("no_proxy");
        return std::string("localhost,127.0.0.1,") + (others ? others : "");
    }();
    return HOSTS;
}

CURL *makeTransfer(Request &request) {
    CURL *transfer = curl_easy_init();
    curl_easy_setopt(transfer, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(transfer, CURLOPT_PRIVATE, &request);
    curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &request);
    curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, "http,https");
    bool plain = strncasecmp(request.url.c_str(), "http:", 5) == 0;  // what began encrypted stays so
    curl_easy_setopt(transfer, CURLOPT_REDIR_PROTOCOLS_STR, plain ? "http,https" : "https");
    curl_easy_setopt(transfer, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(transfer, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(transfer, CURLOPT_TIMEOUT_MS, request.limits.timeoutMs);
    curl_easy_setopt(transfer, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(transfer, CURLOPT_NOPROXY, hostsWithoutProxy().c_str());
    // Keeps libcurl from using signals for its timeouts, which do not mix with several threads.
    curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(transfer, CURLOPT_QUICK_EXIT, 1L);  // a slow name look-up must not hold up the others
    if (std::string &authority = request.limits.authority; !authority.empty()) {
        // The blob is copied by curl, so the local struct may go. Clearing the path below keeps
        // certificates from a system directory from being accepted as well.
        curl_blob certificate{authority.data(), authority.size(), CURL_BLOB_COPY};
        curl_easy_setopt(transfer, CURLOPT_CAINFO_BLOB, &certificate);
        curl_easy_setopt(transfer, CURLOPT_CAPATH, nullptr);
    }
    return transfer;
}

}  // namespace

// The thread that moves the bytes of all requests.
class CurlHttp::Worker {
public:
    explicit Worker(MainQueue &answers) : answers_(answers), thread_([this] { run(); }) {}

    // The flag is set under the lock and the poll is woken, so the join waits for the current
    // round of the loop and not for the open transfers.
    ~Worker() {
        tell([this] { stopping_ = true; });
        thread_.join();
    }

    bool isBusy() const { return unanswered_ > 0; }

    void add(std::unique_ptr<Request> request) {
        // Counted before the hand-over, so the worker cannot count the request down first and
        // isBusy is true as soon as add returns.
        ++unanswered_;
        tell([&] { added_.push_back(std::move(request)); });
    }

private:
    template <class Change>
    void tell(Change change) {
        // Changes the shared state and wakes the worker. Before setUp has published multi_ no
        // wake-up is needed, since the loop looks at the queue after setUp anyway.
        std::lock_guard lock(mutex_);
        change();
        if (multi_) curl_multi_wakeup(multi_);
    }

    void run() {
        setUp();
        while (startAdded()) {
            int running = 0;
            curl_multi_perform(multi_, &running);
            int left = 0;
            // Both values are read from the message before finish runs. That matters because
            // finish removes the handle, after which curl no longer keeps the message valid.
            while (CURLMsg *message = curl_multi_info_read(multi_, &left))
                if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
            // Sleeps until a socket or a curl timer needs attention, or tell wakes it. A wake-up
            // sent between startAdded and this call is not lost: it makes the poll return at once.
            curl_multi_poll(multi_, nullptr, 0, 60'000, nullptr);
        }
        while (!transfers_.empty()) drop(transfers_.begin()->first);
        curl_multi_cleanup(multi_);
    }

    // Here and not in the constructor: the libraries take some milliseconds to start.
    void setUp() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        CURLM *multi = curl_multi_init();
        curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, 6L);  // further requests wait their turn
        // The lock is for tell, which reads multi_ on other threads. The worker itself reads it
        // without locking, being the only one to write it.
        std::lock_guard lock(mutex_);
        multi_ = multi;
    }

    bool startAdded() {
        std::vector<std::unique_ptr<Request>> added;
        {
            // The queue is swapped out under the lock, so callers of add do not wait while
            // transfers are set up.
            std::lock_guard lock(mutex_);
            if (stopping_) return false;
            added.swap(added_);
        }
        for (auto &request : added) {
            CURL *transfer = makeTransfer(*request);
            // Moving the pointer leaves the Request where it is, so the addresses that
            // makeTransfer gave to curl stay valid.
            transfers_[transfer] = std::move(request);
            curl_multi_add_handle(multi_, transfer);
        }
        return true;
    }

    void finish(CURL *transfer, CURLcode code) {
        long status = 0;
        curl_easy_getinfo(transfer, CURLINFO_RESPONSE_CODE, &status);
        auto request = drop(transfer);
        bool completed = code == CURLE_OK && status >= 200 && status <= 299;
        logInfo("GET %s %s (%ld %s)", addressForLog(request->url).c_str(), completed ? "completed" : "failed", status,
                curl_easy_strerror(code));
        HttpAnswer answer;
        if (completed) answer = std::move(request->body);
        // Posted before the count goes down, so isBusy does not turn false while the answer has
        // yet to reach the queue.
        answers_.post([done = std::move(request->done), answer = std::move(answer)] { done(answer); },
                      std::move(request->owner));
        --unanswered_;
    }

    // Ends a transfer and hands its request back. The order is libcurl's rule: the handle leaves
    // the multi handle before it is cleaned up, and the request outlives both steps because curl
    // points into it.
    std::unique_ptr<Request> drop(CURL *transfer) {
        auto request = std::move(transfers_.extract(transfer).mapped());
        curl_multi_remove_handle(multi_, transfer);
        curl_easy_cleanup(transfer);
        return request;
    }

    MainQueue &answers_;
    // Used on the worker thread alone, hence outside the mutex.
    std::map<CURL *, std::unique_ptr<Request>> transfers_;
    std::atomic<int> unanswered_ = 0;

    std::mutex mutex_;  // guards the three below
    CURLM *multi_ = nullptr;
    std::vector<std::unique_ptr<Request>> added_;
    bool stopping_ = false;

    // Declared last, because the thread starts running at once and uses the members above.
    std::thread thread_;
};

CurlHttp::CurlHttp(MainQueue &answers, HttpLimits limits) : answers_(answers), limits_(limits) {}
CurlHttp::~CurlHttp() = default;

void CurlHttp::get(const std::string &url, Callback done, Owner owner) {
    if (!worker_) worker_ = std::make_unique<Worker>(answers_);
    auto request = std::make_unique<Request>();
    request->url = url;
    request->done = std::move(done);
    request->owner = std::move(owner);
    // Each request carries its own copy, so the worker reads the limits without sharing them with
    // this object.
    request->limits = limits_;
    worker_->add(std::move(request));
}

bool CurlHttp::isBusy() const {
    return worker_ && worker_->isBusy();
}

}  // namespace engine
