/*
 * Answers GET requests on the loopback address from the WebAnswers rows. The listening thread
 * hands each connection to Threads, whose detached thread runs the handler; that calls answer,
 * which holds the game's turn only while a row is at work and waits out delays afterwards. Visits
 * counts the threads and carries the news of the end to them. The destructor raises `ending`,
 * stops the listener and then waits for handlers that still use the service.
 */
#include "localserver/WebService.h"

#include <httplib.h>

#include <condition_variable>
#include <functional>
#include <shared_mutex>
#include <stdexcept>

#include "engine/core/Decimal.h"
#include "localserver/Game.h"

namespace localserver {

using engine::Json;

namespace {

// An hour in truth; the end of the service cuts it short.
constexpr int FOR_EVER = 3'600'000;  // milliseconds
}  // namespace

// What the threads of the requests share. They outlive the service when somebody never ends his request.
struct WebService::Visits {
    static constexpr int MOST = 500;

    // Guards `running` and `ending`; whoever alters one in a way that frees a waiter notifies
    // `change`.
    std::mutex mutex;
    std::condition_variable change;
    int running = 0;
    bool ending = false;
    std::shared_mutex answering;  // held while a request looks at the service

    bool isEnding() {
        std::lock_guard lock(mutex);
        return ending;
    }
};

// Each request has a thread of its own, so that whoever sends only half of one holds up neither the others nor the end.
class WebService::Threads : public httplib::TaskQueue {
public:
    Threads(std::shared_ptr<httplib::Server> server, std::shared_ptr<Visits> visits)
        : server_(std::move(server)), visits_(std::move(visits)) {}

    void enqueue(std::function<void()> answer) override {
        std::unique_lock lock(visits_->mutex);
        // At MOST the listening thread itself waits here, and further connections with it.
        // `ending` lets it through, or the destructor would never get past its join.
        visits_->change.wait(lock, [this] { return visits_->running < Visits::MOST || visits_->ending; });
        ++visits_->running;
        // Takes shared pointers and not `this`, as the thread may outlive both this queue and the
        // service.
        std::thread([server = server_, visits = visits_, answer = std::move(answer)] {
            answer();
            std::lock_guard lock(visits->mutex);
            --visits->running;
            // Threads in enqueue and in wait share this condition, so waking just one could wake
            // the wrong one.
            visits->change.notify_all();
        }).detach();
    }
    // Nothing to join: the threads are detached, and the destructor of the service waits through
    // `answering`.
    void shutdown() override {}

private:
    std::shared_ptr<httplib::Server> server_;
    std::shared_ptr<Visits> visits_;
};

namespace {

// A port in use is refused. The library would share it, and each request would reach either server.
void ownPort(socket_t socket) {
    int on = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
}

// Drops the key at every depth: {"a":1,"b":[{"a":2}]} without "a" is {"b":[{}]}.
Json without(const Json &json, const std::string &key) {
    if (json.isArray()) {
        std::vector<Json> items;
        for (const Json &item : json.items()) items.push_back(without(item, key));
        return Json::array(items);
    }
    if (!json.isObject()) return json;
    std::vector<std::pair<std::string, Json>> entries;
    for (const auto &entry : json.entries())
        if (entry.first != key) entries.emplace_back(entry.first, without(entry.second, key));
    return Json::object(entries);
}

}  // namespace

std::string Query::text(const std::string &key) const {
    auto found = values_.find(key);
    return found == values_.end() ? "" : found->second;
}

int Query::number(const std::string &key) const {
    return numberAt({text(key)}, 0);
}

WebService::WebService(Game &game, std::mutex &turn, int port)
    : game_(game), turn_(turn), visits_(std::make_shared<Visits>()), server_(std::make_shared<httplib::Server>()) {
    server_->Get(".*", [this, visits = visits_](const httplib::Request &request, httplib::Response &response) {
        // Shared, so that requests run side by side; the destructor asks for it alone.
        std::shared_lock lock(visits->answering);
        // Must follow the lock: who gets it after the destructor finds `ending` set and leaves
        // before touching `this`, which may be gone.
        if (visits->isEnding()) return;
        std::map<std::string, std::string> values(request.params.begin(), request.params.end());
        response.set_content(answer(request.path, std::move(values)), "application/json");
    });
    server_->new_task_queue = [this] { return new Threads(server_, visits_); };
    server_->set_socket_options(ownPort);
    // One request for each connection, so a thread is never kept by a client that stays connected
    // for more.
    server_->set_keep_alive_max_count(1);
    port_ = port ? (server_->bind_to_port("127.0.0.1", port) ? port : -1) : server_->bind_to_any_port("127.0.0.1");
    if (port_ < 0) throw std::runtime_error("port " + std::to_string(port) + " is taken");
    // The constructor returns only once the server runs, so that stop() can't come before the
    // listening that it has to end.
    thread_ = std::thread([this] { server_->listen_after_bind(); });
    while (!server_->is_running()) std::this_thread::yield();
}

WebService::~WebService() {
    {
        std::lock_guard lock(visits_->mutex);
        visits_->ending = true;
    }
    visits_->change.notify_all();
    server_->stop();
    thread_.join();
    // Waits until the last handler has let go of the service. A request still half sent has not
    // reached the handler and holds up nothing.
    std::unique_lock lastAnswers(visits_->answering);
}

std::string WebService::answer(const std::string &path, std::map<std::string, std::string> values) {
    // Overwrites a "port" that the asker has sent.
    values["port"] = std::to_string(port_);
    Trouble trouble;
    Json answer;
    {
        std::lock_guard lock(turn_);
        // A copy, since it is read below when the turn has been given back.
        trouble = game_.trouble;
        const WebAnswer *row = WebAnswers::find([&path](const WebAnswer &row) { return row.path == path; });
        if (row && !trouble.webSilent) answer = row->answer(game_, Query(std::move(values)));
    }
    // Outside the turn, so that a slow answer doesn't halt the game.
    wait(trouble.webSilent ? FOR_EVER : trouble.webDelay);
    if (trouble.webGarbage) return "<html>502 Bad Gateway</html>";
    // A bare value goes out as its plain text, not encoded as JSON.
    if (answer.exists() && !answer.isObject() && !answer.isArray()) return answer.text();
    return trouble.webMissing.empty() ? answer.encode() : without(answer, trouble.webMissing).encode();
}

void WebService::wait(int milliseconds) {
    std::unique_lock lock(visits_->mutex);
    visits_->change.wait_for(lock, std::chrono::milliseconds(milliseconds), [this] { return visits_->ending; });
}

}  // namespace localserver
