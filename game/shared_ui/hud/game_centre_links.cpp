/*
 * Folds two links in and out behind one button, and opens the platform's leaderboard and
 * achievements for adult players only; for others a press on a link does nothing. OnWake binds the
 * buttons, and each press of GooglePlay flips isOpen, which decides the fade, the gap and the
 * final state of both links.
 */
#include "game/shared_ui/hud/game_centre_links.h"
#include "engine/ui/button.h"
#include "engine/ui/layout_group.h"
#include "game/player/state/player.h"
#include "game/publisher/play_game_center_manager.h"

namespace game {

using Bramo_Assets::PlayGameCenterManager;

DESCRIBE(GameCentreLinks, Component, FIELD(GooglePlay, "GooglePlay"), FIELD(GPLeaderBoard, "ReaderBoard"),
         FIELD(GPAchievement, "Achievement"));

constexpr float FoldSeconds = 0.3f;

static bool IsAdult() { return CPlayer::GetCoppaState() == COPPA_STATUS::ADULT; }

static void OpenLeaderboard() {
    if (IsAdult()) PlayGameCenterManager::ShowLeaderboardUI();
}

static void OpenAchievements() {
    if (IsAdult()) PlayGameCenterManager::ShowAchievementsUI();
}

void GameCentreLinks::OnWake() {
    GooglePlay->Bind(this, &Self::Toggle);
    GPLeaderBoard->Bind(this, &OpenLeaderboard);
    GPAchievement->Bind(this, &OpenAchievements);
}

void GameCentreLinks::SetGap(double gap) { GetObject().Get<LayoutGroup>()->SetGap(float(gap)); }

Async<> GameCentreLinks::Toggle() {
    isOpen = !isOpen;
    for (Ref<Button> link : {GPLeaderBoard, GPAchievement}) {
        // A link must be active for its fade to be seen, so closing switches it off only after the
        // tween.
        link->SetActive(true);
        FadeTo(link->GetObject(), isOpen, FoldSeconds);
    }
    // The links appear in their places. To close, they slide under their button.
    float foldedGap = isOpen ? 0 : -GooglePlay->GetObject().GetSize().x;
    // On opening, both ends are 0, so this only waits out the fade. On closing with a button 80
    // wide, the gap runs from 0 to -80.
    co_await Tween::Of(this, 0, foldedGap, FoldSeconds, &Self::SetGap, Ease::InQuad);
    GPLeaderBoard->SetActive(isOpen);
    GPAchievement->SetActive(isOpen);
    // The links are hidden by now after closing, so the gap can return unseen for the next
    // opening.
    SetGap(0);
}

} // namespace game
