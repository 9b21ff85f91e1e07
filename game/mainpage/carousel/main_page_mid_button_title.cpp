/*
 * Shows one content's title at any fraction of its way in or out, as the carousel's buttons
 * dictate. It keeps no progress of its own: position and alpha are worked out anew from the
 * fraction and the resting place on each call, so SetData must come first.
 */
#include "game/mainpage/carousel/main_page_mid_button_title.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/carousel/carousel_base.h"
#include "game/mainpage/content_title.h"

namespace game {

DESCRIBE(MainPageMidButtonTitle, Component, FIELD(picture, "Image"), FIELD(caption, "Text"), FIELD(group, "."));

static constexpr Vec2 Slide{70, 0};

void MainPageMidButtonTitle::SetData(const MainLobbyMidButtonData& row, Vec2 restingPosition) {
    ResourceLookups::GetSprite(row.ContentsTitle_Image, picture, false);
    caption->SetText(GetString(ContentTitleKey(row.ContentsID)));
    StartPos = restingPosition;
    buttonCheckType = row.ContentsID;
}

void MainPageMidButtonTitle::Release() { GetObject().Destroy(); }

void MainPageMidButtonTitle::TitleInEffect(float nomalize, bool isLock) {
    // The title comes from 70 units left of its resting place, and TitleOutEffect carries it on to
    // 70 units right.
    Show(!isLock, Slerp(StartPos - Slide, StartPos, SmoothTwice(nomalize)), Smooth(nomalize));
}

// It has faded out halfway through the move.
void MainPageMidButtonTitle::TitleOutEffect(float nomalize, bool isLock) {
    Show(!isLock, Slerp(StartPos, StartPos + Slide, nomalize), 1 - Smooth(2 * nomalize));
}

void MainPageMidButtonTitle::Show(bool isShown, Vec2 position, float alpha) {
    SetActive(isShown);
    GetObject().SetPosition(position);
    group->SetAlpha(alpha);
}

} // namespace game
