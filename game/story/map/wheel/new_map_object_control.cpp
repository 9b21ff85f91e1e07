/*
 * Drives the marker of one mission: its title, icon and score, the new mark, and the countdown
 * that holds back a member's last story. The panel calls Init, SetData and SetMapStageSlot in that
 * order, then LastLock for a timed mission and SetNew for the next one. When the marker is enabled
 * again, it resumes from isNew and isNewEffect. The countdown runs on a stream that markers share
 * by name, and its end opens the marker and marks it as new.
 */
#include "game/story/map/wheel/new_map_object_control.h"
#include "engine/anim/clip_player.h"
#include "engine/core/time.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/story_popups.h"
#include <utility>

namespace game {

DESCRIBE(NewMapObjectControl, PlanetMarker, FIELD(lastCounter, "LastCounter"), FIELD(timeText, "LastCounter/TimeText"));

// Lifecycle.

void NewMapObjectControl::Init() {
    HideIcons();
    m_objMissionPlayCount->SetActive(false);
}

void NewMapObjectControl::OnEnable() {
    // The wheel's template has no mission and nothing to restore.
    if (!Data) return;
    if (m_Obj) ending.Stop(); // It cannot go on without its effect.
    EffectClose();
    if (isNewEffect) Remove(); // The effect was cut off, and starts over.
    if (isNew) SetNew();
    else SetScore();
}

void NewMapObjectControl::OnDestroy() {
    EffectClose();
    if (!OnTimeStream) return;
    // When the wheel is rebuilt, the marker's successor has taken the countdown over by now.
    OnTimeStream->OnTimeStreamObservable.Unbind(this);
    // The stream is removed only when nobody else listens, since a new marker may already be using
    // it under the same name.
    if (!OnTimeStream->OnTimeStreamObservable.IsWatched()) OnTimeStream->Remove();
}

// What it shows.

void NewMapObjectControl::SetData(std::shared_ptr<const MissionData> data) {
    Data = std::move(data);
    ButtonSlot->Bind(this, &Self::OnTap, LongRest);
    SetTitle();
    SetScore();
}

void NewMapObjectControl::SetTitle() {
    MissionNumber number = MissionNumber::Of(Data.get());
    MissionNumberText->SetText(Format("{0} - {1}", number.chapter, number.branch));
    MissionNumberText->SetColor(MapTextColor());
}

static Sprite MarkerIcon(const char* pattern, int number) { return SheetSprite(CUIPackerPath::STAGE_MAP_UI, Format(pattern, number)); }

void NewMapObjectControl::SetMapStageSlot(SlotState state, bool isOn, bool isMemberScenario) {
    // A state outside the three kinds keeps the sprites it has, but is still opened or locked
    // below.
    if (state >= CutScene && state <= Mission) {
        constexpr int FirstGroupIcon = 1, FirstMemberIcon = 4;
        // The states count from 0, so the group's icons are 1 to 3 and the members' 4 to 6. A
        // member's Mission is 2 + 4, which gives the name ending in 06.
        int icon = state + (isMemberScenario ? FirstMemberIcon : FirstGroupIcon);
        SlotOnImage->SetSprite(MarkerIcon("02_Map_MainStream_MapObject_icon_{0:D2}", icon));
        SlotOffImage->SetSprite(MarkerIcon("02_Map_MapObject_icon_Off_{0:D2}", icon));
    }
    SetOpen(isOn);
    if (!isOn) {
        m_objMissionPlayCount->SetActive(false);
        ShowBadge(false); // SetData has taken the marker for open.
    } else if (state == Mission && IsMemberStory()) {
        ShowPlaysLeft();
        m_objMissionPlayCount->SetActive(true);
    }
}

void NewMapObjectControl::ShowPlaysLeft() {
    // With a limit of 3 and one play today, 2 are left and the gauge stands at 0.65. More plays
    // than the limit give a negative number, which shows as empty.
    if (Data) SetUseMisstionCount(Data->Mission_Limit - MissionManager::TodayPlayCount(Data->Index));
}

void NewMapObjectControl::SetScore() {
    bool isCardMission = Data->IsCardMission();
    MissionStarObjOn->SetActive(isCardMission);
    if (!isCardMission) return m_objMissionPlayCount->SetActive(false);
    const MissionPlayLog& log = MissionManager::GetPlayLog(Data->Index);
    // A mission that was never played gets -1 and an empty gauge. The badge also stays on after a
    // play without stars, as it goes only from one star upwards.
    int rating = log.bPlayed ? log.stars_max : -1;
    SetStarScore(rating);
    if (!bLockState) ShowBadge(rating < 1);
}

// The new mark.

void NewMapObjectControl::SetNew() {
    isNew = true;
    // An existing effect has already had its opening, so only its loop is played again. OnEnable
    // relies on this and removes an interrupted effect first to get the opening back.
    if (m_SlotPlanetEffect) {
        PlayLoopClips("Fx_StagePlanetButton_active");
    } else {
        Remove();
        // A marker that is out of sight starts its effect when it is next enabled.
        if (!bLastLockState && GetObject().IsActive()) m_coroutineSlotEffect = PlayNewSlotEffect();
    }
    ShowBadge(true);
}

Async<> NewMapObjectControl::PlayNewSlotEffect() {
    m_SlotPlanetEffect = AddTemplate(FxPos, FxPath::STAGE_MAP_BUTTON);
    m_SlotPlanetEffectAni = m_SlotPlanetEffect->Get<ClipPlayer>();
    CSoundManager::PlayEffect(SE_missionicon_effect);
    // Set until PlayLoopClips clears it, so OnEnable can tell an interrupted opening from a
    // finished one.
    isNewEffect = true;
    if (TutorialManager::Instance().CurrentStep == TutorialSteps::FirstStory && MissionNumber::LastPlayed().branch == 1)
        TutoSlotTouchEffectPlay();
    co_await EndOfFrame();

    PlayOpeningClips("Fx_StagePlanetButton_direction");
    co_await NextFrame();
    // Both openings must be over before the loop starts, so the longer of the two sets the time.
    co_await SlotAni->End();
    co_await m_SlotPlanetEffectAni->End();
    PlayLoopClips("Fx_StagePlanetButton_active");
}

void NewMapObjectControl::TutoSlotTouchEffectPlay() {
    // The touch effect is created once, and later calls only replay its clip.
    if (!m_TutoSlotTouch) m_TutoSlotTouch = AddTemplate(FxPos, FxPath::TUTORIAL_STAGE_SLOT_TOUCH);
    m_TutoSlotTouch->Get<ClipPlayer>()->Play("Fx_TutorialTouch02");
}

// The wait for a member's last story.

static std::string LastScenarioKey() {
    // The key follows the member who is current at the time of the call, so reading and saving
    // must happen while the same member is selected.
    MEMBER_TYPE member = MissionManager::Instance().MemberType;
    return NameOf(NamesOf(member), long(member));
}

int LastScenarioFlag::Get() { return Preferences::Int(LastScenarioKey()); }

void LastScenarioFlag::Save(Progress progress) {
    Preferences::Set(LastScenarioKey(), int(progress));
    Preferences::Save();
}

void NewMapObjectControl::LastLock(long seconds, bool isLock) {
    bLastLockState = isLock;
    lastCounter->SetActive(true);
    timeText->SetText(TimeTexts::GetHHMMSSTime(double(seconds)));
    OnTimeStream = GlobalTimer::GetTimeStream(LastScenarioCountdown(Data->Chapter->GetChapterMemberType()));
    // The stream gets its time anew from each marker that takes it over, so the countdown follows
    // the seconds passed in and not what was left on it.
    OnTimeStream->SetTime(double(seconds), 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnCountdown);
    if (LastScenarioFlag::Get() == LastScenarioFlag::Nothing) ShowWaitingTime();
}

void NewMapObjectControl::OnCountdown(TimeStreamData time) {
    timeText->SetText(TimeTexts::GetHHMMSSTime(time.IsEnd ? 0 : time.CurrentTime));
    if (!time.IsEnd) return;
    // The lock must be lifted before LastLockOpen, because SetNew starts no effect while it holds.
    bLastLockState = false;
    OnTimeStream->OnTimeStreamObservable.Unbind(this);
    LastLockOpen();
}

void NewMapObjectControl::LastLockOpen() {
    lastCounter->SetActive(false);
    // The marker opens as a member's Movie, whatever kind it had while it was locked.
    SetMapStageSlot(Movie, true, true);
    SetNew();
}

void NewMapObjectControl::ShowWaitingTime() {
    StoryPopups::ShowLastScenario(Data);
    // Saved only from Nothing, so that a later stage of progress is not set back.
    if (LastScenarioFlag::Get() == LastScenarioFlag::Nothing) LastScenarioFlag::Save(LastScenarioFlag::WaitingTimeShown);
}

} // namespace game
