#include "engine/core/log.h"
#include "engine/core/world.h"
#include <algorithm>
#include <cstdio>
#include <cstring>

namespace engine {

World* world = nullptr; // here, so that programs without a stage can log as well

static size_t EndOfValue(std::string_view text, size_t value) {
    char before = text[value - 1];
    if (before != '"' && before != '\'') return std::min(text.find_first_of("\"'\\&,;)}] \r\n\t", value), text.size());
    bool escaped = value > 1 && text[value - 2] == '\\'; // JSON inside JSON
    for (size_t at = value; at < text.size(); ++at)
        if (text[at] == before && (text[at - 1] == '\\') == escaped) return at - escaped;
    return text.size();
}

// A value follows its name, "=" or ":", and perhaps quotes: in addresses, in JSON and in plain lines.
std::string Masked(std::string_view text) {
    constexpr std::string_view secrets[] = {"token",      "tkn",     "secret",        "password", "otp",
                                            "channelkey", "userkey", "initialvector", "authdata"};
    constexpr std::string_view between = "\"'\\ ";
    auto isSame = [](char a, char b) { return (a | 0x20) == b; };
    std::string masked;
    while (!text.empty()) {
        size_t name = text.size(), after = name; // of the next secret
        for (std::string_view secret : secrets) {
            auto at = size_t(std::search(text.begin(), text.end(), secret.begin(), secret.end(), isSame) - text.begin());
            if (at < name) {
                name = at;
                after = at + secret.size();
            }
        }
        while (after < text.size() && (std::isalnum(static_cast<unsigned char>(text[after])) || text[after] == '_')) ++after;
        size_t sign = std::min(text.find_first_not_of(between, after), text.size());
        bool isNamed = sign < text.size() && (text[sign] == '=' || text[sign] == ':');
        size_t value = isNamed ? text.find_first_not_of(between, sign + 1) : text.npos;
        if (value != text.npos && std::strchr(",;&)}]", text[value])) value = text.npos; // an empty one
        size_t shown = value == text.npos ? after : value;
        masked += text.substr(0, shown);
        if (value != text.npos) {
            masked += "***";
            shown = EndOfValue(text, value);
        }
        text.remove_prefix(shown);
    }
    return masked;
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
