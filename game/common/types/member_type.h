// The seven members, the whole group, and who else speaks.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class MEMBER_TYPE {
    MEMBER_NONE = -1,
    MEMBER_QUELT = 0, // the whole group
    MEMBER_BEXO = 1,
    MEMBER_PELUN = 2,
    MEMBER_DRAVO = 3,
    MEMBER_TOVIK = 4,
    MEMBER_ELVO = 5,
    MEMBER_FENRO = 6,
    MEMBER_GAVRO = 7,
    MEMBER_MAX = 7,
    VOSK = 8,
    USER = 9,
    MEMBER_ANOTHER_S2 = 10,
    TOTAL_MAX = 11,
};

constexpr int MemberCount = int(MEMBER_TYPE::MEMBER_MAX);
const EnumName* NamesOf(MEMBER_TYPE);

constexpr bool IsMember(long number) { return number >= long(MEMBER_TYPE::MEMBER_BEXO) && number <= long(MEMBER_TYPE::MEMBER_GAVRO); }

constexpr bool IsMember(MEMBER_TYPE type) { return IsMember(long(type)); } // one of the seven

} // namespace game
