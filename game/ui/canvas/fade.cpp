/*
 * Fades an image and its wait page to cover or uncover the screen. A fade-out makes the image take
 * touches and ends with the wait page shown. A fade-in dims both together, then hides the page and
 * lets touches through, so it is what releases the screen after a fade-out.
 */
#include "game/ui/canvas/fade.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(CFade, Component, FIELD(waitPage, "Wait"));

void CFade::OnWake() {
    fadeImage = GetObject().Get<Image>();
    ResetFadeColor();
}

void CFade::ResetFadeColor() {
    running.Stop();
    fadeImage->SetColor(Color().WithAlpha(0));
    waitPage->SetActive(false);
    SetFading(false);
}

void CFade::SetFading(bool isFading) {
    isFadeing = isFading;
    fadeImage->SetTouchable(isFading);
}

// Goes by the image's alpha: still true when a finished fade-out covers the screen, but false at
// the very start of one, when alpha is 0.
bool CFade::IsProgress() const { return fadeImage->GetColor().a > 0; }

Tween CFade::StartFadeAnim(FADE_TYPE type, float seconds) {
    // Two tweens must not drive the same alpha.
    running.Stop();
    bool isOut = type == FADE_TYPE::OUT;
    if (isOut) {
        SettleHudCurrency();
        CPopupManager::RemoveRewardEffectPopup();
        SetFading(true);
        waitPage->SetActive(false);
    }
    fadeImage->SetAlpha(isOut ? 0 : 1);
    running = fadeImage->FadeTo(isOut ? 1 : 0, seconds, Ease::Linear).InRealTime();
    if (isOut) running.AtEnd(this, &Self::ShowWaitPage);
    else running.EachStep(this, &Self::FadeWaitPage).AtEnd(this, &Self::EndFadeIn);
    return running;
}

void CFade::ShowWaitPage() {
    waitPage->SetAlpha(1);
    waitPage->SetActive(true);
}

void CFade::FadeWaitPage(float progress) { waitPage->SetAlpha(1 - progress); }

void CFade::EndFadeIn() {
    waitPage->SetActive(false);
    SetFading(false);
}

void CFade::WaitForFadeIn() { RunWhileAlive(FadeInLater()); }

Async<> CFade::FadeInLater() {
    constexpr float FadeInSeconds = 0.2f;
    co_await EndOfFrame();
    StartFadeAnim(FADE_TYPE::IN, FadeInSeconds);
}

} // namespace game
