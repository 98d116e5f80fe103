// Moves items between the bag and the stores.
//
// The request is an exchange of two positions, so a second move to a cell that only looks free would send the first
// item back. Both cells of a move therefore stay taken until the server has changed them, two seconds at most.
#pragma once

#include "app/game/model/ItemQuery.h"

// To the lowest free cell of `store`. False, and nothing is sent, when there is none or the item is under way already.
bool moveItemInto(const ItemQuery &store, int position);

void itemMoveArrived(int position);  // by the handler of item changes
