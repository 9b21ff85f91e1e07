// The mission in play: what the player has chosen for it, its score, and the server's result.
#pragma once
#include "engine/core/ref.h"
#include "game/common/records/reward_db.h"
#include "game/story/missions/mission_data.h"

namespace engine {
class Json;
}

namespace game {

class CCosmeticItem;
class CItem;
class CMemberCardItem;
class CNormalItem;

// The rewards of one play.
struct MissionRewardStruct {
    std::vector<std::shared_ptr<CNormalItem>> Items;
    int Gold = 0, Gem = 0;
};

// One member's intimacy before and after a result.
struct MissionIntimacyData {
    MEMBER_TYPE eMBER_TYPE{};
    int amount = -1;
    int preIntimacyLevel = 0;
    long preIntimacy = 0;
    int IntimacyLevel = 0;
    long Intimacy = 0;
};

// What the plays of the first and the second season have in common.
struct MissionPlayState {
    using Costumes = std::vector<std::shared_ptr<CCosmeticItem>>;

    // All three ignore a null card.
    void AddSelectCard(Ref<CMemberCardItem> card);
    void SetSelectCard(Ref<CMemberCardItem> card);
    void RemoveSelectCard(Ref<CMemberCardItem> card);
    bool IsSelected(Ref<CMemberCardItem> card) const;

    void SetRewards(MissionRewardStruct rewards) { Reward_Items.push_back(std::move(rewards)); }

    const std::vector<MissionRewardStruct>& GetRewards() const { return Reward_Items; }

    void SetCostums(Costumes costumes) { Reward_Costums = std::move(costumes); }

    const Costumes& GetCostums() const { return Reward_Costums; }

    void SetRewardDb(RewardDB reward) { RewardDb = std::move(reward); }

    // Takes the rewards of a result: `plays` is the answer's list of one reward record a play, and `total` all that it granted.
    void ApplyRewards(const Json& plays, const RewardDB& total);

    bool IsGainExp() const { return RewardDb && RewardDb->exp.value_or(0) > 0; }

    // Scores need a concept. They are only shown: the server decides the result.

    // Returns the card score: the selected cards' abilities, each times its part's weight.
    long GetCardAddedSumValue() const;

    long GetCardsSumValueScore() const { return GetCardAddedSumValue(); }

    // Returns the same sum without weights.
    long GetCardsOriginalSumValue() const;

    // A plan part is numbered from 1 to 4.
    long GetPlanPartAddedValue(int part, long value) const;
    long GetPlanPartScore(int part) const;
    // Returns the sum of the four parts, or 0 before the agency has opened.
    long GetPlanPartScore() const;

    long NumberScore() const { return GetCardAddedSumValue() + GetPlanPartScore(); }

    std::vector<long> SelectedCardIds() const;
    void SetResult(int stars, int score);
    // The two halves of a new play: one drops what the last play left, and the other notes where the player stands.
    void ForgetChoicesAndRewards();
    void BeginPlay();

    std::shared_ptr<const MissionConceptData> Selected_Concept;
    int StarScore = 0, ResultNumberScore = 0;
    bool IsSuccess = false;
    bool Is_End = false; // the result has arrived
    std::vector<Ref<CMemberCardItem>> Selected_Cards; // in the order in which they were chosen
    std::vector<Ref<CItem>> Selected_Items;
    int Sotang_Numbers = 0; // the plays of one sweep; below 1 there is no sweep
    std::vector<MissionRewardStruct> Reward_Items;
    Costumes Reward_Costums;
    std::optional<RewardDB> RewardDb;
    std::optional<RewardDB> SceneReward; // what a story scene has given, until a map shows it
    long PrevLevel = 0, PrevExp = 0; // the player's, before the play
    std::vector<RewardDB::intimacyReward> IntimacyReward;
    std::vector<MissionIntimacyData> IntimacyRewardInfo;
};

struct MissionPlayData : MissionPlayState {
    // Makes this the mission in play, and starts a new play.
    void SetData(std::shared_ptr<const MissionData> mission);
    // Starts a new play. The last result's stars stay until the next result.
    void Init();
    // Does the same, but keeps the concept, the selections and the rewards.
    void Init_EventStage();
    void InitSotangNumber();
    void SetConcept(long conceptId);

    // Returns the total of an event stage, whose cards may earn a bonus.
    long BonusNumberScore() const;

    std::shared_ptr<const MissionData> Data;
};

} // namespace game
