// Says what an icon stands for, beside the finger that rests on it.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class CMemberCardItem;
enum class ITEM_TYPE;
enum class REWARD_TYPE;
struct DropTable;

enum class MEMBER_ABILITY_TYPE { NONE = 0, MAT_ACTIVE = 1, MAT_MANAGE = 2, MAT_IDEA = 3, MAT_DESIGN = 4 };
const EnumName* NamesOf(MEMBER_ABILITY_TYPE);

class PopupToolTip : public Popup {
    POPUP(PopupToolTip, TOOLTIP)
  public:
    void OpenUI(long itemIndex, ITEM_TYPE itemType);
    void OpenUI(REWARD_TYPE type);
    void OpenUI(const DropTable& dropTable);
    void OpenUI(Ref<CMemberCardItem> card);
    void OpenUI(MEMBER_ABILITY_TYPE type);
    void OpenUI(std::string desc, std::string title);
    void OnBackKeyPress() override {} // it goes when the finger lifts
};

} // namespace game
