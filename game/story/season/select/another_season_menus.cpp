/*
 * Runs the menus below the list of seasons. The bottom menu finds a menu by its type and shows it,
 * and the owner then calls Initialize on it, possibly many times. The member menu fills its rows
 * from CDefines::Member_Show_List and sends a tap on to that member's map, while the play menu
 * passes a tap to the action it was given, or alerts if it is locked.
 */
#include "game/story/season/select/another_season_menus.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/system/defines.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/story/map/popups/slot_member_select.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(AnotherSeasonSelectMenu, Component);
DESCRIBE(AnotherSeasonSelectBottomMenu, Component, FIELD(MenuList, "."));
DESCRIBE(MemberMenuSlot, Component, FIELD(ArrMemberSelect, "Slots"));
DESCRIBE(AnotherSeasonSelectMemberMenu, AnotherSeasonSelectMenu, FIELD(LoopListView, "Scroll View"), FIELD(SlotItemCount));
DESCRIBE(AnotherSeasonSelectPlayMenu, AnotherSeasonSelectMenu, FIELD(_objDeactive, "deactive", Optional));

static constexpr auto& Members = CDefines::Member_Show_List;
static constexpr size_t MembersPerRow = 2;

Ref<AnotherSeasonSelectMenu> AnotherSeasonSelectBottomMenu::GetMenu(MenuType type) const {
    for (Ref<AnotherSeasonSelectMenu> menu : MenuList)
        if (menu->GetMenuType() == type) return menu;
    return {};
}

// Leaves the other menus as they are, so Hide has to come first when the type changes.
Ref<AnotherSeasonSelectMenu> AnotherSeasonSelectBottomMenu::ShowMenu(MenuType type) {
    Ref<AnotherSeasonSelectMenu> menu = GetMenu(type);
    if (menu) menu->Show();
    return menu;
}

void AnotherSeasonSelectBottomMenu::Hide() {
    for (Ref<AnotherSeasonSelectMenu> menu : MenuList) menu->Hide();
}

// The members.

void AnotherSeasonSelectMemberMenu::Initialize() {
    // The owner initializes the menu each time it shows it, but the list may be bound only once.
    if (LoopListView->IsSetUp()) return;
    LoopListView->Bind(this, &Self::OnGetItemByIndex);
    LoopListView->SetCount(SlotItemCount);
}

Component* AnotherSeasonSelectMemberMenu::OnGetItemByIndex(int row) {
    auto* item = LoopListView->Take<MemberMenuSlot>("MemberSelect_Slot_Container");
    // Row 2 starts at member 4. With seven members, row 3 starts at 6, fills its first slot and
    // hides the second.
    size_t next = size_t(row) * MembersPerRow;
    for (Ref<SlotMemberSelect> slot : item->ArrMemberSelect) {
        slot->SetActive(next < std::size(Members));
        if (next >= std::size(Members)) continue;
        slot->Init();
        slot->SetData(Members[next++]);
        slot->_clickAction.Bind(this, &Self::OnMemberTapped);
        slot->SelectSlot(_ClearEffectMember);
    }
    return item;
}

Async<> AnotherSeasonSelectMemberMenu::OnMemberTapped(MEMBER_TYPE member) {
    if (!isClearEffectPlay) co_await IsGranted(MissionManager::ChangeSceneToMemberScenarioMapOnly(member));
}

void AnotherSeasonSelectMemberMenu::FocusingScroll(MEMBER_TYPE member) {
    // An unknown member gives the position past the end, so the row is used only after IsMember;
    // position 5 lies in row 2.
    size_t position = std::ranges::find(Members, member) - std::begin(Members);
    LoopListView->MoveTo(IsMember(member) ? int(position / MembersPerRow) : 0);
}

Async<> AnotherSeasonSelectMemberMenu::DelayClearEffect(MEMBER_TYPE member) {
    constexpr double LeadSeconds = 1, EffectSeconds = 2.5;
    // Both values hold until the coroutine leaves this scope, 3.5 seconds in all, and block taps
    // and scrolling meanwhile.
    ScopedValue playing(isClearEffectPlay, true, false);
    ScopedValue frozen(LoopListView->scrollable, false, true);
    co_await Seconds(LeadSeconds);
    for (Ref<SlotMemberSelect> slot : GetObject().AllInChildren<SlotMemberSelect>())
        if (slot->MemberType() == member) slot->PlayClearAnimation();
    co_await Seconds(EffectSeconds);
    // Rows filled from now on no longer treat this member's slot as special.
    _ClearEffectMember = MEMBER_TYPE::MEMBER_NONE;
}

// The play button. Its layout plays its entrance whenever it is shown.

void AnotherSeasonSelectPlayMenu::Initialize() { GetObject().Get<Button>()->Bind(this, &Self::OnTap, LongRest); }

void AnotherSeasonSelectPlayMenu::SetDeactivate(bool isLocked) { GameObjectHelperUtils::SetGameObjectActive(_objDeactive, isLocked); }

void AnotherSeasonSelectPlayMenu::OnTap() {
    // The overlay is optional in the layout, and a menu without one counts as locked.
    if (!_objDeactive || _objDeactive->IsActiveSelf()) {
        CPopupManager::Alert("Another_S2_Popup_Unable_Entrance_1");
    } else {
        CSoundManager::PlayTouchSound();
        _ClickAction();
    }
}

} // namespace game
