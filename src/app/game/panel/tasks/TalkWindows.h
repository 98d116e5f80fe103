// Shows what somebody says. There is one dialogue at a time: a new text replaces the open one, and its beginning
// chooses between NPCDialog and TalkPanel.
#pragma once

#include <string>

#include "app/game/panel/tasks/ActionRunner.h"

void addNPCTalkPanel(int seed, const std::string &text);
void addItemTalkPanel(int seed, const std::string &text, int talkType = resmng::TAG_ITEM_TALK);
void closeTalkWith(int seed);  // who has left

// An item's plain question, "question|answer|OK|cancel"; it is no panel, and a second one lies on the first.
void addItemTalkSimplePanel(const std::string &text);

std::string speakerName(const TalkPartner &partner);  // "" for a script, and for who is out of sight
