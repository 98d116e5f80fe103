#pragma once

struct NetItem;

namespace GameClient {

// Some forging windows wait for single items: what they have bought, or what comes of their work.
void tellForge(const NetItem &changed);

}  // namespace GameClient
