#include "game/phone/feed/mobile_comment_list_ctrl.h"
#include "engine/core/describe.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "engine/ui/text.h"
#include "game/common/types/member_type.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/mobile_string_manager.h"
#include <algorithm>

namespace game {

constexpr const char* STR_COMMENT_FORM = "{0} {1}";
constexpr const char* STR_NAME_COLOR = "<color=\"#33323BFF\">{0}</color>";
constexpr const char* STR_AT_USER = "@{user}";

DESCRIBE(MobileCommentListCtrl, Component, FIELD(mComment, "Comment"));

static std::string AsLink(std::string_view text) { return Format(CMobileManager::STR_HASH_COLOR, text); }

// Returns the length of the hashtag, mention or feed tag that begins at this position, or 0.
static size_t LinkLengthAt(const std::string& comment, size_t at) {
    const std::string_view rest = std::string_view(comment).substr(at);
    const bool beginsWord = at == 0 || comment[at - 1] == ' ' || comment[at - 1] == '\n';
    if (beginsWord && rest.starts_with('#')) return std::min(rest.find_first_of(" \n"), rest.size());
    if (rest.starts_with(STR_AT_USER)) return std::string_view(STR_AT_USER).size();
    for (const std::string& tag : CMobileManager::Instance().GetTagList())
        if (!tag.empty() && rest.starts_with(tag)) return tag.size();
    return 0;
}

// One pass colours each link at its own place, so that no colour tag ends up inside another.
std::string MobileCommentListCtrl::WithLinks(const std::string& comment) {
    std::string linked;
    for (size_t at = 0; at < comment.size();) {
        const size_t length = LinkLengthAt(comment, at);
        linked += length ? AsLink(comment.substr(at, length)) : comment.substr(at, 1);
        at += std::max<size_t>(length, 1);
    }
    return Replaced(linked, "{user}", MobileMemberName(MEMBER_TYPE::USER));
}

void MobileCommentListCtrl::SetUI(const std::vector<MobileBaseDB>& replies) {
    SetActive(true);
    while (listComments.size() < replies.size())
        listComments.push_back(mComment->GetObject().Copy(&GetObject(), Format("comment_{0:D3}", listComments.size()))->Get<Text>());
    for (size_t i = 0; i < listComments.size(); ++i) {
        listComments[i]->SetActive(i < replies.size());
        if (i >= replies.size()) continue;
        const MobileBaseDB& reply = replies[i];
        const std::string name = Format(STR_NAME_COLOR, MobileMemberName(reply.Actor));
        listComments[i]->SetText(Format(STR_COMMENT_FORM, name, WithLinks(CMobileStringManager::GetString(reply.StringKey))));
        listComments[i]->SetColor(StyleColor(reply.Actor == MEMBER_TYPE::USER ? "phone-comment-player" : "phone-comment-member"));
    }
}

} // namespace game
