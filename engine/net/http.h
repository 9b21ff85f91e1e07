// HTTP. An exchange is a request that goes out and a response that is awaited: co_await Http::Send(request).
// A large body comes in fragments, through an HttpTransfer.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include <string>
#include <utility>

namespace engine {

struct EnumName;
class HttpTransfer;

enum class HttpState { Initial, Queued, Processing, Finished, Error, Aborted, ConnectionTimedOut, TimedOut };
const EnumName* NamesOf(HttpState);

struct HttpField { // a header or a cookie
    std::string Name, Value;
};

class HttpRequest { // a plain value: sent again, it goes out unchanged
  public:
    static constexpr double UsualTimeOut = 60;

    explicit HttpRequest(std::string url) : Url(std::move(url)) {}

    HttpRequest(std::string url, std::string body, std::string type = "application/json")
        : Url(std::move(url)), Method("POST"), Body(std::move(body)), BodyType(std::move(type)) {}

    std::string Url, Method = "GET"; // or HEAD, or POST
    std::string Body, BodyType;
    std::vector<HttpField> Headers, Cookies; // the cookies are for the host of the address alone
    std::int64_t From = 0; // the first byte that is wanted of the file
    double ConnectTimeOut = UsualTimeOut; // in real seconds, however fast the game's clock runs; 0 or less: the usual ones
    double TimeOut = UsualTimeOut; // for the whole exchange; of a body in fragments: without a byte
    int Tag = 0; // comes back with the response
    bool IsSentOnce = false; // else one that finds its kept connection broken goes out again, though the server may have taken it
};

struct HttpResponse {
    HttpState State = HttpState::Initial;
    int Status = 0; // none: nobody has answered
    std::vector<HttpField> Headers;
    std::string Text; // the body, once it is complete
    std::string Failure; // why there is no answer, for people
    int Tag = 0;

    bool IsSuccess() const { return (Status >= 200 && Status < 300) || Status == 304; }

    std::string Header(std::string_view name) const; // in any letter case; none: ""
    std::int64_t From() const; // the byte of the file that this body begins with: append only there; -1: the server does not tell
};

class Http : public Singleton<Http> {
  public:
    static std::unique_ptr<Http> Create();
    static Async<HttpResponse> Send(HttpRequest request); // reaches the server even if nobody waits for the answer any longer

  protected:
    friend class HttpTransfer;
    // Whoever carries the transfers tells "to" what comes, never inside the call.
    virtual void Begin(int id, HttpRequest request, size_t fragment, Ref<HttpTransfer> to) = 0;
    virtual void Took(int id) = 0; // there is room for a further fragment
    virtual void Abort(int id) = 0;

  private:
    int lastId = 0;
};

class HttpTransfer : public Host { // begins when it is made; one that comes in fragments ends with this, as nobody would take them
  public:
    static constexpr size_t Whole = size_t(-1);
    static constexpr int MostHeld = 2; // fragments that nobody has taken; then the transfer waits
    explicit HttpTransfer(HttpRequest request, size_t fragment = Whole);
    ~HttpTransfer() override;
    Async<std::string> Fragment(); // the next one; "": there is none more, and the response tells how it ended

    const HttpResponse& Response() const { return response; } // so far: status and headers are there with the first fragment

    bool HasEnded() const { return response.State >= HttpState::Finished; }

    void Abort(); // told later, like any other end
    void Deliver(HttpResponse news); // by whoever carries it: the response so far, with the next fragment as its text

  private:
    Ref<Http> http;
    int id;
    bool isWhole;
    HttpResponse response;
    std::vector<std::string> fragments;
    Event<HttpState> told;
};

} // namespace engine
