/*
 * Turns an exception and a stack into the argument lists of the native crash reporter.
 * CurrentStack resolves raw addresses to frames through the dynamic linker's symbols. The frames
 * then go out either as parallel columns through ReportWithFrames, or as one text through
 * StackTraceText and ReportWithText.
 */
#include "game/publisher/crash/exception_report.h"
#include "engine/text/format.h"
#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

namespace game {
using namespace engine;

static std::string AfterLast(const std::string& text, std::string_view separator) {
    size_t at = text.rfind(separator);
    return at == text.npos ? text : text.substr(at + separator.size());
}

// The template arguments go first, because they may contain "::" themselves:
// game::Box<std::string> becomes game::Box and then Box.
static std::string ShortName(const std::string& fullName) { return AfterLast(fullName.substr(0, fullName.find('<')), "::"); }

// The demangler allocates with malloc, hence free, and returns null for a name that is not
// mangled, such as main, which is then kept as it is.
static std::string Demangled(const char* symbol) {
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : symbol;
}

static StackFrame FrameAt(void* address) {
    Dl_info place{};
    if (!dladdr(address, &place)) return {};
    StackFrame frame{.File = AfterLast(place.dli_fname ? place.dli_fname : "", "/")};
    if (!place.dli_sname) {
        // The offset does not depend on where the file was loaded: address 0x5a2c in a file loaded
        // at 0x5000 gives +0xa2c.
        frame.Method = Format("+0x{0:x}", static_cast<char*>(address) - static_cast<char*>(place.dli_fbase));
        return frame;
    }
    std::string signature = Demangled(place.dli_sname);
    // game::Player::Load(int) is cut to game::Player::Load, which gives the method Load and the
    // type Player.
    std::string function = signature.substr(0, signature.find('('));
    frame.Method = AfterLast(function, "::");
    if (size_t scopeEnd = function.rfind("::"); scopeEnd != function.npos) frame.Type = ShortName(function.substr(0, scopeEnd));
    return frame;
}

static std::string Heading(const std::exception& exception) { return FullName(typeid(exception)) + " : " + exception.what() + "\r\n"; }

// A nested exception has no stack trace of its own, so an empty line follows its heading.
static std::string NestedExceptionsText(const std::exception& outer) {
    try {
        // Does nothing if outer holds no other exception, which ends the recursion. If A holds B
        // and B holds C, the result has C before B; A's own heading is added by ReportWithText.
        std::rethrow_if_nested(outer);
    } catch (const std::exception& inner) {
        return NestedExceptionsText(inner) + Heading(inner) + "\r\n";
    } catch (...) {
        return "unknown : \r\n\r\n";
    }
    return "";
}

std::vector<StackFrame> CurrentStack() {
    // A deeper stack loses its outermost frames.
    constexpr int MaxFrames = 48;
    void* addresses[MaxFrames];
    int count = backtrace(addresses, MaxFrames);
    std::vector<StackFrame> frames;
    for (int i = 0; i < count; ++i) frames.push_back(FrameAt(addresses[i]));
    return frames;
}

std::string StackTraceText(const std::vector<StackFrame>& frames) {
    std::string text;
    for (const StackFrame& frame : frames)
        text += Format("  at {0}{1} ({2})\n", frame.Type.empty() ? "" : frame.Type + "::", frame.Method, frame.File);
    return text;
}

std::vector<NativeValue> ReportWithFrames(const std::exception& exception, const std::vector<StackFrame>& frames) {
    if (frames.empty()) return ReportWithText(exception, "");
    std::vector<std::string> types, methods, files;
    std::vector<int> lines;
    for (const StackFrame& frame : frames) {
        types.push_back(frame.Type);
        methods.push_back(frame.Method);
        files.push_back(frame.File);
        // FrameAt sets no line, so frames from CurrentStack give 0 here.
        lines.push_back(frame.Line);
    }
    return {ShortName(FullName(typeid(exception))), std::string(exception.what()), types, methods, files, lines};
}

std::vector<NativeValue> ReportWithText(const std::exception& exception, const std::string& stackTrace) {
    std::string text = stackTrace.empty() ? "" : NestedExceptionsText(exception) + Heading(exception) + stackTrace;
    return {ShortName(FullName(typeid(exception))), std::string(exception.what()), text};
}

} // namespace game
