// The in-house tools in one. The program does not use it.
#pragma once
#include "engine/device/device.h"
#include "game/app/qotools/qo_collider.h"
#include "game/app/qotools/qo_enum.h"
#include "game/app/qotools/qo_file.h"
#include "game/app/qotools/qo_number.h"
#include "game/app/qotools/qo_object.h"
#include <unistd.h>

namespace game::QoTools {

struct QoUtil : QoCollider, QoEnum, QoFile, QoNumber, QoObject {
    static int GetThreadId() { return gettid(); }

    static Color ToColor(int r, int g, int b, int a = 255) { return Color(r, g, b, a); }

    // Unpacks a colour from 0xRRGGBBAA.
    static Color ToColor(unsigned uiColor) { return ToColor(uiColor >> 24, uiColor >> 16 & 255, uiColor >> 8 & 255, uiColor & 255); }

    // Both return the text as it is, except that ill-formed sequences become U+FFFD.
    static std::string Utf8ToUnicode(std::string_view text) { return ToUtf8(ToUtf16(text)); }

    static std::string UnicodeToUtf8(std::string_view text) { return Utf8ToUnicode(text); }

    // Returns milliseconds, which wrap around at 32 bits.
    static int GetTickCount() { return int(long(Time::Real() * 1000)); }

    static float GetElapsedTickTime(int tickTime_Start, int tickTime_End) { return float(int(long(tickTime_End) - tickTime_Start)) / 1000; }

    static void ShowSystemMouse(bool bShow) { Device::Instance().ShowMouse(bShow); }

    static void Clipboard_Copy(std::string s) { Device::Instance().SetClipboard(s); }

    static std::string Clipboard_Paste() { return Device::Instance().Clipboard(); }
};

} // namespace game::QoTools
