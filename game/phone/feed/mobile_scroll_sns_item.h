// A post of the feed, with its comments and the player's way to add one.
#pragma once
#include "game/app/core/callback.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/member_type.h"
#include "game/phone/items/mobile_scroll_item.h"
#include "game/phone/mobile_param.h"

namespace engine {
class Image;
class ListView;
} // namespace engine

namespace game {
using namespace engine;

class MobileArticleView;
class MobileCommentBtnCtrl;
class MobileCommentListCtrl;
class MobileCommonWirte;

class MobileScrollSNSItem : public MobileScrollItem {
    COMPONENT(MobileScrollSNSItem)
  public:
    // Takes the post that SetItem shows and its index. The callback makes the list measure the row again.
    void SetDB(int index, const MobileSNSDB& post, Callback onResized);
    void SetItem() override;
    // Shows the post's comments as the model has them now, and scrolls to them.
    void UpdateComments();
    // Scrolls the list so that the whole post is in view, or its end if it is too tall for that.
    void AutoMoveScroll();

  private:
    void Init() override;
    void SetItemUI();
    void SetProfileData(MEMBER_TYPE author);
    void SetComment();
    void ShowReplies();

    void RefreshItem() { resized(); }

    void OnOpenSmall();
    void OnOpen();
    void OnClose();
    void OnSelected(int index);
    Async<> OnOk();
    Async<> ShowCommentResult(Ref<ListView> feed, MEMBER_TYPE author, MobileAnswer answer);

    Ref<Image> mUserProfile;
    Ref<MobileArticleView> article;
    Ref<MobileCommentBtnCtrl> mCommentBtnCtrl;
    Ref<MobileCommonWirte> mCommentWirte;
    Ref<MobileCommentListCtrl> mCommentList;

    MobileSNSDB mDB;
    int mItemIDX = -1;
    Callback resized;
};

} // namespace game
