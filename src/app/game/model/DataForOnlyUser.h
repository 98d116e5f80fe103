// Small notes that belong to one character on one server and outlive the program: guides that were seen, the day on
// which a badge was cleared.
//
//     DataForOnlyUser &notes = DataForOnlyUser::getInstance();
//     int day = notes.getData("Guanfangyouli_is_check").integer();
//     notes.setData("Guanfangyouli_is_check", today);
//
// Numbers, switches and tables of them survive; of texts only those made of digits, which come back as numbers.
#pragma once

#include "app/resmng/Literal.h"

class DataForOnlyUser {
public:
    // Read at the first use for the character that is in the world then.
    static DataForOnlyUser &getInstance();
    static void destory();  // the character leaves

    // Nil when there is none, or when it is false.
    const resmng::LiteralValue &getData(const resmng::LiteralTable::Key &key) const;
    void setData(const resmng::LiteralTable::Key &key, resmng::LiteralValue value);  // stored at once

private:
    DataForOnlyUser();

    std::string user_key;
    resmng::LiteralTable data_info_tbl;
};
