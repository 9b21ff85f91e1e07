/*
 * Shows replies in rows copied from one template. Rows are kept and reused, so the list grows to
 * the largest number of replies it has had to show.
 */
#include "game/phone/feed/mobile_comment_list_ctrl.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/phone/feed/mobile_comment.h"

namespace game {

DESCRIBE(MobileCommentListCtrl, Component, FIELD(mComment, "Comment"));

void MobileCommentListCtrl::SetUI(const std::vector<MobileBaseDB>& replies) {
    SetActive(true);
    while (listComments.size() < replies.size())
        listComments.push_back(mComment->Copy(ObjectRef(), Format("comment_{0:D3}", listComments.size()))->Get<MobileComment>());
    // Going from five replies to three refills rows 0 to 2 and hides rows 3 and 4.
    for (size_t i = 0; i < listComments.size(); ++i) {
        if (i < replies.size()) listComments[i]->SetUI(replies[i]);
        else listComments[i]->Hide();
    }
}

} // namespace game
