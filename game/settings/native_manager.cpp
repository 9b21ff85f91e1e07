/*
 * Schedules, lists and cancels device notifications through CAOSManager, and shares pictures
 * through Android's own classes or the engine's Device. Creating the instance decides who answers
 * the alarm calls, so it has to exist before the first of them, which the bridge's Call ensures.
 * The static methods hold no state of their own.
 */
#include "game/settings/native_manager.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/device/device.h"
#include "engine/device/native_bridge.h"
#include "engine/text/utf.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/service_settings.h"
#include "game/settings/local_alarms.h"
#include "game/settings/native_alarm_bridge.h"

namespace game {

// These names are also the JSON members that pass between the alarm class and GetAlarmList, so a
// renamed field no longer matches what a platform class sends.
FIELDS(NotificationParams, request_code, title, content, ticker, year, month, day, hour, minute, noti_type);
FIELDS(NotiList, list);

using Native::CAOSManager;

CNativeManager::CNativeManager() {
    // A real alarm class is left in place, and the local handlers are registered only where the
    // bridge knows none.
    if (!NativeBridge::Has(CAOSManager::AndroidClassName())) LocalAlarms::Provide();
}

int CNativeManager::RegisterNotification(const NotificationParams& prm, int second) {
    // A title of spaces alone counts as blank, since both texts are trimmed for the test. The text
    // itself is passed on untrimmed.
    if (Trimmed(prm.title).empty() || Trimmed(prm.content).empty()) return 0;
    return CAOSManager::RegisterNotification(prm, second);
}

void CNativeManager::UnRegisterNotification(int nReqCode, eNotiType type) { CAOSManager::UnRegisterNotification(type, nReqCode); }

std::vector<NotificationParams> CNativeManager::GetAlarmList(eNotiType type) { return CAOSManager::GetAlarmList(type); }

void CNativeManager::RemoveNativeNoti(eNotiType type) {
    // The loop runs over a list fetched before the first cancellation, so cancelling does not
    // disturb it.
    for (const NotificationParams& note : GetAlarmList(type)) UnRegisterNotification(note.request_code, type);
}

void CNativeManager::SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather) {
    CAOSManager::SetNotification(noti, night, plan, mobile, feather);
}

void CNativeManager::ClearNotification() { CAOSManager::SetBadgeCount(0); }

// Starts the phone's chooser of applications that can send a picture.
static void ShareFrom(int activity, const std::string& file, const std::string& message) {
    // Java objects are held as int handles here: a constructor call returns one, and later calls
    // take it as their target or argument.
    constexpr const char* Intent = "android.content.Intent";
    int intent = NativeBridge::Call<int>(Intent, NativeBridge::Constructor, {NativeBridge::Text(Intent, "ACTION_SEND")});
    NativeBridge::Call(Intent, "setType", {intent, "image/*"});
    // The same message fills all three extras, so an application that reads just one of them still
    // gets it.
    for (const char* extra : {"EXTRA_SUBJECT", "EXTRA_TITLE", "EXTRA_TEXT"})
        NativeBridge::Call(Intent, "putExtra", {intent, NativeBridge::Text(Intent, extra), message});
    // With a negative length the stream extra is left out, and the message is shared without a
    // picture.
    if (FileLength(file) >= 0) {
        int picture = NativeBridge::Call<int>("java.io.File", NativeBridge::Constructor, {file});
        // Other applications cannot open a path in the app's private storage, so FileProvider
        // turns the file into a content address. The authority from the settings must match the
        // provider that the app declares.
        int address = NativeBridge::Call<int>("androidx.core.content.FileProvider", "getUriForFile",
                                              {activity, ServiceSettings::Get().fileProvider, picture});
        NativeBridge::Call(Intent, "putExtra", {intent, NativeBridge::Text(Intent, "EXTRA_STREAM"), address});
    }
    int chooser = NativeBridge::Call<int>(Intent, "createChooser", {intent, "Share Via"});
    NativeBridge::Call("android.app.Activity", "startActivity", {activity, chooser});
}

void CNativeManager::ShareAndroidImage(std::string file) {
    std::string message = GetString("Styling_SNS_default_message");
    int activity = NativeBridge::CurrentActivity();
    // An activity of 0 means that there is no Android screen to start the chooser from.
    if (activity != 0) ShareFrom(activity, file, message);
    else Device::Instance().Share(file, message); // This device is no phone.
}

void CNativeManager::SharePicture(std::string file) {
    ShareAndroidImage(std::move(file));
    // The log is sent without checking whether the player finished sharing.
    CorvaneLog::SendCorvaneLog_Cosmetic_ShareCosmetic();
}

} // namespace game
