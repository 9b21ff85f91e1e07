// The card list: member tabs, ability tabs, a menu of list kinds, and a mode for exchanging many cards at once.
#pragma once
#include "game/cards/card_exchange_data.h"
#include "game/cards/card_management_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {

class CharacterCardItemUI;
class TabController;
class UISortButton;
struct CardClick;

class ManagementCardListUI : public Component {
    COMPONENT(ManagementCardListUI)
  public:
    static constexpr int CardsPerRow = 3;

    // Returns null while the card screen is not loaded.
    static Ref<ManagementCardListUI> Instance() { return Stage::Find<ManagementCardListUI>(true); }

    void Initialize();
    void Release();

    // Shows the list on this member's tab. The tab that is already selected is not rebuilt.
    void OpenUI(MEMBER_TYPE memberType);
    // Shows the list again, with this row in the middle.
    void OpenUI(int nIndex);
    // Hides the list and opens the card's detail.
    void OpenCardInfo(Ref<CMemberCardItem> cardData, bool gotoMakeUI, SortType sort = SortType::HaveCard);
    // Opens the detail of the first card.
    void OpenSkipTutorial();
    // Closes the menu of list kinds, and returns whether it was open.
    bool CloseSortMenu();

    // Redraws the tabs, the red dots and the rows in view.
    void RefreshUI();
    // Rebuilds the list.
    void SetData(MEMBER_TYPE memberType);

    void SetDataUpdate() { SetData(_eMemberType); }

    // Returns the first card widget in view, or null.
    Ref<CharacterCardItemUI> GetTutorialCard() const;

    const CardList& GetItemDataList() const { return *_itemDataList; }

    const ExchangeSelection& GetExchangeCardList() const { return _exchangeCardList; }

    bool Exchanging() const { return IsExchanging; }

    void Exchanging(bool on) { IsExchanging = on; }

    // Returns whether the list is sorted by all abilities.
    bool IsAll() const { return param_onoff == AllAbilities; }

  private:
    static constexpr Abilities AllAbilities = {1, 1, 1, 1};

    Component* MemberTabAt(int index);
    Component* CardRowAt(int row);
    void ShowCard(CharacterCardItemUI& widget, Ref<CMemberCardItem> card);
    void ShowGauge(CharacterCardItemUI& widget, const CMemberCardItem& card);
    void OnClickCard(CardClick click);

    void OnBtnSelectMember(MEMBER_TYPE member);
    void OnAbilityTab(int tab);
    void InitSortMenu();
    void SetSortMenuOpen(bool open);
    void OnBtnSortButton(int index);
    void SetTapRedDot(MEMBER_TYPE member);
    void SetCountText(MEMBER_TYPE member);
    void ShowEmptyNotice();

    int ItemDataListPage() const { return RowsFor(int(_itemDataList->size()), CardsPerRow); }

    // Defined in card_list_exchange.cpp.
    void InitExchangeMode();
    void OnExchangingChanged(bool isExchanging);
    void ShowExchangeButton();
    void RebuildExchangeAllList();
    void AddExchangeCopy(CharacterCardItemUI& widget);
    void OnExchangeCountLowered(const CharacterCardItemUI& widget, int count);
    void ToggleExchangeAll();
    void CheckAllExchangeState();
    void OnFrame() override;

    Ref<Text> countText, memberName, menuText, emptyText, selectAllText;
    Ref<ListView> memberTabs, cardRows;
    Ref<TabController> abilityTabs;
    Ref<Button> menuButton, exchangeButton, cancelButton, selectAllButton, okButton;
    Ref<Object> menuBox, menuOpenIcon, menuCloseIcon, menuRedDot, emptyNotice, okOffLook;
    std::vector<Ref<UISortButton>> _uiSortBtn;

    SortType _eSortType = SortType::HaveCard;
    MEMBER_TYPE _eMemberType = MEMBER_TYPE::MEMBER_NONE;
    Abilities param_onoff = AllAbilities;
    // The detail view pages through the same list, and replaces a card that has evolved.
    std::shared_ptr<CardList> _itemDataList = std::make_shared<CardList>();
    Value<bool> IsExchanging, ExchangeAll;
    ExchangeSelection _exchangeCardList;
    ExchangeSelection _exchangeCardAllList; // every listed card, with all the copies that it can spare
};

} // namespace game
