// Values in XML, by their types: GetAttrVal<int>(node, "width", 100). Besides numbers, texts, switches and enumerations these
// are colours ("255,128,0" or with an alpha), places ("1,2.5,0") and hexadecimal numbers. Dates have a pattern: "yyyy-MM-dd".
#pragma once
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/data/xml.h"

namespace game::QoTools {
using namespace engine;

struct HexUI32 { // eight digits
    unsigned value = 0;
    bool operator==(const HexUI32&) const = default;
};

struct QoXml {
    static Xml NewDocument(std::string_view titleComment = "", bool bAttachRoot = false); // says when it was made, too

    template <class T> static T GetElemVal(const Xml& xnParent, std::string_view elemName, T defValue) { // by an XPath expression
        Xml element = xnParent ? xnParent.Find(elemName) : Xml();
        return element ? Read<T>(element.Text(), elemName, &defValue) : defValue;
    }

    // What is no such value throws XmlError; so does a missing attribute where there is no default.
    template <class T> static T GetAttrVal(const Xml& node, std::string_view attrName) {
        std::optional<std::string> text = node.Attribute(attrName);
        if (!text) throw XmlError("no " + std::string(attrName));
        return Read<T>(*text, attrName);
    }

    template <class T> static T GetAttrVal(const Xml& node, std::string_view attrName, T defValue) {
        GetAttrVal(node, attrName, defValue, defValue);
        return defValue;
    }

    template <class T> static bool GetAttrVal(const Xml& node, std::string_view attrName, T& value, T defValue) { // false: the default
        std::optional<std::string> text = node.Attribute(attrName);
        bool isGiven = text && (!text->empty() || std::is_same_v<T, std::string>);
        value = isGiven ? Read<T>(*text, attrName, &defValue) : defValue;
        return isGiven;
    }

    template <class T> static void SetAttr(Xml& xe, std::string_view attrName, const T& value) { xe.Set(attrName, TextOf(value)); }

    // In seconds since 1970, in whatever zone they are meant.
    static long GetAttrVal_Date(const Xml& node, std::string_view attrName, std::string dateFormat, long dtDefValue);
    static void SetAttr_Date(Xml& xe, std::string_view attrName, long date, std::string dateFormat);

    static void ToXmlFile(const Xml& xdoc, std::string xmlFileName); // with the mark of UTF-8

  private:
    template <class T> static T Read(std::string_view text, std::string_view name, const T* defValue = nullptr) {
        T value{};
        if (Convert(text, value)) return value;
        if (defValue && (std::is_enum_v<T> || std::is_same_v<T, Color> || std::is_same_v<T, Vec3>))
            return *defValue; // as if none were given
        throw XmlError(std::string(name) + ": \"" + std::string(text) + "\"");
    }

    template <class T> static bool Convert(std::string_view text, T& value) { return Convert(text, &value, shape<T>); }

    static bool Convert(std::string_view text, void* value, const Shape& shape);
    static bool Convert(std::string_view text, Color& value);
    static bool Convert(std::string_view text, Vec3& value);
    static bool Convert(std::string_view text, HexUI32& value);

    template <class T> static std::string TextOf(const T& value) {
        if constexpr (std::is_enum_v<T>) return NameOf(NamesOf(T()), long(value));
        else if constexpr (std::is_convertible_v<T, std::string_view>) return std::string(std::string_view(value));
        else if constexpr (std::is_same_v<T, bool>) return value ? "true" : "false";
        else if constexpr (std::is_integral_v<T>) return std::to_string(value);
        else return Print(value);
    }

    static std::string Print(float value);
    static std::string Print(HexUI32 value);
};

} // namespace game::QoTools
