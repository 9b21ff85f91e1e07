// Fetches one file over HTTP. All files that are saved come through here, so this is the one place that continues a partial file, stops a
// server that sends too much, and has a file on the disk before any list vouches for it.
#pragma once
#include "engine/net/http.h"
#include "game/patch/transfer/idownloader.h"

namespace game {

struct ReceivedBytes {
    long FileLength = 0; // how long the file is now, which is 0 when it starts over
    long ContentLength = 0; // what the server has stated for this answer, or 0
};

// Continues the file at the path, or replaces it if the server does not send the rest. Returns the last response, which may be a failure:
// then the bytes that have arrived stay. Its time limit counts only while next to nothing arrives.
// A file that grows past maxLength is deleted, and FileDownloadException thrown. Also throws FileError.
Async<HttpResponse> ReceiveFile(HttpRequest request, std::string path, long maxLength, Reporter<ReceivedBytes> received);

} // namespace game
