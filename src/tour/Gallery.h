// The blocks of the kit in their states, to be looked at, and as examples of their use. Tours show a page by "kit
// NAME".
#pragma once

namespace engine {
class Tour;
}

namespace ui {

void addGallery(engine::Tour &tour);

}  // namespace ui
