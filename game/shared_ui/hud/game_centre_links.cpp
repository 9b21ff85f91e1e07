#include "game/shared_ui/hud/game_centre_links.h"
#include "engine/ui/button.h"
#include "game/publisher/play_game_center_manager.h"

namespace game {

using Bramo_Assets::PlayGameCenterManager;

DESCRIBE(GameCentreLinks, Component, FIELD(GooglePlay, "GooglePlay"), FIELD(GPLeaderBoard, "ReaderBoard"),
         FIELD(GPAchievement, "Achievement"));

void GameCentreLinks::OnWake() {
    GooglePlay->Bind(this, &GameCentreLinks::Toggle);
    GPLeaderBoard->Bind(this, &PlayGameCenterManager::ShowLeaderboardUI);
    GPAchievement->Bind(this, &PlayGameCenterManager::ShowAchievementsUI);
}

Async<> GameCentreLinks::Toggle() {
    isOpen = !isOpen;
    Object &board = GPLeaderBoard->GetObject(), &achievements = GPAchievement->GetObject();
    board.SetActive(true);
    achievements.SetActive(true);
    FadeTo(board, isOpen, 0.3f);
    co_await FadeTo(achievements, isOpen, 0.3f);
    board.SetActive(isOpen);
    achievements.SetActive(isOpen);
}

} // namespace game
