// Announces the main quest, and flies its emblem onto the lobby's button. It closes by itself.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Animator;
class StoredTween;
} // namespace engine

namespace game {

class PopupMainQuestOpen : public Popup {
    POPUP(PopupMainQuestOpen)
  public:
    // The target is the lobby's button; without one, the emblem stays where it is.
    void ShowOpenAni(Ref<Object> trsTarget);

    void OnBackKeyPress() override {}

  private:
    void OnDestroy() override;
    Async<> Play(Ref<Object> target);
    // Shows the emblem and the title for a while. A tap ends it early.
    Async<> Announce();
    void ShowLobbyButton();

    Ref<Object> objEffect, dim;
    Ref<Animator> aniEffect;
    Ref<StoredTween> titleTween;
    bool isButtonOwed = true;
};

} // namespace game
