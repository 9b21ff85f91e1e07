#include "game/common/types/main_stream_type.h"

namespace game {

NAMES(MAIN_STREAM_TYPE, None, Main_Stream, Event_Stage, Another_Two);

bool IsSecondSeason() { return MainStreamTYpe::Instance().CurrentMainStreamType == MAIN_STREAM_TYPE::Another_Two; }

} // namespace game
