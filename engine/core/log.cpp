#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/data/words.h"
#include <algorithm>
#include <cstdio>
#include <cstring>

namespace engine {

World* world = nullptr; // It is defined here, so that programs without a stage can log as well.

static size_t EndOfValue(std::string_view text, size_t value) {
    char before = text[value - 1];
    if (before != '"' && before != '\'') return std::min(text.find_first_of("\"'\\&,;)}] \r\n\t", value), text.size());
    bool escaped = value > 1 && text[value - 2] == '\\'; // JSON inside JSON
    for (size_t at = value; at < text.size(); ++at)
        if (text[at] == before && (text[at - 1] == '\\') == escaped) return at - escaped;
    return text.size();
}

static bool StartsContainer(std::string_view text, size_t value) {
    bool isQuoted = text[value - 1] == '"' || text[value - 1] == '\'';
    return !isQuoted && (text[value] == '{' || text[value] == '[');
}

// Returns the place behind the bracket that closes an object or a list.
static size_t EndOfContainer(std::string_view text, size_t start) {
    int depth = 0;
    for (size_t at = start; at < text.size(); ++at) {
        if (text[at] == '"') at = std::min(text.find('"', EndOfValue(text, at + 1)), text.size());
        else if (text[at] == '{' || text[at] == '[') ++depth;
        else if ((text[at] == '}' || text[at] == ']') && --depth == 0) return at + 1;
    }
    return text.size();
}

static bool IsNameCharacter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

constexpr std::string_view SecretWords[] = {"token",      "tkn",     "secret",        "password", "otp",
                                            "channelkey", "userkey", "initialvector", "authdata"};

// "key" and "iv" are everyday words: they are the content's secrets only as members of JSON.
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
    constexpr std::string_view between = "\"'\\ ";
    size_t sign = text.find_first_not_of(between, endOfName);
    if (sign == text.npos || (text[sign] != '=' && text[sign] != ':')) return text.npos;
    size_t value = text.find_first_not_of(between, sign + 1);
    bool isEmpty = value == text.npos || std::strchr(",;&)}]", text[value]);
    return isEmpty ? text.npos : value;
}

std::string Masked(std::string_view text) {
    std::string masked;
    size_t copied = 0;
    for (size_t at = 0; at < text.size();) {
        size_t end = std::find_if_not(text.begin() + at, text.end(), IsNameCharacter) - text.begin();
        std::string name = ToLower(text.substr(at, end - at));
        bool isQuoted = at > 0 && text[at - 1] == '"';
        size_t value = NamesASecret(name, isQuoted) ? StartOfValue(text, end) : text.npos;
        bool isContainer = value != text.npos && StartsContainer(text, value);
        if (value == text.npos || (isContainer && IsLabel(name, isQuoted))) {
            at = end + 1;
            continue;
        }
        masked.append(text.substr(copied, value - copied)).append("***");
        at = copied = isContainer ? EndOfContainer(text, value) : EndOfValue(text, value);
    }
    return masked.append(text.substr(copied));
}

void Log(LogLevel level, std::string_view given) {
    static constexpr const char* names[] = {"debug", "info", "warning", "error"};
    std::string text = Masked(given);
    std::fprintf(stderr, "%s: %s\n", names[int(level)], text.c_str());
    if (!world) return;
    std::lock_guard lock(world->mutex);
    world->posted.push_back([line = LogLine{level, std::move(text)}] { world->logged(line); });
}

} // namespace engine
