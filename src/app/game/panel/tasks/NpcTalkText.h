// What a dialogue's text says, in whichever of its four forms it came:
//
//     v1.0{id=13,param={120}}                                        a page of data::npc_msg
//     v1.0fserver{{lines},{msg={lines},btn={{txt=…,param={…}}}}}     a page that the server has worded
//     v1.0maintask{{lines},{label,{…},nil,label,{…},cost},{awards}}  a task; "funbentask" for an instance
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/ui/TalkAction.h"

struct NpcTalkText {
    enum class Kind { Page, Task, Instance };
    struct Button {
        std::string label;
        TalkAction action;
    };
    struct Award {
        std::string name;
        int64_t count;
    };

    Kind kind = Kind::Page;
    std::vector<std::string> lines, msg;  // above and below; one for each row, placeholders not yet filled
    std::vector<Button> buttons;
    std::vector<std::string> values;  // of a numbered page

    // Of a task or an instance.
    std::vector<Button> answers;  // one or two
    std::string cost;
    std::vector<Award> awards;

    static NpcTalkText read(std::string_view text);  // empty when it can't be read
};

// Hands out a page's values to its placeholders, in reading order.
class Placeholders {
public:
    explicit Placeholders(std::vector<std::string> values) : values_(std::move(values)) {}

    // Without a value for its first placeholder the segment stays as it is; later ones without a value become blanks.
    std::string fill(std::string_view segment);

private:
    std::vector<std::string> values_;
    size_t param_index = 0;
};
