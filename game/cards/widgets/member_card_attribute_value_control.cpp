/*
 * Colours the images of a widget by ability and writes the value into its first text, searching
 * the active parts anew at each call.
 */
#include "game/cards/widgets/member_card_attribute_value_control.h"
#include "engine/core/describe.h"
#include "engine/scene/styles.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/widget_helpers.h"

namespace game {

DESCRIBE(MemberCardAttributeValueControl, Component);

void MemberCardAttributeValueControl::SetValue(int attr, int value) {
    static constexpr const char* AbilityColors[] = {"ability-active", "ability-manage", "ability-idea", "ability-design"};
    bool isAbility = attr >= 0 && attr < int(std::size(AbilityColors));
    // Index 2 takes "ability-idea". An index such as -1 or 4 gives an alpha of 0, but the number
    // is still written.
    Color color = isAbility ? StyleColor(AbilityColors[attr]) : Color(0, 0, 0, 0);
    for (Ref<Image> chip : ActiveParts<Image>(GetObject())) chip->SetColor(color);
    std::vector<Ref<Text>> texts = ActiveParts<Text>(GetObject());
    if (!texts.empty()) texts.front()->SetText(std::to_string(value));
}

} // namespace game
