/*
 * Connects the game to the crash plug-in class behind the native bridge. Init checks the platform
 * and the class, initializes the plug-in and then hooks up two sources of automatic reports: the
 * terminate handler and the failures raised by HandlerFailures. The public operations forward to
 * the one ZQCrashAndroid, whose Guarded drops work until Init has completed. Uncaught exceptions
 * go out with their frames in columns, handled ones with a finished text.
 */
#include "game/publisher/crash/zq_crash.h"
#include "engine/core/handler_failures.h"
#include "game/common/singleton.h"
#include "game/publisher/crash/desktop_reporter.h"
#include "game/publisher/crash/exception_report.h"
#include "game/publisher/service_settings.h"
#include "game/sdk/session/bridge/class_loader.h"
#include <atomic>
#include <cstdio>
#include <mutex>
#include <utility>

namespace game {

constexpr const char *ScriptingBackend = "native", *EngineVersion = "1.0";

// These lines bypass the engine's log, so that a failure to report cannot cause another report.
static void Print(const std::string& line) { std::fprintf(stderr, "%s\n", Masked(line).c_str()); }

namespace {

class ZQCrashAndroid : public Singleton<ZQCrashAndroid, Forgets::Nothing> {
  public:
    ~ZQCrashAndroid() override {
        // The handler uses this object, so it must not stay installed after it. Without a
        // completed Init there is no previous handler to restore.
        if (isInitialized) std::set_terminate(previousTerminate);
    }

    void Init(const std::string& gameCode, std::optional<ZQCrashConfig> config) {
        using CorvaneS::Internal::Platform;
        Platform platform = CorvaneS::Internal::ClassLoader::GetPlatform();
        if (platform == Platform::Other) return Print("ZQCrashAndroid only supports the Android platform. ZQCrash will not be enabled");
        if (isInitialized) return Print("ZQCrash is already initialized.");
        Log(LogLevel::Debug, "Initializing ZQCrash with gameCode = " + gameCode);

        names = ServiceSettings::Get();
        // The classes must be provided before the next check looks for the plug-in.
        if (platform == Platform::Desktop) ProvideDesktopCrashReporter(names);
        if (!NativeBridge::Has(names.crashPluginClass))
            return Print("ZQCrash failed to initialize.  Unable to find class " + names.crashPluginClass);
        NativeBridge::Call(names.crashPluginClass, "initialize", {NativeBridge::CurrentActivity(), gameCode, MakeConfiguration(config)});

        previousTerminate = std::set_terminate(OnUnresolvedException);
        HandlerFailures::Instance().raised.Bind(this, &ZQCrashAndroid::OnHandlerFailure);
        // Set last, because Guarded lets calls through from here on, and they need names and an
        // initialized plug-in. If an exception leaves Init earlier, the flag stays false and Init
        // can be called again.
        isInitialized = true;
    }

    // Calls the plug-in class once the reporter is on. A call from inside another one is dropped.
    void Call(const char* operation, std::vector<NativeValue> arguments) const {
        Guarded([&] { NativeBridge::Call(names.crashPluginClass, operation, MaskedTexts(std::move(arguments))); });
    }

  private:
    // Changes only arguments that are a single text; handles and the columns of frames pass as
    // they are.
    static std::vector<NativeValue> MaskedTexts(std::vector<NativeValue> arguments) {
        for (NativeValue& argument : arguments)
            if (auto* text = std::get_if<std::string>(&argument)) *text = Masked(*text);
        return arguments;
    }

    template <class Work> void Guarded(Work work) const {
        // Kept per thread, so that a report on one thread does not make another thread's be
        // dropped.
        static thread_local bool isInsideBridge = false;
        if (!isInitialized || isInsideBridge) return;
        ScopedValue inside(isInsideBridge, true, false);
        try {
            work();
        } catch (const std::exception& failure) {
            Print(std::string("Unable to log a crash exception to ZQCrash to to an unexpected error: ") + failure.what());
        }
    }

    // Returns the handle of a native configuration object.
    int MakeConfiguration(const std::optional<ZQCrashConfig>& config) const {
        const std::string& type = names.crashConfigClass;
        int object = NativeBridge::Call<int>(type, NativeBridge::Constructor);
        // Skipped without a configuration; the two setters below run in either case.
        if (config) NativeBridge::Call(type, "setLogcatLogReporting", {object, config->GetLogCatLogReporting()});
        NativeBridge::Call(type, names.crashBackendSetter, {object, std::string(ScriptingBackend)});
        NativeBridge::Call(type, names.crashVersionSetter, {object, std::string(EngineVersion)});
        return object;
    }

    void OnHandlerFailure(const HandlerFailure& failure) const {
        Print("ZQCrashAndroid._OnDebugLogCallbackHandler");
        // Sent as type, message and stack text, with the message used for the type as well, so a
        // desktop reports the message M as "M: M".
        if (failure.stackText.empty()) return Call("_logCrashException", {failure.message, failure.message, failure.stackText});
        // Both calls share one guard, since the second needs the handle from the first and must
        // not run if that throws.
        Guarded([&] {
            int exception = NativeBridge::Call<int>(names.crashExceptionClass, names.crashExceptionFactory,
                                                    MaskedTexts({failure.message, failure.stackText}));
            NativeBridge::Call(names.crashPluginClass, "_logCrashException", {exception});
        });
    }

    // Runs on whichever thread the exception has escaped from, with that thread's stack still in place.
    static void OnUnresolvedException() {
        static thread_local bool isReporting = false;
        // A second entry on the same thread means that the reporting has failed itself. This check
        // must come before the lock, since the thread may already hold the mutex, which it cannot
        // lock twice.
        if (std::exchange(isReporting, true)) std::abort();
        static std::mutex oneThreadAtATime; // A second thread waits here until the first has ended the process.
        std::lock_guard lock(oneThreadAtATime);

        Print("ZQCrashAndroid._OnUnresolvedExceptionHandler");
        const ZQCrashAndroid& reporter = Instance();
        std::vector<StackFrame> frames = CurrentStack();
        try {
            // std::terminate can also run without an exception, and a bare throw would then call
            // it again. In that case nothing is reported.
            if (std::current_exception()) throw;
        } catch (const std::exception& exception) {
            reporter.Call("_logCrashException", ReportWithFrames(exception, frames));
        } catch (...) {
            reporter.Call("_logCrashException", ReportWithFrames(std::runtime_error("an exception of an unknown type"), frames));
        }
        // A terminate handler must not return. The lock is still held here, which keeps other
        // failing threads waiting.
        reporter.previousTerminate();
    }

    ServiceSettings names;
    std::atomic<bool> isInitialized = false;
    std::terminate_handler previousTerminate = nullptr;
};

} // namespace

void ZQCrash::Init(const std::string& gameCode, std::optional<ZQCrashConfig> config) {
    try {
        ZQCrashAndroid::Instance().Init(gameCode, config);
    } catch (const std::exception& failure) {
        Print(std::string("ZQCrash failed to initialize.  ") + failure.what());
    }
}

void ZQCrash::SetUserKey(const std::string& userKey) { ZQCrashAndroid::Instance().Call("setUserKey", {userKey}); }

void ZQCrash::LogHandledException(const std::exception& exception) {
    // The stack is gathered before the guard looks whether the reporter is on, so this costs the
    // same when it is off.
    ZQCrashAndroid::Instance().Call("_logHandledException", ReportWithText(exception, StackTraceText(CurrentStack())));
}

void ZQCrash::LeaveBreadcrumb(const std::string& breadcrumb) { ZQCrashAndroid::Instance().Call("leaveBreadcrumb", {breadcrumb}); }

void ZQCrash::ReportCustomLog(const std::string& logName, const std::string& logDescription) {
    ZQCrashAndroid::Instance().Call("reportCustomLog", {logName, logDescription});
}

} // namespace game
