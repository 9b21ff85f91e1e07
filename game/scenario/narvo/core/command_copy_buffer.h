#pragma once
#include "game/scenario/narvo/core/block.h"

namespace game::Narvo {

// Holds the commands that an author has copied. They stand on its object, which is hidden.
class CommandCopyBuffer : public Block {
    COMPONENT(CommandCopyBuffer)
  public:
    // Creates the buffer on first use, and again after its scene has gone.
    static Ref<CommandCopyBuffer> GetInstance();

    bool HasCommands() const { return !GetCommands().empty(); }

    std::vector<Ref<Command>> GetCommands() const { return GetObject().All<Command>(); }

    void Clear();
};

} // namespace game::Narvo
