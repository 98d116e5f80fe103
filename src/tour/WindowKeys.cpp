/*
 * Builds the map anew for each call; a listed name wins over an unlisted one.
 */
#include "tour/WindowKeys.h"

#include "app/resmng/PanelKeys.h"
#include "app/ui/UnlistedPanels.h"

std::map<std::string, resmng::PanelKey> windowKeys() {
    std::map<std::string, resmng::PanelKey> keys{
#include "PanelKeyNames.def"
    };
    keys.insert(unlistedPanels().begin(), unlistedPanels().end());
    return keys;
}
