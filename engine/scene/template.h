// A layout that is read once and copied from then on. In its XML, an element with a name is an object. An element without
// a name is a further component of the object around it, or an item of a list field if its tag is no component.
#pragma once
#include "engine/core/object.h"
#include "engine/data/package.h"
#include <stdexcept>
#include <string>

namespace engine {

// The message begins with the file and line, as in: UI/Popup/Popup.xml:12: no style "titel".
struct LayoutError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Template : public RefTarget {
  public:
    // Loads the layout at a path such as "UI/Popup/Popup", from the built-in content or a loaded package. Throws LayoutError.
    static Ref<Template> Load(std::string_view path, AssetOrigin origin = AssetOrigin::Any);
    // Reads a layout from a text. The result is not cached under its name.
    static Ref<Template> Read(std::string_view xml, std::string name);
    // Drops the cached layouts and the pictures that no copy shows. They are read again on next use.
    static void ForgetAll();

    // Keeps this template and its pictures in memory, whatever ForgetAll does, for as long as the returned token lives.
    [[nodiscard]] std::shared_ptr<const void> Retain();

    // Makes a live copy.
    Ref<Object> Copy(Ref<Object> parent = {}) const { return Prototype().Copy(parent); }

    Ref<Object> Copy(Ref<Object> parent, std::string_view name) const { return Prototype().Copy(parent, name); }

    ~Template() override;

  private:
    friend class Templates;

    explicit Template(std::string path, Object* prototype = nullptr) : path(std::move(path)), prototype(prototype) {}

    Object& Prototype() const;
    // Destroys the prototype, which is made again on next use.
    void Forget() const;
    // An empty path means that the layout cannot be read again.
    std::string path;
    AssetOrigin origin = AssetOrigin::Any;
    // The objects that are copied. Their components never wake.
    mutable Object* prototype;
    std::weak_ptr<const void> retention;
};

} // namespace engine
