// A layout, read once and copied from then on.
#pragma once
#include "engine/core/object.h"
#include <memory>
#include <string>

namespace engine {

class LayoutError : public std::exception { // "UI/Popup/Popup.xml:12: no style "titel""
  public:
    explicit LayoutError(std::string text) : text(std::move(text)) {}
    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

class Template {
  public:
    // By its path without ending, as "UI/Popup/Popup"; from the built-in content or a loaded package. Throws LayoutError.
    static std::shared_ptr<const Template> Load(std::string_view path);
    static std::shared_ptr<const Template> Read(std::string_view xml, std::string name);
    static bool Exists(std::string_view path);
    static void ForgetAll(); // they are read anew when next asked for

    Ref<Object> Copy(Ref<Object> parent = {}) const;                  // "<name>(Clone)", awake
    Ref<Object> Copy(Ref<Object> parent, std::string_view name) const; // under a name of its own
    const std::string& GetName() const { return name; }

  private:
    struct Node;
    friend class LayoutReader;
    std::string name;
    std::shared_ptr<const Node> root;
};
bool Parse(std::string_view path, std::shared_ptr<const Template>& layout);

} // namespace engine
