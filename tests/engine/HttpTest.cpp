/*
 * Runs CurlHttp against small servers on the local machine, one plain and one encrypted. Answers
 * arrive through the MainQueue, so a callback runs when the test drains the queue. The method ask
 * turns this into a plain call: it sends, drains until the callback has set its flag, and returns
 * the answer, which is std::nullopt for a failure. Log lines are collected on the way to check
 * what they reveal.
 */
#include <gtest/gtest.h>
#include <httplib.h>
#include <openssl/pem.h>

#include <thread>

#include "engine/core/Log.h"
#include "engine/net/CurlHttp.h"

using namespace engine;

namespace {

// For 127.0.0.1, signed by itself.
struct Certificate {
    // Issuer and subject are the same name, and the certificate is signed with its own key. The
    // signature covers the other fields, so it has to come last. Beginning a day ago leaves room
    // for a clock that is slightly off.
    Certificate() {
        constexpr long DAY = 24 * 3600;
        X509_NAME *name = X509_get_subject_name(x509.get());
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t *>("127.0.0.1"), -1, -1, 0);
        X509_set_issuer_name(x509.get(), name);
        X509_gmtime_adj(X509_getm_notBefore(x509.get()), -DAY);
        X509_gmtime_adj(X509_getm_notAfter(x509.get()), DAY);
        X509_set_pubkey(x509.get(), key.get());
        X509_sign(x509.get(), key.get(), EVP_sha256());
    }

    std::string pem() const {
        std::unique_ptr<BIO, decltype(&BIO_free)> out{BIO_new(BIO_s_mem()), BIO_free};
        PEM_write_bio_X509(out.get(), x509.get());
        char *text = nullptr;
        long length = BIO_get_mem_data(out.get(), &text);
        // The memory belongs to the BIO and does not end in a null byte, so the text is copied by
        // length before the BIO is freed.
        return {text, size_t(length)};
    }

    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key{EVP_EC_gen("P-256"), EVP_PKEY_free};
    std::unique_ptr<X509, decltype(&X509_free)> x509{X509_new(), X509_free};
};

// Serves on a thread of its own for as long as the object lives. Server is httplib's plain or
// encrypted class, and the credentials are passed on to its constructor.
template <class Server>
struct LocalServer {
    template <class... Credentials>
    explicit LocalServer(Credentials... credentials) : server(credentials...) {
        server.Get("/echo", [](auto &request, auto &response) {
            response.set_content(request.get_param_value("text"), "text/plain");
        });
        server.Get("/empty", [](auto &, auto &response) { response.status = 204; });
        server.Get("/size", [](auto &request, auto &response) {
            response.set_content(std::string(std::stoul(request.get_param_value("bytes")), 'x'), "text/plain");
        });
        server.Get("/slow", [](auto &, auto &response) {
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            response.set_content("late", "text/plain");
        });
        server.Get("/redirect",
                   [](auto &request, auto &response) { response.set_redirect(request.get_param_value("to")); });
        // Binding happens here and not on the thread, so the port is known when the constructor
        // ends. The system picks a free one.
        port = server.bind_to_any_port("127.0.0.1");
        // The constructor then waits until the server runs, so that a test neither asks nor stops
        // it too early.
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~LocalServer() {
        // Ends the listening, which lets the thread finish; a thread destroyed without join would
        // terminate the program.
        server.stop();
        thread.join();
    }

    Server server;
    int port = 0;
    std::thread thread;
};

class HttpTest : public testing::Test {
protected:
    HttpTest() {
        oldSink = setLogSink([this](LogLevel, const std::string &line) { log += line + "\n"; });
    }
    ~HttpTest() override { setLogSink(oldSink); }

    std::string address(const std::string &path) { return "http://127.0.0.1:" + std::to_string(local.port) + path; }

    // Takes the flag by reference, because a callback changes it during drain. Callbacks run on
    // this thread, so a plain bool will do. It gives up after 5000 rounds of at least 1 ms.
    void waitFor(const bool &done) {
        for (int i = 0; i < 5000 && !done; ++i) {
            queue.drain();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(done);
    }

    HttpAnswer ask(Http &http, const std::string &url) {
        HttpAnswer answer;
        bool done = false;
        http.get(url, [&](const HttpAnswer &given) {
            answer = given;
            done = true;
        });
        waitFor(done);
        return answer;
    }

    LocalServer<httplib::Server> local;
    MainQueue queue;
    // Declared after the queue it answers through, so it is destroyed first. The limit of 1000
    // bytes is what the two size cases try from both sides: 1000 passes and 1001 fails.
    CurlHttp http{queue, {.bodyBytes = 1000}};
    std::string log;
    LogSink oldSink;
};

}  // namespace

TEST_F(HttpTest, CompletesOrFails) {
    // An empty body is an answer and differs from std::nullopt. Redirects are followed over HTTP,
    // but one to a file fails just as a file address given directly does.
    const std::pair<std::string, HttpAnswer> CASES[] = {
        {address("/echo?text=" + percentEncoded("小明 & 1+1=2%")), "小明 & 1+1=2%"},
        {address("/empty"), ""},
        {address("/missing"), std::nullopt},
        {address("/size?bytes=1000"), std::string(1000, 'x')},
        {address("/size?bytes=1001"), std::nullopt},
        {address("/redirect?to=%2Fecho%3Ftext%3Dthere"), "there"},
        {address("/redirect?to=file%3A%2F%2F%2Fetc%2Fhostname"), std::nullopt},
        {"file:///etc/hostname", std::nullopt},
        {"http://127.0.0.1:1/closed", std::nullopt},
        {"", std::nullopt},
    };
    for (const auto &[url, expected] : CASES) EXPECT_EQ(ask(http, url), expected) << url;
    // The server takes 300 ms, far more than the 50 allowed here.
    CurlHttp impatient(queue, {.timeoutMs = 50});
    EXPECT_EQ(ask(impatient, address("/slow")), std::nullopt);
    EXPECT_NE(log.find("/echo completed"), std::string::npos) << log;
    EXPECT_NE(log.find("/missing failed"), std::string::npos) << log;
    // Addresses are logged without their query, so no question mark may appear.
    EXPECT_EQ(log.find('?'), std::string::npos) << log;
}

TEST_F(HttpTest, WhatBeganEncryptedStaysSo) {
    Certificate certificate;
    LocalServer<httplib::SSLServer> encrypted(certificate.x509.get(), certificate.key.get());
    CurlHttp trusting(queue, {.authority = certificate.pem()});
    const std::string plain = address(""), safe = "https://127.0.0.1:" + std::to_string(encrypted.port);
    auto redirect = [](const std::string &from, const std::string &to) {
        // The whole target is encoded, so its own question mark stays inside the parameter "to"
        // and is not read as part of the outer address.
        return from + "/redirect?to=" + percentEncoded(to + "/echo?text=there");
    };
    EXPECT_EQ(ask(trusting, redirect(safe, safe)), "there") << log;
    EXPECT_EQ(ask(trusting, redirect(plain, safe)), "there");
    EXPECT_EQ(ask(trusting, redirect(safe, plain)), std::nullopt);
    // This client was not given the certificate as an authority, so the self-signed server is
    // refused.
    EXPECT_EQ(ask(http, safe + "/echo?text=there"), std::nullopt) << "nobody vouches for this server";
}

TEST_F(HttpTest, AnswersManyAtOnceButNoLostOwner) {
    auto owner = std::make_shared<int>();
    int answered = 0;
    bool late = false, done = false;
    http.get(
        address("/echo?text=1"), [&](auto &) { late = true; }, owner);
    // Nothing has drained the queue yet, so the owner is surely gone before its answer could be
    // delivered.
    owner.reset();
    for (int i = 0; i < 30; ++i) http.get(address("/echo?text=1"), [&](auto &) { done = ++answered == 30; });
    waitFor(done);
    EXPECT_FALSE(late);
}

TEST_F(HttpTest, EndsWithRequestsUnderWay) {
    CurlHttp leaving(queue);
    leaving.get(address("/slow"), [](auto &) { FAIL(); });
    // Gives the request time to start. The client is then destroyed long before the 300 ms are
    // over, and must neither hang nor crash.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
}
