/*
 * Draws the guidance that the phone's screens lay over themselves, and passes taps on to them.
 * Init resets the dim layer, the tip and the skip button, so a screen makes its own settings after
 * it. A tap runs the screen's action and then starts the touch guide if a target is set; the skip
 * button and the back key share one path that asks before running the skip action. OnLate keeps
 * fitting the tap area to the uncovered panel.
 */
#include "game/phone/popups/popup_mobile_tutorial.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/tutorial/kit/lifted_widget.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

// By EdgeType, from the tip's left edge.
constexpr float TailPositions[] = {0, 50, 350, 600};
constexpr float BackEffectX = 83;

const POPUP_TYPE PopupMobileTutorial::Kind = POPUP_TYPE::MOBILE_TUTORIAL_POPUP;
DESCRIBE(PopupMobileTutorial, Popup, FIELD(mBtnTab, "TapArea"), FIELD(ObjDimm, "TapArea/Dim"), FIELD(highlights, "Highlights"),
         FIELD(ObjTip, "Safe/Tip"), FIELD(ObjTail, "Safe/Tip/BgEdge"), FIELD(TextTip, "Safe/Tip/Text"), FIELD(BtnSkip, "Safe/Skip"),
         FIELD(mObjTutoBackEffect, "BackEffect", Optional));

void PopupMobileTutorial::Init(Callback skip) {
    UseDimm(false);
    EnableTip(false);
    SetSkipType(mobileSkipType::WHITE);
    _Skip = skip;
    // Has to follow SetSkipType, which shows the button whatever the callback is.
    EnableSkipButton(bool(skip));
    mBtnTab->Bind(this, &Self::OnTap);
    BtnSkip->Bind(this, [this] {
        CSoundManager::PlayEffect(UI_Common_Button_L);
        return OnClickSkipButton();
    });
}

void PopupMobileTutorial::OnTap() {
    if (_ActTab) CSoundManager::PlayEffect(UI_Common_Button_L);
    // Runs before the target is checked, so an action that sets or clears the target takes effect
    // with this same tap.
    _ActTab();
    if (!_objTarget) return;
    isGuiding = true;
    TutorialManager::ShowTouchInduceEffect(_objTarget);
}

void PopupMobileTutorial::OnDestroy() {
    // The effect belongs to TutorialManager, so it is hidden only if this overlay was the one that
    // showed it.
    if (isGuiding && !Stage::IsQuitting()) TutorialManager::HideTouchInduceEffect();
}

// Skipping.

bool PopupMobileTutorial::IsSkip() const { return BtnSkip->GetObject().IsActiveSelf(); }

void PopupMobileTutorial::EnableSkipButton(bool isShown) { BtnSkip->SetActive(isShown); }

void PopupMobileTutorial::SetSkipType(mobileSkipType type) {
    EnableSkipButton(true);
    Color color = StyleColor(type == mobileSkipType::BLACK ? "phone-caption" : "paper");
    BtnSkip->Find<Text>("Text")->SetColor(color);
    BtnSkip->Find<Image>("Image")->SetColor(color);
}

Async<> PopupMobileTutorial::OnClickSkipButton() {
    if (co_await AskToSkip()) _Skip();
}

void PopupMobileTutorial::OnBackKeyPress() {
    // With the skip button hidden, the key does nothing.
    if (IsSkip()) RunWhileAlive(OnClickSkipButton());
}

// What stands out.

Ref<Object> PopupMobileTutorial::UseDimm(bool isShown) {
    ObjDimm->SetActive(isShown);
    return ObjDimm;
}

void PopupMobileTutorial::OnLate() {
    if (!uncovered) return;
    Rect panel = uncovered->GetRect();
    // Takes the top edge of the panel into the overlay's coordinates. If that edge is at -400 and
    // the overlay's rectangle starts at -960, the bottom inset is 560.
    float top = GetObject().ToLocal(uncovered->ToWorld() * Vec2(0, panel.y + panel.height)).y;
    mBtnTab->GetObject().FillParent({.bottom = top - GetObject().GetRect().y});
}

Ref<Object> PopupMobileTutorial::Highlight(Ref<Object> widget) { return CopyInPlace(widget, highlights); }

void PopupMobileTutorial::SetBackEffect(Ref<Object> parent) {
    if (!mObjTutoBackEffect) return;
    // The original stays as a template. The copy takes a fixed x and keeps its own y.
    objCloneBackEffect = mObjTutoBackEffect->Copy(parent);
    objCloneBackEffect->SetPosition({BackEffectX, objCloneBackEffect->GetPlacement().position.y, 0});
    objCloneBackEffect->SetActive(true);
}

void PopupMobileTutorial::HideBackEffect() {
    if (objCloneBackEffect) objCloneBackEffect->Destroy();
}

// The tip.

void PopupMobileTutorial::SetTipType(MobileTutoTipType type) {
    bool isBlack = type == MobileTutoTipType::BLACK;
    TextTip->SetColor(StyleColor(isBlack ? "paper" : "phone-caption"));
    // The tail gets the same color as the ground, so that the two look like one shape.
    for (const char* ground : {"Bg", "BgEdge"}) ObjTip->Find(ground)->Get<Image>()->SetColor(StyleColor(isBlack ? "phone-text" : "paper"));
}

void PopupMobileTutorial::SetTip(const std::string& text) {
    EnableTip(!text.empty());
    ObjTail->SetActive(false);
    TextTip->SetText(text);
    ObjTip->Get<ClipPlayer>()->Play();
}

void PopupMobileTutorial::SetTip(const std::string& text, EdgeType edge) {
    SetEdge(edge);
    SetTip(text);
    // The call above hides the tail, so it has to be shown again afterwards.
    ObjTail->SetActive(true);
}

void PopupMobileTutorial::SetTip(const std::string& text, float y, EdgeType edge) {
    ObjTip->SetPosition({ObjTip->GetPlacement().position.x, y, 0});
    SetTip(text, edge);
}

void PopupMobileTutorial::SetEdge(EdgeType edge) {
    ObjTail->SetActive(edge != EdgeType::NONE);
    // The enum value is the index: CENTER is 2 and gives 350. A new EdgeType needs its own entry
    // in TailPositions.
    ObjTail->SetPosition({TailPositions[int(edge)], edge == EdgeType::NONE ? 0 : ObjTail->GetPlacement().position.y, 0});
}

} // namespace game
