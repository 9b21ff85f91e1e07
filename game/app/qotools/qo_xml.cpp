/*
 * Builds documents, converts dates, and reads and writes typed values on top of Xml. The element
 * readers all go through ElementText, which decides whether the default applies. Dates pass
 * through Pattern in both directions, so reading and writing understand the same formats. Output
 * runs from ToXmlString through ToXmlFile to QoFile, which adds the byte-order mark.
 */
#include "game/app/qotools/qo_xml.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/qotools/qo_file.h"
#include "game/common/time_units.h"
#include <algorithm>
#include <cstring>
#include <ctime>

namespace game::QoTools {

// Translates a date pattern into the one that strftime and strptime take.
static std::string Pattern(std::string format) {
    // Case tells the month "MM" from the minute "mm". Only the first occurrence of each part is
    // replaced: "yyyy-MM-dd" becomes "%Y-%m-%d".
    for (auto [part, sign] : {std::pair("yyyy", "%Y"), {"MM", "%m"}, {"dd", "%d"}, {"HH", "%H"}, {"mm", "%M"}, {"ss", "%S"}})
        if (size_t at = format.find(part); at != format.npos) format.replace(at, strlen(part), sign);
    return format;
}

static std::string DateText(long date, std::string format) {
    char text[100];
    // The length comes from strftime, which returns 0 if the result does not fit, so the text is
    // then empty. gmtime applies no time zone.
    return {text, std::strftime(text, sizeof text, Pattern(format).c_str(), std::gmtime(&date))};
}

long QoXml::GetAttrVal_Date(const Xml& node, std::string_view attrName, std::string dateFormat, long dtDefValue) {
    std::string text = node.Attribute(attrName).value_or("");
    if (text.empty() || dateFormat.empty()) return dtDefValue;
    // The zeroed fields mean midnight for a pattern without a time: "1970-01-02" read as
    // "yyyy-MM-dd" gives 86400.
    std::tm date{};
    const char* end = strptime(text.c_str(), Pattern(dateFormat).c_str(), &date);
    // The pattern must use up the whole text; trailing characters throw just as a mismatch does.
    if (!end || *end) throw XmlError(std::string(attrName) + ": \"" + text + "\"");
    return timegm(&date);
}

void QoXml::SetAttr_Date(Xml& xe, std::string_view attrName, long date, std::string dateFormat) {
    xe.Set(attrName, DateText(date, dateFormat));
}

Xml QoXml::NewDocument(std::string_view titleComment, bool bAttachRoot) {
    Xml document = Xml::Document();
    NewComment(document, titleComment);
    // Shifts UTC by the zone's offset, because DateText formats without a zone. An offset of 60
    // minutes adds 3600 seconds.
    long localTime = Time::Utc() / MillisecondsPerSecond + Time::ZoneMinutes() * SecondsPerMinute;
    NewComment(document, DateText(localTime, " yyyy.MM.dd HH:mm:ss "));
    if (bAttachRoot) NewElement(document, "root");
    return document;
}

Xml QoXml::NewComment(Xml xnParent, std::string_view comment) {
    return xnParent && !comment.empty() ? xnParent.AddComment(comment) : Xml();
}

Xml QoXml::NewElement(Xml xnParent, std::string_view name, std::string_view sVal) {
    return xnParent && !name.empty() ? xnParent.Add(name, sVal) : Xml();
}

// Returns nothing only if no element is found. An element that is present but empty gives an empty
// text, so it does not lead to the default.
static std::optional<std::string> ElementText(const Xml& xnParent, std::string_view elemName) {
    Xml element = xnParent && !elemName.empty() ? xnParent.Find(elemName) : Xml();
    return element ? std::optional(element.Text()) : std::nullopt;
}

std::string QoXml::GetElemVal_S(const Xml& xnParent, std::string_view elemName, std::string sDefValue) {
    return ElementText(xnParent, elemName).value_or(sDefValue);
}

bool QoXml::GetElemVal_B(const Xml& xnParent, std::string_view elemName, bool bDefValue) {
    std::optional<std::string> text = ElementText(xnParent, elemName);
    return text ? *XmlValues::ParseBoolInAnyCase(*text) : bDefValue;
}

unsigned QoXml::GetElemVal_UI32(const Xml& xnParent, std::string_view elemName, unsigned uiDefValue) {
    std::optional<std::string> text = ElementText(xnParent, elemName);
    return text ? *XmlValues::ParseInteger<unsigned>(*text) : uiDefValue;
}

// Pads to eight digits, so 255 is written as "000000ff".
void QoXml::SetAttr_HexUI32(Xml& xe, std::string_view attrName, unsigned value) { xe.Set(attrName, Format("{0:x8}", value)); }

std::string QoXml::ToXmlString(const Xml& xnNode) {
    std::string text;
    // Prints the children only, so an element's own tag and attributes are left out.
    for (const Xml& child : xnNode.Children()) text += child.Print();
    return text;
}

bool QoXml::ToXmlFile(const Xml& xdoc, std::string xmlFileName) {
    if (!xdoc) return false;
    QoFile::SaveStringToTextFile(xmlFileName, ToXmlString(xdoc));
    return true;
}

std::string QoXml::ByteArrayToUtf8String(std::string_view byteArray) { return ToUtf8(ToUtf16(byteArray)); }

static constexpr std::string_view Utf8Mark = "\xEF\xBB\xBF";

bool QoXml::IsUtf8Sig(std::string_view textUtf8s) { return textUtf8s.starts_with(Utf8Mark); }

std::string QoXml::Utf8SigToUtf8(std::string_view textUtf8s) {
    // Does not look for the mark, so call IsUtf8Sig first: "abcdef" would give "def". The minimum
    // keeps substr from throwing on a text shorter than the mark.
    return ByteArrayToUtf8String(textUtf8s.substr(std::min(Utf8Mark.size(), textUtf8s.size())));
}

} // namespace game::QoTools
