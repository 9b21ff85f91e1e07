// What a card slot of a mission takes.
#pragma once
#include "game/common/types/member_type.h"
#include <vector>

namespace game {

// 1 to 7 are the members. From 100 on, the hundreds name a member that the card must show (8: any), and the last digit a card type
// that it must have (0: any).
enum class MEMBER_SLOT_TYPE {
    MEMBER_NONE = 0,
    MEMBER_BEXO,
    MEMBER_PELUN,
    MEMBER_DRAVO,
    MEMBER_TOVIK,
    MEMBER_ELVO,
    MEMBER_FENRO,
    MEMBER_GAVRO,
    MEMBER_WHOEVER,
    MEMBER_WHOEVER_WITHOUT_EXIST, // any member who is not in the team yet
    MEMBER_BEXO_NO_FILTER = 100,
    MEMBER_PELUN_NO_FILTER = 200,
    MEMBER_DRAVO_NO_FILTER = 300,
    MEMBER_TOVIK_NO_FILTER = 400,
    MEMBER_ELVO_NO_FILTER = 500,
    MEMBER_FENRO_NO_FILTER = 600,
    MEMBER_GAVRO_NO_FILTER = 700,
    MEMBER_WHOEVER_NO_FILTER_TYPE1 = 801,
    MEMBER_WHOEVER_NO_FILTER_TYPE2,
    MEMBER_WHOEVER_NO_FILTER_TYPE3,
    MEMBER_WHOEVER_NO_FILTER_TYPE4,
};

// Returns the members whose cards are listed for the slot: its own member, or all seven.
inline std::vector<MEMBER_TYPE> MembersListedFor(MEMBER_SLOT_TYPE type) {
    using enum MEMBER_TYPE;
    if (IsMember(long(type))) return {MEMBER_TYPE(type)};
    return {MEMBER_BEXO, MEMBER_DRAVO, MEMBER_ELVO, MEMBER_GAVRO, MEMBER_TOVIK, MEMBER_PELUN, MEMBER_FENRO};
}

} // namespace game
