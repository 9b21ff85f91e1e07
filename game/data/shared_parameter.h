// What several features share and none of them owns.
#pragma once
#include "game/common/records/event_records.h"
#include "game/common/records/today_condition_info.h"
#include "game/common/singleton.h"
#include "game/common/types/ids.h"

namespace game {

class CSharedParameter : public Singleton<CSharedParameter, Forgets::AtBoth> {
  public:
    // Returns the language code that the tables use, such as "KR".
    static std::string GetCurrentLanguage();
    static void SetChapterNumber(bool isMainStream, int chapterNumber);

    void OnRestart();
    void OnAccountChange();

    // The screen that was entered last. ICanvasManager::EnterContent writes it, and so do the pages of a mission and the start
    // screens.
    Value<CONTENTS_TYPE> CurrentContents{CONTENTS_TYPE::MAIN_LOBBY};
    // True while the story map shows the main story.
    Value<bool> IsMainStream;
    // The chapter that the story map shows.
    Value<int> CurrentMissionChapterNumber;
    // The CSceneId of the scene whose content is shown.
    int CurrentScene = 0;
    // The next request sends this counter as its "n".
    int ResponseN = 0;

    // True from a restart until the first screen of the new start.
    bool isRestartApplication = false;
    // True while the player is signed in to the game server.
    bool IsSessionOn = false;

    // These say that the first check for unlocked contents has run since the login.
    bool ContentUnlockCheckAtFirst_MainLobby = false, ContentUnlockCheckAtFirst_StreamMap = false;
    // This says that the publisher's notices have been shown.
    bool CorvaneNoticeWebviewJustOnce = false;
    // The amounts that the HUD last showed.
    long prevAP = 0, prevGold = 0, prevGem = 0;

    // Empty without a theme.
    std::string UITheme;
    // Empty while no event is on.
    std::optional<EventStageInfo> CurrentEventStageInfo;
    std::optional<TodayConditionInfo> CurrentTodayConditionInfo;
};

} // namespace game
