// One row of the card chooser: a grade and its cards in lines, each with the number of copies that the player owns.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"
#include "game/gacha/gacha_data.h"

namespace engine {
class Text;
}

namespace game {

class PremiumLuckBoxListSlot : public Component {
    COMPONENT(PremiumLuckBoxListSlot)
  public:
    // A row without a grade has no heading. A tap reports the card's Index.
    void SetData(std::optional<int> grade, const std::vector<GachaTable>& cards, ValueCallback<int> onClick);
    // Destroys the lines.
    void Release();

  private:
    int InstantiateCardList(int cardCount);
    void SetImage(Object& cell, const GachaTable& card);
    void OnBtnMember(int tableIndex);
    void OnExpandChanged(int lineCount);

    int _SlotCnt = 3;
    float _SlotHeight = 540;
    Ref<Object> _Luckybox_CardThumList, heading;
    Ref<Text> _grade;
    std::vector<Ref<Object>> _uiGoList;
    ValueCallback<int> _onClick;
};

} // namespace game
