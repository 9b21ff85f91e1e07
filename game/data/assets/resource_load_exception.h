// The one exception with which a load of an asset or a scene fails.
#pragma once
#include <stdexcept>
#include <string>

namespace game {

class ResourceLoadException : public std::runtime_error {
  public:
    static constexpr int LOADED_OBJECT_NULL = -10;
    static constexpr int LOADED_SCENE_INVALID = -20;
    static constexpr const char* LOADED_OBJECT_NULL_ERROR_MSG = "The loaded object is null.";
    static constexpr const char* LOADED_SCENE_INVALID_ERROR_MSG = "The loaded scene is invalid.";

    explicit ResourceLoadException(const std::string& message, int errorCode = LOADED_OBJECT_NULL)
        : runtime_error(message), errorCode(errorCode) {}

    int errorCode;
};

} // namespace game
