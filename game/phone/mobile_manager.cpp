#include "game/phone/mobile_manager.h"

namespace game {

NAMES(MOBILE_UI_TYPE, (NULL_, "NULL"), SMS, CALL, SNS, MAIN);
NAMES(MOBILE_POPUP_UI, NONE, SNS_WIRTE, VIDEO, SMS_PAST_CONVERSATION, RESET_LOADING);

static std::string WithoutTags(std::string word) {
    constexpr std::string_view end = "</color>";
    for (size_t at; (at = word.find(end)) != std::string::npos;) word.erase(at, end.size());
    size_t opens = word.find('<'), closes = word.find('>');
    if (opens < closes && closes != std::string::npos && word.find('=') != std::string::npos) word.erase(opens, closes - opens + 1);
    return word;
}

std::string CMobileManager::CheckTag(std::string text) { // a tag never spans two words
    std::string plain;
    for (size_t at = 0; at < text.size();) {
        size_t end = std::min(text.find_first_of(" \n", at), text.size());
        plain += WithoutTags(text.substr(at, end - at));
        if (end < text.size()) plain += text[end];
        at = end + 1;
    }
    return plain;
}

} // namespace game
