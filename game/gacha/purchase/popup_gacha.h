// Lists the rates of a gacha by grade. The setters return the popup, so that calls can be chained.
#pragma once
#include "game/gacha/gacha_data.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupGacha : public Popup {
    POPUP(PopupGacha)
  public:
    // Converts a rate in hundredths of a percent to percent, cut off after one decimal.
    static float getPercent(int value);

    // Empties the texts and sets every grade to no cards and a rate of 0. Call it before the setters.
    PopupGacha& Init();
    // Any currency but gold and gems empties the title.
    PopupGacha& SetTitle(CASH_TYPE cashType);
    // An empty key leaves the text as it is.
    PopupGacha& SetContent(std::string_view key);
    // A grade that has no row is skipped.
    PopupGacha& SetGrade(int grade, int count, int percent);
    PopupGacha& SetGrade(const std::vector<GambleRate>& rateList);

  private:
    // The texts of one grade's row.
    struct uiGradeInfo {
        Ref<Text> percent, count;
    };

    Ref<Text> Title, Content;
    Ref<Button> OKButton;
    std::vector<uiGradeInfo> _arrGradeInfo;
};

} // namespace game
