/*
 * Fills one category row from its summary: title, counts, percentage, gauge and icons. SetData
 * keeps a copy of the summary, which the new icon and the tap use later. In every frame the row
 * also checks whether its event effect still lies inside the scroll area, and hides it if not. A
 * tap passes the category to the Achievements view.
 */
#include "game/quests/screens/achieve_main_menu.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/strings.h"
#include "game/quests/screens/achievements.h"

namespace game {

DESCRIBE(AchieveMainMenu, Component, FIELD(button, "."), FIELD(_gauge, "Slider"), FIELD(_fillArea, "Slider/Fill Area/Fill"),
         FIELD(_percent, "Slider/PercentText"), FIELD(_count, "AchievementsCount/CountText"),
         FIELD(_totalCount, "AchievementsCount/TotalCountText"), FIELD(_title, "Title/TextGroup/Text"), FIELD(_newIcon, "Title/NewIcon"),
         FIELD(_eventIcon, "Title/TextGroup/EventIcon"));

Ref<Object> ShowEventIcon(Ref<Object> icon, bool isShown) {
    icon->SetActive(isShown);
    if (!isShown) return nullptr;
    // An effect made earlier is reused, so showing the icon again does not stack a second one.
    if (icon->ChildCount() > 0) return icon->Child(0);
    Ref<Template> effect = ResourceLookups::LoadPrefab(CResourceData::FromPrefabPath(FxPath::EVENT_ACHIEVNEMENT, false));
    return effect ? ObjectHelpers::AddChild(icon, effect) : nullptr;
}

void AchieveMainMenu::OnWake() { button->Bind(this, &Self::OnTap); }

void AchieveMainMenu::SetData(const ACHIEVETOP& categoryInfo, Ref<Object> scrollRect) {
    eAchieveTopInfo = categoryInfo;
    // A null argument keeps the scroll area set before.
    if (scrollRect) _ScrollViewRect = scrollRect;
    _title->SetText(GetString(categoryInfo.title));
    _eventEffect = ShowEventIcon(_eventIcon, categoryInfo.IsEvent());

    long completed = categoryInfo.completed, total = categoryInfo.total;
    float progress = DivideOrZero(float(completed), float(total));
    // Integer division rounds down, so 2 of 3 shows 66% and 199 of 200 shows 99%; 100% appears
    // only when nothing is left. The check for 0 avoids a division by zero.
    _percent->SetText(Format("{0}%", total == 0 ? 0 : completed * 100 / total));
    _count->SetText(total == 0 ? "0" : Format("<color=#7362D8>{0}</color>", completed));
    _totalCount->SetText(Format("/{0}", total));
    _gauge->SetValue(progress);
    // With no progress the fill is switched off altogether, instead of relying on the gauge's
    // value of 0.
    _fillArea->SetActive(progress != 0);
    CheckNewIcon();
}

void AchieveMainMenu::CheckNewIcon() {
    const ACHIEVETOP& info = eAchieveTopInfo;
    // Shows while completed achievements still have unclaimed rewards, such as 5 completed and 3
    // rewarded.
    _newIcon->SetActive(info.total != 0 && info.completed > 0 && info.completed > info.rewarded);
}

void AchieveMainMenu::OnFrame() {
    if (!_eventEffect || !_ScrollViewRect) return;
    // Only the effect's position is tested, not its extent, so it vanishes as a whole once that
    // point leaves the area.
    _eventEffect->SetActive(_ScrollViewRect->GetRect().Contains(_ScrollViewRect->ToLocal(_eventEffect->GetWorldPosition())));
}

// The result is ignored: if the category can't be opened, the list simply stays.
Async<> AchieveMainMenu::OnTap() { co_await Achievements::Instance()->OpenCategory(eAchieveTopInfo.cate); }

} // namespace game
