/*
 * Colours and names a label after its sub-type, which counts from 1 while the lists count from 0,
 * and passes a panel's sub-types to its labels in order.
 */
#include "game/story/missions/widgets/item_tendency_labels.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(ItemTendencyLabelControl, Component, FIELD(Color_List), FIELD(Label_List), FIELD(ItemSubType), FIELD(Target_Images),
         FIELD(LabelText, "Text"));
DESCRIBE(MissionTendencyPanelControl, Component, FIELD(Label_List, "."));

void ItemTendencyLabelControl::SetData(int subType) {
    if (subType == 0) return SetActive(false);
    if (subType < 0 || subType >= int(std::min(Color_List.size(), Label_List.size()))) return;
    SetActive(true);
    // Only images directly under this object are coloured; a listed image elsewhere keeps its
    // colour.
    for (Ref<Image> image : Target_Images)
        if (&image->GetObject().Parent() == ObjectRef()) image->SetColor(Color_List[subType - 1]);
    LabelText->SetText(GetString(Label_List[subType - 1]));
}

// Labels beyond the given sub-types stay as they were; a 0 hides one.
void MissionTendencyPanelControl::Init(const std::vector<int>& subTypes) {
    for (size_t i = 0; i < std::min(subTypes.size(), Label_List.size()); ++i) Label_List[i]->SetData(subTypes[i]);
}

} // namespace game
