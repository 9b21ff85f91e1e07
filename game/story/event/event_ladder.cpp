/*
 * Draws the reward steps as evenly spaced markers and converts the money gathered to that even
 * scale. SetAccumulateSlider drops the old markers, fits the track to the number of steps, and
 * then places new markers along the resulting length. The slider's value and the scroll position
 * follow from the same steps. Later, ShowState can redraw a single marker by its index, which
 * needs a ladder already built.
 */
#include "game/story/event/event_ladder.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include <algorithm>

namespace game {

DESCRIBE(EventLadder, Component, FIELD(m_obj_RewardAccumulate, "Content/Track/Step"), FIELD(m_Image_SliderEndPosition, "Content/Track/End"),
         FIELD(m_Image_Slider_BG, "Content/Track/Slider/Ground"), FIELD(m_Image_Slider_Fill, "Content/Track/Slider/FillArea"),
         FIELD(content, "Content"), FIELD(m_Slider_Accumulate, "Content/Track/Slider"), FIELD(m_ScrollRect, "."));

static constexpr int StepsInView = 7;

void EventLadder::SetAccumulateSlider(const Steps& steps, long accumulated) {
    constexpr float WidthPerExtraStep = 150, FirstMarkerX = 55;
    if (steps.empty()) return;
    // The list is emptied here, so AddMarker, which takes its index from the list's size, starts
    // again at 0.
    for (Ref<Object> marker : std::exchange(m_obj_AccumulateList, {})) marker->DetachAndDestroy();

    int count = int(steps.size());
    m_ScrollRect->scrollable = count > StepsInView;
    // Ten steps are three more than fit, which gives 450 of extra width.
    Widen(float(std::max(count - StepsInView, 0)) * WidthPerExtraStep);
    // Read after Widen, which moves the end marker.
    float length = m_Image_SliderEndPosition->GetPlacement().position.x;
    // With five steps and a length of 800 the markers stand at 55, 255, 455, 655 and 855. A single
    // step stands at the far end, which also avoids a division by zero.
    for (int index = 0; index < count; ++index)
        AddMarker(steps[index], FirstMarkerX + (count == 1 ? length : length / float(count - 1) * float(index)));

    m_Slider_Accumulate->SetLimits(0, float(steps.back().tar));
    m_Slider_Accumulate->SetValue(SliderValue(steps, accumulated));
    if (std::optional<float> position = ScrollPosition(steps)) m_ScrollRect->SetNormalizedOffset({*position, 0});
}

void EventLadder::Widen(float extraWidth) {
    // Only the difference from the last extra width is applied, so rebuilding does not add up.
    // Going from 450 to 150 gives -300.
    float change = extraWidth - std::exchange(addedWidth, extraWidth);
    m_Image_SliderEndPosition->SetPosition(m_Image_SliderEndPosition->GetPlacement().position + Vec3(change, 0, 0));
    content->SetSize(content->GetPlacement().size + Vec2(change, 0));
    for (Ref<Object> bar : {m_Image_Slider_BG, m_Image_Slider_Fill}) {
        Placement placement = bar->GetPlacement();
        placement.size.x += change;
        // A bar grows about its pivot, so this shift keeps its left edge in place. With a pivot of
        // 0.5, a growth of 100 moves it by 50.
        placement.position.x += change * placement.pivot.x;
        bar->Place(placement);
    }
}

void EventLadder::AddMarker(const MissionEventStage::Achieve& step, float x) {
    int index = int(m_obj_AccumulateList.size());
    std::string name = Format("{0}{1}", m_obj_RewardAccumulate->GetName(), index);
    Ref<Object> marker = m_obj_RewardAccumulate->Copy(&m_Slider_Accumulate->GetObject().Parent(), name);
    GameObjectHelperUtils::SetGameObjectLocalPosition(marker, {x, 0, 0});
    marker->SetActive(true);
    marker->Find("Value")->Get<Text>()->SetText(std::to_string(step.tar));
    marker->Get<Button>()->Bind(this, [this, index] { OnMarkerTapped(index); }, EventRest);
    // Must come before ShowState, which looks the marker up in this list.
    m_obj_AccumulateList.push_back(marker);
    ShowState(step, index);
}

void EventLadder::OnMarkerTapped(int index) { StepTapped(index); }

void EventLadder::ShowState(const MissionEventStage::Achieve& step, int index) {
    Ref<Object> marker = m_obj_AccumulateList.at(index);
    marker->Find("GoodsIcon_off")->SetActive(!step.IsClaimable() && !step.IsReceived());
    marker->Find("FX_reward_glow")->SetActive(step.IsClaimable());
    marker->Find("GoodsIcon_dim")->SetActive(step.IsReceived());
    Ref<Object> icon = marker->Find("GoodsIcon");
    Ref<ClipPlayer> animation = icon ? icon->Get<ClipPlayer>() : nullptr;
    // A marker without an icon or animation still shows its state by the pictures above.
    if (!animation) return;
    if (step.IsClaimable()) return animation->Play("FX_EventStage_GoodsIcon01");
    animation->SetTime(0); // The icon returns to its usual size.
    animation->Stop();
}

float EventLadder::SliderValue(const Steps& steps, long accumulated) {
    constexpr float HeadStart = 20; // Lets the fill show past the marker that it has reached.
    // The slider's range ends at the only target, so the money itself is the value.
    if (steps.size() == 1) return float(std::max(accumulated, 0L));
    float value = 0;
    float section = float(steps.back().tar) / float(steps.size() - 1);
    for (size_t i = 0; i < steps.size(); ++i) {
        // The last step reached decides the value. With targets 100, 300 and 1000 a section is
        // 500, so 200 gives 0 + 500 * 100 / 200 + 20 = 270. Below the first target the value stays
        // 0.
        if (accumulated <= 0 || accumulated < steps[i].tar) continue;
        value = section * float(i);
        // The last step has no next target, and equal targets would divide by zero.
        if (i + 1 < steps.size() && steps[i + 1].tar > steps[i].tar)
            value += section * float(accumulated - steps[i].tar) / float(steps[i + 1].tar - steps[i].tar) + HeadStart;
    }
    return value;
}

std::optional<float> EventLadder::ScrollPosition(const Steps& steps) {
    // Sorted from the most steps down, because the first row that fits is taken: 20 steps fit
    // every row and use 1.6.
    static constexpr struct {
        int leastSteps;
        float factor;
    } Factors[] = {{19, 1.6f}, {16, 1.75f}, {15, 2}};

    int count = int(steps.size());
    int first = int(std::ranges::find_if(steps, &MissionEventStage::Achieve::IsClaimable) - steps.begin());
    // The first seven steps need no scrolling, and first equals count when no step is claimable.
    if (first < StepsInView || first == count) return {};
    // With 16 steps and the first claimable one at index 8, this gives 1.75 * 8 / 16 = 0.875.
    for (const auto& [leastSteps, factor] : Factors)
        if (count >= leastSteps) return factor * float(first) / float(count);
    return 1.f;
}

} // namespace game
