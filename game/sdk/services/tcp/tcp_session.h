// The client side of the TCP session that the native half holds with the publisher.
#pragma once
#include "engine/core/stage.h"
#include "game/sdk/services/tcp/tcp_session_property.h"
#include "game/sdk/session/result.h"

namespace CorvaneS {

class TCPSession {
  public:
    static constexpr const char *WORLD_ID = "worldID", *CHARACTER_ID = "characterID";

    // The actions that Execute takes.
    struct Action {
        static constexpr int Connect = 1, CONNECT = 1, DISCONNECT = 4, GET_CONNECT_STATE = 5, SET_PROPERTIES = 6, REMOVE_PROPERTIES = 7,
                             GET_PROPERTIES = 8;
    };

    // The kinds of answer that the Received delegate gets.
    struct Response {
        static constexpr int CONNECTED = 1, DISCONNECTED = 2, RECONNECT = 3, SET_PROPERTIES = 6, REMOVED_PROPERTIES = 7, GET_PROPERTIES = 8,
                             START_MAINTENANCE = 9, END_MAINTENANCE = 10;
    };

    using Properties = std::optional<std::vector<TCPSessionProperty>>;

    // Holds all that an action can send. What is not set is left out.
    struct Parameters {
        std::optional<std::string> worldID, characterID;
        Properties propertyList;
    };

    // Holds the members that the answer to an action carried.
    struct Answer {
        std::optional<std::string> sessionID;
        std::optional<int> cause;
        std::optional<Result> result;
        std::optional<int> propertyCount, maintenanceType;
        std::optional<std::string> serviceCode, message;
        Properties propertyList;
    };

    using ConnectedDelegate = std::function<void(std::string sessionID)>;
    using DisconnectedDelegate = std::function<void()>;
    using ReconnectDelegate = std::function<void(int cause)>;
    using ReceivedDelegate = std::function<void(int response, Answer answer)>;

    // Holds the delegates of the connection's events.
    class TCPSessionDelegate : public engine::Host {
      public:
        // Returns the one holder. The first call installs its listener.
        static engine::Ref<TCPSessionDelegate> GetInstance();
        void ResponseConnected(std::string sessionID) const;
        void ResponseDisconnected() const;
        void ResponseReconnected(int cause) const;

        ConnectedDelegate Connected;
        DisconnectedDelegate Disconnected;
        ReconnectDelegate Reconnected;
    };

    // Holds the delegate of the answers to actions.
    class TCPSessionExecuteDelegate : public engine::Host {
      public:
        // Returns the one holder. The first call installs its listener.
        static engine::Ref<TCPSessionExecuteDelegate> GetInstance();
        void ReceivedExecute(int response, Answer answer) const;

        ReceivedDelegate Received;
    };

    // Without a native half the integer operations return 0, and the boolean ones true.
    static int ConnectWithUserData(engine::Json userData);
    static bool Disconnect();
    static bool IsConnected();
    static int Execute(int action, const std::optional<Parameters>& parameters);
};

namespace Internal {

// These tell the native half to drop a listener. The facade installs both at first use and never removes them.
bool RemoveTCPSessionListener();
bool RemoveTCPSessionExecuteListener();

} // namespace Internal
} // namespace CorvaneS
