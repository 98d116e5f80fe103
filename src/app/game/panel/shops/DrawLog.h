// What the games of chance gave lately, a line a prize: "20:15:03 获得 进阶石3".
#pragma once

namespace engine {
class ListView;
}

enum class LogOrder { NewestFirst, OldestFirst };

void showDrawLog(engine::ListView &list, LogOrder order);  // and scrolls to its end
