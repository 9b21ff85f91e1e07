// The page of the four departments, from its rows up to its root. No content leads to it yet.
#pragma once
#include "game/agency/plan/plan_records.h"
#include "game/app/navigation/canvas_manager.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class PlanPartSlot;

class PlanPartInfoUI : public Component {
    COMPONENT(PlanPartInfoUI)
  public:
    // These four do the same to every row.
    void Init();
    void SetData();
    void UseOnlyMission();
    void Remove();
    // Returns null for an unknown type.
    Ref<PlanPartSlot> GetPartSlot(PlanPartType type) const;

  private:
    std::vector<Ref<PlanPartSlot>> slots; // by department
};

class PlanPageUI : public Component {
    COMPONENT(PlanPageUI)
  public:
    // Prepares the rows and hides them until SetData.
    void Init();
    void SetData();

    void Remove() { PartInfoUI->Remove(); }

  private:
    void OnWake() override;

    Ref<Text> UserPlanName; // optional
    Ref<PlanPartInfoUI> PartInfoUI;
};

class CPlanCanvasManager : public ICanvasManager {
    COMPONENT(CPlanCanvasManager)
  public:
    enum class PlanSubPage { MAIN };

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::AGENCY; }

    void Initialize() override;

    void ChangePage(PlanSubPage) { ShowMainPage(); }

    void ShowMainPage();

    void SetMainPage() { PlanPage->SetData(); }

    void Remove() override { PlanPage->Remove(); }

  private:
    Async<> LoadAndFill();

    Ref<PlanPageUI> PlanPage;
};

} // namespace game
