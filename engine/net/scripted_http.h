// The server as a function, for tests. Its answers come with the next frames, never inside the call that sent the request.
#pragma once
#include "engine/net/http.h"
#include <functional>
#include <map>

namespace engine {

// Install it with `Stage::Use<Http>(std::make_unique<ScriptedHttp>(server));`
class ScriptedHttp : public Http {
  public:
    // Answers a request. The state Initial stands for a normal answer, and Processing for one that never comes.
    using Server = std::function<HttpResponse(const HttpRequest&)>;

    explicit ScriptedHttp(Server server) : server(std::move(server)) {}

    // Records the requests in the order in which they were sent.
    std::vector<HttpRequest> requests;

  private:
    struct Answer {
        // Its text is the part of the body that has not been delivered yet.
        HttpResponse response;
        size_t fragmentSize;
        Ref<HttpTransfer> transfer;
    };

    void Begin(int id, HttpRequest request, size_t fragmentSize, Ref<HttpTransfer> transfer) override;
    void OnFragmentTaken(int id) override;
    void Abort(int id) override;
    // Delivers the next fragment, or the end, with the next frame.
    void ScheduleDelivery(int id);
    void DeliverNext(int id);

    Server server;
    std::map<int, Answer> answers;
};

} // namespace engine
