// Requests that can be repeated.
#pragma once

#include <functional>
#include <vector>

#include "native/net/Packet.h"

std::vector<Packet> sentBy(const std::function<void()> &action);  // what it sends, which goes out as ever
