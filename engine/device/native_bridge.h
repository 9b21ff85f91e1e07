// Calls into the platform's native code, by the names of a class and of its static operation. On a desktop, C++ functions provide these
// operations. Native code answers later, by sending a text to a method of an object.
#pragma once
#include "engine/core/stage.h"
#include <functional>
#include <map>
#include <string>
#include <variant>

namespace engine {

// Holds an argument or a result. nullptr stands for a null text or for no result.
using NativeValue = std::variant<std::nullptr_t, bool, int, std::string, std::vector<int>, std::vector<std::string>>;

struct NativeCall {
    std::string className, operation;
    std::vector<NativeValue> arguments;
};

class NativeBridge : public Singleton<NativeBridge> {
  public:
    using Work = std::function<NativeValue(const NativeCall&)>;

    // The game uses the functions from here on.

    // Calls an operation. One that nobody provides returns a default-constructed value.
    template <class R = void> static R Call(std::string_view type, std::string_view operation, std::vector<NativeValue> arguments = {}) {
        NativeValue result = Instance().Invoke({std::string(type), std::string(operation), std::move(arguments)});
        if constexpr (!std::is_void_v<R>) {
            R* wanted = std::get_if<R>(&result);
            return wanted ? std::move(*wanted) : R();
        }
    }

    // Returns a static text field of a native class, or an empty text.
    static std::string Text(std::string_view type, std::string_view field);
    // Returns whether any operation of this class is provided.
    static bool Has(std::string_view type);

    // Names the operation that creates a native object. The object is passed as an int handle, and null as 0. A call on an object takes
    // its handle as the first argument.
    static constexpr const char* Constructor = "new";

    static int CurrentActivity() { return Has("Player") ? Call<int>("Player", "currentActivity") : 0; }

    // The provider of the native half uses the functions from here on.

    // Registers an operation, replacing an earlier one of that name.
    void Provide(std::string_view type, std::string_view operation, Work work);
    void ProvideText(std::string_view type, std::string_view field, std::string text);
    // Sends a text to a method of an object. It may be called from any thread, and arrives with the next frame.
    static void Send(std::string object, std::string method, std::string text);
    // Works like Send, but drops a text that is not a JSON object.
    static void Answer(std::string object, std::string method, std::string json);

    // Lets a test see every call, in order, before it is carried out.
    std::function<void(const NativeCall&)> called;

  private:
    NativeValue Invoke(const NativeCall& call);
    std::map<std::string, std::map<std::string, Work, std::less<>>, std::less<>> operations;
    std::map<std::string, std::map<std::string, std::string, std::less<>>, std::less<>> texts;
};

} // namespace engine
