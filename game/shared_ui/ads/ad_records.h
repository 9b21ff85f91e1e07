// The table row and the server's state of a rewarded advert, and the ways in which playing one fails.
#pragma once
#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "game/common/types/check_types.h"
#include <stdexcept>

namespace game {

enum class REWARD_TYPE;

enum class AdLimitType { None = 0, Cooldown = 1, Count = 2 };

// A row of the table "InAppReward".
struct InappAdData {
    RECORD(InappAdData)
    long ID = 0;
    bool Advert_OnOff = false;
    // The spot that offers the advert: MAIL, GACHA or TODAYCONDITION.
    CHECK_TYPES Contents_Type{};
    // For a gacha's advert, this is the gacha's index.
    long Contents_ID = 0;
    int Advert_Type = 0;
    REWARD_TYPE Reward_Item_Type{};
    long Reward_Item_ID = 0;
    int Reward_Item_Value = 0;
    AdLimitType Advert_Limit_Type{};
    long Limit_Value = 0;
    std::string Android_Live_UNIT_ID, Android_Dev_UNIT_ID, iOS_Live_UNIT_ID, iOS_Dev_UNIT_ID;
    // The unit in use: the live one or the development one, as the server entry says.
    std::string AD_UNIT_ID;
};

struct ADStateData {
    RECORD(ADStateData)
    // The row's ID.
    long gdid = 0;
    // Counts the adverts watched in the current period.
    int now_value = 0;
    // The seconds until the next advert may be watched.
    long remain_ts = 0;
};

// The member "ad" of an answer.
struct ADStateDataList {
    RECORD(ADStateDataList)
    std::vector<ADStateData> list;
};

struct AdException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A check has found the advert switched off for this player.
struct AdOFFException : AdException {
    using AdException::AdException;
};

// The service found no video to load, or failed to play one.
struct AdNoFillException : AdException {
    using AdException::AdException;
};

// The table has no row of the requested id.
struct AdTableDataException : AdException {
    using AdException::AdException;
};

// A video was asked for before the service had started.
struct AdSDKinitializeFailException : AdException {
    using AdException::AdException;
};

} // namespace game
