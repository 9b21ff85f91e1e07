// Which of the stories is being played.
#pragma once
#include "game/common/singleton.h"

namespace game {
using namespace engine;

enum class MAIN_STREAM_TYPE { None = -1, Main_Stream = 0, Event_Stage = 1, Another_Two = 2 };
const EnumName* NamesOf(MAIN_STREAM_TYPE);

struct MainStreamTYpe : Singleton<MainStreamTYpe, Forgets::Nothing> {
    MAIN_STREAM_TYPE CurrentMainStreamType = MAIN_STREAM_TYPE::None;
};

// Returns whether the story in play is the second season.
bool IsSecondSeason();

} // namespace game
