/*
 * Counts the bytes of one response and derives the progress from that count.
 */
#include "game/patch/transfer/download_handle_impl.h"

namespace game {

bool DownloadHandleImpl::ReceiveData(std::string_view bytes) {
    if (!callback) return true;
    // Counted before the callback runs, so chunks of 100 and 50 bytes report 100 and then 150.
    currentLength += long(bytes.size());
    callback(std::string(bytes), currentLength, contentLength);
    return true;
}

float DownloadHandleImpl::GetProgress() const { return contentLength > 0 ? float(currentLength) / float(contentLength) : 0; }

} // namespace game
