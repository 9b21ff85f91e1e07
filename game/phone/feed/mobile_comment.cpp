/*
 * Turns a reply into one line of rich text: the author's name in its own colour, then the comment
 * with its links coloured. WithLinks walks the raw text once and asks LinkLengthAt at each
 * position whether a link begins there. The player's name is put in only after that walk, because
 * the search looks for the placeholder. The finished line then gets a base colour that depends on
 * whether the player wrote it.
 */
#include "game/phone/feed/mobile_comment.h"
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
constexpr const char* STR_LINK_COLOR = CMobileManager::STR_HASH_COLOR;
constexpr std::string_view STR_HASH = "#", STR_AT_USER = "@{user}", STR_USER = "{user}";

DESCRIBE(MobileComment, Component, FIELD(mTxtComment, "."));

static std::string AsLink(std::string_view text) { return Format(STR_LINK_COLOR, text); }

// Returns the length of the hashtag, mention or feed tag that begins at this position, or 0.
static size_t LinkLengthAt(const std::string& comment, size_t at) {
    std::string_view rest = std::string_view(comment).substr(at);
    // A hashtag counts only at the start or after a space or line break, so the "#" in "a#b"
    // begins no link.
    bool beginsWord = at == 0 || comment[at - 1] == ' ' || comment[at - 1] == '\n';
    // The tag runs up to the next space or line break: "#cat nap" gives 4. Without either, the
    // search returns npos, and the minimum cuts that to the rest of the text.
    if (beginsWord && rest.starts_with(STR_HASH)) return std::min(rest.find_first_of(" \n"), rest.size());
    if (rest.starts_with(STR_AT_USER)) return STR_AT_USER.size();
    // The first matching tag in the list wins, even if a longer one follows. Empty tags are
    // skipped, since they would match anywhere and end the search with 0.
    for (const std::string& tag : CMobileManager::Instance().GetTagList())
        if (!tag.empty() && rest.starts_with(tag)) return tag.size();
    return 0;
}

// One pass colours each link at its own place, so that no colour tag ends up inside another.
std::string MobileComment::WithLinks(const std::string& comment) {
    std::string linked;
    for (size_t at = 0; at < comment.size();) {
        size_t length = LinkLengthAt(comment, at);
        // Text outside links is copied byte by byte. The bytes of a longer UTF-8 character stay in
        // order, so it comes through whole.
        linked += length ? AsLink(comment.substr(at, length)) : comment.substr(at, 1);
        at += std::max<size_t>(length, 1);
    }
    // Fills in the name both inside coloured mentions and where the placeholder stands without an
    // "@".
    return Replaced(linked, STR_USER, MobileMemberName(MEMBER_TYPE::USER));
}

void MobileComment::SetUI(const MobileBaseDB& reply) {
    std::string name = Format(STR_NAME_COLOR, MobileMemberName(reply.Actor));
    SetUI(name, WithLinks(CMobileStringManager::GetString(reply.StringKey)), reply.Actor == MEMBER_TYPE::USER);
}

void MobileComment::SetUI(const std::string& name, const std::string& comment, bool isMe) {
    SetActive(true);
    mTxtComment->SetText(Format(STR_COMMENT_FORM, name, comment));
    mTxtComment->SetColor(StyleColor(isMe ? "phone-comment-player" : "phone-comment-member"));
}

} // namespace game
