/*
 * Keeps a character's notes as one table in memory; setData writes the whole table to local
 * storage as text, and the constructor reads it back, starting empty if the text holds no table.
 * The storage key is fixed at construction, so destory has to come before another character's
 * notes are used.
 */
#include "app/game/model/DataForOnlyUser.h"

#include "app/resmng/LocalStorage.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

namespace {
std::unique_ptr<DataForOnlyUser> instance;
}

DataForOnlyUser &DataForOnlyUser::getInstance() {
    if (!instance) instance.reset(new DataForOnlyUser());
    return *instance;
}

void DataForOnlyUser::destory() {
    instance = nullptr;
}

DataForOnlyUser::DataForOnlyUser() {
    auto role = GameData::mainRole();
    // Without a character in the world the name part is empty, and the notes go under a key
    // without it.
    user_key = (role ? role->mName : "") + resmng::localStorage().text("server_name") + "onlyuser";
    resmng::LiteralValue stored = resmng::unserialize(resmng::localStorage().text(user_key));
    if (stored.table()) data_info_tbl = *stored.table();
}

const resmng::LiteralValue &DataForOnlyUser::getData(const resmng::LiteralTable::Key &key) const {
    static const resmng::LiteralValue NONE;
    const resmng::LiteralValue &value = data_info_tbl.get(key);
    return value.boolean(true) ? value : NONE;
}

void DataForOnlyUser::setData(const resmng::LiteralTable::Key &key, resmng::LiteralValue value) {
    data_info_tbl.set(key, std::move(value));
    resmng::localStorage().set(user_key, resmng::dump(data_info_tbl));
}
