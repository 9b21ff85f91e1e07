/*
 * Passes the screen along the chain of mission pages: the old page closes, then the new one is
 * shown, becomes the current content and starts through Init.
 */
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/is_granted.h"
#include "game/story/current_play.h"

namespace game {

DESCRIBE(BaseMissionSubPage, Component, FIELD(NextPageObject), FIELD(PrevPageObject));

void BaseMissionSubPage::HandOver(Ref<BaseMissionSubPage> page, int subPage) {
    if (!page) return;
    Close();
    page->Show();
    // This comes before Init, so that a page with NONE can still name its own content there.
    if (page->GetContents() != CONTENTS_TYPE::NONE) CSharedParameter::Instance().CurrentContents = page->GetContents();
    page->Init(subPage);
}

void BaseMissionSubPage::NextPage(int subPage) { HandOver(NextPageObject, subPage); }

void BaseMissionSubPage::PrevPage() { HandOver(PrevPageObject, IntroFace); }

Async<> BaseMissionSubPage::ReturnToEntryPage() {
    if (co_await IsGranted(ReloadCurrentChapter())) NextPage(InfoFace);
}

void BaseMissionSubPage::Release() { ResourceLookups::ReleaseChildImg(ObjectRef()); }

} // namespace game
