// Composing the materials of special rings: ore into corundum, stones into crystals, fragments into a ring. All stacks
// of a material count together, the bound ones apart from the others.
#pragma once

#include <map>

#include "app/game/panel/forging/ForgeSlot.h"
#include "app/game/panel/forging/SmelterItemList.h"

class JingshiUpInfo : public ForgePage {
public:
    JingshiUpInfo();

    void setSelected(int typeId, bool bound);  // stays chosen when it is used up
    void redraw() override;

private:
    struct Material {
        int typeId = 0;
        bool bound = false;
        auto operator<=>(const Material &) const = default;
    };
    static Material materialOf(const NetItem &item);
    static std::map<Material, SmelterItemCell> count();
    int64_t held() const;  // of the chosen one

    void updateList();
    void updateCost() const;
    void updateProb() const;
    void sendMix() const;

    Material cailiao_;
    ForgeSlot materialSlot_, targetSlot_;
    SmelterItemList list_;
};
