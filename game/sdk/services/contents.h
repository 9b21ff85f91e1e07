// The pages that the publisher's web view can open.
#pragma once

namespace CorvaneS::Contents {

enum class CustomerSupport { Home };

} // namespace CorvaneS::Contents
