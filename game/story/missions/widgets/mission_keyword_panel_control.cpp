/*
 * Turns a concept's part weights into a row of keyword objects. InitKeyword stores the weights,
 * decides which keywords are active, orders them and puts the row at its starting x. SetString
 * writes only to active keywords, so it has to follow InitKeyword, as it does in ShowConcept.
 * ShiftToRight reads the stored weights too.
 */
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/story/missions/mission_concept_data.h"
#include <numeric>

namespace game {

DESCRIBE(MissionKeywordPanelControl, Component, FIELD(Parameter_List, "."));

// The x is read at the first call and then kept, so repeated shifts start from the same place and
// do not add up.
float MissionKeywordPanelControl::StartX() {
    if (!initPosx) initPosx = GetObject().GetPlacement().position.x;
    return *initPosx;
}

static void MoveToX(Object& object, float x) {
    Vec3 position = object.GetPlacement().position;
    position.x = x;
    object.SetPosition(position);
}

void MissionKeywordPanelControl::ShowConcept(const MissionConceptData& data) {
    InitKeyword(data.Concept_Params);
    SetString(data.Concept_Para_Name);
}

void MissionKeywordPanelControl::InitKeyword(const PartWeights& newWeights) {
    weights = newWeights;
    std::array<int, PartCount> order;
    std::iota(order.begin(), order.end(), 0);
    // The sort is stable, so equal weights keep part order: weights 1, 3, 2, 3 give the order 1,
    // 3, 2, 0.
    std::ranges::stable_sort(order, std::greater(), [this](int part) { return weights[part]; });
    for (int part : order) {
        Parameter_List.at(part)->SetActive(IsEmphasised(weights[part]));
        Parameter_List[part]->ToFront();
    }
    MoveToX(GetObject(), StartX());
}

void MissionKeywordPanelControl::SetString(const PartNames& names) {
    for (int part = 0; part < PartCount; ++part)
        if (Parameter_List.at(part)->IsActive()) Parameter_List[part]->InChildren<Text>()->SetText(GetString(names[part]));
}

void MissionKeywordPanelControl::ShiftToRight() {
    constexpr float Shift = 50;
    if (std::ranges::all_of(weights, IsEmphasised)) MoveToX(GetObject(), StartX() + Shift);
}

std::vector<Ref<Object>> MissionKeywordPanelControl::GetActiveObject() const {
    // The filter works on a copy, because the member list must keep its hidden keywords for the
    // next concept.
    std::vector<Ref<Object>> shown = Parameter_List;
    std::erase_if(shown, [](const Ref<Object>& keyword) { return !keyword->IsActive(); });
    return shown;
}

} // namespace game
