// What nearly every test includes, precompiled.
#pragma once
#include "engine/core/core.h"
#include <filesystem>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
