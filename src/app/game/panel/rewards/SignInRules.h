// What the sign-in record says about the days of its month. Days count from 1.
#pragma once

#include <string>

#include "app/game/model/StateRecords.h"

enum class DayStatus : uint8_t { Locked = 1, MakeUp, SignNow, Signed };

DayStatus dayStatus(const MonthSign &record, int day);
int dayToSign(const MonthSign &record);  // -1: none
int daysInMonth(const MonthSign &record);
std::string makeUpQuestion(const MonthSign &record);
