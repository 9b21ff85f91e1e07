// Where the desktop half keeps what a phone would send to the publisher.
#pragma once
#include "engine/data/json.h"

namespace CorvaneS::Desktop {

// Appends the event, with its time and with secrets masked, as one line to "logs/<name>.jsonl" in the data folder.
// A file that cannot be written costs the event and a warning, and nothing else.
void AppendEvent(std::string_view name, engine::Json event);

} // namespace CorvaneS::Desktop
