/*
 * Routes calls by class and operation name to registered C++ functions, and carries texts back to
 * methods of objects in the stage. Provide and ProvideText fill two separate tables, which Invoke
 * and Text search without adding entries. Replies take the other path: Answer checks the JSON,
 * Send posts the work, and Deliver looks for the receiver when that work runs.
 */
#include "engine/device/native_bridge.h"
#include "engine/core/describe.h"
#include "engine/data/json.h"

namespace engine {

NativeValue NativeBridge::Invoke(const NativeCall& call) {
    if (called) called(call);
    if (auto type = operations.find(call.className); type != operations.end()) {
        auto operation = type->second.find(call.operation);
        if (operation != type->second.end()) {
            Work work = operation->second; // The operation is copied, because it may replace itself.
            return work(call);
        }
    }
    Log(LogLevel::Warning, "nobody provides " + call.className + "." + call.operation);
    // Call finds no value of its wanted type in this and returns a default, such as 0 for an int.
    return nullptr;
}

std::string NativeBridge::Text(std::string_view type, std::string_view field) {
    auto& texts = Instance().texts;
    auto fields = texts.find(type);
    if (fields == texts.end()) return "";
    auto text = fields->second.find(field);
    return text == fields->second.end() ? "" : text->second;
}

// Texts do not count: a class known only through ProvideText yields false.
bool NativeBridge::Has(std::string_view type) { return Instance().operations.contains(type); }

void NativeBridge::Provide(std::string_view type, std::string_view operation, Work work) {
    operations[std::string(type)][std::string(operation)] = std::move(work);
}

void NativeBridge::ProvideText(std::string_view type, std::string_view field, std::string text) {
    texts[std::string(type)][std::string(field)] = std::move(text);
}

// Tries one object per root, and goes on to the next root if that object does not take the method.
// The first success ends the search.
static void Deliver(const std::string& name, const std::string& method, const std::string& text) {
    for (Ref<Object> root : Stage::Roots())
        if (Ref<Object> object = root->FindDeep(name); object && TryMethod(*object, method, text)) return;
    Log(LogLevel::Warning, "a message for " + name + "." + method + " finds nobody");
}

void NativeBridge::Send(std::string object, std::string method, std::string text) {
    Stage::Post([=] { Deliver(object, method, text); });
}

void NativeBridge::Answer(std::string object, std::string method, std::string json) {
    // A text such as [1] parses as an array and is dropped. An object is passed on as the original
    // text.
    if (Json::Parse(json).GetKind() == Json::Kind::Object) Send(std::move(object), std::move(method), std::move(json));
    else Log(LogLevel::Warning, "an answer for " + object + "." + method + " is no JSON object");
}

} // namespace engine
