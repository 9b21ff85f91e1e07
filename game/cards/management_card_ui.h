// The list of a member's cards, and the view of one.
#pragma once
#include "engine/core/stage.h"
#include "game/common/types/member_type.h"

namespace game {

class CMemberCardItem;

class ManagementCardInfoUI : public Component {
    COMPONENT(ManagementCardInfoUI)
  public:
    static Ref<ManagementCardInfoUI> Instance() { return Stage::Find<ManagementCardInfoUI>(true); } // none: the screen is not loaded

    void OpenUI(Ref<CMemberCardItem> card, bool fromNavigation, bool moveCard = false);
    void CloseUI(); // back to the list
};

class ManagementCardListUI : public Component {
    COMPONENT(ManagementCardListUI)
  public:
    static Ref<ManagementCardListUI> Instance() { return Stage::Find<ManagementCardListUI>(true); }

    void OpenUI(MEMBER_TYPE member);
    void OpenCardInfo(Ref<CMemberCardItem> card, bool fromNavigation, bool sort = false);
};

} // namespace game
