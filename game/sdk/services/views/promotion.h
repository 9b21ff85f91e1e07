// The location codes of the promotion views, for UIView::Show. All are 0 where there is no native half.
#pragma once

namespace CorvaneS {

class PromotionViewConfiguration;

class Promotion {
  public:
    static constexpr const char* VERSION = "4.6.0.1.1";
    static int BASE();
    static int UPPER();
    static int MAIN();
    static int EVENT();
    static int ETC();
    static int MONITORING();
    // Sets the frame of all later promotion views.
    static void SetViewConfiguration(const PromotionViewConfiguration& configuration);
};

} // namespace CorvaneS
