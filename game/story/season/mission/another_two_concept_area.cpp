/*
 * Ranks the four parts of a concept by weight and paints that ranking onto a row of icons.
 * PartsByWeight turns weights into an order of part numbers, and InitKeyword walks that order to
 * give each position its picture and colour.
 */
#include "game/story/season/mission/another_two_concept_area.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/data/resources/ui_packer_path.h"
#include <numeric>

namespace game {

DESCRIBE(AnotherTwoConceptArea, MissionKeywordPanelControl);

std::array<int, PartCount> PartsByWeight(const PartWeights& weights) {
    std::array<int, PartCount> parts;
    std::iota(parts.begin(), parts.end(), 0);
    // The sort orders part numbers and looks up their weights: {10, 40, 40, 5} gives 1, 2, 0, 3.
    std::ranges::stable_sort(parts, std::greater(), [&weights](int part) { return weights[part]; });
    return parts;
}

// Colour names count from 1 and picture names from 0, so part 0 has "season-part-1" but an icon
// ending in 00.
Color SeasonPartColor(int part) { return StyleColor(Format("season-part-{0}", part + 1)); }

Sprite SeasonPartIcon(int part) {
    return SheetSprite(CUIPackerPath::ANOTHER_TWO_CONCEPT_UI, Format("MainStream_property_icon_0{0}", part));
}

void AnotherTwoConceptArea::InitKeyword(const PartWeights& newWeights) {
    weights = newWeights;
    int position = 0;
    for (int part : PartsByWeight(weights)) {
        Ref<Image> icon = Parameter_List.at(position++)->Parent().Find("Icon")->Get<Image>();
        icon->SetSprite(SeasonPartIcon(part));
        icon->SetColor(IsEmphasised(weights[part]) ? SeasonPartColor(part) : StyleColor("season-part-weak"));
    }
}

} // namespace game
