/*
 * Reads the location code of the review prompt from the native half and sends it the prompt's
 * frame.
 */
#include "game/sdk/services/views/review.h"
#include "game/sdk/services/views/view_configuration.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

static constexpr const char* locations[] = {"qtx_review_getLocation"};
static constexpr Internal::Feature feature{.Name = "Review", .Version = Review::VERSION, .Constants = locations};

// Reads the native defaults last, over what the base has set.
ReviewViewConfiguration::ReviewViewConfiguration() : ViewConfiguration("ReviewViewConfiguration", false) {
    ReadDefaults(feature, "qtx_review_getDefaultValue", "ReviewViewConfiguration");
}

int Review::REVIEW() { return feature.Constant("qtx_review_getLocation"); }

// The native half gets a JSON text of the configuration, so later changes to the object need
// another call.
void Review::SetViewConfiguration(const ReviewViewConfiguration& configuration) {
    feature.Trace("SetViewConfiguration");
    feature.Call("qtx_review_setViewConfiguration", {configuration.ToJsonString()});
}

} // namespace CorvaneS
