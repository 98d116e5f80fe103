// The dialogs that sell further cells. The server checks the ingots.
#pragma once

#include <memory>

namespace engine {
class Node;
}

namespace CellPurchase {

std::shared_ptr<engine::Node> forBag();  // null, with a toast, when the bag has all its cells
std::shared_ptr<engine::Node> forWarehouse();

int boughtBagCells();
int nextBagCellPrice();  // in ingots; 0 when there is no further cell

}  // namespace CellPurchase
