// Every popup has its opener, in the file of its feature.
#pragma once
#include "game/ui/openers/agency_popups.h"
#include "game/ui/openers/card_popups.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/openers/tutorial_popups.h"

namespace game {

// Gathers the openers in one scope, so a caller can reach them through this one type. A name must
// occur in one base only: the same name in two bases is ambiguous at the call, even when the
// parameters differ. Overloads therefore belong in the same struct.
struct Openers : AgencyPopups,
                 CardPopups,
                 CollectionPopups,
                 CommonPopups,
                 EventPopups,
                 GachaPopups,
                 PhonePopups,
                 PlayerPopups,
                 ShopPopups,
                 SocialPopups,
                 StoryPopups,
                 TutorialPopups {};

} // namespace game
