// The pages of the settings. Each function wires a loaded page to what it stands for.
#pragma once

#include "app/ui/FeaturePanel.h"

namespace settings {

void addFightTab(const ui::LayoutView &page, FeaturePanel &panel);    // what is picked up
void addRecoverTab(const ui::LayoutView &page, FeaturePanel &panel);  // potions and flight
void addSkillTab(const ui::LayoutView &page, FeaturePanel &panel);    // what is cast; starts auto-combat
void addSettingTab(const ui::LayoutView &page, FeaturePanel &panel);  // the device's switches, and the ways out
void addNoticeTab(const ui::LayoutView &page, FeaturePanel &panel);

void wireBox(const ui::LayoutView &page, std::string_view name, bool ticked, std::function<void(bool)> changed);
void wireSoundAndTrade(const ui::LayoutView &page, bool clicks);

}  // namespace settings
