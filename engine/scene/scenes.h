// Scenes: layouts loaded whole, alone or on top of others. What was loaded with a scene goes with it.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

enum class Loading : bool { Alone, OnTop };

class SceneMissing : public std::exception { // nothing has changed
  public:
    explicit SceneMissing(std::string text) : text(std::move(text)) {}
    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

class Scenes : public Singleton<Scenes> {
  public:
    // Throws SceneMissing. Alone: everything goes that is not kept alive.
    static Async<> Load(std::string name, Loading how = Loading::Alone);
    static Async<> Unload(std::string name); // one that is not there: done
    static const std::string& ActiveName() { return Instance().active; }
    static bool IsLoaded(std::string_view name);
    Event<std::string> Loaded, Changed;

  private:
    struct Scene {
        std::string name;
        Ref<Object> root;
    };
    std::vector<Scene> scenes;
    std::string active;
};

} // namespace engine
