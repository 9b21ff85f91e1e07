// A member's condition, which the player raises by giving items.
#pragma once
#include "engine/tween/tween.h"
#include "game/agency/records.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Particles;
class Slider;
class Text;
} // namespace engine

namespace game {

class AgencyMemberConditionItemSlot;
class CItem;
class CNormalItemAttr;
struct RewardDB;

class PopupAgencyMemberCondition : public Popup {
    POPUP(PopupAgencyMemberCondition)
  public:
    using Unit = std::shared_ptr<CNormalItemAttr>;

    // Shows a member and drops the present choice. `useFade` celebrates, and moves the gauge instead of setting it.
    void SetData(MEMBER_TYPE type, bool useFade);

    // Returns whether the chosen units fill the condition up.
    bool IsMAX() const { return limits.MaxCondition() <= PreviewCondition; }

    // Shows or hides the mark of a full gauge.
    void MaxEffectShow(bool value);
    // These two choose a unit, or take it back, and move the preview gauge.
    void AddConditionPreview(Unit itemattr);
    void SubtractConditionPreview(Unit itemattr);
    // Chooses units until the condition is full, from the highest grade down.
    void AutoItemSet();
    // Gives the chosen units. A refusal keeps the choice and cancels whoever awaits this.
    Async<> UseItem();

    // Returns whether a gift is on its way.
    bool IsGiving() const { return PacketResponse; }

    // Returns whether units are chosen that have not been given.
    bool HasChoice() const { return !UseItemAttrList.empty(); }

    std::vector<Ref<AgencyMemberConditionItemSlot>> ItemSlotList; // by grade

  private:
    void OnWake() override;
    void OnAgencyReloaded(const AgencyMemberConditionData& condition);
    bool IsMemberWorking() const;
    float PreviewFill() const;
    void ShowMember(const AgencyMemberConditionData& condition);
    void ShowItems();
    void ShowGaugesAtOnce();
    void AnimateConditionGauge();
    Async<> Celebrate();
    void PreviewGaugeColoring();
    void ShowGiveButton();
    void GetIntimacy(const RewardDB& reward);
    void OnGivePressed();
    void OnAutoPressed();

    MEMBER_TYPE MemberType = MEMBER_TYPE::MEMBER_NONE;
    AgencyMemberConditionTableData limits; // the member's table row; all zeros if there is none
    int shownCondition = 0;
    int PreviewCondition = 0; // with the chosen units, so it may pass the maximum
    std::vector<Unit> UseItemAttrList; // one entry a chosen unit
    std::vector<Ref<CItem>> HaveItemList; // lowest rarity first
    bool PacketResponse = false; // a gift is on its way
    Tween gaugeTween;
    Routine celebration;

    Ref<Text> MemberName, MemberDialog;
    Ref<Image> MemberImage;
    Ref<Slider> ConditionGauge, ConditionPreviewGauge;
    Ref<Object> ScheduleGoingInfo, MaxEffect;
    std::vector<Ref<Object>> EmotionIconList; // by step
    Ref<Button> ClsoeBtn, AutoBtn, OkBtn;
    Ref<Particles> memberParticle;
};

} // namespace game
