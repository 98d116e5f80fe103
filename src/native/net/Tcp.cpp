/*
 * Carries bytes over non-blocking sockets, for the dialling side and for a listener on this
 * machine. A dial gathers addresses first, on a thread of its own if the address is a name, and
 * moves on only when state() is called: that opens the sockets, tries one address after another
 * and notices success. Reading and writing do nothing until the state is Open. The transport and
 * its look-up thread share nothing but the Lookup.
 */
#include "native/net/Tcp.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstring>
#include <system_error>
#include <thread>

// Owned jointly by the transport and the look-up thread, so either may end first. The thread fills
// the addresses and then sets done; the transport leaves them alone until it sees done, which is
// why they need no lock.
struct TcpTransport::Lookup {
    struct Address {
        sockaddr_storage bytes;
        socklen_t size;
    };
    std::vector<Address> addresses;
    size_t next = 0;
    std::atomic<bool> done = false;

    bool find(const std::string &name, int port, int flags) {
        addrinfo hints{}, *found = nullptr;
        hints.ai_socktype = SOCK_STREAM;
        hints.ai_flags = flags | AI_NUMERICSERV;
        if (getaddrinfo(name.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) return false;
        for (addrinfo *entry = found; entry; entry = entry->ai_next) {
            Address &address = addresses.emplace_back();
            std::memcpy(&address.bytes, entry->ai_addr, entry->ai_addrlen);
            address.size = entry->ai_addrlen;
        }
        freeaddrinfo(found);
        return true;
    }
};

TcpTransport::TcpTransport(const std::string &address, int port) : lookup_(std::make_shared<Lookup>()) {
    // With AI_NUMERICHOST a name fails at once instead of asking a name server, so this call
    // doesn't wait.
    if (lookup_->find(address, port, AI_NUMERICHOST)) {
        lookup_->done = true;
        return;
    }
    // A look-up can take long and cannot be stopped: its thread lives on by itself.
    std::thread([lookup = lookup_, address, port] {
        lookup->find(address, port, 0);
        // Set after a failed look-up too: dialNext() then finds an empty list and the state
        // becomes Lost.
        lookup->done = true;
    }).detach();
}

TcpTransport::TcpTransport(int openSocket) : socket_(openSocket), state_(State::Open) {}

TcpTransport::~TcpTransport() {
    closeSocket();
}

std::unique_ptr<Transport> TcpTransport::dial(const std::string &address, int port) {
    return std::make_unique<TcpTransport>(address, port);
}

void TcpTransport::closeSocket() {
    if (socket_ >= 0) close(socket_);
    socket_ = -1;
}

// Tries the addresses in turn, up to one that does not refuse at once.
void TcpTransport::dialNext() {
    closeSocket();
    while (lookup_->next < lookup_->addresses.size()) {
        const auto &address = lookup_->addresses[lookup_->next++];
        socket_ = socket(address.bytes.ss_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
        if (socket_ < 0) continue;
        int on = 1;
        setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        auto *target = reinterpret_cast<const sockaddr *>(&address.bytes);
        // EINPROGRESS is the usual answer of a non-blocking socket; state() finds out later how
        // the attempt ended.
        if (connect(socket_, target, address.size) == 0 || errno == EINPROGRESS) return;
        closeSocket();
    }
    state_ = State::Lost;
}

Transport::State TcpTransport::state() {
    if (state_ != State::Dialling || !lookup_->done) return state_;
    if (socket_ < 0) dialNext();

    // A socket becomes writable when its connect has ended, well or badly, and SO_ERROR tells
    // which. The timeout of 0 keeps the call from waiting.
    pollfd answered{socket_, POLLOUT, 0};
    if (state_ == State::Lost || ::poll(&answered, 1, 0) <= 0) return state_;

    int error = 0;
    socklen_t size = sizeof error;
    getsockopt(socket_, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error)
        dialNext();
    else
        state_ = State::Open;
    return state_;
}

// A broken line shows in read(), behind everything that had still arrived.
size_t TcpTransport::write(std::string_view bytes) {
    if (state_ != State::Open || bytes.empty()) return 0;
    // A full socket buffer gives -1, which counts as 0 bytes taken, so the caller keeps them for
    // later. MSG_NOSIGNAL prevents the SIGPIPE that would end the program when the other side has
    // closed.
    return size_t(std::max<ssize_t>(0, ::send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL)));
}

size_t TcpTransport::read(char *buffer, size_t size) {
    if (state_ != State::Open || size == 0) return 0;
    ssize_t result = ::recv(socket_, buffer, size, 0);
    if (result > 0) return size_t(result);
    // A result of 0 means that the other side has closed in good order; that is Lost as well.
    bool notNow = result < 0 && (errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR);
    if (!notNow) state_ = State::Lost;
    return 0;
}

void TcpTransport::endWriting() {
    if (state_ == State::Open) shutdown(socket_, SHUT_WR);
}

TcpListener::TcpListener(int port) : socket_(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    int on = 1;
    setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(uint16_t(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto *bytes = reinterpret_cast<sockaddr *>(&address);
    if (bind(socket_, bytes, size) != 0 || listen(socket_, 64) != 0) {
        // The error is kept before close(), which may change errno.
        std::error_code error(errno, std::generic_category());
        close(socket_);
        throw std::system_error(error, "listen on port " + std::to_string(port));
    }
    // For port 0 the system has picked one; this asks which.
    getsockname(socket_, bytes, &size);
    port_ = ntohs(address.sin_port);
}

TcpListener::~TcpListener() {
    close(socket_);
}

std::unique_ptr<Transport> TcpListener::accept() {
    // On Linux an accepted socket doesn't take over the listener's flags, so they are given again.
    int player = accept4(socket_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (player < 0) return nullptr;
    int on = 1;
    setsockopt(player, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    return std::make_unique<TcpTransport>(player);
}
