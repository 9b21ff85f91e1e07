// Routes the native half's answers to their handlers.
#pragma once
#include "engine/core/stage.h"
#include "game/sdk/session/bridge/callback_message.h"
#include <atomic>
#include <map>

namespace CorvaneS {

// The component that receives every answer. One of them lives across scene loads; a second one destroys its own object.
class ZQGameObject : public engine::Component {
    COMPONENT(ZQGameObject)
  public:
    static constexpr const char* ObjectName = "ZQGameObject";
    // The native half calls this by name. An answer that cannot be read is logged and dropped.
    void Callback(std::string res);

  private:
    void OnWake() override;
};

namespace Internal {

class CallbackManager : public engine::Singleton<CallbackManager> {
  public:
    using OnResponse = std::function<void(const CallbackMessage&)>;
    static constexpr int NoHandler = 0;

    // Registers a handler under a new number, which it returns. A null handler gives NoHandler.
    static int AddHandler(OnResponse handler);
    // Returns a null handler for a number that is not registered.
    static OnResponse GetHandler(int handlerNum);
    static void RemoveHandler(int handlerNum);

    // Returns the next handler number. Numbers start at 1 and are never reused.
    static int GetetHandlerNum() { return ++Instance().sHandlerNum; }

    // Returns the receiver, finding or creating it first. It is null only while the program is ending.
    static engine::Ref<ZQGameObject> CorvaneGameObject();
    // Registers the receiver. If another one is registered, the newcomer's object is destroyed instead.
    static void SetCorvaneGameObject(engine::Ref<ZQGameObject> newcomer);

  private:
    std::map<int, OnResponse> sHandlerDic;
    std::atomic<int> sHandlerNum = 0;
    engine::Ref<ZQGameObject> receiver;
};

} // namespace Internal
} // namespace CorvaneS
