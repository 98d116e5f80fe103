#include "localserver/TypedLines.h"

#include <fcntl.h>
#include <signal.h>
#include <unistd.h>

namespace localserver {

// The input is opened once more: other programs of the terminal share the first one, and would no longer wait either.
// Who reads a terminal from the background is stopped by this signal. Where it is blocked, the read fails instead.
TypedLines::TypedLines() : input_(open("/dev/stdin", O_RDONLY | O_NONBLOCK | O_NOCTTY | O_CLOEXEC)) {
    sigset_t stop;
    sigemptyset(&stop);
    sigaddset(&stop, SIGTTIN);
    pthread_sigmask(SIG_BLOCK, &stop, nullptr);
}

TypedLines::~TypedLines() {
    if (input_ >= 0) close(input_);
}

std::vector<std::string> TypedLines::take() {
    char buffer[1024];
    for (ssize_t size; (size = read(input_, buffer, sizeof buffer)) > 0;) rest_.append(buffer, size_t(size));
    std::vector<std::string> lines;
    for (size_t end; (end = rest_.find('\n')) != std::string::npos; rest_.erase(0, end + 1))
        lines.push_back(rest_.substr(0, end));
    return lines;
}

}  // namespace localserver
