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

// Holds one header or one cookie.
struct HttpField {
    std::string name, value;
};

// A request is a plain value, so it can be sent again unchanged.
class HttpRequest {
  public:
    static constexpr double UsualTimeOut = 60;

    explicit HttpRequest(std::string url) : url(std::move(url)) {}

    HttpRequest(std::string url, std::string body, std::string type = "application/json")
        : url(std::move(url)), method("POST"), body(std::move(body)), bodyType(std::move(type)) {}

    // The method is GET, HEAD or POST.
    std::string url, method = "GET";
    std::string body, bodyType;
    // The cookies go only to the host of the address.
    std::vector<HttpField> headers, cookies;
    // Asks for the part of the body that begins at this offset.
    std::int64_t from = 0;
    // Both limits are in seconds of the machine's time, however fast the game's clock runs. With 0 or less, the default applies.
    double connectTimeOut = UsualTimeOut;
    // Limits the whole exchange or, for a body in fragments, the time in which next to nothing arrives.
    double timeOut = UsualTimeOut;
    // Comes back with the response, for the caller's own use.
    int tag = 0;
    // Forbids sending the request again when its kept connection turns out broken, since the server may have received it.
    bool isSentOnce = false;
};

struct HttpResponse {
    HttpState state = HttpState::Initial;
    // Holds the status code, or 0 if the server has not answered.
    int status = 0;
    std::vector<HttpField> headers;
    // Holds the body once it is complete.
    std::string text;
    // Says, for people, why there is no answer.
    std::string failure;
    int tag = 0;

    bool IsSuccess() const { return (status >= 200 && status < 300) || status == 304; }

    // Returns the header of this name in any letter case, or an empty text.
    std::string Header(std::string_view name) const;
    // Returns the file offset at which this body begins, or -1 if the server does not say. Append only at that offset.
    std::int64_t From() const;
};

class Http : public Singleton<Http> {
  public:
    static std::unique_ptr<Http> Create();
    // Sends the request. It reaches the server even if the caller is cancelled.
    static Async<HttpResponse> Send(HttpRequest request);

  protected:
    friend class HttpTransfer;
    // Starts a transfer. An implementation passes whatever arrives to HttpTransfer::Deliver, but never inside one of these calls.
    virtual void Begin(int id, HttpRequest request, size_t fragmentSize, Ref<HttpTransfer> transfer) = 0;
    // Called when the game has taken a fragment, so that there is room for another one.
    virtual void OnFragmentTaken(int id) = 0;
    virtual void Abort(int id) = 0;

  private:
    int lastId = 0;
};

// A transfer begins when it is constructed. If its body comes in fragments, the destructor aborts it.
class HttpTransfer : public Host {
  public:
    static constexpr size_t Whole = size_t(-1);
    // The transfer pauses once so many fragments wait to be taken.
    static constexpr int MaxWaitingFragments = 2;
    // A larger answer fails, unless it is taken in fragments.
    static constexpr size_t MaxWholeBytes = 16 << 20;

    explicit HttpTransfer(HttpRequest request, size_t fragmentSize = Whole);
    ~HttpTransfer() override;
    // Returns the next fragment, or an empty text after the last. The response then says how the transfer ended.
    Async<std::string> Fragment();

    // Returns the response so far. Status and headers arrive with the first fragment.
    const HttpResponse& Response() const { return response; }

    bool HasEnded() const { return response.state >= HttpState::Finished; }

    // Aborts the transfer. The end is reported later, like any other.
    void Abort();
    // Called by the Http implementation with the response so far, whose text is the next fragment.
    void Deliver(HttpResponse update);

  private:
    Ref<Http> http;
    int id;
    bool isWhole;
    HttpResponse response;
    std::vector<std::string> fragments;
    // Raised with every delivery.
    Event<HttpState> delivered;
};

} // namespace engine
