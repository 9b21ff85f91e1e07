// Which of the stories is being played. The map, the mission pages, the cards' marks and the game logs depend on it.
#pragma once
#include "game/common/singleton.h"

namespace game {
using namespace engine;

enum class MAIN_STREAM_TYPE { None = -1, Main_Stream = 0, Event_Stage = 1, Another_Two = 2 };
const EnumName* NamesOf(MAIN_STREAM_TYPE);

struct MainStreamTYpe : Singleton<MainStreamTYpe, Forgets::AtRestart> {
    // A new player's first story would else be taken for the second season's, if that has been played before.
    void OnRestart() { CurrentMainStreamType = MAIN_STREAM_TYPE::None; }

    // Call the functions below instead.
    MAIN_STREAM_TYPE CurrentMainStreamType = MAIN_STREAM_TYPE::None;
};

// From now on the screens are those of this story.
void PlayStory(MAIN_STREAM_TYPE story);
// Returns to the group's story if an event is being played.
void LeaveEvent();

// Returns Main_Stream as long as no story has been chosen.
MAIN_STREAM_TYPE StoryInPlay();
bool IsEventStage();
bool IsSecondSeason();

} // namespace game
