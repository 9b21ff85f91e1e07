/*
 * Cycles through a shuffled list of pictures on two panels. currentPanel holds the picture at
 * memberPanelIndex, and nextPanel waits transparent with the one after it. CrossFadeMemberPanel
 * waits, fades between them and calls ChangeMemberPanelStatus, which swaps the roles and starts
 * the next round, so the cycle feeds itself until it is stopped.
 */
#include "game/launcher/title/member_panel_roller.h"
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/ui_packer_path.h"

namespace game {

DESCRIBE(MemberPanelRoller, Component, FIELD(FirstMemberPanel, "First"), FIELD(SecondMemberPanel, "Second"), FIELD(memberPanel_RollingTime),
         FIELD(memberPanel_FadeTime));

static std::vector<Sprite> LoadPictures() {
    std::vector<Sprite> pictures;
    for (int number = 1; number <= MemberPanelRoller::MEMBER_PANEL_COUNT; ++number) {
        std::string path = Format(CUIPackerPath::LAUNCHER_MEMEBER_PANELS, number);
        // A missing picture is skipped, so the list can be shorter than MEMBER_PANEL_COUNT.
        if (Sprite picture = ResourceLookups::GetTexture(CResourceData::CreateTexture2dDataByPath(path, true))) pictures.push_back(picture);
        else Log(LogLevel::Debug, "The title has no picture " + path);
    }
    return pictures;
}

static std::vector<Sprite> ShuffleMemberPanelList(std::vector<Sprite> remaining) {
    std::vector<Sprite> shuffled;
    while (!remaining.empty()) {
        // With three left, the index must be 0, 1 or 2, so this relies on RandomInt leaving out
        // its upper bound.
        auto taken = remaining.begin() + RandomInt(0, int(remaining.size()));
        shuffled.push_back(*taken);
        remaining.erase(taken);
    }
    return shuffled;
}

void MemberPanelRoller::StartRolling() {
    Release();
    member_panel_image_list = ShuffleMemberPanelList(LoadPictures());
    memberPanelIndex = 0;
    currentPanel = FirstMemberPanel;
    nextPanel = SecondMemberPanel;
    ShowCurrentAndNext();
}

void MemberPanelRoller::OnEnable() {
    if (!member_panel_image_list.empty()) ShowCurrentAndNext();
}

void MemberPanelRoller::ChangeMemberPanelStatus() {
    if (member_panel_image_list.size() < 2) return;
    // With 8 pictures, index 7 is followed by 0.
    memberPanelIndex = (memberPanelIndex + 1) % member_panel_image_list.size();
    // After a full fade, the panel that has just appeared already holds the new current picture,
    // so only the hidden one gets a different sprite.
    std::swap(currentPanel, nextPanel);
    ShowCurrentAndNext();
}

void MemberPanelRoller::ShowCurrentAndNext() {
    std::size_t count = member_panel_image_list.size();
    currentPanel->SetAlpha(count > 0 ? 1 : 0);
    nextPanel->SetAlpha(0);
    if (count > 0) currentPanel->SetSprite(member_panel_image_list[memberPanelIndex]);
    if (count < 2) return;
    nextPanel->SetSprite(member_panel_image_list[(memberPanelIndex + 1) % count]);
    member_panel_coroutine = CrossFadeMemberPanel();
}

Async<> MemberPanelRoller::CrossFadeMemberPanel() {
    isCrossFading = false;
    co_await Seconds(memberPanel_RollingTime);
    isCrossFading = true;
    for (float elapsed = 0; elapsed < memberPanel_FadeTime; elapsed += Time::Frame()) {
        // After a quarter of the fade time the alphas are 0.75 and 0.25.
        currentPanel->SetAlpha(1 - elapsed / memberPanel_FadeTime);
        nextPanel->SetAlpha(elapsed / memberPanel_FadeTime);
        co_await NextFrame();
    }
    ChangeMemberPanelStatus();
}

void MemberPanelRoller::StopCrossFade() {
    // During the wait before a fade this does nothing, and the fade still comes. Stopped half-way,
    // both panels keep their alphas until something sets them anew.
    if (isCrossFading) member_panel_coroutine.Stop();
}

void MemberPanelRoller::Release() {
    // A fade left running would set the alphas again after they are cleared.
    member_panel_coroutine.Stop();
    member_panel_image_list.clear();
    for (Ref<Image> panel : {FirstMemberPanel, SecondMemberPanel}) {
        panel->SetSprite({});
        panel->SetAlpha(0);
    }
}

} // namespace game
