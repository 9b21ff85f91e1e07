/*
 * Sets up the device's preferences, consent, downloads and channel owners from the "device" part
 * of a JSON file, once per device.
 */
#include "host/saved_player.h"
#include "engine/data/files.h"
#include "engine/data/preferences.h"
#include "game/launcher/launcher_manager.h"
#include "game/sdk/desktop/account_store.h"
#include "game/sdk/desktop/consent.h"
#include "game/sdk/desktop/greetings.h"
#include "host/download.h"

namespace host {
using namespace engine;
using game::CLauncherManager;

void PrepareDeviceOfSavedPlayer(const std::string& file) {
    if (Preferences::Has(CLauncherManager::DRM_REMOVE_KEY)) return;
    Preferences::Set(CLauncherManager::DRM_REMOVE_KEY, 1);
    CorvaneS::Desktop::Consent::AgreeAsAdult();
    Preferences::Save();

    Json device = Json::Parse(ReadFile(file).value_or(""))["device"];
    // A file that leaves out "downloaded" still gets the download; only a false value prevents it.
    if (device["downloaded"].Bool(true)) Download();
    if (!device["news"].Bool()) CorvaneS::Desktop::Greetings::SwitchOff();
    Json channels = device["channels"];
    // The channel numbers are the names of the JSON members, so each name is turned from text into
    // a number.
    for (int i = 0; i < channels.Size(); ++i)
        CorvaneS::Desktop::AccountStore::Instance().SetOwner(int(Json(channels.Name(i)).Int()), channels[i].Text());
}

} // namespace host
