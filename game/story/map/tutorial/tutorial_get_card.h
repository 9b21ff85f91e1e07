// Reveals the card, or the two cards, that the tutorial has just given on the story map.
#pragma once
#include "game/common/types/member_type.h"
#include "game/tutorial/kit/tutorial_overlay.h"

namespace engine {
class ClipPlayer;
class Text;
} // namespace engine

namespace game {

class EffectCharacterCardUI;
class MainStreamMapControl;

struct TutoCard {
    long CardID = 0;
    // The key of the line that the member says.
    const char* MemberString = "";
};

class TutorialGetCard : public TutorialOverlay {
    POPUP(TutorialGetCard)
  public:
    void Init();
    // Starts the reveal, if the player owns the first member's card. The second member may be MEMBER_NONE.
    void StageMapCardGet(MEMBER_TYPE memberType, MEMBER_TYPE memberType2, Ref<MainStreamMapControl> mapControl);
    // Returns card 0 for anyone but the seven members.
    static TutoCard GetMemberIDandString(MEMBER_TYPE member);

    // Closes the overlay, and gives the story map its header and its newest marker back.
    void Remove();

    void OnBackKeyPress() override;

  private:
    void OnSkipButton() override;
    void OnSkip() override;
    void OnDimTapped();

    Async<> CardEffect();
    Async<> TwoCardEffect();
    Async<> BuildUp(std::string entryClip, std::string buildUpClip);
    // Holds the card face down, and asks for a tap.
    Async<> RestUntilTap();
    Async<> Reveal(std::string clip);
    // Jumps to the picture with which the reveal ends.
    Async<> ShowGetCard();
    void ShowCard(const TutoCard& card);

    Ref<Text> m_CardGetText;
    Ref<Object> stage, lineBox, prompt;
    // The effects for one card and for two.
    Ref<Object> m_CardGachaEffectObject, m_CardGachaEffectObject2;
    // Null until a reveal has started.
    Ref<ClipPlayer> m_AniEff;
    Ref<EffectCharacterCardUI> m_Card;
    Ref<MainStreamMapControl> m_MapControl;
    TutoCard m_Tutocard;
    std::optional<TutoCard> m_Tutocard2;
};

} // namespace game
