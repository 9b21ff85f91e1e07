// The effect that turns a drawn card over. The rarer the card, the longer the suspense and the brighter the burst.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"

namespace engine {
class ClipPlayer;
class Text;
} // namespace engine

namespace game {

class CMemberCardItem;
class EffectCharacterCardUI;

// Cards of these grades get effects of their own.
constexpr int RareGrade = 4, TopGrade = 5;

class GachaCardAniController : public Component {
    COMPONENT(GachaCardAniController)
  public:
    void RevealSingle(Ref<CMemberCardItem> card, ValueCallback<long> onTap);
    void RevealOneOfMany(Ref<CMemberCardItem> card);
    bool IsPlaying() const;
    // Jumps to the burst.
    void Skip();
    // Leaves only the backdrop.
    void Clear();
    // Shows the new mark if the player has not seen the card before.
    void ShowNewMark();
    // A clip that the effect does not have changes nothing.
    void ShowLastFrame(const std::string& clip);
    Ref<Object> Card() const;
    // The clips call this. It passes the event on to the result popup, if that is open.
    void ShowCard();
    // The clips call these two as the light gathers and as the card turns over. Only rare cards have such sounds.
    void PlayOmenSound();
    void PlayBurstSound();

  private:
    void Reveal(Ref<CMemberCardItem> card, ValueCallback<long> onTap, const std::string& clip);
    void ShowLayersOf(int grade);

    // The layout names the three clips, which differ between gold and gem draws.
    std::string singleClip, manyClip, skipClip;
    Ref<ClipPlayer> player;
    Ref<EffectCharacterCardUI> face;
    Ref<Text> cardName;
    // Each of these has the children "Common", "Rare" and "Top".
    std::vector<Ref<Object>> gradeLayers;
    int shownGrade = 0;
};

} // namespace game
