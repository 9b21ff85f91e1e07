// The overlay of the phone's tutorial: a dim layer, a tip, a skip button and a tap area. The phone's screens drive it.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"
#include <string>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PopupMobileTutorial : public Popup {
    POPUP(PopupMobileTutorial)
  public:
    enum class MobileTutoTipType { WHITE, BLACK };
    enum class EdgeType { NONE, LEFT, CENTER, RIGHT };
    enum class mobileSkipType { WHITE, BLACK };

    // Without a skip action, the overlay has no skip button and ignores the back key.
    void Init(Callback skip);
    bool IsSkip() const;
    void EnableSkipButton(bool isShown);
    void SetSkipType(mobileSkipType type);

    Ref<Object> UseDimm(bool isShown);

    // Keeps a panel at the bottom of the screen clear of the dim layer and the tap area, wherever it moves.
    void KeepUncovered(Ref<Object> panel) { uncovered = panel; }

    // Places a copy of a widget above the dim layer, where the widget is. Taps pass through it.
    Ref<Object> Highlight(Ref<Object> widget);

    void EnableTip(bool isShown) { ObjTip->SetActive(isShown); }

    void SetTipType(MobileTutoTipType type);
    // Hides the tail, and for an empty text the whole tip.
    void SetTip(const std::string& text);
    void SetTip(const std::string& text, EdgeType edge);
    // The height counts from the bottom of the safe area.
    void SetTip(const std::string& text, float y, EdgeType edge);
    void SetEdge(EdgeType edge);

    void SetTabAct(Callback onTap) { _ActTab = onTap; }

    // Sets the object at which the touch guide points after a tap on the overlay.
    void SetTargetEffect(Ref<Object> target) { _objTarget = target; }

    void SetBackEffect(Ref<Object> parent);
    void HideBackEffect();

    void OnBackKeyPress() override;

  private:
    void OnLate() override;
    void OnDestroy() override;
    void OnTap();
    Async<> OnClickSkipButton();

    Ref<Button> mBtnTab, BtnSkip;
    Ref<Object> ObjDimm, ObjTip, ObjTail, highlights, mObjTutoBackEffect;
    Ref<Text> TextTip;
    Callback _ActTab, _Skip;
    Ref<Object> _objTarget, objCloneBackEffect, uncovered;
    bool isGuiding = false;
};

} // namespace game
