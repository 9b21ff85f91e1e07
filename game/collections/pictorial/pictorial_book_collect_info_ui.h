// The bar at the top of the book's pages: a title, how much is collected, and the filter of the styling pages.
#pragma once
#include "engine/core/object.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace engine {
class Dropdown;
class Slider;
class Text;
} // namespace engine

namespace game {

// The filters of the styling pages. Any higher number is a hashtag group.
constexpr long NoStylingFilter = -1, TOTAL_TAG_INDEX = 0, COLLECTING_TAG_INDEX = 1, COMPLETE_TAG_INDEX = 2;

class PictorialBookCollectInfoUI : public Component {
    COMPONENT(PictorialBookCollectInfoUI)
  public:
    enum class COLLECT_TITLE { TOTAL, CHARACTER_CARD, KEYWORD, COSMETIC, E_MAX };

    void Initialize();

    void Open() { SetActive(true); }

    void Open(COLLECT_TITLE title);
    // Shows the bar under the member's name. The counts stay as they are.
    void Open(MEMBER_TYPE member);

    void Close() { SetActive(false); }

    // Shows a title together with its counts.
    void SetTitle(COLLECT_TITLE title);
    // Shows the member's name as the title.
    void SetTitleCollection(MEMBER_TYPE member);
    // Shows the counts and the gauge.
    void SetCountInfo(CollectCount count);
    // Shows this text as the title, with the counts and the gauge.
    void SetDirectInfo(std::string_view title, CollectCount count);
    // Sets the gauge alone.
    void SetPercent(CollectCount count);

    // Returns the selected filter.
    long GetCurrentHashOption() const { return _groupIDList.at(current_hash_option); }

    // Raised with the filter that the player has changed to.
    Event<long> FilterChanged;

  private:
    void SetDropDownUI();
    void SetDropDown();
    void OnDropDownChanged(int option);

    Ref<Text> _collectTitle, _countFront, _countBack;
    Ref<Slider> _collectGauge;
    Ref<Dropdown> _dropDown;
    int current_hash_option = 0;
    // The filter of each option.
    std::vector<long> _groupIDList;
};

const EnumName* NamesOf(PictorialBookCollectInfoUI::COLLECT_TITLE);

} // namespace game
