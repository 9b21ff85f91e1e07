// A page to return to when the player leaves a content.
#pragma once
#include "engine/core/value.h"
#include "game/common/types/ids.h"

namespace game {

struct GOTO_PAGE {
    CONTENTS_TYPE MainPage = CONTENTS_TYPE::NONE;
    int SubPage = -1;
    long Value = -1;
    // This runs on the return, with the value: Handler::Of<long>(this, &Self::OnReturn).
    Handler _event = {};
    // If this is false, only the event runs and the content does not change.
    bool PageMove = true;

    bool Equals(const GOTO_PAGE& page) const { return MainPage == page.MainPage && SubPage == page.SubPage && Value == page.Value; }
};

} // namespace game
