// The root of the card screen. Its layers open over the card list.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/layered_canvas_manager.h"

namespace game {

class CardExchangeEffectUI;
class CardMakingEffectUI;
class ManagementCardInfoUI;
class ManagementCardListUI;

class CardManagementCanvasManager : public LayeredCanvasManager {
    COMPONENT(CardManagementCanvasManager)
  public:
    // Returns null while the screen is not loaded.
    static Ref<CardManagementCanvasManager> Instance() { return Stage::Find<CardManagementCanvasManager>(true); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::CARD_MANAGERMENT; }

    void Initialize() override;
    // Closes the top layer, or leaves the screen when none is open.
    void BackEventProcess() override;
    void ForceBackFromContent();

    void BlockBackBtn(bool block) { _bBlockBackBtn = block; }

  private:
    friend class BackKeyBlocked;

    void OnDestroy() override;
    void InitUI();
    void ReleaseUI();
    Async<> RefreshAndOpenList();
    void OpenList();

    Ref<ManagementCardListUI> list;
    Ref<ManagementCardInfoUI> detail;
    Ref<CardMakingEffectUI> makingEffect;
    Ref<CardExchangeEffectUI> exchangeEffect;
    bool _bBlockBackBtn = false;
    int backKeyGuards = 0;
};

// The card screen ignores the back key while any of these lives.
class BackKeyBlocked {
  public:
    [[nodiscard]] BackKeyBlocked();
    BackKeyBlocked(const BackKeyBlocked&) = delete;
    ~BackKeyBlocked();

  private:
    Ref<CardManagementCanvasManager> screen;
};

} // namespace game
