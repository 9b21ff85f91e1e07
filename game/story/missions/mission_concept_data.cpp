/*
 * Works out values from a concept's row: part names fit for display, the first emphasised part and
 * the drop table for a sequence.
 */
#include "game/story/missions/mission_concept_data.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/item_attr.h"
#include "game/story/missions/mission_data_manager.h"

namespace game {

MissionRewardItem::MissionRewardItem(const CItemAttr& item, int quantity)
    : MissionRewardItem(REWARD_TYPE(item.Type), item.Index, quantity) {}

PartNames MissionConceptData::Concept_Param_Names() const {
    // Works on a copy, so the row itself keeps its "0" entries.
    PartNames names = Concept_Para_Name;
    for (int part = 0; part < PartCount; ++part)
        if (names[part] == "0") names[part] = CSysDefines::ABILITY_NAME_KEY[part];
    return names;
}

// With weights 10000, 12000, 15000 and 10000 this gives the second part's name, since 10000 itself
// is not emphasised.
std::string MissionConceptData::GetFirstActiveParamName() const {
    for (int part = 0; part < PartCount; ++part)
        if (IsEmphasised(Concept_Params[part])) return Concept_Para_Name[part];
    return "";
}

std::shared_ptr<const DropTable> MissionConceptData::GetConceptRewardDropTable(int sequence) const {
    return MissionDataManager::GetDropTable(sequence == 1 ? droptabl_index_1 : droptabl_index_2);
}

} // namespace game
