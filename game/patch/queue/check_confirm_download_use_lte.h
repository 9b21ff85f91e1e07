// Asks the player once, on the story map, whether automatic chapter downloads may use mobile data.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class CheckConfirmDownloadUseLTE : public SingletonMono<CheckConfirmDownloadUseLTE, Forgets::Nothing> {
    COMPONENT(CheckConfirmDownloadUseLTE)
  public:
    // Call it after every login. It reloads the player's option and, unless the player has answered, starts watching for the map.
    static void Initialize();
    // Asks about this chapter as soon as the main story map is shown.
    static void StartDownload(int chapterNumber);
    // Remembers the chapter that waits for an answer, also across restarts.
    static void SaveChapter(int chapter);

  private:
    static constexpr int NoChapter = -1;
    void AskIfDue();
    void OnAnswered(bool hasAnswered);
    Async<> Ask();

    bool isWatching = false;
    bool isStartDownload = false;
    bool isAsking = false;
    int willDownloadChapterNumber = NoChapter;
};

} // namespace game
