/*
 * Checks that CheckTag removes colour tags yet keeps a lone angle bracket.
 */
#include "game/phone/mobile_manager.h"
#include <gtest/gtest.h>

using namespace game;

TEST(Phone, TextsLoseTheirColourTags) {
    EXPECT_EQ(CMobileManager::CheckTag("Hi <color=#ff0>dear you</color>!\na > b"), "Hi dear you!\na > b");
}
