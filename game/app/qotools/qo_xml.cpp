#include "game/app/qotools/qo_xml.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/qotools/qo_file.h"
#include "game/app/qotools/qo_number.h"
#include <algorithm>
#include <charconv>
#include <cmath>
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

static constexpr std::string_view Utf8Mark = "\xEF\xBB\xBF";

bool QoXml::IsUtf8Sig(std::string_view textUtf8s) { return textUtf8s.starts_with(Utf8Mark); }

std::string QoXml::Utf8SigToUtf8(std::string_view textUtf8s) {
    return ByteArrayToUtf8String(textUtf8s.substr(std::min(Utf8Mark.size(), textUtf8s.size())));
}

// Reading values.
void QoXml::Refuse(std::string_view text) { throw XmlError("\"" + std::string(text) + "\" is no value of the type asked for"); }

std::optional<long> QoXml::FindMember(const EnumName* names, std::string_view text, LetterCase letters) {
    std::string name(text);
    for (char& letter : name) {
        if (letters == LetterCase::Upper) letter = char(std::toupper(static_cast<unsigned char>(letter)));
        if (letters == LetterCase::Lower) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    }
    for (; names->name; ++names) {
        bool matches = letters == LetterCase::Ignore ? ToKey(name) == ToKey(names->Text()) : name == names->Text();
        if (matches) return names->value;
    }
    return {};
}

bool QoXml::Convert(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool QoXml::Convert(std::string_view text, bool& value) {
    text = Trimmed(text);
    if (text != "true" && text != "1" && text != "false" && text != "0") Refuse(text);
    value = text == "true" || text == "1";
    return true;
}

bool QoXml::Convert(std::string_view text, float& value) {
    text = Trimmed(text);
    if (text == "INF") value = INFINITY;
    else if (text == "-INF") value = -INFINITY;
    else if (text == "NaN") value = NAN;
    else if (std::optional<double> number = ToNumber(text)) value = float(*number);
    else Refuse(text);
    return true;
}

bool QoXml::Convert(std::string_view text, HexUI32& value) {
    try {
        value.value = unsigned(QoNumber::ToDecimalNumber(text));
    } catch (const std::invalid_argument&) {
        Refuse(text);
    }
    return true;
}

std::string QoXml::FirstThreeParts(std::string_view text) {
    std::vector<std::string> parts = Split(text, ",");
    return parts.size() < 3 ? std::string(text) : parts[0] + "," + parts[1] + "," + parts[2];
}

// Returns the values between the commas, or none when there are more or fewer.
template <class T> std::vector<T> QoXml::Parts(std::string_view text, size_t count) {
    std::vector<std::string> parts = Split(text, ",");
    if (parts.size() != count) return {};
    std::vector<T> values(count);
    for (size_t i = 0; i < count; ++i) Convert(parts[i], values[i]);
    return values;
}

bool QoXml::Convert(std::string_view text, ColorI3& value) {
    std::vector parts = Parts<unsigned char>(text, 3);
    if (parts.empty()) return false;
    value = {Color(parts[0], parts[1], parts[2], 255)};
    return true;
}

bool QoXml::Convert(std::string_view text, ColorI4& value) {
    std::vector parts = Parts<unsigned char>(text, 4);
    if (parts.empty()) return false;
    value = {Color(parts[0], parts[1], parts[2], parts[3])};
    return true;
}

bool QoXml::Convert(std::string_view text, ColorF4& value) {
    std::vector parts = Parts<float>(text, 4);
    if (parts.empty()) return false;
    auto toByte = [](float part) { return static_cast<unsigned char>(std::lround(Clamp(part, 0, 1) * 255)); };
    value = {Color(toByte(parts[0]), toByte(parts[1]), toByte(parts[2]), toByte(parts[3]))};
    return true;
}

bool QoXml::Convert(std::string_view text, Vec3& value) {
    std::vector parts = Parts<float>(text, 3);
    if (parts.empty()) return false;
    value = {parts[0], parts[1], parts[2]};
    return true;
}

// Writing values.
std::string QoXml::Print(float value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "INF" : "-INF";
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

std::string QoXml::Print(HexUI32 value) { return Format("{0:x8}", value.value); }

} // namespace game::QoTools
