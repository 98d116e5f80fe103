// The requests of one visit to the guild's warehouse. Its pieces are items of the main character's own map, which come
// page by page, and each move is an exchange of two positions. The server answers every request with a page end.
//
// The map changes only when those answers come. So a cell that was named in a move is not named again until all
// answers are in, and only the cells of pages that have come count as free.
#pragma once

#include <map>
#include <optional>
#include <set>
#include <vector>

#include "app/game/model/ItemQuery.h"
#include "app/game/model/ItemRef.h"

class GuildStore {
public:
    static constexpr int PAGES = 15, PAGE_SIZE = 20;

    GuildStore();  // forgets what an earlier visit left in the map

    static ItemQuery page(int number);  // from 1
    static ItemQuery getItem();         // what the bag has to give
    static int valueOf(int typeId);     // contribution points; 0: the warehouse doesn't take it

    void askForPage(int number);
    void pageEnded(int number);  // 0 after a move

    // Each says by a toast why it can't be.
    void donate(const ItemQuery::Items &pieces);  // goes on over further pages, until all are given or refused
    void takeOut(const ItemRef &piece);
    void destroy(const ItemRef &piece);

private:
    void autoSell();
    bool wasRefused(const ItemRef &gift) const;
    std::optional<int> getWareHousePos() const;
    std::optional<int> firstUnnamed(const ItemQuery &range) const;
    void move(int from, int to);

    std::set<int> loaded_;        // pages
    std::map<int, int> moves_;    // under way: from, to
    int awaited_ = 0;             // answers
    std::vector<ItemRef> gifts_;  // still to be donated
};
