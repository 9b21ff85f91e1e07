// A download that the player waits for: the question before it, the progress popup, and the notice when it fails.
#pragma once
#include "engine/core/async.h"
#include "game/patch/lists/download_data.h"

namespace game {

// Asks for consent to a download of this size, then checks the free space.
// Throws UserCancelException or NotEnoughFreeSpaceException.
Async<> ConfirmDownload(long bytes);
// Runs a download behind a progress popup. Throws NotEnoughFreeSpaceException when the device is full, or else FileDownloadException.
Async<> DownloadInForeground(std::string title, std::string tag, DownloadList files);
// Confirms the download and runs it behind a progress popup. Throws as ConfirmDownload does, or FileDownloadException.
Async<> AskAndDownload(std::string title, std::string tag, DownloadList files);
// Runs a download that the player may cancel, or resume after a failure, and returns when it has completed or been cancelled.
// Afterwards, the background queue drops the jobs that have nothing left to fetch.
// Throws UserCancelException when a retry is declined, and NotEnoughFreeSpaceException when the device is full.
Async<> DownloadWithRetries(std::string title, std::string tag, DownloadList list);

// Tells the player of a full device, and of any other failure while the network cannot be used. A declined question is no failure.
void ReportDownloadFailure(std::exception_ptr failure);

} // namespace game
