// The device's half of "--player FILE". The local server makes the account from the same file.
#pragma once
#include <string>

namespace host {

// On the first run, makes the device look like a returning player's: terms agreed, and every file downloaded.
// The launcher then runs to the title without a question. Call it before the first scene.
void PrepareDeviceOfSavedPlayer(const std::string& file);

} // namespace host
