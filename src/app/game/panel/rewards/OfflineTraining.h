// The two popups of the reward list about offline training.
#pragma once

namespace engine {
class Node;
}

void showOffLineDetail(engine::Node &owner);   // how much time is earned, and by what
void showGetOffLineView(engine::Node &owner);  // the experience gathered, and three ways to take it
