/*
 * Maps the numeric job or gender of a character to a pair: the Chinese text for the screen and the
 * English word for tables and files. An unknown number gives two empty strings, so neither pointer
 * is null.
 */
#include "app/resmng/ConstantsTexts.h"

#include "native/shared/SharedValues.h"

namespace resmng {

DisplayName getJob(int job) {
    switch (job) {
        case CARRER_ZS:
            return {cShowJobZhanshi, "warrior"};
        case CARRER_FS:
            return {cShowJobFashi, "wizard"};
        case CARRER_DS:
            return {cShowJobDaoshi, "taoist"};
        default:
            return {};
    }
}

DisplayName getGender(int gender) {
    switch (gender) {
        case SEX_MALE:
            return {cShowGenderMan, "male"};
        case SEX_FEMALE:
            return {cShowGenderFamale, "female"};
        default:
            return {};
    }
}

}  // namespace resmng
