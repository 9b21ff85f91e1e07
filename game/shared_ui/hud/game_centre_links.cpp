#include "game/shared_ui/hud/game_centre_links.h"
#include "engine/ui/button.h"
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
    GooglePlay->Bind(this, &GameCentreLinks::Toggle);
    GPLeaderBoard->Bind(this, &OpenLeaderboard);
    GPAchievement->Bind(this, &OpenAchievements);
}

Async<> GameCentreLinks::Toggle() {
    isOpen = !isOpen;
    for (Ref<Button> link : {GPLeaderBoard, GPAchievement}) {
        link->SetActive(true);
        FadeTo(link->GetObject(), isOpen, FoldSeconds);
        // The row puts them back into their places when they are shown again.
        if (!isOpen) MoveTo(link->GetObject(), GooglePlay->GetObject().GetPlacement().position, FoldSeconds, Ease::InQuad);
    }
    co_await Seconds(FoldSeconds);
    GPLeaderBoard->SetActive(isOpen);
    GPAchievement->SetActive(isOpen);
}

} // namespace game
