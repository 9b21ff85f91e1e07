/*
 * Draws one slot of a member list and answers its taps. Init comes first, because it fetches the
 * clip player; SetData or SetEmpty then decides what the slot holds, and SelectSlot and
 * DeselectSlot switch its marks through ActiveItem. With MemberSelect set, taps steer that popup's
 * list; without it, they go to _clickAction.
 */
#include "game/story/map/popups/slot_member_select.h"
#include "engine/anim/clip_player.h"
#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/system/defines.h"
#include "game/common/types/tutorial_step.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_records.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/member_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/story/map/popups/popup_member_select.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_records.h"
#include "game/story/season/select/popup_another_season_select.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup.h"
#include "game/ui/popup/shown_popup.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(SlotMemberSelect, Component, FIELD(MEMBER_IMAGE), FIELD(EMPTY_IMAGE), FIELD(_clear), FIELD(_name), FIELD(_intimacy),
         FIELD(_memberButton), FIELD(_momentButton), FIELD(_clearImg));

void SlotMemberSelect::Init() {
    GetObject().SetScale({1, 1, 1});
    _animation = _momentButton->GetObject().Get<ClipPlayer>();
    _memberButton->Bind(this, &Self::OnMemberTapped);
    _momentButton->Bind(this, &Self::OnMomentTapped);
}

// Emptiness is not stored but read from the picture that ShowPicture sets. The picture's own flag
// is asked, so a hidden parent does not matter.
bool SlotMemberSelect::IsEmpty() const { return EMPTY_IMAGE->GetObject().IsActiveSelf(); }

void SlotMemberSelect::ShowPicture(MEMBER_TYPE type) {
    _memberType = type;
    for (int picture = 0; picture < int(MEMBER_IMAGE.size()); ++picture) MEMBER_IMAGE[picture]->SetActive(picture + 1 == int(type));
    EMPTY_IMAGE->SetActive(!IsMember(type));
    _memberButton->SetEnabled(IsMember(type));
    _name->SetActive(IsMember(type));
}

void SlotMemberSelect::SetEmpty() {
    ShowPicture(MEMBER_TYPE::MEMBER_NONE);
    _clear->SetActive(false);
    _intimacy->GetObject().Parent().SetActive(false);
    _momentButton->SetActive(false);
}

void SlotMemberSelect::SetData(MEMBER_TYPE type) {
    ShowPicture(type);
    _intimacy->SetNumber(CMemberManager::GetMemberData(type)->IntimacyLevel);
    _name->SetText(CMemberManager::ConvertToMemberName(type, MemberNameType::Title));
}

// Returns where the player stands in a member's story, or null if the server has not said.
static const MS_MissionDB* ProgressOf(MEMBER_TYPE member) {
    std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    const MS_MissionDB* record = top && top->scenario ? top->scenario->FindMember(member) : nullptr;
    // A record without mission data counts as none, so ActiveItem can use missionData() unchecked.
    return record && record->missionData() ? record : nullptr;
}

// Without progress the marks and the animation stay as they are. A story counts as cleared when
// its last mission is cleared with at least one star. An active slot then shows the clear mark in
// place of the friendship level; for clearEffectMember it shows neither, as the effect brings the
// mark.
void SlotMemberSelect::ActiveItem(bool active, MEMBER_TYPE clearEffectMember) {
    const MS_MissionDB* progress = ProgressOf(_memberType);
    if (!progress) return;
    bool isCleared = progress->missionData()->IsClearLastMission() && progress->stars > 0;
    _intimacy->GetObject().Parent().SetActive(active && !isCleared);
    _clear->SetActive(active && isCleared && _memberType != clearEffectMember);
    if (!_clearImg.empty())
        _clear->SetSprite(_clearImg.at(std::ranges::find(CDefines::Member_Show_List, _memberType) - CDefines::Member_Show_List));
    _momentButton->SetActive(active);
    if (!active) _animation->Stop();
}

MEMBER_TYPE SlotMemberSelect::SelectSlot(MEMBER_TYPE clearEffectMember) {
    if (IsEmpty()) return MEMBER_TYPE::MEMBER_NONE;
    _isSelect = true;
    ActiveItem(true, clearEffectMember);
    _animation->Play("CircleAni_Activate");
    // The popup updates _selectedMember after this call returns, so coming to rest on the same
    // member again does not restart the music.
    if (MemberSelect && MemberSelect->_selectedMember != _memberType) MemberMusicStart();
    return _memberType;
}

void SlotMemberSelect::DeselectSlot() {
    if (IsEmpty()) return;
    ActiveItem(false, MEMBER_TYPE::MEMBER_NONE);
    _isSelect = false;
}

void SlotMemberSelect::MemberMusicStart() const { CSoundManager::PlayBGMSound(MusicOfMemberStory(_memberType)); }

void SlotMemberSelect::PlayClearAnimation() {
    constexpr float EffectScale = 0.7f;
    Ref<PopupAnotherSeasonSelect> selection = ShownPopup<PopupAnotherSeasonSelect>();
    // Does nothing while an earlier effect still exists. The effect is copied, so the season
    // selection keeps its own.
    if (!selection || _CloneClearFX) return;
    _CloneClearFX = selection->ClearEffect()->Copy(ObjectRef());
    _CloneClearFX->SetPosition({});
    _CloneClearFX->SetScale({EffectScale, EffectScale, EffectScale});
    _CloneClearFX->SetActive(true);
    CSoundManager::PlayEffect(SE_another_ring);
    // Hiding the slot ends this routine early, and OnDisable then destroys the copy in its place.
    RunWhileShown(RevealClearMark());
}

Async<> SlotMemberSelect::RevealClearMark() {
    constexpr double BeforeMark = 2, AfterMark = 1;
    co_await Seconds(BeforeMark);
    _clear->SetActive(true);
    co_await Seconds(AfterMark);
    _CloneClearFX->Destroy();
    // With MEMBER_NONE no member is held back any more, so the slot gets the ordinary marks of a
    // selected one.
    ActiveItem(true, MEMBER_TYPE::MEMBER_NONE);
}

void SlotMemberSelect::OnDisable() {
    if (_CloneClearFX) _CloneClearFX->Destroy();
}

void SlotMemberSelect::OnExpandChanged(float height) {
    GameObjectHelperUtils::SetGameObjectSizeHeight(ObjectRef(), height);
    NotifyRowResized(GetObject());
}

void SlotMemberSelect::OnMomentTapped() {
    Ref<Popup> owner = MemberSelect ? Ref<Popup>(MemberSelect) : Ref<Popup>(ShownPopup<PopupAnotherSeasonSelect>());
    // The history stays closed while the clear effect plays.
    if (owner && !_CloneClearFX) StoryPopups::ShowPopupMemeberHistory(_memberType, owner->ObjectRef());
}

void SlotMemberSelect::OnMemberTapped() {
    CSoundManager::PlayEffect(UI_Main_Member);
    if (!MemberSelect) {
        _clickAction(_memberType);
    } else if (!_isSelect) {
        MemberSelect->AllDeselect();
        MemberSelect->FocusingMember(_memberType, false);
    } else if (IsMember(_memberType)) {
        MemberSelect->SelectAndCloseFunc(_memberType);
    }
}

} // namespace game
