// Values in XML, by their types: GetAttrVal<int>(node, "width", 100). Besides numbers, texts, booleans and enumerations these are
// colours, vectors ("1,2.5,0") and hexadecimal numbers. Dates have a pattern: "yyyy-MM-dd".
#pragma once
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/data/xml.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include <utility>

namespace game::QoTools {
using namespace engine;

struct HexUI32 { // eight digits
    unsigned value = 0;
    bool operator==(const HexUI32&) const = default;
};

// "255,128,0": red, green and blue from 0 to 255.
struct ColorI3 {
    Color value;
};

// "255,128,0,255": the same with an alpha.
struct ColorI4 {
    Color value;
};

// "1,0.5,0,1": red, green, blue and alpha from 0 to 1.
struct ColorF4 {
    Color value;
};

// How a text is compared with the names of an enumeration's members: as it is, in any case, or after changing its case.
enum class LetterCase { Exact, Ignore, Upper, Lower };

struct QoXml {
    static Xml NewDocument(std::string_view titleComment = "", bool bAttachRoot = false); // says when it was made, too

    // Reads the first element that an XPath expression selects.
    template <class T> static T GetElemVal(const Xml& xnParent, std::string_view elemName, T defValue) {
        Xml element = xnParent && !elemName.empty() ? xnParent.Find(elemName) : Xml();
        return element ? Read<T>(Lenient<T>(element.Text()), elemName, &defValue) : defValue;
    }

    template <class T> static T GetElemVal_Enum_Upper(const Xml& xnParent, std::string_view elemName, T defValue) {
        return FindMember(GetElemVal<std::string>(xnParent, elemName, ""), defValue, LetterCase::Upper);
    }

    // Throws XmlError when the attribute is missing or is no such value.
    template <class T> static T GetAttrVal(const Xml& node, std::string_view attrName) {
        std::optional<std::string> text = node.Attribute(attrName);
        if (!text) throw XmlError("no " + std::string(attrName));
        return Read<T>(Lenient<T>(*text), attrName);
    }

    // Gives the default for a missing or empty attribute, an unknown member, and a colour or vector with another number of parts.
    // Any other text that is no such value throws XmlError.
    template <class T> static T GetAttrVal(const Xml& node, std::string_view attrName, T defValue) {
        std::optional<std::string> text = node.Attribute(attrName);
        bool isGiven = text && (!text->empty() || std::is_same_v<T, std::string>);
        return isGiven ? Read<T>(*text, attrName, &defValue) : defValue;
    }

    // The same, and returns whether the value came from the attribute. Here an empty text is no boolean.
    template <class T> static bool GetAttrVal(const Xml& node, std::string_view attrName, T& value, T defValue) {
        value = defValue;
        std::optional<std::string> text = node.Attribute(attrName);
        if (!text) return false;
        if (text->empty() && !std::is_same_v<T, std::string> && !std::is_same_v<T, bool>) return false;
        return Convert(*text, value);
    }

    template <class T> static T GetAttrVal_Enum(const Xml& node, std::string_view attrName, T defValue, LetterCase letters) {
        return FindMember(node.Attribute(attrName).value_or(""), defValue, letters);
    }

    // Also hands out the attribute's text.
    template <class T> static T GetAttrVal_Enum(const Xml& node, std::string_view attrName, T defValue, std::string& attrVal) {
        attrVal = node.Attribute(attrName).value_or("");
        return FindMember(attrVal, defValue, LetterCase::Exact);
    }

    template <class T> static void SetAttr(Xml& xe, std::string_view attrName, const T& value) { xe.Set(attrName, TextOf(value)); }

    // In seconds since 1970, in whatever zone they are meant.
    static long GetAttrVal_Date(const Xml& node, std::string_view attrName, std::string dateFormat, long dtDefValue);
    static void SetAttr_Date(Xml& xe, std::string_view attrName, long date, std::string dateFormat);

    static void ToXmlFile(const Xml& xdoc, std::string xmlFileName); // with the mark of UTF-8

    // What is no UTF-8 becomes U+FFFD. A byte-order mark stays.
    static std::string ByteArrayToUtf8String(std::string_view byteArray) { return ToUtf8(ToUtf16(byteArray)); }

    static std::string Utf8ToUnicodeString(std::string_view text) { return ByteArrayToUtf8String(text); }

    static bool IsUtf8Sig(std::string_view textUtf8s);
    // Drops the first three bytes, whatever they are.
    static std::string Utf8SigToUtf8(std::string_view textUtf8s);

  private:
    // Elements and required attributes may hold a boolean in any letter case, and a colour with parts to spare.
    template <class T> static std::string Lenient(std::string text) {
        if constexpr (std::is_same_v<T, bool>) return ToKey(text);
        if constexpr (std::is_same_v<T, ColorI3>) return FirstThreeParts(text);
        return text;
    }

    static std::string FirstThreeParts(std::string_view text);

    template <class T> static T Read(std::string_view text, std::string_view name, const T* defValue = nullptr) {
        T value{};
        if (Convert(text, value)) return value;
        if (!defValue) throw XmlError(std::string(name) + ": \"" + std::string(text) + "\"");
        return *defValue;
    }

    // Each returns false, and leaves the value alone, where a default may stand in. Any other wrong text throws XmlError.
    template <class T> static bool Convert(std::string_view text, T& value) {
        if constexpr (std::is_enum_v<T>) {
            std::optional<long> member = FindMember(NamesOf(T()), text, LetterCase::Exact);
            if (member) value = T(*member);
            return member.has_value();
        } else {
            std::optional<long> number = ToInteger(text);
            if (!number || !std::in_range<T>(*number)) Refuse(text);
            value = T(*number);
            return true;
        }
    }

    static bool Convert(std::string_view text, std::string& value);
    static bool Convert(std::string_view text, bool& value);
    static bool Convert(std::string_view text, float& value);
    static bool Convert(std::string_view text, HexUI32& value);
    static bool Convert(std::string_view text, ColorI3& value);
    static bool Convert(std::string_view text, ColorI4& value);
    static bool Convert(std::string_view text, ColorF4& value);
    static bool Convert(std::string_view text, Vec3& value);
    template <class T> static std::vector<T> Parts(std::string_view text, size_t count);
    [[noreturn]] static void Refuse(std::string_view text);

    template <class T> static T FindMember(std::string_view text, T defValue, LetterCase letters) {
        return T(FindMember(NamesOf(T()), text, letters).value_or(long(defValue)));
    }

    static std::optional<long> FindMember(const EnumName* names, std::string_view text, LetterCase letters);

    template <class T> static std::string TextOf(const T& value) {
        if constexpr (std::is_enum_v<T>) {
            std::string name = NameOf(NamesOf(T()), long(value));
            return name.empty() ? std::to_string(long(value)) : name;
        } else if constexpr (std::is_convertible_v<T, std::string_view>) return std::string(std::string_view(value));
        else if constexpr (std::is_same_v<T, bool>) return value ? "true" : "false";
        else if constexpr (std::is_integral_v<T>) return std::to_string(value);
        else return Print(value);
    }

    static std::string Print(float value);
    static std::string Print(HexUI32 value);
};

} // namespace game::QoTools
