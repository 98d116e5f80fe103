// The texts in which the server tells of the city lord.
#pragma once

#include <map>
#include <string>
#include <string_view>

// "anc=...,whp=3,acted=7/10" by key. Players write parts of it, so a key may come twice: then the acts done today take
// the largest value, the chances left the smallest, and all others the first.
std::map<std::string, std::string> readWcbzInfo(std::string_view text);

int chancesIn(std::string_view acted);  // of "7/10"

// "name$w$12:00$640000" as the player reads it; "" for what is no such record.
std::string wcbzRecordLine(const std::string &record);
