// What a card mission asks for, and what it gives.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/reward_type.h"
#include <array>
#include <memory>
#include <string>

namespace game {

class CItemAttr;
struct DropTable;

// A mission has four parts. Part p weighs ability p of a card, and stat p of the agency.
constexpr int PartCount = 4;
using PartWeights = std::array<int, PartCount>;
using PartNames = std::array<std::string, PartCount>;

// A part with this weight counts once; one with more is emphasised.
constexpr int NeutralWeight = 10000;

constexpr bool IsEmphasised(int weight) { return weight > NeutralWeight; }

// One line of a reward. A currency has no item id.
struct MissionRewardItem {
    MissionRewardItem() = default;

    MissionRewardItem(REWARD_TYPE type, long item, int quantity) : Reward_Type(type), Item_Index(item), Item_Quantity(quantity) {}

    MissionRewardItem(const CItemAttr& item, int quantity);

    REWARD_TYPE Reward_Type = REWARD_TYPE::NONE;
    long Item_Index = 0;
    int Item_Quantity = 0;
};

// A row of "Mainstream_Concept" or "Scenario_Concept". Titles, names and texts are string keys.
struct MissionConceptData {
    RECORD(MissionConceptData)
    using MissionRewardItem = game::MissionRewardItem;
    static constexpr float MULTIPLY_SCORE_RATIO_DENOMINATOR = NeutralWeight;
    static constexpr int MaxSlots = 7;

    // Returns the parts' names, with the ability's own name in place of "0".
    PartNames Concept_Param_Names() const;
    // Returns the stored name of the first emphasised part, or an empty text.
    std::string GetFirstActiveParamName() const;
    // Returns the first drop table for sequence 1 and the second for any other, or null.
    std::shared_ptr<const DropTable> GetConceptRewardDropTable(int sequence) const;

    // A concept has no fixed reward, so this is empty for every sequence.
    MissionRewardItem GetConceptReward(int) const { return {}; }

    long Index = 0;
    std::string Concept_Title, Concept_Npc_Text;
    PartWeights Concept_Params{};
    PartNames Concept_Para_Name;
    std::array<int, MaxSlots> Concept_Card{}; // a MEMBER_SLOT_TYPE for each slot
    int Add_Score = 0;
    long Mission_Score1 = 0, Mission_Score2 = 0, Mission_Score3 = 0; // what each star takes
    std::string Mission_Score1_Text, Mission_Score2_Text, Mission_Score3_Text, Mission_Fail_Text;
    long Concept_AccountExp = 0, Concept_Intimacy = 0;
    long reward_gold_min = 0, reward_gold_max = 0;
    long droptabl_index_1 = 0, droptabl_index_2 = 0;
};

// A row of "mission_complete_text": what is said after a perfect mission of the second season.
struct MissionCompleteTextData {
    RECORD(MissionCompleteTextData)
    long Index = 0;
    long GroupID = 0; // the mission
    int MemberType = 0;
    long ResourceID = 0; // 0: no icon
    std::string ScriptID;
};

} // namespace game
