/*
 * Fills one row with a place's title and a button that is either open or locked. SetUI turns the
 * table row into a content type and hands it to the button with its value. The button keeps both,
 * and a tap passes them to the navigation after closing the popups.
 */
#include "game/shared_ui/player/slot_navi_list.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/records/event_records.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/navigation_data.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(SlotNaviList, Component, FIELD(_contentsName, "LocationInfo/Title"), FIELD(_csSlotBtn, "NaviBtn"));
DESCRIBE(SlotNaviBtn, Component, FIELD(_btnName, "Btn/Text"), FIELD(_goBtns, "Btn"), FIELD(_goLockName, "DimCover/Text"),
         FIELD(_goLockIcon, "DimCover"));

void SlotNaviList::SetUI(const tNavigation& place) {
    auto type = CONTENTS_TYPE(place.eType);
    _contentsName->SetText(GetString(place.strTitle));
    // These two types take their own path, because their value names a member or a mission. All
    // others go through SetDefaultUI.
    if (type == CONTENTS_TYPE::MEMBER_SCENARIO || type == CONTENTS_TYPE::MAINSTREAM_MISSION)
        _csSlotBtn->SetScenarioUI(type, place.lsubType);
    else _csSlotBtn->SetDefaultUI(type, place.lsubType);
}

void SlotNaviList::GetContentsIcon(CONTENTS_TYPE type) {
    if (type == CONTENTS_TYPE::MEMBER_SCENARIO) _contentsName->SetText(GetString("Common_Info_Scenario"));
    else if (type == CONTENTS_TYPE::GACHA) _contentsName->SetText(GetString("Common_Info_LuckyBox"));
    else if (type == CONTENTS_TYPE::MAINSTREAM_MISSION) _contentsName->SetText(GetString("Common_Info_MainMission"));
}

float SlotNaviList::HeightSize() const { return GetObject().GetSize().y; }

void SlotNaviBtn::OnWake() { _goBtns->Bind(this, &Self::OnClickBtn); }

void SlotNaviBtn::OnClickBtn() {
    // The popups go before the navigation starts, so a popup that the destination opens is not
    // removed with them.
    CPopupManager::RemoveAllPopup();
    NavigationManager::GoNavi(_eType, _iValue);
}

// Returns whether an event stage is running.
static bool HasEventStage() {
    // The info may be null, and a stage whose remaining time has reached 0 no longer counts as
    // running.
    const auto& stage = CSharedParameter::Instance().CurrentEventStageInfo;
    return stage && stage->remain_time > 0;
}

void SlotNaviBtn::SetDefaultUI(CONTENTS_TYPE type, long value) {
    _eType = type;
    _iValue = value;
    // An event stage must pass both checks: even if its content is open, a remaining time of 0
    // shows the lock. Other types need only the first check.
    Show(GetString("Costume_UI_002"),
         NavigationManager::CheckOpenContent(type, value) && (type != CONTENTS_TYPE::EVENT_STAGE || HasEventStage()));
}

// Exactly one of the button and the dim cover is active. Both get the label, because each has its
// own text.
void SlotNaviBtn::Show(std::string_view label, bool isOpen) {
    _btnName->SetText(label);
    _goLockName->SetText(label);
    _goBtns->SetActive(isOpen);
    _goLockIcon->SetActive(!isOpen);
}

} // namespace game
