// Plain TCP.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "native/net/Transport.h"

class TcpTransport : public Transport {
public:
    // A number is dialled at once; a name is first looked up on another thread.
    TcpTransport(const std::string &address, int port);
    explicit TcpTransport(int openSocket);  // takes the socket over
    ~TcpTransport() override;
    TcpTransport(const TcpTransport &) = delete;

    State state() override;
    size_t write(std::string_view bytes) override;
    size_t read(char *buffer, size_t size) override;
    void endWriting() override;

    static std::unique_ptr<Transport> dial(const std::string &address, int port);

private:
    struct Lookup;

    void dialNext();
    void closeSocket();

    std::shared_ptr<Lookup> lookup_;  // while dialling: the addresses to try
    int socket_ = -1;
    State state_ = State::Dialling;
};

// Waits for players on this machine only.
class TcpListener {
public:
    explicit TcpListener(int port = 0);  // 0: any free one. Throws when the port is taken.
    ~TcpListener();
    TcpListener(const TcpListener &) = delete;

    int port() const { return port_; }
    std::unique_ptr<Transport> accept();  // null when nobody is there

private:
    int socket_ = -1;
    int port_ = 0;
};
