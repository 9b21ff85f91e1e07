// The page on which a card mission is played: the card selection, the presentation of the cards, the plan step, and then the request
// for the result.
#pragma once
#include "game/story/missions/pages/base_mission_sub_page.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class FadeFXAnimationControl;
class MissionMemberCardResultControl;
class MissionMemberCardSelectControl;
class MissionPlanPartControl;

class MissionMemberSelectPage : public BaseMissionSubPage {
    COMPONENT(MissionMemberSelectPage)
  public:
    CONTENTS_TYPE GetContents() const override;
    void Init(int subPage) override;
    // Sends the result first. After a refusal the page stays, and offers its close button.
    void NextPage(int subPage) override;

    // Two shortcuts to the result: the first with the first owned card alone, the second by adding the first two.
    void TutorialSkip300();
    void TmpProcess();

  protected:
    void OnWake() override;
    void OnClose();
    void MemberSelectState();
    Async<> MemberCardResultState();
    virtual void OnPresentationEnd();
    void PlanPart_State();
    Async<> SendResult();
    virtual void SetTitle();
    virtual Async<> RequestResult();
    virtual void OnResultRefused();

    Ref<Button> CloseButton;
    Ref<Text> TitleText;
    Ref<MissionMemberCardSelectControl> MemberCardSelectPanel;
    Ref<MissionMemberCardResultControl> MemberCardResultPanel;
    Ref<MissionPlanPartControl> PlanPartControl;
    Ref<Object> PreventTouch;
    Ref<FadeFXAnimationControl> FadeEffect;
    bool isSending = false;
};

// Marks the object that holds a list of members.
class MissionMemberListPopup : public Component {
    COMPONENT(MissionMemberListPopup)
};

} // namespace game
