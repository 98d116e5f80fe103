// Monsters that stay away for long after their death: also a new start of the server brings none back before its time.
#pragma once

namespace localserver {

class Map;
struct MonsterRow;

void beginRest(const Map &map, const MonsterRow &monster);
int secondsOfRest(const Map &map, const MonsterRow &monster);  // that are left; 0: it is there

}  // namespace localserver
