/*
 * Runs the announcement as a single coroutine, Play. The emblem and title show until they have had
 * their time or the player taps, then the emblem flies to the target, rests a moment and the popup
 * closes. Just before that, it tells the lobby's button to end its opening animation. Both the
 * normal end and OnDestroy reach this hand-over, and isButtonOwed lets only the first of them go
 * through.
 */
#include "game/quests/mainquest/popup_main_quest_open.h"
#include "engine/anim/animator.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/together.h"
#include "engine/data/preferences.h"
#include "engine/tween/tween.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/quests/main_quest_manager.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/ui/popup/popup_type.h"
#include <utility>

namespace game {

const POPUP_TYPE PopupMainQuestOpen::Kind = POPUP_TYPE::MAIN_QUEST_OPEN;
DESCRIBE(PopupMainQuestOpen, Popup, FIELD(objEffect, "Box/Fx_MainQuest01"), FIELD(aniEffect, "Box/Fx_MainQuest01/Fx_MainQuest01"),
         FIELD(titleTween, "Box/MainQuest"), FIELD(dim, "Dim"));

constexpr double TitleSeconds = 2.5, FlightSeconds = 0.3, LandedSeconds = 1;

// Writes and saves only if the stored value is 1, so a call at another time leaves the preferences
// untouched.
static void MarkOpeningAsShown() {
    if (Preferences::Int(CMainPageDataManager::SHOW_OPEN_MAIN_QUEST) != 1) return;
    Preferences::Set(CMainPageDataManager::SHOW_OPEN_MAIN_QUEST, 0);
    Preferences::Save();
}

void PopupMainQuestOpen::ShowOpenAni(Ref<Object> trsTarget) {
    CSoundManager::PlayEffect(SE_BTN_mainquest);
    RunWhileAlive(Play(trsTarget));
}

Async<> PopupMainQuestOpen::Play(Ref<Object> target) {
    objEffect->SetActive(true);
    // The flag is cleared before the first wait, so the opening already counts as shown if the
    // popup is removed during the animation.
    MarkOpeningAsShown();
    co_await FirstOf(Announce(), NextTap(dim));

    // A tap can cut Announce short at any step, so the title may or may not be visible by now.
    // Hiding it here covers both cases.
    titleTween->SetActive(false);
    aniEffect->Play("Fx_Play03");
    if (target) {
        const Object& parent = objEffect->Parent();
        // Both points are converted to the parent's space, and only their difference is added to
        // the placement. With from (0, 0), to (300, -200) and a placement of (10, 20), the emblem
        // flies to (310, -180). This holds even if the placement counts from another origin than
        // ToLocal does.
        Vec2 from = parent.ToLocal(objEffect->GetWorldPosition());
        // Aims at the middle of the target's rectangle, wherever the target's own origin lies.
        Vec2 to = parent.ToLocal(target->ToWorld() * target->GetRect().Center());
        Vec3 oriAniEffPos = objEffect->GetPlacement().position;
        co_await MoveTo(*objEffect, {oriAniEffPos.x + to.x - from.x, oriAniEffPos.y + to.y - from.y}, FlightSeconds);
    }
    co_await Seconds(LandedSeconds);
    ShowLobbyButton();
    Close();
}

Async<> PopupMainQuestOpen::Announce() {
    aniEffect->Play("Fx_Play01");
    co_await aniEffect->Reach();
    titleTween->SetActive(true);
    titleTween->Restart();
    co_await titleTween->End();
    co_await Seconds(TitleSeconds);
}

void PopupMainQuestOpen::ShowLobbyButton() {
    // The flag is cleared before the checks below, so a call made outside the lobby also uses up
    // the one hand-over.
    if (!std::exchange(isButtonOwed, false)) return;
    if (CDirector::GetCurrentSceneID() != CSceneId::MAIN_PAGE_SCENE) return;
    if (CSharedParameter::Instance().CurrentContents != CONTENTS_TYPE::MAIN_LOBBY) return;
    if (Ref<MainQuestBtnController> button = CMainQuestManager::FindLobbyButton()) button->EndOpenAni();
}

// Something else may have removed the popup half-way.
void PopupMainQuestOpen::OnDestroy() {
    if (!Stage::IsQuitting()) ShowLobbyButton();
}

} // namespace game
