// A code that the player got elsewhere is redeemed at the chosen server's gift service.
#pragma once

#include <string>

// What the service says of it is a toast, also when no window is open any more. Nothing happens without a service.
void getInviteCodeReward(const std::string &code);
