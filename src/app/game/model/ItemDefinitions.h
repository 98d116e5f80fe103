// Builds what the core knows of an item type from the static tables.
#pragma once

#include <memory>

class NetItemDef;
struct NetItemPlusDef;
namespace data {
struct PropItem;
}

// The character's one definition of a type: the known one, which the server may have described, or a new one made from
// the tables and kept. Null, with a log line, when nobody knows the type. GameData::makeItemDefByID is set to this.
std::shared_ptr<NetItemDef> makeItemDefByID(int typeId);

std::shared_ptr<NetItemDef> definitionFromRow(const data::PropItem &row);  // a new one that nobody keeps

// Fills a bonus from its row. Without a row only the ids are set.
void fillItemPlus(NetItemPlusDef &bonus, int bonusId, int typeId);
