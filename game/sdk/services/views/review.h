// The prompt that asks for a review in the store.
#pragma once

namespace CorvaneS {

class ReviewViewConfiguration;

class Review {
  public:
    static constexpr const char* VERSION = "4.6.0.1.1";
    // Returns the location code for UIView::Show, or 0 where there is no native half.
    static int REVIEW();
    // Sets the frame of all later review prompts.
    static void SetViewConfiguration(const ReviewViewConfiguration& configuration);
};

} // namespace CorvaneS
