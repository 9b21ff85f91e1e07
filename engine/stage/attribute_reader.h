// Turns the attributes of one element of a layout into values.
#pragma once
#include "engine/core/describe.h"
#include "engine/scene/layout_file.h"
#include "engine/scene/styles.h"

namespace engine {

class AttributeReader {
  public:
    AttributeReader(const LayoutFile& file, pugi::xml_node element) : file(file), element(element) {}

    // Returns the value that the text stands for, or the fallback for an empty text. Throws LayoutError for any other text.
    template <class T> T Read(std::string_view name, const std::string& value, T fallback) const {
        if (value.empty()) return fallback;
        T result = fallback;
        if (!ParseInto(&result, TypeShape<T>, value)) Fail(name, value);
        return result;
    }

    // Removes the attribute and returns its value, or the fallback.
    template <class T> T Take(Attributes& all, std::string_view name, T fallback) const {
        return Read(name, TakeText(all, name), fallback);
    }

    // Removes the attribute and returns its text, or an empty text.
    static std::string TakeText(Attributes& all, std::string_view name);
    // Sets the member of the object at `owner`. Throws LayoutError if the text cannot be read. Colours may be given by their names.
    void Fill(void* owner, const Member& member, std::string_view name, const std::string& value) const;

  private:
    [[noreturn]] void Fail(std::string_view name, const std::string& value) const;

    const LayoutFile& file;
    pugi::xml_node element;
};

} // namespace engine
