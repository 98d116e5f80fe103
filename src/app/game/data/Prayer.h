// Prayer re-rolls up to ten extra attributes of a piece of equipment. Stars from 1 to 10 tell how good a value is.
#pragma once

#include <array>

struct NetItem;

namespace data {

constexpr int WUFANG = 1, MOFANG = 2, WUGONG = 3, MOGONG = 4, DAOGONG = 5, SHENGMING = 6, ZHUNQUE = 7,
              BAOJI = 8,  // hundredths of a percent
    BAOSHANG = 9, BAOSHANGJM = 10;

struct PrayerKind {
    int id;
    const char *name;
    int NetItem::*prop;  // where an item keeps its value
};
extern const std::array<PrayerKind, 10> GoodProps;  // in the order of their ids

constexpr int StaffID = 10172;  // the jade that a prayer uses up; its price is in ingots
constexpr int LockID = 10463;   // keeps an attribute during a prayer; its price too

// The stars of a value: 0 for 0, else at least 1. Artifacts are graded more strictly.
int getPropStar(int kind, int value, int typeId = 0);
int getJfPropStar(int kind, int value);
int leastOfStar(int kind, int stars, bool artifact);  // both from 1 to 10

}  // namespace data
