/*
 * Builds the department page from the canvas down to the rows. Initialize shows the page with its
 * rows hidden, then starts LoadAndFill without waiting for it; once that load ends, SetData
 * reveals the rows and binds them to their departments. Init has to come before SetData, because a
 * row's SetData uses the department that Init gave it.
 */
#include "game/agency/plan/plan_page.h"
#include "engine/core/object.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include "game/agency/plan/plan_part_slot.h"
#include "game/shared_ui/hud/hud_manager.h"

namespace game {

DESCRIBE(PlanPartInfoUI, Component, FIELD(slots));
DESCRIBE(PlanPageUI, Component, FIELD(UserPlanName, "", Optional), FIELD(PartInfoUI));
DESCRIBE(CPlanCanvasManager, ICanvasManager, FIELD(PlanPage));

void PlanPartInfoUI::Init() {
    // The list order decides the department: position 0 becomes PART_1 and position 3 becomes
    // PART_4.
    for (int position = 0; position < std::ssize(slots); ++position) slots[position]->Init(PlanPartType(position + 1));
}

void PlanPartInfoUI::SetData() {
    for (Ref<PlanPartSlot> slot : slots) slot->SetData();
}

void PlanPartInfoUI::UseOnlyMission() {
    for (Ref<PlanPartSlot> slot : slots) slot->UseOnlyMission();
}

void PlanPartInfoUI::Remove() {
    for (Ref<PlanPartSlot> slot : slots) slot->Remove();
}

// PositionOf answers 0 for an unknown type too, so without the check such a type would get the
// first row.
Ref<PlanPartSlot> PlanPartInfoUI::GetPartSlot(PlanPartType type) const { return IsDepartment(type) ? slots.at(PositionOf(type)) : nullptr; }

void PlanPageUI::OnWake() {
    CPlanManager::Instance().PlanName.Bind(this, [this](const std::string& name) {
        if (UserPlanName) UserPlanName->SetPlayerText(name);
    });
}

void PlanPageUI::Init() {
    PartInfoUI->Init();
    PartInfoUI->SetActive(false);
}

void PlanPageUI::SetData() {
    PartInfoUI->SetActive(true);
    PartInfoUI->SetData();
}

void CPlanCanvasManager::Initialize() {
    ShowMainPage();
    RunWhileAlive(LoadAndFill());
}

Async<> CPlanCanvasManager::LoadAndFill() {
    co_await CPlanManager::LoadPlanTop();
    SetMainPage();
}

void CPlanCanvasManager::ShowMainPage() {
    PlanPage->SetActive(true);
    PlanPage->Init();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB, "Common_Agency");
}

} // namespace game
