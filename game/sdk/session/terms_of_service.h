// The terms of service and the age question (COPPA).
#pragma once
#include "engine/core/stage.h"
#include "engine/data/json.h"
#include "game/sdk/session/result.h"
#include <optional>

namespace CorvaneS {

class TermsOfService {
  public:
    static constexpr const char* VERSION = "4.6.0.1.1";

    struct Action {
        static constexpr int GET_COPPA_STATUS = 2;
    };

    struct Response {
        static constexpr int GET_COPPA_STATUS = 2;
    };

    // Holds the members that a terms event carried.
    struct Info {
        std::optional<Result> result;
        std::optional<int> coppaStatus;
    };

    using ReceivedDelegate = std::function<void(int responseType, Info info)>;

    // Holds the one delegate that receives the terms events.
    class TermsOfServiceDelegate : public engine::Host {
      public:
        static engine::Ref<TermsOfServiceDelegate> GetInstance();
        void ResponseReceived(int responseType, Info info) const;
        ReceivedDelegate Received;
    };

    // These return location codes for UIView::Show.
    static int TERMS_OF_SERVICE();
    static int LOCATION_INFO();
    static int COPPA();

    // Starts an action, whose outcome arrives as a terms event. Returns -999 where there is no native half.
    static int Execute(int action, engine::Json parameters);
    // Tells the native half to stop sending terms events.
    static void RemoveTermsOfServiceDelegate();
};

} // namespace CorvaneS
