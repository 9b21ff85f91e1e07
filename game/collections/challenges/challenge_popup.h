// A hidden challenge's name and condition, with its member cards.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

struct ChallengeData;
struct ChallengeInfo;

class ChallengePopup : public Popup {
    POPUP(ChallengePopup)
  public:
    void Open(const ChallengeInfo& info);
    void OnBackKeyPress() override;

  private:
    void SetUp(const ChallengeData& row);
    void SetData(const std::vector<int>& cardIds);
    void DestroyList();

    Ref<Text> _title, _achieveLocation;
    Ref<Object> _listTrf, _slotCharCardPrefab;
    std::vector<Ref<Object>> _cardContainer;
};

} // namespace game
