// Builds XML documents, and reads typed values from their elements and attributes: QoXml::GetAttrVal_I(node, "width", 100).
// The program calls few of its functions.
#pragma once
#include "engine/data/xml.h"
#include "game/app/qotools/qo_xml_values.h"

namespace game::QoTools {
using namespace engine;

// Reads attributes of one type in three forms. A text that does not parse throws XmlError in all of them.
template <class T> struct AttributeReader {
    using Parser = std::optional<T> (*)(std::string_view text);

    // Reads a required attribute. Throws XmlError if it is missing.
    T operator()(const Xml& node, std::string_view attrName) const {
        std::optional<std::string> text = node.Attribute(attrName);
        std::optional<T> value = text ? parseRequired(*text) : std::nullopt;
        if (!value) throw XmlError("no value in the attribute " + std::string(attrName));
        return *value;
    }

    // Returns the default for a missing attribute, and for an empty one unless a text is asked for.
    T operator()(const Xml& node, std::string_view attrName, T defValue) const {
        return Read(node, attrName, std::is_same_v<T, std::string>).value_or(defValue);
    }

    // Works like the second form, and returns whether the value came from the attribute. Here an empty boolean throws.
    bool operator()(const Xml& node, std::string_view attrName, T& value, T defValue) const {
        std::optional<T> read = Read(node, attrName, std::is_same_v<T, std::string> || std::is_same_v<T, bool>);
        value = read.value_or(defValue);
        return read.has_value();
    }

    Parser parse;
    Parser parseRequired = parse;

  private:
    std::optional<T> Read(const Xml& node, std::string_view attrName, bool parsesEmptyText) const {
        std::optional<std::string> text = node.Attribute(attrName);
        return text && (parsesEmptyText || !text->empty()) ? parse(*text) : std::nullopt;
    }
};

class QoXml {
  public:
    // Documents, elements and comments.

    // Returns a document that holds only its declaration.
    static Xml NewDocument() { return Xml::Document(); }

    // Also adds the title unless it is empty, a comment with the local time, and an element "root" if asked.
    static Xml NewDocument(std::string_view titleComment, bool bAttachRoot);
    // Both append a node to the parent. They return a null node, and add nothing, without a parent or for an empty first text.
    static Xml NewComment(Xml xnParent, std::string_view comment);
    static Xml NewElement(Xml xnParent, std::string_view name, std::string_view sVal = "");

    static bool IsComment(const Xml& node) { return node.IsComment(); }

    // Element readers. Each reads the first element that an XPath expression selects, or returns the default if there is none.

    static std::string GetElemVal_S(const Xml& xnParent, std::string_view elemName, std::string sDefValue);
    static bool GetElemVal_B(const Xml& xnParent, std::string_view elemName, bool bDefValue);
    static unsigned GetElemVal_UI32(const Xml& xnParent, std::string_view elemName, unsigned uiDefValue);

    template <class T> static T GetElemVal_Enum(const Xml& xnParent, std::string_view elemName, T eDefValue) {
        return MemberOf(GetElemVal_S(xnParent, elemName, ""), eDefValue, LetterCase::Exact);
    }

    template <class T> static T GetElemVal_Enum_Upper(const Xml& xnParent, std::string_view elemName, T eDefValue) {
        return MemberOf(GetElemVal_S(xnParent, elemName, ""), eDefValue, LetterCase::Upper);
    }

    // Attribute readers.

    static std::optional<std::string> GetAttribute(const Xml& node, std::string_view attrName) { return node.Attribute(attrName); }

    static bool HasAttribute(const Xml& node, std::string_view attrName) { return GetAttribute(node, attrName).has_value(); }

    static constexpr AttributeReader<std::string> GetAttrVal_S{XmlValues::ParseText};
    static constexpr AttributeReader<bool> GetAttrVal_B{XmlValues::ParseBool, XmlValues::ParseBoolInAnyCase};
    static constexpr AttributeReader<int> GetAttrVal_I{XmlValues::ParseInteger<int>};
    static constexpr AttributeReader<unsigned short> GetAttrVal_UI16{XmlValues::ParseInteger<unsigned short>};
    static constexpr AttributeReader<unsigned> GetAttrVal_UI32{XmlValues::ParseInteger<unsigned>};
    static constexpr AttributeReader<unsigned> GetAttrVal_HexUI32{XmlValues::ParseHex};
    static constexpr AttributeReader<long> GetAttrVal_I64{XmlValues::ParseInteger<long>};
    static constexpr AttributeReader<float> GetAttrVal_F{XmlValues::ParseFloat};
    static constexpr AttributeReader<Color> GetAttrVal_ColorI3{XmlValues::ParseColorI3, XmlValues::ParseLeadingColorI3};
    static constexpr AttributeReader<Color> GetAttrVal_ColorI4{XmlValues::ParseColorI4};
    static constexpr AttributeReader<Color> GetAttrVal_ColorF4{XmlValues::ParseColorF4};
    static constexpr AttributeReader<Vec3> GetAttrVal_Vector3{XmlValues::ParseVector3};

    // The enumeration readers also return the default for a text that names no member.
    template <class T> static T GetAttrVal_Enum(const Xml& node, std::string_view attrName, T eDefValue, bool bIgnoreCase = false) {
        return MemberOf(GetAttrVal_S(node, attrName, ""), eDefValue, bIgnoreCase ? LetterCase::Ignore : LetterCase::Exact);
    }

    // This form also hands out the attribute's text.
    template <class T> static T GetAttrVal_Enum(const Xml& node, std::string_view attrName, T eDefValue, std::string& attrVal) {
        attrVal = GetAttrVal_S(node, attrName, "");
        return MemberOf(attrVal, eDefValue, LetterCase::Exact);
    }

    template <class T> static T GetAttrVal_Enum_ValueUpper(const Xml& node, std::string_view attrName, T eDefValue) {
        return MemberOf(GetAttrVal_S(node, attrName, ""), eDefValue, LetterCase::Upper);
    }

    template <class T> static T GetAttrVal_Enum_ValueLower(const Xml& node, std::string_view attrName, T eDefValue) {
        return MemberOf(GetAttrVal_S(node, attrName, ""), eDefValue, LetterCase::Lower);
    }

    // A date is a number of seconds since 1970, without a time zone. Its format is a pattern such as "yyyy-MM-dd HH:mm:ss".
    static long GetAttrVal_Date(const Xml& node, std::string_view attrName, std::string dateFormat, long dtDefValue);

    // Attribute writers. Each replaces an attribute of the same name.

    static void SetAttr_S(Xml& xe, std::string_view attrName, std::string_view sAttrValue) { xe.Set(attrName, sAttrValue); }

    static void SetAttr_I(Xml& xe, std::string_view attrName, int value) { SetAttr_I64(xe, attrName, value); }

    static void SetAttr_UI32(Xml& xe, std::string_view attrName, unsigned value) { SetAttr_I64(xe, attrName, value); }

    static void SetAttr_I64(Xml& xe, std::string_view attrName, long value) { xe.Set(attrName, std::to_string(value)); }

    static void SetAttr_F(Xml& xe, std::string_view attrName, float value) { xe.Set(attrName, XmlValues::PrintFloat(value)); }

    static void SetAttr_HexUI32(Xml& xe, std::string_view attrName, unsigned value);
    static void SetAttr_Date(Xml& xe, std::string_view attrName, long date, std::string dateFormat);

    // Writes the member's name, or the number of a value that has none.
    template <class T> static void SetAttr_Enum(Xml& xe, std::string_view attrName, T value) {
        std::string name = NameOf(NamesOf(value), long(value));
        xe.Set(attrName, name.empty() ? std::to_string(long(value)) : name);
    }

    // Text and file output.

    // Returns the node's content, indented by a tab a level. A null node gives an empty text.
    static std::string ToXmlString(const Xml& xnNode);
    // Writes UTF-8 with a byte-order mark. Returns false for a null document.
    static bool ToXmlFile(const Xml& xdoc, std::string xmlFileName);
    // Ill-formed sequences become U+FFFD. A byte-order mark stays.
    static std::string ByteArrayToUtf8String(std::string_view byteArray);

    static std::string Utf8ToUnicodeString(std::string_view text) { return ByteArrayToUtf8String(text); }

    static bool IsUtf8Sig(std::string_view textUtf8s);
    // Drops the first three bytes, whatever they are.
    static std::string Utf8SigToUtf8(std::string_view textUtf8s);

  private:
    using LetterCase = XmlValues::LetterCase;

    template <class T> static T MemberOf(std::string_view text, T defValue, LetterCase letters) {
        return T(XmlValues::ParseMember(NamesOf(defValue), text, letters).value_or(long(defValue)));
    }
};

} // namespace game::QoTools
