// Keeps the lines that are logged while it lives; nobody else gets them.
//
//     CaughtLog log;  // errors; CaughtLog log(engine::LogLevel::Info) keeps all
//     EXPECT_EQ(log.take(), CaughtLog::Lines{});
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Log.h"

class CaughtLog {
public:
    using Lines = std::vector<std::string>;

    explicit CaughtLog(engine::LogLevel least = engine::LogLevel::Error)
        : before_(engine::setLogSink([this, least](engine::LogLevel level, const std::string &line) {
              if (level >= least) lines_.push_back(line);
          })) {}
    ~CaughtLog() { engine::setLogSink(before_); }
    CaughtLog(const CaughtLog &) = delete;

    Lines take() { return std::exchange(lines_, {}); }  // since the last call

private:
    Lines lines_;
    engine::LogSink before_;
};
