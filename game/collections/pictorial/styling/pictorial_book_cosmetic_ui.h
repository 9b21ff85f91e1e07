// The book's styling page, which the closet and the collections screen both hold.
// It shows one member or the whole group, either by styling sets or by collections with rewards.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/core/singleton_not_create.h"
#include "game/collections/pictorial/pictorial_book_collect_info_ui.h"

namespace engine {
class Button;
class ListView;
} // namespace engine

namespace game {

class PictorialBookCosmeticCollectionListUI;
class PictorialBookCosmeticSetListUI;

enum class COLLECTION_PAGE_TYPE { NONE, SET_PAGE, COLLECTION_PAGE };

class PictorialBookCosmeticUI : public SingletonNotCreate<PictorialBookCosmeticUI> {
    COMPONENT(PictorialBookCosmeticUI)
  public:
    // These two act on the screen that holds the page: the closet, or else the collections screen.
    static void SetBackAction(Callback action);
    static void RunBackAction();

    // Opens the page on the sets of the closet's member.
    void Initialize();
    // Collects the entries of a member that pass the filter. MEMBER_NONE stands for the closet's member.
    // A page that is closed is initialised first.
    void Open(MEMBER_TYPE member, long groupId);
    // Shows the sets of the entries that Open has collected.
    void OpenItemSetList(long groupId);
    void ChangeCollectionList(long groupId);

    void SetReddot(bool isShown) { RedDot->SetActive(isShown); }

    // Shows these counts under the name of the selected member.
    void SetCountInfo(CollectCount count);
    long GetHashOption() const;

    // Replaces the lists by the detail view, at this set.
    void ActivationDetailSetInfo(std::shared_ptr<MemberCollectData> set);
    // Brings the lists back.
    void DisabledDetailSetInfo();

    // Ends a reward movie, or else closes the page.
    void ActionBackEvent();
    void Release();
    void Close();

    MEMBER_TYPE _eMemberType = MEMBER_TYPE::MEMBER_NONE;
    COLLECTION_PAGE_TYPE current_page = COLLECTION_PAGE_TYPE::SET_PAGE;

  private:
    void OnWake() override;
    void InitTopButtons();
    void ShowTopButtons(COLLECTION_PAGE_TYPE page);
    void OnTopButton(COLLECTION_PAGE_TYPE page);
    void ShowSets(long groupId);
    void OnFilterChanged(long groupId);
    Component* MemberTabAt(int index);
    void OnBtnSelectMember(MEMBER_TYPE member);
    void ShowOwnedParts();
    void ShowFrame(bool isShown);
    void ReturnFromDetail();

    Ref<Slider> SliderObejct;
    Ref<Text> SliderCountObj, SliderMaxObj, CollectMemeberNameObject;
    Ref<Button> SetItemButton, CollectionButton;
    Ref<ListView> CategoryScroll;
    Ref<Object> RedDot, BgObject, BGObject, _collectionTitle, tabBar;
    Ref<PictorialBookCollectInfoUI> _csCollectInfo;
    Ref<PictorialBookCosmeticSetListUI> _csSetList;
    Ref<PictorialBookCosmeticCollectionListUI> _collectionUI;
    MemberCollectData _selectMemberData;
    bool isInitialized = false;
};

} // namespace game
