// The mailbox's row that offers an advert for a reward.
#pragma once
#include "engine/core/component.h"
#include "game/shared_ui/ads/ad_records.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class AdButton;
class PopupMail;
struct RewardDB;

class MailBoxAdSlot : public Component {
    COMPONENT(MailBoxAdSlot)
  public:
    // Shows the state. Without a table row for it, the button is covered.
    void Init(const ADStateData& state, Ref<PopupMail> parent);

  private:
    void OnWake() override;
    Async<> ClaimReward(std::string transactionId);
    void OnRewarded(const std::vector<ADStateData>& states, const RewardDB& reward, const std::string& transactionId);

    Ref<PopupMail> _Parent;
    Ref<Image> ItemImage;
    Ref<Text> ItemQty;
    Ref<AdButton> advert;
    ADStateData adStateData;
};

} // namespace game
