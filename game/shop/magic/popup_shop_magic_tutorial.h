// One page of the magic shop's tutorial, with a copy of the button that it explains.
#pragma once
#include "game/common/types/tutorial_step.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

// The popup closes when its page ends. `Confirmed` returns true if the page was finished, and false if it was skipped.
class PopupShopMagicTutorial : public Popup {
    POPUP(PopupShopMagicTutorial)
  public:
    enum class TypeTutorial {
        NONE = 0,
        SHOP_OPEN = SideTutorials::MagicShopOpening,
        SHOP_INFO = SideTutorials::MagicShopInfo,
        SHOP_TIMER = 71
    };

    void Init(TypeTutorial page, Ref<Object> explained);

    void OnBackKeyPress() override { ClickSkip(true); }

  private:
    void BindSkip(Ref<Object> page);
    Async<> BeginTimerPage();
    void ClickDimm();
    void AdvanceInfoPage();
    void AdvanceTimerPage();
    void ClickSkip(bool isSkipped);
    Ref<Object> SetClone();
    Ref<Object> SetUntouchableClone();
    void SetText02(std::string_view key);
    void SetText03(std::string_view key);

    TypeTutorial CurTyto = TypeTutorial::NONE;
    int SubTutoType = 0;
    Ref<Object> objClone, objCloneTimer;
    Ref<Button> dimm;
    Ref<Object> dimmWhite, objTuto01, objTuto02, objTuto03;
    Ref<Text> textShopOpen, textShopInfo, textShopTimer;
};

} // namespace game
