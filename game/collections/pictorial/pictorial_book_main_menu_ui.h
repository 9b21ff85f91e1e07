// The book's main menu: how much of the whole is collected, and a button each for the cards and the styling items.
#pragma once
#include "engine/core/object.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {

class PictorialBookCollectInfoUI;

// The button of one category.
class stMenuBtn : public Component {
    COMPONENT(stMenuBtn)
  public:
    // A category without entries leaves the button as it is.
    void SetData(COLLECTION_CATEGORY category);

  private:
    Ref<Text> percent, curCount, maxCount;
    Ref<Slider> gauge;
    Ref<Object> newIcon;
};

class PictorialBookMainMenuUI : public Component {
    COMPONENT(PictorialBookMainMenuUI)
  public:
    void Initialize();
    void Open();
    void UpdateUI();

    void Close() { SetActive(false); }

  private:
    void SetObject(COLLECTION_CATEGORY category, Ref<stMenuBtn> button);

    Ref<stMenuBtn> cardButton, stylingButton; // either may be null
    Ref<PictorialBookCollectInfoUI> _csCollectInfo;
};

} // namespace game
