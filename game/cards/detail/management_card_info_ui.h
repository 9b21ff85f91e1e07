// The detail view of one card: a carousel of its stages, its level and abilities, and four tabs of which one is open.
#pragma once
#include "game/cards/card_management_manager.h"
#include "game/cards/detail/level_table.h"
#include "game/common/records/mobile_records.h"

namespace engine {
class Animator;
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {

class CardActionMove;
class CardEvolutionUI;
class CardLevelUpUI;
class CardTabView;
class CharacterCardItemUI;
class stCardAbility;
class stCategoryTab;
struct CardClick;

enum class MANAGEMENT_CATEGORY_TAB { None = -1, Strengthen, Evolution, Making, Decomposition, E_MAX };

// The stage on whose picture a drag began.
enum class CARD_EVOLUTION_TYPE { NONE = BaseStage, FIRST = FirstStage, SECOND = SecondStage };

// A preference of this name exists once the player has seen that hint.
constexpr const char* EvolutionHintSeenKey = "IsTutorial_Evo";
constexpr const char* ExchangeHintSeenKey = "IsTutorial_Change";

class ManagementCardInfoUI : public Component {
    COMPONENT(ManagementCardInfoUI)
  public:
    // Returns null while the card screen is not loaded.
    static Ref<ManagementCardInfoUI> Instance() { return Stage::Find<ManagementCardInfoUI>(true); }

    void Initialize();
    void Release();
    // Shows the card's highest owned stage. With `moveCard` the view is already open, and keeps its tab.
    void OpenUI(Ref<CMemberCardItem> card, bool gotoMakeUI, bool moveCard = false);
    // Returns to the list.
    void CloseUI();
    void ShowHudTitle();

    // Returns the card that is shown, or null.
    Ref<CMemberCardItem> GetCard() const { return _stMCard; }

    // Returns whether OpenUI would show this card as it already stands.
    bool IsShowing(Ref<CMemberCardItem> card) const;

    // Sets the list to page through, and finds the shown card in it.
    void SetCardList(std::shared_ptr<CardList> cards);
    // Finds the shown card in that list again.
    void SetCardList();
    // Replaces the list's entry for the item's card id by `evItem`, or else by the item.
    void UpdateCardItemList(Ref<CMemberCardItem> item, Ref<CMemberCardItem> evItem = {});

    // Does nothing for the open tab, or while the tabs are blocked.
    void OnBtnCategoryTab(MANAGEMENT_CATEGORY_TAB tab);
    // Lets the open tab count the player's items again.
    void UpdateSubUI();

    bool IsCanTabClick() const { return tabGuards == 0; }

    // Redraws everything.
    void UpdateCardInfo();
    // Shows another card, or another stage, without a preview.
    void UpdateCardInfo(Ref<CMemberCardItem> card);
    // Drops the chosen level-up items from the preview, without redrawing.
    void InitCardInfo();
    // Gives a card that the player does not own the experience of its first level.
    void SetNoneHaveCardInfoUI(long maxExp);
    void SetNewIcon();
    void DeActiveEvoIcon();

    // The tutorials lift these parts above their overlay.
    Ref<Object> TutorialItemRoot() const;
    Ref<Object> TutorialLevelUpRoot() const;
    Ref<Object> TutorialInfoRoot() const;
    Ref<CharacterCardItemUI> TutorialCardRoot() const;

    // The carousel, defined in card_info_carousel.cpp.

    // Returns whether a drag of this length, positive to the left, may move the stages.
    bool CheckCardMove(float gap, CARD_EVOLUTION_TYPE source) const;
    // Returns the widget of the stage that represents the card.
    Ref<CharacterCardItemUI> GetCurCardUI() const;
    // Offers to let the stage at the centre represent the card; with false, says that it already does.
    Async<> SendRepresentCard(bool isOn);

    // Level and experience, defined in card_info_level.cpp.

    // Adds the experience of chosen items to the preview, which runs up to it.
    void UpdateCardExp(long exp);
    // Takes experience (0 or less) off the preview at once.
    void ResetCardAddExp(long exp);
    bool IsCanLevelUpByCurLevel() const;
    bool IsCanLevelUpByNextLevel() const;
    // Plays the gauge from the old level and experience up to the card's present ones.
    void UpdateLevelUp(int oldLv, long oldExp, long totalExp, LevelTable table);
    // Plays the experience effect again if it has ended.
    void PlayAnimatiorExpUp();

    // Return the level that the chosen items reach, and the experience within it.
    int PreviewLevel() const { return _iNextLevel; }

    long NextRemainExp() const { return _lNextExp; }

    // Abilities and evolution effects, defined in card_info_abilities.cpp.

    // Shows the abilities at a level, without today's condition.
    void SetAbilityUI(int lv);
    void SetAddAbilityByEvo(const Abilities& pre, const Abilities& cur);
    void StartAddAbilityTween(const Abilities& pre, const Abilities& cur);
    void ResetAddAbilityTween();
    void ActiveFxEvoltion(bool isEv1);
    void DeactiveFxEvolution();

    // The shown card's position in the list; -1 if it is not in it.
    Value<int> CurCardIndex;
    SortType CurrentSortType = SortType::HaveCard;
    LevelTable LvUpData;
    // The experience of all chosen items.
    long TotalAddExp = 0;
    // While this is set, the item slots take no new press and no minus.
    bool UseExpItem = false;

  private:
    friend class TabsBlocked;

    void InitUI();
    void ActionBackEvent();
    void OpenFirstTab(const CMemberCardItem& requested, bool gotoMakeUI);
    void SetSortType();
    void OpenSubUI(MANAGEMENT_CATEGORY_TAB tab);
    void ClearCategoryData();
    void StopEffects();
    void ShowFirstTimeHint();
    void ShowPagingButtons();
    void TurnPage(int by);
    void OnEvolutionStoneBought();
    void OnBtnPhotoAlbum();
    void OnBtnCardMission();
    void OnCardRewardClaimed(std::optional<MobileAlarm> events);
    Async<> AnnouncePhoneEvents(std::shared_ptr<const MobileAlarm> events);
    CardManagementManager::Attr Attr() const;

    void InitSwapCard();
    int ShownStageCount() const;
    int RepresentativeStage() const;
    void SetCharacterCardUI();
    void SetCardPosition();
    void SetCheckButton();
    void OnDragBegan(float x);
    void OnDragged(float x, CARD_EVOLUTION_TYPE source);
    void OnDragEnded(CARD_EVOLUTION_TYPE source);
    void OnBtnDetailCard(CardClick click);

    int LevelCap() const;
    bool GetNextLevelAndExp(long addExp, const LevelTable& table);
    void CheckUpdateCardExp();
    void SetLevelUI(int lv);
    void SetCardExp(long curExp, long maxExp);
    void ShowExpOfLevel(Slider& gauge, long curExp, long maxExp) const;
    void SetPreExp(long curExp, long maxExp);
    void AddPreExpGauge(long addExp, long maxExp);
    void ResetPreExpGauge(long maxExp, bool bAdd);
    void ResetExpGauge(long maxExp);
    void SetStateExpGauge(bool isPreOn);
    Async<> ActionAddExpGauge(long exp, LevelTable table);
    Async<> ActionResultExpGauge(int oldLv, long oldExp, long totalExp, LevelTable table);
    void PlayLevelUpEffects(bool gainsLevel);
    void ShowReachedLevel(int level);
    void ShowHintsAfterLevelUp();

    void SetTodayConditionBuff(int lv);
    void ShowAbilities(Abilities values, bool isBuffed);
    void SetAddAbilityByLevel(int lv);
    void SetCardUILevel(int lv);
    void CopyStagesIntoEffect();
    Async<> DeactiveFxEvolutionAfter(float seconds);

    // These two are indexed by CardStage, the next two by MANAGEMENT_CATEGORY_TAB.
    std::vector<Ref<CharacterCardItemUI>> stageWidgets;
    std::vector<Ref<CardActionMove>> stageMovers;
    std::vector<Ref<stCategoryTab>> _uiCategoryTab;
    std::vector<Ref<CardTabView>> tabViews;
    Ref<CardLevelUpUI> _csCardLevelUpUI;
    Ref<CardEvolutionUI> _csCardEvUI;
    std::vector<Ref<stCardAbility>> uiAbility;
    Ref<Text> haveCount, lockCount, cardLv, cardExp, cardMax;
    Ref<Slider> expGaugePre, expGauge;
    Ref<Object> _goFxExpUp, _goFxLevelUp, _goCheckOn, _goNewMissionReward;
    Ref<Animator> _aniExpUp, _aniLevelUp;
    std::vector<Ref<Object>> _goFxEvolution; // two of a first evolution, then two of a second
    std::vector<Ref<Object>> _goFxEvolution2Card;
    Ref<Button> _btnCheck, _btnPhotoalbum, cardMissionButton, evolutionShopButton, _goRightButton, _goLeftButton;

    Ref<CMemberCardItem> _stMCard;
    std::shared_ptr<CardList> _CurCardItemList;
    MANAGEMENT_CATEGORY_TAB _curOpenTab = MANAGEMENT_CATEGORY_TAB::None;
    int tabGuards = 0;
    bool hasBackEvent = false;
    float _startX = 0;
    bool _isMoveCard = false;

    int _iPreLevel = 0; // the level that the preview shows on its way to _iNextLevel
    int _iNextLevel = 0;
    long _lNextExp = 0;
    long curExpValue = 0; // what the gauges show
    long _iUseExpValue = 0; // of the last item added; it sets the preview's speed
    bool _isUpdateGauge = false;
    Routine _updateGauge, resultGauge, evolutionEffectEnd;
};

// The detail view's tabs and its reward button take no taps while any of these lives.
class TabsBlocked {
  public:
    [[nodiscard]] explicit TabsBlocked(Ref<ManagementCardInfoUI> view) : view(view) { ++view->tabGuards; }

    TabsBlocked(const TabsBlocked&) = delete;

    ~TabsBlocked() {
        if (view) --view->tabGuards;
    }

  private:
    Ref<ManagementCardInfoUI> view;
};

} // namespace game
