// The mailbox's row that offers an advert for a reward, and shows how many are left or how long until the next.
#pragma once
#include "engine/core/component.h"
#include "game/shared_ui/ads/ad_cooldown.h"
#include "game/shared_ui/ads/ad_records.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class PopupMail;
struct RewardDB;

class MailBoxAdSlot : public Component {
    COMPONENT(MailBoxAdSlot)
  public:
    // Shows the state. Without a table row for it, the button is disabled.
    void Init(const ADStateData& state, Ref<PopupMail> parent);

  private:
    static constexpr const char* TimerKey = "inappadmailboxtimer";

    void OnWake() override;
    void CheckLimitCondition();
    void CheckRemainingADCoolTime(long remainingSeconds);
    void CanShowAdbyCooltime();
    void CannotShowAdbyCooltime(long remainingSeconds);
    void SetCooltime(long seconds);
    void CheckShowAbleCount(int watched);
    void SetShowAbleCount(int watched);
    // Enables the button, and logs that the advert has been offered.
    void BtnEnable();
    void BtnDisable();
    void SetButtonState(bool isEnabled);
    void OnTap();
    Async<> WatchForReward();
    void OnRewarded(const std::vector<ADStateData>& states, const RewardDB& reward, const std::string& transactionId);

    Ref<PopupMail> _Parent;
    Ref<Image> ItemImage;
    Ref<Text> ItemQty, CoolTimeText, CountText;
    Ref<Button> AdViewBtn;
    Ref<Object> CoolTimerObject, CountObject;
    ADStateData adStateData;
    std::shared_ptr<const InappAdData> inappData;
    AdCooldown cooldown{TimerKey};
};

} // namespace game
