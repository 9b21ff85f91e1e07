#include "engine/net/address.h"
#include "engine/data/words.h"
#include <algorithm>
#include <cctype>
#include <curl/curl.h>

namespace engine {

static std::string Take(char* text) {
    std::string taken = text ? text : "";
    curl_free(text);
    return taken;
}

// "scheme://host:80/path?query#place"; without "//" there is no host, as in "sms:?body=..."
Address Address::Parse(std::string_view text) {
    size_t scheme = text.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789+-.");
    if (scheme == text.npos || text[scheme] != ':' || !std::isalpha(static_cast<unsigned char>(text[0]))) return {};
    Address address{.Scheme = ToLower(text.substr(0, scheme))};
    text = text.substr(scheme + 1);
    text = text.substr(0, text.find('#'));
    size_t query = text.find('?');
    if (query != text.npos) address.Query = text.substr(query + 1);
    text = text.substr(0, query);
    if (text.starts_with("//")) {
        text.remove_prefix(2);
        size_t path = std::min(text.find('/'), text.size());
        address.Host = text.substr(0, std::min(text.find(':'), path));
        text.remove_prefix(path);
    }
    address.Path = text;
    return address;
}

std::string Address::Value(std::string_view key) const {
    for (std::string_view rest = Query; !rest.empty();) {
        std::string_view item = rest.substr(0, rest.find('&'));
        rest.remove_prefix(std::min(item.size() + 1, rest.size()));
        size_t equals = std::min(item.find('='), item.size());
        if (item.substr(0, equals) != key) continue;
        item.remove_prefix(std::min(equals + 1, item.size()));
        int length = 0;
        char* plain = item.empty() ? nullptr : curl_easy_unescape(nullptr, item.data(), int(item.size()), &length);
        return Take(plain);
    }
    return "";
}

std::string Escaped(std::string_view text) { return text.empty() ? "" : Take(curl_easy_escape(nullptr, text.data(), int(text.size()))); }

} // namespace engine
