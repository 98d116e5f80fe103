// The days of May on which weddings and the raising of their rings cost less.
#pragma once

namespace localserver {

class Player;

int weddingPrice(const Player &player, int usual);  // today's

}  // namespace localserver
