// Turns the script of a conversation, call or post into table rows, texts and media.
#pragma once
#include "tools/content/cast.h"
#include "tools/content/script.h"
#include "tools/content/text_table.h"

namespace content {

struct PhoneEvent {
    // A file of the event, which is downloaded by its tags.
    struct Attachment {
        // Its name in ResourceData, and the name of the picture, sound or film that it is made from.
        std::string name, source;
        std::vector<std::string> tags;
    };

    struct Voice {
        std::string name, speaker;
        LocalizedText text;
        int line;
    };

    // Rows for the data tables and the string tables that they are named after.
    std::vector<TextTable> rows, strings;
    std::vector<Attachment> attachments;
    std::vector<Voice> voices;
    // The shots of a video call, in the form of films/*.txt. It has no rows for other events.
    TextTable film;
};

// Throws ContentError for a script that the phone could not play to its end.
PhoneEvent CompilePhoneEvent(const Script& script, const Cast& cast);

} // namespace content
