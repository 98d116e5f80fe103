/*
 * Turns printf-style calls into finished lines and hands them to one replaceable sink. The text is
 * built and cleaned before the lock is taken; the mutex then guards the sink, both for calls to it
 * and for its replacement, so lines arrive one at a time.
 */
#include "engine/core/Log.h"

#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <utility>

namespace engine {

namespace {

void writeToStandardError(LogLevel level, const std::string &line) {
    const char *names[] = {"info ", "warn ", "error"};
    std::fprintf(stderr, "%s %s\n", names[int(level)], line.c_str());
}

// Recursive, so that a sink may log.
std::recursive_mutex mutex;
// An empty function is allowed here and silences the log.
LogSink sink = writeToStandardError;

std::string format(const char *format, va_list arguments) {
    char buffer[512];
    va_list again;
    va_copy(again, arguments);
    int length = std::vsnprintf(buffer, sizeof buffer, format, arguments);
    // A negative length, which means a formatting error, becomes an empty line.
    std::string line(buffer, std::clamp<int>(length, 0, sizeof buffer - 1));
    if (length >= int(sizeof buffer)) {
        line.resize(length);
        // The first pass used up `arguments`, so the full-length pass needs the copy. A line of
        // 600 bytes gets 600 plus the terminator.
        std::vsnprintf(line.data(), line.size() + 1, format, again);
    }
    va_end(again);
    // Received text must not steer the terminal.
    for (char &c : line)
        if ((uint8_t(c) < ' ' && c != '\n' && c != '\t') || c == 0x7f) c = '?';
    return line;
}

void log(LogLevel level, const char *pattern, va_list arguments) {
    std::string line = format(pattern, arguments);
    std::lock_guard lock(mutex);
    if (sink) sink(level, line);
}

}  // namespace

void logInfo(const char *format, ...) {
    va_list arguments;
    va_start(arguments, format);
    log(LogLevel::Info, format, arguments);
    va_end(arguments);
}

void logWarning(const char *format, ...) {
    va_list arguments;
    va_start(arguments, format);
    log(LogLevel::Warning, format, arguments);
    va_end(arguments);
}

void logError(const char *format, ...) {
    va_list arguments;
    va_start(arguments, format);
    log(LogLevel::Error, format, arguments);
    va_end(arguments);
}

LogSink setLogSink(LogSink next) {
    std::lock_guard lock(mutex);
    return std::exchange(sink, std::move(next));
}

}  // namespace engine
