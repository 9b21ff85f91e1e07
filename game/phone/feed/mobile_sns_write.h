// The sheet on which the player publishes one of the prepared posts.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/app/core/callback.h"
#include "game/common/records/mobile_records.h"
#include "game/phone/frame/mobile_ui.h"

namespace engine {
class Button;
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileArticleView;

// The preview of one such post.
class MobileScrollWirteItem : public Component {
    COMPONENT(MobileScrollWirteItem)
  public:
    // Takes a post and its row index, and draws it. The callbacks run when the write button is tapped, and when the height changes.
    void SetItem(const MobileBaseDB& draft, int index, Callback onWrite, Callback onResized);
    void SetUI();

    int IDX = 0;
    // The id of the post.
    long DBUniqID = 0;

  private:
    void OnWake() override;
    void OnWrite();

    MobileBaseDB mDB;
    Callback mClickEvent, resized;
    Ref<Button> mBtnWirte;
    Ref<Text> mtxtNick;
    Ref<Image> ImgProfile, ImgProfileBG;
    Ref<MobileArticleView> article;
};

// Marks the spacers of the sheet's list. It has no behaviour.
class MovileScrollWirteItem : public Component {
    COMPONENT(MovileScrollWirteItem)
};

class MobileSNSWrite : public MobileUI {
    COMPONENT(MobileSNSWrite)
  public:
    void Show(const MobileAnswer& param) override;

    // Tells the post that the player wants to publish. The OK button tells -1 while no row has been tapped.
    Event<long> Chosen;

  private:
    Component* OnGetItemByIndex(int row);
    Component* GetScrollDummy(bool isTop);
    void ResetScroll(int draftCount, bool toTop);
    void OnClickItem(long gdid);
    void OnClickCancel();
    void OnClickBack();

    void OnClickOK() { Chosen(SelectDBIdx); }

    Ref<ListView> mLoopListView;
    Ref<Button> mBtnOK, mBtnCancel;
    long SelectDBIdx = -1;
};

} // namespace game
