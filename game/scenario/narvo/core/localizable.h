#pragma once
#include <string>

namespace game::Narvo {

// An object of a story whose text comes from the scenario string table.
class ILocalizable {
  public:
    // Returns the text as it is now.
    virtual std::string GetStandardText() const = 0;
    // Takes the text from the string table again.
    virtual void SetStandardText() = 0;
    virtual std::string GetDescription() const = 0;
    virtual std::string GetStringId() const = 0;

  protected:
    ~ILocalizable() = default;
};

} // namespace game::Narvo
