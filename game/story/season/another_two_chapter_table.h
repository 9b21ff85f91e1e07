// The columns of "anotherstory_chapter" as a plain row. No loader fills it: the chapters in use are AnotherTwoChapterData.
#pragma once
#include <string>

namespace game {

// Keeps a chapter's rewards flat, one field per column, where AnotherTwoChapterData gathers the
// same columns into RewardTiers. AnotherTwoData holds one of these by value and hands it out
// through chapter(), with the zeros and empty strings set here.
struct AnotherTwoChapterTable {
    long Index = 0, Chapter_No = 0;
    std::string ChapterTitle, Chapter_InfoTitle, Chapter_InfoDesc;
    long Chapter_InfoImage = 0;
    int Chapter_Intimacy_Member = 0, Chapter_IntimacyLV = 0;

    // Each of the three star marks has three rewards.
    int Chapter_GetStar_01 = 0;
    // A reward takes three fields: type, id and value. The ids are long like other resource ids,
    // the rest int.
    int GetStar_01_RewardType_01 = 0;
    long GetStar_01_RewardID_01 = 0;
    int GetStar_01_RewardValue_01 = 0;
    int GetStar_01_RewardType_02 = 0;
    long GetStar_01_RewardID_02 = 0;
    int GetStar_01_RewardValue_02 = 0;
    int GetStar_01_RewardType_03 = 0;
    long GetStar_01_RewardID_03 = 0;
    int GetStar_01_RewardValue_03 = 0;

    int Chapter_GetStar_02 = 0;
    int GetStar_02_RewardType_01 = 0;
    long GetStar_02_RewardID_01 = 0;
    int GetStar_02_RewardValue_01 = 0;
    int GetStar_02_RewardType_02 = 0;
    long GetStar_02_RewardID_02 = 0;
    int GetStar_02_RewardValue_02 = 0;
    int GetStar_02_RewardType_03 = 0;
    // The first number is the star mark and the second the reward: ReadTier puts this column into
    // RewardTiers[1].Products[2].
    long GetStar_02_RewardID_03 = 0;
    int GetStar_02_RewardValue_03 = 0;

    int Chapter_GetStar_03 = 0;
    int GetStar_03_RewardType_01 = 0;
    long GetStar_03_RewardID_01 = 0;
    int GetStar_03_RewardValue_01 = 0;
    int GetStar_03_RewardType_02 = 0;
    long GetStar_03_RewardID_02 = 0;
    int GetStar_03_RewardValue_02 = 0;
    int GetStar_03_RewardType_03 = 0;
    long GetStar_03_RewardID_03 = 0;
    int GetStar_03_RewardValue_03 = 0;

    // The special reward has a title of its own but no value field.
    int Chapter_GetStar_Special = 0;
    std::string Special_Reward_Title;
    int Special_RewardType = 0;
    long Special_RewardID = 0;
    int Chapter_Objet_ID = 0;
};

} // namespace game
