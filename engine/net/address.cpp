/*
 * Cuts an address into views of the text, from the scheme on to the path, and copies the parts
 * into strings. Value searches the stored query, which is kept escaped, and unescapes just the
 * value it returns. Escaping and unescaping are left to curl, whose results pass through
 * TakeCurlText so that they are freed.
 */
#include "engine/net/address.h"
#include "engine/data/words.h"
#include <algorithm>
#include <cctype>
#include <curl/curl.h>

namespace engine {

// Copies a text that curl has allocated, and frees it.
static std::string TakeCurlText(char* text) {
    std::string copy = text ? text : "";
    curl_free(text);
    return copy;
}

// The full form is "scheme://host:80/path?query#fragment". Without "//" there is no host, as in "sms:?body=...".
Address Address::Parse(std::string_view text) {
    constexpr std::string_view SchemeCharacters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789+-.";
    size_t colon = text.find_first_not_of(SchemeCharacters);
    // The first character is read only after a colon was found, so the text is not empty here.
    bool hasScheme = colon != text.npos && text[colon] == ':' && std::isalpha(static_cast<unsigned char>(text[0]));
    if (!hasScheme) return {};
    Address address{.scheme = ToLower(text.substr(0, colon))};
    text = text.substr(colon + 1);
    // The fragment goes first, since a question mark inside it does not begin a query.
    text = text.substr(0, text.find('#'));
    size_t questionMark = text.find('?');
    if (questionMark != text.npos) address.query = text.substr(questionMark + 1);
    text = text.substr(0, questionMark);
    if (text.starts_with("//")) {
        text.remove_prefix(2);
        size_t slash = std::min(text.find('/'), text.size());
        // A colon behind the slash belongs to the path. In "host:80/path" the host ends at 4,
        // before the slash at 7.
        address.host = text.substr(0, std::min(text.find(':'), slash)); // The port is left out.
        text.remove_prefix(slash);
    }
    address.path = text;
    return address;
}

std::string Address::Value(std::string_view key) const {
    for (std::string_view rest = query; !rest.empty();) {
        std::string_view item = rest.substr(0, rest.find('&'));
        // The last item has no & behind it, hence the limit.
        rest.remove_prefix(std::min(item.size() + 1, rest.size()));
        size_t equals = std::min(item.find('='), item.size());
        if (item.substr(0, equals) != key) continue;
        item.remove_prefix(std::min(equals + 1, item.size()));
        int length = 0;
        // Curl takes a length of 0 as a request to measure the text itself, which would run past
        // the end of an empty view.
        char* unescaped = item.empty() ? nullptr : curl_easy_unescape(nullptr, item.data(), int(item.size()), &length);
        return TakeCurlText(unescaped);
    }
    return "";
}

std::string Escaped(std::string_view text) {
    return text.empty() ? "" : TakeCurlText(curl_easy_escape(nullptr, text.data(), int(text.size())));
}

} // namespace engine
