// A floor of a tower as both lobbies draw it: its number, its three marks and its door.
#pragma once

#include "app/ui/LayoutView.h"
#include "engine/ui/ListView.h"

// Odd and even floors look different. Floors count from 1.
inline ui::LayoutView appendTowerFloor(engine::ListView &tower, int floor, int label) {
    ui::LayoutView row(floor % 2 ? "interface/UI_Tower_Wave1" : "interface/UI_Tower_Wave2");
    tower.append(row.take());
    row.setText("Label_wave", label);
    return row;
}

// Mark 3 comes first.
inline void showTowerFloor(const ui::LayoutView &row, bool reached, int marks) {
    row.setVisible("Label_wave", reached);
    row.setActive("Button_enter", reached);
    row.setVisible("ImageView_lock", !reached && marks <= 0);
    for (int mark = 1; mark <= 3; ++mark) row.setVisible("ImageView_sp" + std::to_string(mark), mark > 3 - marks);
}
