#include "game/sdk/services/views/review.h"
#include "game/sdk/services/views/view_configuration.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

static constexpr const char* locations[] = {"getLocation"};
static constexpr Internal::Feature feature{.Name = "Review", .Prefix = "qtx_review_", .Version = Review::VERSION, .Constants = locations};

ReviewViewConfiguration::ReviewViewConfiguration() : ViewConfiguration("ReviewViewConfiguration", false) {
    ReadDefaults(feature, "ReviewViewConfiguration");
}

int Review::REVIEW() { return feature.Constant("getLocation"); }

void Review::SetViewConfiguration(const ReviewViewConfiguration& configuration) {
    feature.Trace("SetViewConfiguration");
    feature.Call("setViewConfiguration", {configuration.ToJsonString()});
}

} // namespace CorvaneS
