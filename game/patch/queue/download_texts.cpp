/*
 * Formats download figures for display, with sizes in megabytes throughout so that the done and
 * total amounts compare directly.
 */
#include "game/patch/queue/download_texts.h"
#include "game/app/helpers/extensions.h"

namespace game {

static std::string InMegabytes(double bytes) { return Extensions::ToFileSize(bytes, FileSizeUnit::MB); }

std::string DownloadStatusLine(const std::string& state, int files, int totalFiles, double bytes, double totalBytes) {
    return Format("{0} {1}/{2} ({3}/{4})", state, files, totalFiles, InMegabytes(bytes), InMegabytes(totalBytes));
}

std::string DownloadedSizeText(double bytes, double totalBytes) {
    return Format("<color=#96669e>{0}</color>/{1}", InMegabytes(bytes), InMegabytes(totalBytes));
}

// The format multiplies by 100 itself, so the fraction must run from 0 to 1.
std::string DownloadPercentText(float fraction) { return Format("{0:P0}", fraction); }

} // namespace game
