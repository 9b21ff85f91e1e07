/*
 * Holds what the player chose for a mission, what the play returned, and how the score and the
 * number of sweeps are worked out. SetData stores the mission and resets the rest. Concept and
 * cards are chosen next, the score methods read them, and SetResult and ApplyRewards record the
 * outcome. The score methods that use concept parameters need a concept to be selected, because
 * they read it without a check.
 */
#include "game/story/missions/mission_play_data.h"
#include "engine/data/json.h"
#include "game/agency/agency_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"

namespace game {

// Returns null for a thing that the tables do not know.
template <class Item> static std::shared_ptr<Item> MakeItem(ITEM_TYPE type, long id, long uniqueId, int count) {
    auto attr = CItemManager::GetItemInfo(type, id);
    if (!attr) return nullptr;
    auto item = std::make_shared<Item>();
    item->UniqueID = uniqueId;
    item->ItemAttr = attr;
    item->ItemCount = count;
    return item;
}

// Builds a list for display and leaves the inventory alone. Missing gold or gems count as 0, and
// items unknown to the tables are left out.
static MissionRewardStruct RewardsOfPlay(const RewardDB& play) {
    MissionRewardStruct rewards{.Gold = play.gold.value_or(0), .Gem = play.gem.value_or(0)};
    for (const RewardDB::itemReward& gain : play.items)
        if (auto item = MakeItem<CNormalItem>(ITEM_TYPE::NORMAL_ITEM, gain.gdid, gain.inven.Index(), gain.cnt)) {
            item->isBonus = gain.isBonus;
            rewards.Items.push_back(item);
        }
    return rewards;
}

// Unlike RewardsOfPlay, this also puts each costume into the inventory. One that the tables do not
// know is neither listed nor stored.
static MissionPlayState::Costumes TakeCostumes(const RewardDB& reward) {
    MissionPlayState::Costumes costumes;
    for (const RewardDB::costumeReward& gain : reward.costums) {
        auto costume = MakeItem<CCosmeticItem>(ITEM_TYPE::COSMETIC, gain.gdid, gain.inven.Index(), 1);
        if (!costume) continue;
        costumes.push_back(costume);
        CInventoryManager::SetCostumeInvenItem(gain.inven);
    }
    return costumes;
}

static std::vector<MissionIntimacyData> IntimacyChanges(const RewardDB& reward) {
    std::vector<MissionIntimacyData> changes;
    for (const RewardDB::intimacyReward& gain : reward.intimacy) {
        Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE(gain.btid));
        if (!member) continue;
        // The levels before and after come from the member as it stands now, not from the reward.
        // Only the gained amount is the server's.
        changes.push_back(
            {member->MemberType, gain.amount, member->preIntimacyLevel, member->preIntimacy, member->IntimacyLevel, member->Intimacy});
    }
    return changes;
}

static int EventSweepsLeft() {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
    return stage.auto_limit - stage.cnt;
}

// A null card is ignored, and so is one passed to SetSelectCard, which then keeps the old
// selection. The same card can be added twice, and RemoveSelectCard takes out one entry at a time.
void MissionPlayState::AddSelectCard(Ref<CMemberCardItem> card) {
    if (card) Selected_Cards.push_back(card);
}

void MissionPlayState::SetSelectCard(Ref<CMemberCardItem> card) {
    if (card) Selected_Cards = {card};
}

void MissionPlayState::RemoveSelectCard(Ref<CMemberCardItem> card) {
    auto found = std::ranges::find(Selected_Cards, card);
    if (found != Selected_Cards.end()) Selected_Cards.erase(found);
}

bool MissionPlayState::IsSelected(Ref<CMemberCardItem> card) const {
    return std::ranges::find(Selected_Cards, card) != Selected_Cards.end();
}

// Each play with items gets its own reward list, while costumes and intimacy are taken once from
// the total. Calling this twice would store the costumes in the inventory again.
void MissionPlayState::ApplyRewards(const Json& plays, const RewardDB& total) {
    for (int i = 0; i < plays.Size(); ++i)
        if (plays[i]["items"]) SetRewards(RewardsOfPlay(plays[i].As<RewardDB>()));
    SetCostums(TakeCostumes(total));
    SetRewardDb(total);
    IntimacyReward = total.intimacy;
    IntimacyRewardInfo = IntimacyChanges(total);
}

void MissionPlayData::SetData(std::shared_ptr<const MissionData> mission) {
    // The mission must be stored before Init, which works out the sweeps from it.
    Data = std::move(mission);
    Init();
}

void MissionPlayState::ForgetChoicesAndRewards() {
    Selected_Concept = nullptr;
    Selected_Cards.clear();
    Selected_Items.clear();
    Reward_Items.clear();
    Reward_Costums.clear();
    IntimacyReward.clear();
}

void MissionPlayState::BeginPlay() {
    // Remembers level and experience from before the play, while CPlayer still holds the old
    // values.
    PrevLevel = CPlayer::Instance().Level;
    PrevExp = CPlayer::Instance().EXP;
    ResultNumberScore = 0;
    Is_End = false;
    RewardDb.reset();
    SceneReward.reset();
}

void MissionPlayState::SetResult(int stars, int score) {
    // Zero stars means failure, whatever the score is.
    IsSuccess = stars > 0;
    Is_End = true;
    StarScore = stars;
    ResultNumberScore = score;
}

std::vector<long> MissionPlayState::SelectedCardIds() const {
    std::vector<long> ids;
    for (const Ref<CMemberCardItem>& card : Selected_Cards) ids.push_back(card->UniqueID);
    return ids;
}

void MissionPlayData::Init() {
    ForgetChoicesAndRewards();
    Init_EventStage();
}

// Prepares another play but keeps the chosen concept, cards and items, which Init drops.
void MissionPlayData::Init_EventStage() {
    BeginPlay();
    InitSotangNumber();
}

// Finds how many plays can be swept at once: the smaller of what the limits allow and what the
// player's AP pays for. With Mission_Diss 10, Mission_Limit 5, 2 plays today, 50 AP and
// Mission_Feather 20, playsLeft is 3, affordable is 2, and the result is 2.
void MissionPlayData::InitSotangNumber() {
    Sotang_Numbers = 0;
    // Without a mission or a cost per play the number stays 0. This also keeps the division below
    // from dividing by zero.
    if (!Data || Data->Mission_Feather < 1) return;
    const EventStageMissionManager& event = EventStageMissionManager::Instance();
    int allowed = Data->Mission_Diss;
    if (Data->Mission_Limit >= 1) {
        int playsLeft = IsEventStage() ? EventSweepsLeft() : Data->Mission_Limit - MissionManager::TodayPlayCount(Data->Index);
        allowed = std::min(allowed, playsLeft);
    } else if (IsEventStage() && event.m_isDungeonStage) {
        // Here the event's own limit replaces Mission_Diss instead of being compared with it.
        allowed = EventSweepsLeft();
    }
    long affordable = CPlayer::Instance().AP / Data->Mission_Feather;
    Sotang_Numbers = int(std::min<long>(allowed, affordable));
}

void MissionPlayData::SetConcept(long conceptId) { Selected_Concept = MissionDataManager::GetConceptData(conceptId); }

long MissionPlayState::GetCardAddedSumValue() const {
    // The order of the concept's parameters is fixed: active, manage, idea, design.
    // GetPlanPartAddedValue reads the same list by position.
    auto [active, manage, idea, design] = Selected_Concept->Concept_Params;
    long score = 0;
    for (const Ref<CMemberCardItem>& card : Selected_Cards) score += card->GetAbilityAddValue(active, manage, idea, design);
    return score;
}

long MissionPlayState::GetCardsOriginalSumValue() const {
    long sum = 0;
    for (const Ref<CMemberCardItem>& card : Selected_Cards) sum += card->GetAbilityOriginalValue();
    return sum;
}

// Single precision is part of the rule: the server rounds in the same way.
long MissionPlayState::GetPlanPartAddedValue(int part, long value) const {
    // Parts count from 1, and at() throws for a part out of range. The product is cut, not
    // rounded: a factor of 0.15 and a value of 333 give 49.95, which becomes 49.
    float factor = float(Selected_Concept->Concept_Params.at(part - 1)) / MissionConceptData::MULTIPLY_SCORE_RATIO_DENOMINATOR;
    return long(factor * float(value));
}

long MissionPlayState::GetPlanPartScore(int part) const { return GetPlanPartAddedValue(part, CAgencyManager::GetStat(part - 1).ability); }

long MissionPlayState::GetPlanPartScore() const {
    if (!MissionManager::IsUsePlanPart()) return 0;
    long sum = 0;
    // Each part is cut to a whole number before it is added, so two parts of 49.95 give 98 and not
    // 99. Adding first and cutting once would change the score.
    for (int part = 1; part <= PartCount; ++part) sum += GetPlanPartScore(part);
    return sum;
}

long MissionPlayData::BonusNumberScore() const {
    return EventStageMissionManager::Instance().m_StageMissionCardBonusValue + GetPlanPartScore();
}

} // namespace game
