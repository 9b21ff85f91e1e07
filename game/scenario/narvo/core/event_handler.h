// What starts a block when something happens.
#pragma once
#include "engine/core/object.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

class Block;

// Describes a class of event handlers for authoring.
struct EventHandlerInfoAttribute {
    std::string Category, EventHandlerName, HelpText;
};

class EventHandler : public Component {
    COMPONENT(EventHandler)
  public:
    // Starts the block. It returns false if the block is executing or not this handler's, or its flowchart is not enabled.
    bool ExecuteBlock();

    virtual std::string GetSummary() const { return ""; }

    EventHandlerInfoAttribute GetEventHandlerInfo() const;

    Ref<Block> parentBlock;

  protected:
    // Waits for the end of the frame so many times, then starts the block.
    Async<> ExecuteBlockAfterFrames(int frames);
};

// A handler of several events, of which the flags in FireOn choose some.
class FlagEventHandler : public EventHandler {
    COMPONENT(FlagEventHandler)
  protected:
    // Starts the block if one of the flags that have happened is chosen.
    void Fire(int happened) {
        if (FireOn & happened) ExecuteBlock();
    }

    int FireOn = 0;
};

class MessageReceived : public EventHandler {
    COMPONENT(MessageReceived)
  public:
    void OnSendNarvoMessage(const std::string& sent);

    std::string GetSummary() const override { return message; }

    std::string message;
};

// Waits for the end of the frame so many times.
Async<> EndOfFrames(int count);

} // namespace game::Narvo
