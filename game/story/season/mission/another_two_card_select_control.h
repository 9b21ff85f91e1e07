// AnotherTwoMissionMemberCardSelectControl, the second season's card selection. It adds the gauge, the bonus of hashtag cards and the sort
// menu to the first season's.
#pragma once
#include "game/story/missions/select/mission_member_card_list_scroll.h"
#include "game/story/missions/select/mission_member_card_select_control.h"

namespace engine {
class Animator;
} // namespace engine

namespace game {

class AnotherTwoCardSortMenu;
class AnotherTwoMissionGauge;

class AnotherTwoMissionMemberCardSelectControl : public MissionMemberCardSelectControl {
    COMPONENT(AnotherTwoMissionMemberCardSelectControl)
  public:
    // Cards that are still selected go back into slots that take them.
    void Init() override;
    void SelectCard(Card card) override;

    Ref<Object> Tuto_GetGaugeBox() const;
    // Returns null while the list is empty.
    Ref<Object> Tuto_GetFirstCard() const;
    Ref<Object> Tuto_GetOkButton() const;

  private:
    void OnTab(int tab) override;
    void OnSortChanged();
    void ApplySort();
    void BuildList(const MissionMemberCardListScroll::Filter& filter, bool isFirst) override;
    void OnCardTapped(Card card) override;
    void RemoveCardFromTopCard(Card card) override;
    void Confirm() override;
    Async<> PlayProperty();

    // The first season's tutorials do not apply.
    void CheckTutorial() override {}

    Ref<AnotherTwoMissionGauge> MissionGauge;
    Ref<Object> MissionGaugeEffect;
    Ref<Animator> Ani_MissionGaugeBonusEffect;
    std::vector<Ref<Animator>> Ani_PropertyEffectList;
    Ref<AnotherTwoCardSortMenu> sortMenu;
};

} // namespace game
