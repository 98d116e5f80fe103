// What other handlers pass on to the card lottery.
#pragma once

#include <string>

namespace GameClient {

void takeLoginLottery(const std::string &text);  // its record, as a literal
void tellLotteryCards(int gainedTypeId);

}  // namespace GameClient
