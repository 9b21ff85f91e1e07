#include "engine/core/log.h"
#include "engine/core/world.h"
#include <algorithm>
#include <cstdio>
#include <cstring>

namespace engine {

static bool IsQuote(char c) { return c == '"' || c == '\''; }

// Returns the position after the last character of the value that starts here, without its closing quote.
static size_t EndOfValue(std::string_view text, size_t start) {
    char quote = text[start - 1];
    if (!IsQuote(quote)) return std::min(text.find_first_of("\"'\\&,;)}] \r\n\t", start), text.size());
    bool isEscaped = start > 1 && text[start - 2] == '\\'; // JSON inside a JSON text has its quotes escaped.
    for (size_t at = start; at < text.size(); ++at)
        if (text[at] == quote && (text[at - 1] == '\\') == isEscaped) return at - isEscaped;
    return text.size();
}

static bool StartsContainer(std::string_view text, size_t start) {
    return !IsQuote(text[start - 1]) && (text[start] == '{' || text[start] == '[');
}

// Returns the position after the bracket that closes an object or a list.
static size_t EndOfContainer(std::string_view text, size_t start) {
    int depth = 0;
    for (size_t at = start; at < text.size(); ++at) {
        char c = text[at];
        if (c == '"') at = std::min(text.find('"', EndOfValue(text, at + 1)), text.size());
        if (c == '{' || c == '[') ++depth;
        if (c == '}' || c == ']') --depth;
        if (depth == 0) return at + 1;
    }
    return text.size();
}

static bool IsNameCharacter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

constexpr std::string_view SecretWords[] = {"token",      "tkn",     "secret",        "password", "otp",
                                            "channelkey", "userkey", "initialvector", "authdata"};

// "key" and "iv" are everyday words, which name a secret only as members of a JSON object.
static bool NamesASecret(const std::string& name, bool isQuoted) {
    if (isQuoted && (name == "key" || name == "iv")) return true;
    return std::ranges::any_of(SecretWords, [&name](std::string_view word) { return name.find(word) != name.npos; });
}

// A label such as "IssueOTPCallback" only mentions a secret. The members of an object behind it are masked one by one.
static bool IsLabel(const std::string& name, bool isQuoted) {
    return !isQuoted && std::ranges::none_of(SecretWords, [&name](std::string_view word) { return name.ends_with(word); });
}

// A value follows its name, "=" or ":", and perhaps quotes: in addresses, in JSON and in plain lines. Returns npos if none does.
static size_t StartOfValue(std::string_view text, size_t endOfName) {
    constexpr std::string_view QuotesAndBlanks = "\"'\\ ";
    size_t sign = text.find_first_not_of(QuotesAndBlanks, endOfName);
    if (sign == text.npos || (text[sign] != '=' && text[sign] != ':')) return text.npos;
    size_t value = text.find_first_not_of(QuotesAndBlanks, sign + 1);
    bool isEmpty = value == text.npos || std::strchr(",;&)}]", text[value]);
    return isEmpty ? text.npos : value;
}

std::string Masked(std::string_view text) {
    std::string masked;
    size_t copied = 0, at = 0;
    while (at < text.size()) {
        size_t end = std::find_if_not(text.begin() + at, text.end(), IsNameCharacter) - text.begin();
        std::string name(text.substr(at, end - at));
        for (char& c : name) c = char(std::tolower(static_cast<unsigned char>(c)));
        bool isQuoted = at > 0 && text[at - 1] == '"';
        size_t value = NamesASecret(name, isQuoted) ? StartOfValue(text, end) : text.npos;
        bool isContainer = value != text.npos && StartsContainer(text, value);
        if (value == text.npos || (isContainer && IsLabel(name, isQuoted))) {
            at = end + 1;
            continue;
        }
        masked.append(text.substr(copied, value - copied)).append("***");
        copied = isContainer ? EndOfContainer(text, value) : EndOfValue(text, value);
        at = copied;
    }
    return masked.append(text.substr(copied));
}

void Log(LogLevel level, std::string_view unmasked) {
    static constexpr const char* LevelNames[] = {"debug", "info", "warning", "error"};
    std::string text = Masked(unmasked);
    std::fprintf(stderr, "%s: %s\n", LevelNames[int(level)], text.c_str());
    if (!world) return;
    std::lock_guard lock(world->mutex);
    world->posted.push_back([line = LogLine{level, std::move(text)}] { world->logged(line); });
}

} // namespace engine
