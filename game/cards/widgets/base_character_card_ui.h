// A small member card with its decorations. Its owner calls Init once, then SetData and the setters that it needs.
// SetData overwrites only what it sets, so the owner of a recycled widget resets the marks that it uses.
#pragma once
#include "game/app/core/value_callback.h"
#include "game/cards/widgets/card_face.h"

namespace game {

class BaseCharacterCardUI;
class CMemberCardItem;

namespace PictorialBook {
struct CollectionData;
}

// What a click on a card widget reports. Each form of SetData fills its own members.
struct CardClick {
    Ref<CMemberCardItem> Card;
    Ref<BaseCharacterCardUI> Widget;
    long CardId = 0;
    std::shared_ptr<const PictorialBook::CollectionData> Entry;
    int CurrentNumber = 0, MaxNumber = 0;
};

using CardClickCallback = ValueCallback<CardClick>;

class BaseCharacterCardUI : public CardFace {
    COMPONENT(BaseCharacterCardUI)
  public:
    // Hides all decorations. Only the first call counts.
    virtual void Init();
    // Shows the card's marks and level; the subclasses add the picture. An empty callback keeps the previous one.
    virtual void SetData(Ref<CMemberCardItem> card, CardClickCallback onClick = {});

    virtual void PlayEffect() {}

    // Returns the card last given to SetData, or null.
    Ref<CMemberCardItem> GetData() const { return _tData; }

    // The new mark stays hidden in a mission's card selection and in a mission tutorial.
    void SetNewIcon(bool on);

    bool isMission() const { return _isMission; }

    void isMission(bool on);
    // With true, the dot shows if the card can evolve, can be crafted or has a reward to claim.
    void SetRedDotIcon(bool set);
    // Shows the number of copies, or the member's name when there are none.
    void SetCardCount(int count);
    // Resource 0 hides the item.
    void SetBonusItem(long resourceId);
    // A thumbnail's picture takes its native size.
    void SetCardFrame(const CMemberCardItemAttr& attr, bool isThumbnail);
    // Shows the particles of grades 4 and 5.
    void SetSignIcon(bool isEvolution, int grade);
    // Does the same for a card id, if the player owns that card.
    void SetFxEvolution(long cardId, bool isEvolution);
    void SetCheckIcon(bool on);
    void SetLevelObject(bool on);
    void SetLevelText(int level);
    // Leaves the bare picture.
    void SetHideUI();
    void EnablePhotoalbumIcon(bool on);
    void EnableEvo2Icon(bool on);

    // The number of copies chosen for exchange.
    Value<int> ExChangeCount;
    CardClickCallback _onClick;

  protected:
    // Returns the stage whose picture stands for the card, or null.
    static std::shared_ptr<CMemberCardItemAttr> RepresentativeOf(const CMemberCardItem& card);

    Ref<Object> _trsBase;
    Ref<Object> _goNewIcon, _goIconCheck, _goCover, _goLevelUi, _goEfx, _goEfxEvo, _goRedDot, _goSelectCard, _goPhotoAlbumIcon, _goEvo2Icon;
    Ref<Object> _BonusIcon, anotherBonusIcon; // of an event stage, and of the second season
    Ref<Text> _textLevel, _txtCount, _cardSelectCount;
    Ref<Image> _imgOutLine, _imageBonusItem, _imageCover, _imageShadow;
    CardClick _callbackData;
    Ref<CMemberCardItem> _tData;
    bool IsInit = false;

  private:
    void SetBonusIcon(const CMemberCardItem& card);
    void HideParticles();

    bool _isMission = false;
};

} // namespace game
