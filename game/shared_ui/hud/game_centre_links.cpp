#include "game/shared_ui/hud/game_centre_links.h"
#include "engine/ui/button.h"
#include "game/player/state/player.h"
#include "game/publisher/play_game_center_manager.h"

namespace game {

using Bramo_Assets::PlayGameCenterManager;

DESCRIBE(GameCentreLinks, Component, FIELD(GooglePlay, "GooglePlay"), FIELD(GPLeaderBoard, "ReaderBoard"),
         FIELD(GPAchievement, "Achievement"));

constexpr float FadeSeconds = 0.3f;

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
    Object &board = GPLeaderBoard->GetObject(), &achievements = GPAchievement->GetObject();
    board.SetActive(true);
    achievements.SetActive(true);
    FadeTo(board, isOpen, FadeSeconds);
    co_await FadeTo(achievements, isOpen, FadeSeconds);
    board.SetActive(isOpen);
    achievements.SetActive(isOpen);
}

} // namespace game
