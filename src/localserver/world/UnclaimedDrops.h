// What has fallen for somebody is his, also when the server ends before he has picked it up.
#pragma once

namespace localserver {

class World;

void noteDrops(World &world);  // as they lie now; together with a store of all characters, so that none comes twice

}  // namespace localserver
