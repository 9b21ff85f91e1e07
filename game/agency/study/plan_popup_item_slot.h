// One study option in the study popup: its item, price, time and experience.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include "game/agency/plan/plan_records.h"
#include "game/app/system/time_stream.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class PlanPopupItemSlotContainer;

class PlanPopupItemSlot : public Component {
    COMPONENT(PlanPopupItemSlot)
  public:
    // Returns whether an option only holds a place in the list.
    static bool IsEmpty(const PlanPartStudyItem& option);

    void Init();
    // Shows an option, and writes its number into its kind_sub. An empty option hides the slot.
    void SetData(Ref<PlanPopupItemSlotContainer> row, PlanPartType type, PlanPartStudyItem& option, int number);

    const std::optional<PlanPartStudyItem>& GetSelectedItemData() const { return SelectedItemData; }

    void Select();
    void DeSelect();
    void StudyOnGoing();
    void StudyComplete();
    void AllDim();
    // Ends the department's countdown for all who follow it, and shows the run time again.
    void CancelStudy();
    // An option whose item the player lacks stays locked.
    void Interactable(bool isInteractable);

  private:
    enum CountColor { Lacking, Normal, Chosen };

    void ShowItem();
    void ShowRunTime();
    void ShowPrice();

    struct Marks {
        bool isSelected = false, hasTimer = false, isDimmed = false;
    };

    void ShowMarks(Marks marks);
    void OnTick(TimeStreamData time);
    void OnTap();

    std::vector<Ref<Object>> BGList; // by department; the last one covers a lacking item
    std::vector<Ref<Object>> CurrencyIcon; // gold, gems
    Ref<Text> Exp, Gold, MMSS, ItemCnt;
    Ref<Image> ItemImage, btnBG;
    Ref<Object> Selected, TimerBG, ItemDim, ExpDim, PriceDim, OnGoing, AllDimOjbect;
    Ref<Button> btn;
    Color btnOriginBGColor;
    std::vector<Color> ItemCountColor; // by CountColor
    std::optional<PlanPartStudyItem> SelectedItemData;
    Ref<PlanPopupItemSlotContainer> parent;
    PlanPartType PartType{};
    Ref<TimeStream> OnTimeStream;
};

} // namespace game
