// A page to return to when the player leaves a content.
#pragma once
#include "engine/core/value.h"
#include "game/common/types/ids.h"

namespace game {

struct GOTO_PAGE {
    CONTENTS_TYPE MainPage = CONTENTS_TYPE::NONE;
    int SubPage = -1;
    long Value = -1;
    Handler _event = {}; // runs on the return, with the value: Handler::Of<long>(this, &Self::OnReturn)
    bool PageMove = true; // false: the event does all

    bool Equals(const GOTO_PAGE& page) const { return MainPage == page.MainPage && SubPage == page.SubPage && Value == page.Value; }
};

} // namespace game
