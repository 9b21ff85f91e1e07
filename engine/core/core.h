// The precompiled header: the engine's core, compiled once for every source file of the project.
#pragma once
#include "engine/core/async.h"
#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/core/object.h"
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "engine/core/time.h"
#include "engine/core/together.h"
#include "engine/core/value.h"
#include "engine/core/worker.h"
