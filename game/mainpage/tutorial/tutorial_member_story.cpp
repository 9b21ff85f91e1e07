/*
 * Leads the player from the story map to the lobby, and there to the carousel's play button, after
 * which the step is saved and the season popup opens. Shot picks the script for the map or for the
 * lobby, and a skip puts a shorter script in its place. As the two places have an overlay each,
 * what the second must know travels in flags of the TutorialManager and in the player's
 * TutorialStep. SaveTutorial clears the continuing flag, so a script that still needs it must set
 * it after the save.
 */
#include "game/mainpage/tutorial/tutorial_member_story.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/carousel/main_page_mid_button.h"
#include "game/mainpage/tutorial/lobby_parts.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/hud/hud_sub.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/feedback/animator_on_complete.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE TutorialMemberStory::Kind = POPUP_TYPE::TUTORIAL_MEMBERSTORY;
DESCRIBE(TutorialMemberStory, ShotTutorial, FIELD(mapShot, "MemberStoryTutorial_Map"), FIELD(lobbyShot, "MemberStoryTutorial_Lobby"),
         FIELD(whiteGround, "WhiteBG"), FIELD(_glowArrow), FIELD(_glowTutorial));

Async<> TutorialMemberStory::Shot(int shot) {
    if (shot == OnMap) return LeadToLobby();
    if (shot == InLobby) return LeadToMemberStories();
    return {};
}

Async<> TutorialMemberStory::LeadToLobby() {
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_STREAM);
    mapShot->SetActive(true);
    ShowLine(mapShot->Find("TextBox"), GetString("Tuto_Anotherstory_System_001"));
    co_await Seconds(DelayTime);
    ShowSkipButton();
    // A tap on the dim layer only makes a sound. The shot goes on with the tap on the back button.
    dim->Get<Button>()->Bind(this, [] { CSoundManager::PlayEffect(UI_Common_Button_L); });
    {
        Ref<Object> back = HUDManager::Instance()->GetHUDSub()->trBackButton();
        LiftedWidget lifted(back, dim, Taps::WatchedOnly);
        TransparentWidget ownIcon(back->Find("Icon")); // The glow brings an arrow of its own.
        Glow glow(back, _glowArrow.c_str());
        co_await GuidedTap(back);
    }
    // The block above has ended, so the back button is no longer lifted when the lobby is opened.
    // Hiding the skip keeps OnBackKeyPress from starting SkipOnMap during the change.
    ShowSkipButton(false);
    TutorialManager::Instance().Temp_MemberStoryTutorialContiuning = true;
    // Sets the step on the player without saving it; the save follows in the lobby, after the play
    // button.
    CPlayer::Instance().TutorialStep = TutorialSteps::MemberStory;
    StayOnShot();
    GoToLobbyAfresh();
}

static void ShowMemberStoriesButton() {
    Ref<MainPageMenuMidBrandNew> carousel = LobbyCarousel();
    carousel->SetActive(true);
    carousel->PlayBtnEffectIn(false);
}

Async<> TutorialMemberStory::LeadToMemberStories() {
    Ref<MainPageMenuMidBrandNew> carousel = LobbyCarousel();
    Ref<Object> play = carousel->GetPlayBtn()->ObjectRef();
    play->SetActive(false);
    CSoundManager::PlayEffect(effect_anotherstory_s1_opening);
    co_await Seconds(DelayTime);

    carousel->WantToShowMidButton(CHECK_TYPES::SCENARIO_MISSION, true);
    carousel->SetActive(false);
    // Offered only now, because SkipInLobby relies on the carousel having been turned and does not
    // turn it itself.
    ShowSkipButton();
    {
        // The white ground outlives the opening: it stays while the carousel comes in, and for the
        // delay after that.
        Shown ground(whiteGround);
        {
            Shown opening(lobbyShot);
            co_await lobbyShot->Get<AnimatorOnComplete>()->MemberStoryOpened;
        }
        ShowMemberStoriesButton();
        co_await Seconds(DelayTime);
    }
    {
        LiftedWidget lifted(play, dim, Taps::WatchedOnly);
        Glow glow(play, _glowTutorial.c_str());
        co_await GuidedTap(play);
    }
    CSoundManager::PlayTouchSound();
    co_await SaveAndOpenStories();
}

// Skipping.

void TutorialMemberStory::OnSkipButton() {
    // Set only by the button. A skip by the back key alone saves the step with IsSkip still false.
    IsSkip = true;
    OnBackKeyPress();
}

void TutorialMemberStory::OnBackKeyPress() {
    if (HasSkip()) OnSkip();
}

void TutorialMemberStory::OnSkip() { script = ShotStepNumber == OnMap ? SkipOnMap() : SkipInLobby(); }

Async<> TutorialMemberStory::SkipOnMap() {
    co_await SaveTutorial();
    TutorialManager& tutorial = TutorialManager::Instance();
    tutorial.Temp_MemberStoryTutorialSKip = true;
    // SaveTutorial has just cleared this flag, so it must be set after the save and before the
    // lobby opens.
    tutorial.Temp_MemberStoryTutorialContiuning = true;
    GoToLobbyAfresh();
}

// The skip is offered only after the carousel has turned to the members' stories.
Async<> TutorialMemberStory::SkipInLobby() {
    constexpr double GlimpseSeconds = 0.1;
    ShowSkipButton(false);
    LobbyCarousel()->SetActive(false);
    {
        Shown opening(lobbyShot);
        // Stands in for the wait for MemberStoryOpened, so a skip shows a tenth of a second of the
        // opening.
        co_await Seconds(GlimpseSeconds);
    }
    ShowMemberStoriesButton();
    co_await SaveAndOpenStories();
}

// Saving.

Async<> TutorialMemberStory::SaveTutorial() {
    ShowSkipButton(false);
    co_await SaveStep(TutorialSteps::MemberStory, IsSkip, false, dim);
    Close();
    TutorialManager::Instance().Temp_MemberStoryTutorialContiuning = false;
}

Async<> TutorialMemberStory::SaveAndOpenStories() {
    // The popup opens after the save has ended and the overlay has been told to close.
    co_await SaveTutorial();
    StoryPopups::ShowAnotherSeasonSelectPopup();
}

} // namespace game
