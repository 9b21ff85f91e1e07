// How a download that the player has asked for ends when it fails.
#pragma once
#include <exception>

namespace game {

// Tells the player of a full device, and of any other failure while the network cannot be used. A declined question is no failure.
void ReportDownloadFailure(std::exception_ptr failure);

} // namespace game
