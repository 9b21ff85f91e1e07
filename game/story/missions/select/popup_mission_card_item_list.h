// Lists the cards of some members that are not in the team yet. The player marks one and confirms it.
#pragma once
#include "game/app/core/value_callback.h"
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class CMemberCardItem;
struct CardClick;
class MissionParametersPanelControl;
class SelectItemControl;
class SimpleScrollScript;

class PopupMissionCardItemList : public Popup {
    POPUP(PopupMissionCardItemList)
  public:
    // Returns the owned cards of these members that are not selected, in inventory order.
    static std::vector<Ref<CMemberCardItem>> FreeCardsOf(const std::vector<MEMBER_TYPE>& members);

    void Init(const std::vector<MEMBER_TYPE>& members);
    // Tab 0 sorts by the cards' own ids, and tabs 1 to 4 by one ability; always the smallest first.
    void SelectTab(int index);

    Ref<MissionParametersPanelControl> GetParameterControl() const { return ParameterPanel; }

    void OnBackKeyPress() override {}

    ValueCallback<Ref<CMemberCardItem>> CloseFunc;

  private:
    void OnWake() override;
    void InitList();
    void OnSelectCard(const CardClick& click);
    void Confirm();

    Ref<SelectItemControl> TabList;
    Ref<MissionParametersPanelControl> ParameterPanel;
    Ref<SimpleScrollScript> MemberCard_ListPanel;
    Ref<Button> CloseButton, OkButton;
    Ref<CMemberCardItem> SelectedCard;
    std::vector<Ref<CMemberCardItem>> MemberCard_List;
    int sortCategory = 0;
};

} // namespace game
