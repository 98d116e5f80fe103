// What a finger can reach on the screen, for those who play without knowing it beforehand.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

engine::Vec2 middleOf(const engine::Node &node);  // on the screen, in whole points
std::string wordsOf(engine::Vec2 point);          // as a tour writes it

std::vector<const engine::Node *> touchableWidgets();  // also the covered ones
bool isInReach(const engine::Node &widget);
bool isBareHud();  // no window is open, and nothing covers the portrait
