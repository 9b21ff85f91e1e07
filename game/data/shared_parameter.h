// What several features share and none of them owns.
#pragma once
#include "engine/core/stage.h"
#include "game/common/records/event_records.h"
#include "game/common/records/today_condition_info.h"
#include "game/common/types/ids.h"

namespace game {

class CSharedParameter : public Singleton<CSharedParameter> {
  public:
    static std::string GetCurrentLanguage(); // as the tables name it: "KR"
    static void SetChapterNumber(bool isMainStream, int chapterNumber);

    Value<CONTENTS_TYPE> CurrentContents{CONTENTS_TYPE::MAIN_LOBBY}; // the screen that was entered last; each writes it itself
    Value<bool> IsMainStream; // the story map shows the group's own story
    Value<int> CurrentMissionChapterNumber; // on that map
    int CurrentScene = 0; // CSceneId of the scene whose content is shown
    int ResponseN = 0; // counts the requests: the next one sends it as its "n"

    bool isRestartApplication = false; // until the first screen of the new start
    bool IsSessionOn = false; // signed in to the game server

    bool ContentUnlockCheckAtFirst_MainLobby = false, ContentUnlockCheckAtFirst_StreamMap = false; // done since this login
    bool CorvaneNoticeWebviewJustOnce = false; // its notices have been shown
    long prevAP = 0, prevGold = 0, prevGem = 0; // as the HUD last showed them

    std::string UITheme; // "": none
    std::optional<EventStageInfo> CurrentEventStageInfo; // none: no event is on
    std::optional<TodayConditionInfo> CurrentTodayConditionInfo;
};

} // namespace game
