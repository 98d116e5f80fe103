// Lines for the developer, in three levels. Arguments are data, never formats; secrets are never logged.
#pragma once

#include <functional>
#include <string>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// printf-style. The line goes to the sink, by default the standard error stream.
void logInfo(const char *format, ...) __attribute__((format(printf, 1, 2)));
void logWarning(const char *format, ...) __attribute__((format(printf, 1, 2)));
void logError(const char *format, ...) __attribute__((format(printf, 1, 2)));

using LogSink = std::function<void(LogLevel, const std::string &line)>;

// Replaces the sink and returns the old one. Lines of other threads reach it too, one at a time.
LogSink setLogSink(LogSink sink);

}  // namespace engine
