// All sign-in channels.
#pragma once
#include "game/sdk/session/channels/email_auth.h"
#include "game/sdk/session/channels/facebook.h"
#include "game/sdk/session/channels/game_center.h"
#include "game/sdk/session/channels/google.h"
#include "game/sdk/session/channels/sign_in_with_apple.h"
#include "game/sdk/session/channels/twitter.h"
