/*
 * Fills a popup with one row per grade, showing the number of cards and their rate. Init finds the
 * rows and blanks them, and the setters then write into the texts it kept, so it has to run first.
 */
#include "game/gacha/purchase/popup_gacha.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupGacha::Kind = POPUP_TYPE::GACHA_POPUP;
DESCRIBE(PopupGacha, Popup, FIELD(Title, "Box/Heading"), FIELD(Content, "Box/Content"), FIELD(OKButton, "Box/Close"));

// Keeps one decimal by cutting at tenths: 1255 becomes 125.5, is cut to 125 and gives 12.5, not
// 12.6. A value below 10 therefore gives 0.
float PopupGacha::getPercent(int value) {
    constexpr float divisionValue = 100;
    return float(int(float(value) / divisionValue * 10)) * 0.1f;
}

PopupGacha& PopupGacha::Init() {
    constexpr int GradeCount = 5;
    Title->SetText("");
    Content->SetText("");
    OKButton->Bind(this, &Self::OnBackKeyPress);
    // A second Init must not append another set of rows, since SetGrade finds grade 1 at index 0,
    // grade 2 at index 1 and so on.
    _arrGradeInfo.clear();
    for (int grade = 1; grade <= GradeCount; ++grade) {
        Ref<Object> row = GetObject().Find(Format("Box/List/Grade{0}", grade));
        std::string name = GetString(Format("Shop_{0}Card_percent", grade));
        row->Find("TexBody/Title")->Get<Text>()->SetText(Format("{0} /", name));
        _arrGradeInfo.push_back({row->Find("TexBody/Per")->Get<Text>(), row->Find("CountBody/Count")->Get<Text>()});
        // Comes after the push, because SetGrade ignores a grade whose row is not in the list yet.
        SetGrade(grade, 0, 0);
    }
    return *this;
}

PopupGacha& PopupGacha::SetTitle(CASH_TYPE cashType) {
    if (cashType == CASH_TYPE::GEM) Title->SetText(GetString("Shop_Crystalpercent_Introduce"));
    else if (cashType == CASH_TYPE::GOLD) Title->SetText(GetString("Shop_Goldpercent_Introduce"));
    else Title->SetText("");
    return *this;
}

PopupGacha& PopupGacha::SetContent(std::string_view key) {
    if (!key.empty()) Content->SetText(GetString(key));
    return *this;
}

PopupGacha& PopupGacha::SetGrade(int grade, int count, int percent) {
    if (grade < 1 || grade > int(_arrGradeInfo.size())) return *this;
    const uiGradeInfo& row = _arrGradeInfo[grade - 1];
    row.count->SetText(std::to_string(count));
    row.percent->SetText(Format("{0:0.#}<color=#000000FF>%</color>", getPercent(percent)));
    return *this;
}

// Grades missing from the list keep what they showed before, and if a grade occurs twice the later
// entry wins.
PopupGacha& PopupGacha::SetGrade(const std::vector<GambleRate>& rateList) {
    for (const GambleRate& rate : rateList) SetGrade(rate.r, rate.cnt, rate.dice);
    return *this;
}

} // namespace game
