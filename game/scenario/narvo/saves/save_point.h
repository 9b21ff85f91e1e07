#pragma once
#include "game/scenario/narvo/core/command.h"

namespace game::Narvo {

// Adds a save point to the history.
class SavePoint : public Command {
    COMPONENT(SavePoint)
  public:
    enum class KeyMode { BlockName, Custom, BlockNameAndCustom };
    enum class DescriptionMode { Timestamp, Custom };

    // Runs the block of the scene's first start point, from that command.
    static void ExecuteStartBlock();
    // Tells the handlers of a loaded key, then resumes behind the first save point that has it. Case does not matter.
    static void ExecuteBlocks(const std::string& savePointKey);

    std::string SavePointKey() const;
    std::string SavePointDescription() const;

    std::string GetSummary() const override { return SavePointKey(); }

    bool isStartPoint = false;
    KeyMode keyMode = KeyMode::BlockName;
    std::string customKey, keySeparator = "_";
    DescriptionMode descriptionMode = DescriptionMode::Timestamp;
    std::string customDescription;
    bool fireEvent = true, resumeOnLoad = true;

  private:
    Step OnEnter() override;
    void ExecuteBlockFrom(int index) const;
};

} // namespace game::Narvo
