// The three ways out of the world short of quitting. All take down the same things in the same order; nothing of the
// character that leaves reaches the next one.
#pragma once

namespace resmng {

void changePlayer();  // to the characters of the same account
void reconnect();     // to the login, after the connection was lost; account and settings stay
void reLogin();       // to the login, as after a start. What LoginController knows of the platform's account survives

}  // namespace resmng
