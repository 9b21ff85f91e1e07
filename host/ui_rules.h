// The rules that keep a screen readable and easy to tap on a phone. Each function looks at the shown objects in and below the given one,
// and returns a sentence for each that breaks its rule.
#pragma once
#include "engine/core/object.h"

namespace host {

// Both are in canvas units.
constexpr float LeastFontSize = 32, LeastTouchSize = 130;
constexpr float LargestEnlargement = 1.25f;

// Finds the texts that may shrink, and at their least size still lose their end or split a word.
std::vector<std::string> FindTextsThatDoNotFit(engine::Object& root);
// Finds the texts that are smaller than LeastFontSize, or may shrink below it. The scale of their objects counts.
std::vector<std::string> FindSmallTexts(engine::Object& root);
// Finds the controls that take touches in less than LeastTouchSize along an axis. The scale of their objects counts.
std::vector<std::string> FindSmallTouchAreas(engine::Object& root);

// Finds the pictures that are shown more than LargestEnlargement times as large as they were made, on a screen of 1080 x 1920.
std::vector<std::string> FindEnlargedPictures(engine::Object& root);

} // namespace host
