/*
 * Shows one member's tab and hands that member to the owner's callback when tapped. SetData turns
 * the index into a member first, because the selection is decided by comparing with it. The red
 * dot and the selection can be set again later on their own.
 */
#include "game/cards/widgets/member_card_tab.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/cards/card_management_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include <algorithm>

namespace game {

DESCRIBE(MemberCardTab, Component, FIELD(_img, "Image"), FIELD(_goOff, "Off"), FIELD(_goOn, "On"),
         FIELD(_goRedDot, "Off/IconNew", Optional));

void MemberCardTab::Init() {
    if (Ref<Button> button = GetObject().Get<Button>()) button->Bind(this, [this] { _action(_eMemberType); });
}

void MemberCardTab::SetData(int index, MEMBER_TYPE curType, ValueCallback<MEMBER_TYPE> action, bool isCometicUI) {
    _action = action;
    _eMemberType = ChangeIndexToMemberType(index);
    _img->SetSprite(CardImages::GetMemberTabSprite(index));
    if (!isCometicUI) CheckRedDot(_eMemberType);
    SetActive(curType);
}

MEMBER_TYPE MemberCardTab::ChangeIndexToMemberType(int index) {
    // The member list counts from 0 while tab 0 is the whole group, so tab 1 asks for member 0.
    return index < 1 ? MEMBER_TYPE::MEMBER_QUELT : CMemberManager::GetMemberType(index - 1);
}

void MemberCardTab::CheckRedDot(MEMBER_TYPE selectType) {
    if (!_goRedDot) return;
    auto hasAction = [](const Ref<CMemberCardItem>& card) { return CardManagementManager::HasPendingAction(*card); };
    // Also turns the dot off when no card qualifies or the list is empty. The dot is a child of
    // "Off", so it is out of sight while the tab is selected.
    _goRedDot->SetActive(std::ranges::any_of(CardManagementManager::GetMemberCardList(selectType), hasAction));
}

void MemberCardTab::SetActive(MEMBER_TYPE selectType) {
    _goOn->SetActive(selectType == _eMemberType);
    _goOff->SetActive(selectType != _eMemberType);
}

} // namespace game
