// The menus below the list of seasons: the seven members for the first season, and a play button for the second.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"
#include "game/common/types/member_type.h"
#include "game/story/season/select/another_season_select.h"

namespace engine {
class ListView;
} // namespace engine

namespace game {

class SlotMemberSelect;

class AnotherSeasonSelectMenu : public Component {
    COMPONENT(AnotherSeasonSelectMenu)
  public:
    virtual MenuType GetMenuType() const { return MenuType::NONE; }

    virtual void Initialize() {}

    virtual void Show() { SetActive(true); }

    virtual void Hide() { SetActive(false); }

    // Shows or hides the look of a locked menu.
    virtual void SetDeactivate(bool) {}

    bool IsActive() const { return GetObject().IsActiveSelf(); }
};

class AnotherSeasonSelectBottomMenu : public Component {
    COMPONENT(AnotherSeasonSelectBottomMenu)
  public:
    // Returns the first child that is a menu of this type, or null.
    Ref<AnotherSeasonSelectMenu> GetMenu(MenuType type) const;

    // Returns that menu's object. The menu must exist.
    Ref<Object> GetMenuObject(MenuType type) const { return &GetMenu(type)->GetObject(); }

    // Shows that menu, and returns it.
    Ref<AnotherSeasonSelectMenu> ShowMenu(MenuType type);
    void Hide();

  private:
    std::vector<Ref<AnotherSeasonSelectMenu>> MenuList;
};

// One row of the member menu.
class MemberMenuSlot : public Component {
    COMPONENT(MemberMenuSlot)
  public:
    std::vector<Ref<SlotMemberSelect>> ArrMemberSelect;
};

class AnotherSeasonSelectMemberMenu : public AnotherSeasonSelectMenu {
    COMPONENT(AnotherSeasonSelectMemberMenu)
  public:
    MenuType GetMenuType() const override { return MenuType::MemberScroll; }

    void Initialize() override;
    // Moves the member's row to the top. Anyone but the seven counts as the first row.
    void FocusingScroll(MEMBER_TYPE member);
    // Celebrates the end of a member's story. The menu is frozen meanwhile.
    Async<> DelayClearEffect(MEMBER_TYPE member);

    // The member whose slot leaves its clear mark to the effect.
    MEMBER_TYPE _ClearEffectMember = MEMBER_TYPE::MEMBER_NONE;

  private:
    Component* OnGetItemByIndex(int row);
    Async<> OnMemberTapped(MEMBER_TYPE member);

    Ref<ListView> LoopListView;
    int SlotItemCount = 4;
    bool isClearEffectPlay = false;
};

class AnotherSeasonSelectPlayMenu : public AnotherSeasonSelectMenu {
    COMPONENT(AnotherSeasonSelectPlayMenu)
  public:
    MenuType GetMenuType() const override { return MenuType::PlayButton; }

    void Initialize() override;
    void SetDeactivate(bool isLocked) override;

    // The action runs for a tap while the season is open.
    void SetButtonEvent(Callback action) { _ClickAction = action; }

  private:
    void OnTap();

    Ref<Object> _objDeactive;
    Callback _ClickAction;
};

} // namespace game
