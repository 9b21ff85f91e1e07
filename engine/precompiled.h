// What nearly every screen includes, precompiled for the game. A source file still names the widgets that it uses.
#pragma once
#include "engine/core/core.h"
#include "engine/data/json.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <optional>
#include <utility>
