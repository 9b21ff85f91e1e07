#include "game/app/qotools/qo_xml.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/qotools/qo_file.h"
#include <algorithm>
#include <charconv>
#include <cstring>
#include <ctime>

namespace game::QoTools {

// Dates.
static std::string Pattern(std::string format) { // as the C library writes it
    for (auto [part, sign] : {std::pair("yyyy", "%Y"), {"MM", "%m"}, {"dd", "%d"}, {"HH", "%H"}, {"mm", "%M"}, {"ss", "%S"}})
        if (size_t at = format.find(part); at != format.npos) format.replace(at, strlen(part), sign);
    return format;
}

static std::string DateText(long date, std::string format) {
    char text[100];
    return {text, std::strftime(text, sizeof text, Pattern(format).c_str(), std::gmtime(&date))};
}

long QoXml::GetAttrVal_Date(const Xml& node, std::string_view attrName, std::string dateFormat, long dtDefValue) {
    std::string text = node.Attribute(attrName).value_or("");
    if (text.empty() || dateFormat.empty()) return dtDefValue;
    std::tm date{};
    const char* end = strptime(text.c_str(), Pattern(dateFormat).c_str(), &date);
    if (!end || *end) throw XmlError(std::string(attrName) + ": \"" + text + "\"");
    return timegm(&date);
}

void QoXml::SetAttr_Date(Xml& xe, std::string_view attrName, long date, std::string dateFormat) {
    xe.Set(attrName, DateText(date, dateFormat));
}

Xml QoXml::NewDocument(std::string_view titleComment, bool bAttachRoot) {
    Xml document = Xml::Document();
    if (!titleComment.empty()) document.AddComment(titleComment);
    document.AddComment(DateText(Time::Utc() / 1000 + Time::ZoneMinutes() * 60, " yyyy.MM.dd HH:mm:ss "));
    if (bAttachRoot) document.Add("root");
    return document;
}

void QoXml::ToXmlFile(const Xml& xdoc, std::string xmlFileName) { QoFile::SaveStringToTextFile(xmlFileName, xdoc.Print()); }

bool QoXml::Convert(std::string_view text, void* value, const Shape& shape) {
    return ParseInto(value, shape,
                     shape.kind == Kind::Text   ? text
                     : shape.kind == Kind::Bool ? std::string_view(ToKey(text))
                                                : Trimmed(text));
}

static int Parts(std::string_view text, float (&parts)[4]) { // between commas
    std::string blanks(text);
    std::replace(blanks.begin(), blanks.end(), ',', ' ');
    return ParseNumbers(blanks, parts);
}

bool QoXml::Convert(std::string_view text, Color& value) {
    float parts[4]{0, 0, 0, 255};
    int count = Parts(text, parts);
    auto byte = [&parts](int i) { return static_cast<unsigned char>(Clamp(parts[i], 0, 255)); };
    value = Color(byte(0), byte(1), byte(2), count == 3 ? 255 : byte(3));
    return count == 3 || count == 4;
}

bool QoXml::Convert(std::string_view text, Vec3& value) {
    float parts[4]{};
    bool isWhole = Parts(text, parts) == 3;
    value = {parts[0], parts[1], parts[2]};
    return isWhole;
}

bool QoXml::Convert(std::string_view text, HexUI32& value) {
    std::string digits = ToKey(text);
    if (digits.starts_with("0x")) digits.erase(0, 2);
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value.value, 16);
    return error == std::errc() && end == digits.data() + digits.size();
}

std::string QoXml::Print(float value) {
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

std::string QoXml::Print(HexUI32 value) { return Format("{0:x8}", value.value); }

} // namespace game::QoTools
