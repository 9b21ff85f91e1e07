/*
 * Serves the crash plug-in's calls on a desktop: it gives the bridge C++ functions under the
 * configured class names and passes what they receive to CrashReports. An exception arrives either
 * as its parts in a single call, or as a handle after the factory has stored its message and stack
 * in MadeException. ReportException tells the two apart by the number of arguments. The
 * configuration class takes its calls and ignores them.
 */
#include "game/publisher/crash/desktop_reporter.h"
#include "engine/device/crash_reports.h"
#include "game/common/singleton.h"
#include "game/publisher/crash/exception_report.h"
#include "game/publisher/service_settings.h"
#include "game/sdk/desktop/native_half.h"

namespace game {

// The size of what ReportWithFrames sends; the lines, at index 5, are not read here.
constexpr size_t ArgumentsWithFrames = 6;

static std::string TextAt(const NativeCall& call, size_t index) { return std::get<std::string>(call.arguments.at(index)); }

// Three arguments carry a finished stack text at index 2. Six carry columns instead, where the
// entries at the same i of types, methods and files make up one frame.
static std::string StackOf(const NativeCall& call) {
    if (call.arguments.size() != ArgumentsWithFrames) return TextAt(call, 2);
    auto column = [&call](size_t index) { return std::get<std::vector<std::string>>(call.arguments[index]); };
    std::vector<std::string> types = column(2), methods = column(3), files = column(4);
    std::vector<StackFrame> frames;
    for (size_t i = 0; i < types.size(); ++i) frames.push_back({types[i], methods.at(i), files.at(i)});
    return StackTraceText(frames);
}

namespace {

// The one exception object that the factory has made last. It is reported right after it is made.
struct MadeException : Singleton<MadeException, Forgets::Nothing> {
    static constexpr int Handle = 1;
    std::string Message, Stack;
};

} // namespace

// Overwrites the previous exception, since each one gets the same handle, so it must be reported
// before the next is made.
static NativeValue MakeException(const NativeCall& call) {
    MadeException::Instance().Message = TextAt(call, 0);
    MadeException::Instance().Stack = TextAt(call, 1);
    return MadeException::Handle;
}

static void ReportException(const std::string& kind, const NativeCall& call) {
    // A lone argument is the factory's handle. Its value need not be read, as there is only one
    // object it can mean.
    bool isObject = call.arguments.size() == 1;
    if (isObject) CrashReports::Instance().Report(kind, MadeException::Instance().Message, MadeException::Instance().Stack);
    else CrashReports::Instance().Report(kind, TextAt(call, 0) + ": " + TextAt(call, 1), StackOf(call));
}

void ProvideDesktopCrashReporter(const ServiceSettings& names) {
    if (names.crashPluginClass.empty()) return;
    CrashReports::Instance(); // It must exist before another thread can need it.
    // The stored function captures only the pointer work, not names, so it can outlive this call.
    auto provide = [&names](const char* operation, void (*work)(const NativeCall&)) {
        NativeBridge::Instance().Provide(names.crashPluginClass, operation, [work](const NativeCall& call) {
            work(call);
            return NativeValue();
        });
    };
    provide("initialize", [](const NativeCall&) {});
    provide("setUserKey", [](const NativeCall& call) { CrashReports::Instance().SetPlayer(TextAt(call, 0)); });
    provide("leaveBreadcrumb", [](const NativeCall& call) { CrashReports::Instance().LeaveBreadcrumb(TextAt(call, 0)); });
    provide("reportCustomLog", [](const NativeCall& call) { CrashReports::Instance().Report(TextAt(call, 0), TextAt(call, 1)); });
    provide("_logHandledException", [](const NativeCall& call) { ReportException("handled exception", call); });
    provide("_logCrashException", [](const NativeCall& call) { ReportException("crash", call); });
    NativeBridge::Instance().Provide(names.crashExceptionClass, names.crashExceptionFactory, MakeException);

    // A desktop has no system log to collect, and so nothing to configure.
    CorvaneS::Desktop::BridgeClass(names.crashConfigClass, "")
        .Ignores({NativeBridge::Constructor, "setLogcatLogReporting", names.crashBackendSetter, names.crashVersionSetter});
}

} // namespace game
