// The type of the keys in PanelKeys.h, for headers that name none of them: a new window rebuilds only who does.
#pragma once

namespace resmng {
enum PanelKey : int;
}
