// Most of what the server pushes is one value: it is stored, then whoever shows it is told. Such a message is one row,
// and stands with its feature:
//
//     const AlertCodes rows{
//         {VIP_DAYS_LEFT, &UserDataInfo::vip_over_day_, {VIP_INFO}},
//         {VIP_LEVEL, &UserDataInfo::current_vip_level, {&GameUILayer::updateVipIcon}},
//         {EVENT_BOSS, [](Text text) { info().zzml_is_alive = text == "true"; }, {dot(ACTIVITY_ALL_BUTTON)}},
//     };
//
// Script messages have rows of the same form, see ScriptDispatch.h.
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <vector>

#include "app/game/handler/Tell.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Texts.h"
#include "native/net/AlertCodes.h"

namespace GameClient {

using Text = const std::string &;

// The numbers of "3,0,1" or of the table literal "{3, 0, 1}".
std::vector<int> numbers(Text text);

// Where a code's text goes: a field of the client state, which takes it as what it is (a number, several, fields with
// commas between, the text itself; a bool becomes true), or a function.
class Store {
public:
    template <class Value>
    Store(Value UserDataInfo::*field)
        : put_([field](Text text) { UserDataInfo::getInstance().*field = read<Value>(text); }) {}
    template <class Function, class = std::enable_if_t<std::is_invocable_v<Function, Text>>>
    Store(Function function) : put_(function) {}
    void operator()(Text text) const { put_(text); }

private:
    template <class Value>
    static Value read(Text text) {
        if constexpr (std::is_same_v<Value, bool>) return true;
        if constexpr (std::is_same_v<Value, int>) return resmng::toNumber(text);
        if constexpr (std::is_same_v<Value, int64_t>) return resmng::Fields(text, ",").big(0);
        if constexpr (std::is_same_v<Value, std::vector<int>>) return numbers(text);
        if constexpr (std::is_same_v<Value, std::string>) return text;
        if constexpr (std::is_same_v<Value, resmng::Fields>) return resmng::Fields(text, ",");
    }
    std::function<void(Text)> put_;
};

struct AlertRow {
    AlertDataCode::Code code;
    Store store;
    std::vector<Tell> tell = {};
};
struct AlertCodes {
    AlertCodes(std::initializer_list<AlertRow> rows);
};

}  // namespace GameClient
