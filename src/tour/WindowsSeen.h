// Notes every window that opens, so that a tour can show that none is out of reach.
//
//   unopened KEY...     nothing is meant to open these
//   expect all seen     each other window has been open, and none of these
#pragma once

#include <set>
#include <string>

#include "app/resmng/PanelKeyType.h"
#include "engine/core/Engine.h"
#include "engine/tour/Tour.h"

class WindowsSeen {
public:
    WindowsSeen(engine::Engine &engine, engine::Tour &tour);  // adds the commands

private:
    std::string compare() const;

    std::set<resmng::PanelKey> seen_;
    std::set<std::string> unopened_;
};
