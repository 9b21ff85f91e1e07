/*
 * Keeps the handlers that wait for answers and runs the one whose number an answer carries.
 * AddHandler stores a handler under a fresh number, and Callback later parses the text, looks the
 * number up and calls the handler. An entry stays until RemoveHandler is called, so a handler may
 * run more than once. The component and the manager also agree on a single receiver, which is
 * found, created or registered on demand.
 */
#include "game/sdk/session/bridge/callback_manager.h"
#include "game/sdk/session/log.h"

namespace CorvaneS {

using namespace engine;
using namespace Internal;

DESCRIBE(ZQGameObject, Component, METHOD(Callback));

void ZQGameObject::OnWake() {
    // Asking for the receiver may already register this component, if the search finds it. If
    // another one holds the place, the call to SetCorvaneGameObject destroys this object.
    if (CallbackManager::CorvaneGameObject().Get() != this) CallbackManager::SetCorvaneGameObject(this);
    GetObject().KeepAlive();
}

void ZQGameObject::Callback(std::string res) {
    // The try block covers the handler too, because handlers read further members of the message
    // and those readers can throw MalformedAnswer as well.
    try {
        CallbackMessage message(std::move(res));
        // An answer with an unregistered number, or with none, which reads as 0, is ignored
        // without a log line.
        if (auto handler = CallbackManager::GetHandler(message.GetHandlerNum())) handler(message);
    } catch (const MalformedAnswer& error) {
        Log::Error(std::string("[ZQGameObject] An answer was dropped: ") + error.what());
    }
}

int CallbackManager::AddHandler(OnResponse handler) {
    // NoHandler is 0 and the counter's first number is 1, so the two cannot be confused.
    if (!handler) return NoHandler;
    int handlerNum = GetetHandlerNum();
    Instance().sHandlerDic[handlerNum] = std::move(handler);
    return handlerNum;
}

CallbackManager::OnResponse CallbackManager::GetHandler(int handlerNum) {
    const auto& handlers = Instance().sHandlerDic;
    auto found = handlers.find(handlerNum);
    // Returns a copy, which lets a handler remove its own entry while it runs.
    return found == handlers.end() ? nullptr : found->second;
}

void CallbackManager::RemoveHandler(int handlerNum) { Instance().sHandlerDic.erase(handlerNum); }

Ref<ZQGameObject> CallbackManager::CorvaneGameObject() {
    Ref<ZQGameObject>& receiver = Instance().receiver;
    if (!receiver) receiver = Stage::Find<ZQGameObject>();
    // While the program is quitting no new object is made, so the result can be null here.
    if (receiver || Stage::IsQuitting()) return receiver;
    // It is registered before it wakes, because waking asks for the receiver again.
    return Object::Create(ZQGameObject::ObjectName)->Add<ZQGameObject>([&](ZQGameObject& made) { receiver = &made; });
}

// Registering the present receiver again changes nothing, and a null newcomer cannot displace it.
void CallbackManager::SetCorvaneGameObject(Ref<ZQGameObject> newcomer) {
    Ref<ZQGameObject>& receiver = Instance().receiver;
    if (!receiver) receiver = newcomer;
    else if (newcomer && newcomer != receiver) newcomer->GetObject().Destroy();
}

} // namespace CorvaneS
