/*
 * Sets and reads the one shared story; both checks go through StoryInPlay, so None counts as
 * Main_Stream.
 */
#include "game/common/types/main_stream_type.h"

namespace game {

NAMES(MAIN_STREAM_TYPE, None, Main_Stream, Event_Stage, Another_Two);

void PlayStory(MAIN_STREAM_TYPE story) { MainStreamTYpe::Instance().CurrentMainStreamType = story; }

void LeaveEvent() {
    // Another_Two is no event, so a call during the second season changes nothing.
    if (IsEventStage()) PlayStory(MAIN_STREAM_TYPE::Main_Stream);
}

MAIN_STREAM_TYPE StoryInPlay() {
    MAIN_STREAM_TYPE story = MainStreamTYpe::Instance().CurrentMainStreamType;
    return story == MAIN_STREAM_TYPE::None ? MAIN_STREAM_TYPE::Main_Stream : story;
}

bool IsEventStage() { return StoryInPlay() == MAIN_STREAM_TYPE::Event_Stage; }

bool IsSecondSeason() { return StoryInPlay() == MAIN_STREAM_TYPE::Another_Two; }

} // namespace game
