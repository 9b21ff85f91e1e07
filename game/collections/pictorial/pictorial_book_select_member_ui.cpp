/*
 * Lets the player choose a member, with the buttons ordered by how much is collected. Open
 * rebuilds the list for a category, and each toggle change then goes through OnClickSelectMember.
 * A button's index is also the index into the sorted list, so the two have to be kept in step.
 * Release drops the list and the callback.
 */
#include "game/collections/pictorial/pictorial_book_select_member_ui.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "game/player/state/member_manager.h"

namespace game {

DESCRIBE(PictorialBookSelectMemberUI, Component, FIELD(_toggleGroup, "Slots"));

void PictorialBookSelectMemberUI::Initialize() {
    InitUI();
    Close();
}

void PictorialBookSelectMemberUI::InitUI() {
    for (int index = 0; index < MemberCount; ++index) {
        // Slots are numbered from 1 with two digits, so index 0 is "MemberSlot01". The handler
        // captures the index and not a member, because the member behind a button changes with the
        // order.
        Ref<Object> slot = GetObject().Find(Format("Slots/MemberSlot{0:00}", index + 1));
        slot->Get<Toggle>()->isOn.BindChanges(this, [this, index](bool isOn) { OnClickSelectMember(index, isOn); });
        _uiMemberList.push_back({slot->Find("CharImg/image")->Get<Image>(), slot->Find("icon_new")});
    }
}

void PictorialBookSelectMemberUI::Open(COLLECTION_CATEGORY category, ValueCallback<MemberData> callback) {
    SetActive(true);
    // The last visit's button goes off first, or it would clear the new mark of whoever takes its place.
    _memberCollectData.clear();
    _toggleGroup->Select(-1);
    _callback = callback;
    _curCategory = category;
    SetData();
    SetDetailData();
    SetUI();
    // This comes last because it switches on the first toggle, which runs the callback at once.
    // The sorted list, the callback and the category have to be in place by then.
    _toggleGroup->Select(0);
}

void PictorialBookSelectMemberUI::SetData() {
    for (int member = 1; member <= MemberCount; ++member)
        _memberCollectData.push_back(
            std::make_shared<MemberCollectData>(PictorialBookManager::GetMemberData(_curCategory, MEMBER_TYPE(member))));
}

void PictorialBookSelectMemberUI::SetDetailData() {
    for (const MemberData& member : _memberCollectData) {
        member->collectionRate = member->CollectedShare();
        member->isNewIcon = member->HasNewEntry();
    }
    // The sort is stable, so equal shares keep the order of the member numbers: shares of 0.2, 0.5
    // and 0.5 for members 1 to 3 give 2, 3, 1.
    std::ranges::stable_sort(_memberCollectData, std::greater(), &MemberCollectData::collectionRate);
}

void PictorialBookSelectMemberUI::SetUI() {
    for (int index = 0; index < MemberCount; ++index) {
        const MemberCollectData& member = *_memberCollectData[index];
        _uiMemberList[index].goNewMark->SetActive(member.isNewIcon);
        _uiMemberList[index].image->SetSprite(CMemberManager::GetMemberIconIndex(member.memberType, false, MEMBER_ICON_TYPE::DEFAULT));
    }
}

void PictorialBookSelectMemberUI::OnClickSelectMember(int index, bool isOn) {
    // The list is empty while Open resets the toggles and after Release. A toggle change then has
    // no member to act on.
    if (_memberCollectData.empty()) return;
    MemberData member = _memberCollectData[index];
    if (isOn) return _callback(member);
    // A member's cards count as seen once their grid is left.
    member->isNewIcon = _curCategory != COLLECTION_CATEGORY::CHARACTER_CARD && member->HasNewEntry();
    _uiMemberList[index].goNewMark->SetActive(member->isNewIcon);
}

void PictorialBookSelectMemberUI::Release() {
    _memberCollectData.clear();
    _callback = {};
}

} // namespace game
