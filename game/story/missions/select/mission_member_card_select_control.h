// The card selection of a mission: the player fills its slots from a list, and sees what the team brings to each part.
#pragma once
#include "engine/core/stage.h"
#include "game/story/missions/select/member_slot_type.h"
#include "game/story/missions/select/mission_live_score.h"
#include "game/story/missions/select/mission_member_card_list_scroll.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItem;
class MissionKeywordPanelControl;
class MissionMemberCardSelectedSlotControl;
class SelectItemControl;
class SimpleScrollScript;
class TabControl;

class MissionMemberCardSelectControl : public Component {
    COMPONENT(MissionMemberCardSelectControl)
  public:
    using Card = Ref<CMemberCardItem>;

    // Returns null outside a mission.
    static Ref<MissionMemberCardSelectControl> Instance() { return Stage::Find<Self>(true); }

    // Builds the screen for the mission in play.
    virtual void Init();

    // A card that fits no slot is ignored.
    virtual void SelectCard(Card card);
    void RemoveCard(Card card);
    void RemoveAllSelectedCard();
    // Returns the slot that the card would go to, or with null the first empty slot; -1 if there is none.
    int GetEmptyMemberCardSlot(Card card = {}) const;
    // Filters the list for the first empty slot.
    void NextCardSelect(bool isFirst = false);
    // Does the same, and scrolls to that slot.
    void Sort();

    void AllMatchObjectEffectOff();
    void HideEffect();
    void Set_RayCast(bool on);

    void GoNextState() { NextState(); }

    Ref<Object> GetFirstSelectedCardSlot() const;
    Ref<Object> GetScoreTextObject() const;
    void Release();

    // Runs when the player has confirmed the team.
    Callback NextState;

  protected:
    void OnWake() override { InitButton(); }

    void OnDisable() override;
    void InitButton();
    void InitSlotList();
    Async<> DoInitSlotList();
    void InitCardList();
    void ApplyEventColor();
    void SetScoreText(long total, const MissionParameter_Weighted::Scores& scores);
    void ToggleStats();
    void SetSlotPosition(int position);
    void ScrollToSlot(int slot);

    virtual void OnTab(int tab);
    virtual void BuildList(const MissionMemberCardListScroll::Filter& filter, bool isFirst);
    virtual void OnCardTapped(Card card);
    virtual void RemoveCardFromTopCard(Card card);
    void ApplyTeamChange();
    MEMBER_SLOT_TYPE SlotTypeToListFor(int firstEmpty) const;
    void UpdateCardListSelectState();
    void UpdateBottomPanel();
    void SelectCompleteEffect();

    void OnComplete();
    Async<> AskToGoShorthanded();
    virtual void Confirm();
    void RemoveAllToolTip();

    // In mission_card_select_tutorial.cpp.
    virtual void CheckTutorial();
    void RegisterFirstCardSteps();
    void RegisterSecondMissionSteps();
    void SetTutorialCard_400();
    void SetTutorialCards_600();
    Async<> CheckTutorial400();
    Async<> CheckTutorial600();
    void OpenTutorial(int step);

    Ref<MissionKeywordPanelControl> KeywordPanel;
    Ref<TabControl> Tab;
    Ref<MissionMemberCardListScroll> MemberCardListScroll;
    Ref<MissionParameter_Weighted> MissionParameterObject;
    Ref<Text> SuccessScoreText, ScoreText, CardSelectLabel, TabNameText;
    Ref<Button> CardStatViewButton, CardSelectCompleteButton;
    Ref<SelectItemControl> OkButtonEnableAndDisable;
    Ref<Object> PreventTouch, DimBGEffectObject, AllMatchObjectEffect, TutorialCardMovePosition;

    Ref<SimpleScrollScript> MemberCardSelectedSlots;
    std::vector<Ref<MissionMemberCardSelectedSlotControl>> MemberCardSelectedSlotList;
    MEMBER_SLOT_TYPE lastSelectFilterType{};
    MissionLiveScore liveScore;
    Tween completeTween;
    bool bShowStat = false, isConfirmed = false;
};

} // namespace game
