// Transfers over the network: libcurl on one thread of its own. What the main thread asks for is done there between two
// rounds, and what comes in is posted back.
#include "engine/core/worker.h"
#include "engine/data/words.h"
#include "engine/net/http.h"
#include "engine/net/redirects.h"
#include <algorithm>
#include <chrono>
#include <csignal>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace engine {

namespace {

using Instant = std::chrono::steady_clock::time_point;
constexpr int MostPerServer = 10;

Instant Now() { return std::chrono::steady_clock::now(); }

long Milliseconds(double seconds) { return long((seconds > 0 ? seconds : HttpRequest::UsualTimeOut) * 1000); }

bool IsOneLine(const std::string& text) {
    return std::none_of(text.begin(), text.end(), [](unsigned char c) { return c < ' '; });
}

std::string Part(CURLU* address, CURLUPart part) {
    char* text = nullptr;
    std::string found = curl_url_get(address, part, &text, CURLU_DEFAULT_PORT) ? "" : text;
    curl_free(text);
    return found;
}

// The library's own parser, as the connection goes where that one says.
std::string PartOfUrl(const std::string& url, CURLUPart part) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> address(curl_url(), curl_url_cleanup);
    curl_url_set(address.get(), CURLUPART_URL, url.c_str(), 0);
    return ToLower(Part(address.get(), part));
}

// One transfer. It is created on the main thread, and then belongs to the network thread.
class Line {
  public:
    Line(int id, HttpRequest asked, size_t fragment, Ref<HttpTransfer> to) : id(id), request(std::move(asked)), fragment(fragment), to(to) {
        CURLU* address = curl_url();
        curl_url_set(address, CURLUPART_URL, request.Url.c_str(), CURLU_URLENCODE | CURLU_ALLOW_SPACE);
        request.Url = Part(address, CURLUPART_URL);
        host = Part(address, CURLUPART_HOST);
        path = Part(address, CURLUPART_PATH);
        server = host + ":" + Part(address, CURLUPART_PORT);
        curl_url_cleanup(address);
    }

    Line(const Line&) = delete;

    ~Line() {
        curl_multi_remove_handle(multi, easy); // This closes the connection of a transfer that has not ended.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }

    void Open(CURLM* all) {
        multi = all;
        easy = curl_easy_init();
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_URL, request.Url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 10L);
        Set(CURLOPT_PREREQFUNCTION, &OnConnected);
        Set(CURLOPT_PREREQDATA, this);
        Set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1)); // HTTP/2 would buffer megabytes for a paused transfer.
        Set(CURLOPT_CONNECTTIMEOUT_MS, Milliseconds(request.ConnectTimeOut));
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L); // A pending name lookup must not delay the end of the game.
        Set(CURLOPT_HEADERFUNCTION, &OnHeader);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &OnBody);
        Set(CURLOPT_WRITEDATA, this);
        if (request.Method == "HEAD") Set(CURLOPT_NOBODY, 1L);
        if (request.Method == "POST") SetBody();
        if (request.IsSentOnce) Set(CURLOPT_FRESH_CONNECT, 1L);
        if (request.From > 0) Set(CURLOPT_RANGE, (std::to_string(request.From) + "-").c_str());
        for (const HttpField& header : request.Headers) AddHeader(header);
        Set(CURLOPT_HTTPHEADER, headers);
        for (const auto& [name, value] : request.Cookies) // Only the form of a cookie file binds a cookie to its host.
            if (IsOneLine(name + value)) Set(CURLOPT_COOKIELIST, (host + "\tFALSE\t/\tFALSE\t0\t" + name + "\t" + value).c_str());
        heard = Now();
        Deliver({.State = HttpState::Processing});
        curl_multi_add_handle(multi, easy);
    }

    bool IsOpen() const { return easy; }

    // Returns the time at which a silent transfer has failed.
    Instant Due() const { return easy && !isPaused ? heard + std::chrono::milliseconds(Milliseconds(request.TimeOut)) : Instant::max(); }

    void Took(UnderWay now) {
        --held;
        if (!isPaused) return;
        busy = now;
        isPaused = false;
        heard = Now();
        curl_easy_pause(easy, CURLPAUSE_CONT);
    }

    void End(CURLcode code) {
        if (!body.empty()) TellFragment();
        HttpState state = StateAfter(code);
        const char* failure = code ? curl_easy_strerror(code) : "";
        if (refusal) failure = refusal;
        if (state != HttpState::Finished && state != HttpState::Aborted) // The log leaves out the query, which may hold a token.
            Log(LogLevel::Warning, request.Method + " " + server + path + ": " + failure);
        Deliver({.State = state, .Failure = failure});
    }

    const int id;
    std::string server;

  private:
    template <class T> void Set(CURLoption option, T value) { curl_easy_setopt(easy, option, value); }

    void SetBody() {
        Set(CURLOPT_POSTFIELDS, request.Body.c_str());
        Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.Body.size()));
        AddHeader({"Content-Type", request.BodyType});
        headers = curl_slist_append(headers, "Expect:"); // A long body is sent without waiting for "100 Continue".
    }

    void AddHeader(const HttpField& header) {
        if (IsOneLine(header.Name + header.Value)) headers = curl_slist_append(headers, (header.Name + ": " + header.Value).c_str());
    }

    // Runs before the first request goes out, and before each one that follows a redirect.
    static int OnConnected(void* me, char*, char*, int, int) {
        return static_cast<Line*>(me)->AcceptAddress() ? CURL_PREREQFUNC_OK : CURL_PREREQFUNC_ABORT;
    }

    bool AcceptAddress() {
        char* next = nullptr;
        curl_easy_getinfo(easy, CURLINFO_EFFECTIVE_URL, &next);
        if (!lastUrl.empty() && !MayFollowRedirect(lastUrl, next, request.Method == "POST")) refusal = "an unsafe redirect";
        lastUrl = next;
        return !refusal;
    }

    // Counts bytes that stay in memory until the transfer ends, and tells whether there is room for them.
    bool HasRoomFor(size_t size) {
        keptBytes += size;
        if (keptBytes <= HttpTransfer::MostWholeBytes) return true;
        refusal = "the answer is too large";
        body.clear();
        received.clear();
        return false;
    }

    static size_t OnHeader(char* text, size_t, size_t size, void* me) {
        if (!static_cast<Line*>(me)->HasRoomFor(size + sizeof(HttpField))) return CURL_WRITEFUNC_ERROR;
        auto& all = static_cast<Line*>(me)->received;
        std::string_view line(text, size);
        while (!line.empty() && line.back() <= ' ') line.remove_suffix(1);
        if (line.starts_with("HTTP/")) all.clear(); // Each redirect has headers of its own.
        size_t colon = line.find(':');
        if (colon == line.npos) return size;
        size_t value = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
        all.push_back({std::string(line.substr(0, colon)), std::string(line.substr(value))});
        return size;
    }

    static size_t OnBody(char* bytes, size_t, size_t size, void* me) { return static_cast<Line*>(me)->Take({bytes, size}); }

    size_t Take(std::string_view bytes) {
        bool isWhole = fragment == HttpTransfer::Whole;
        if (isWhole && !HasRoomFor(bytes.size())) return CURL_WRITEFUNC_ERROR;
        if (!isWhole && held == HttpTransfer::MostHeld) {
            isPaused = true;
            busy.reset(); // From now on the network waits for the game, and not the other way round.
            return CURL_WRITEFUNC_PAUSE;
        }
        if (!isWhole) {
            heard = Now();
            body.reserve(fragment + CURL_MAX_WRITE_SIZE); // Without this, the buffer would grow to twice the size.
        }
        body += bytes;
        if (body.size() >= fragment) TellFragment();
        return bytes.size();
    }

    HttpState StateAfter(CURLcode code) const {
        if (refusal) return HttpState::Error;
        if (code == CURLE_OK) return HttpState::Finished;
        if (code == CURLE_ABORTED_BY_CALLBACK) return HttpState::Aborted;
        if (code != CURLE_OPERATION_TIMEDOUT) return HttpState::Error;
        double connected = 0;
        curl_easy_getinfo(easy, CURLINFO_PRETRANSFER_TIME, &connected);
        return connected > 0 ? HttpState::TimedOut : HttpState::ConnectionTimedOut;
    }

    void TellFragment() {
        ++held;
        Deliver({.State = HttpState::Processing, .Text = std::exchange(body, {})});
    }

    void Deliver(HttpResponse news) {
        long status = 0;
        if (easy) curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        news.Status = int(status);
        news.Headers = received;
        Stage::Post([to = to, busy = busy, news = std::move(news)]() mutable {
            if (HttpTransfer* transfer = to.Get()) transfer->Deliver(std::move(news));
        });
    }

    HttpRequest request;
    size_t fragment;
    Ref<HttpTransfer> to; // Only the main thread uses this.
    std::string host, path;
    std::string lastUrl; // This is the address of the last request, after redirects.
    const char* refusal = nullptr; // This says why this side has broken off the transfer. It is null otherwise.
    size_t keptBytes = 0;
    std::optional<UnderWay> busy = UnderWay();
    CURLM* multi = nullptr;
    CURL* easy = nullptr; // It is null while the transfer is queued.
    curl_slist* headers = nullptr;
    std::vector<HttpField> received;
    std::string body; // This part of the body has not been delivered yet.
    int held = 0;
    bool isPaused = false;
    Instant heard; // This is when the transfer began, or when the last byte of a body in fragments arrived.
};

class CurlHttp : public Http {
  public:
    CurlHttp() {
        std::signal(SIGPIPE, SIG_IGN); // A server that hangs up must end its transfer, not the game.
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        constexpr long MaxConnectionsPerHost = 10; // Further transfers wait in curl's queue.
        curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, MaxConnectionsPerHost);
        thread = std::thread([this] { Work(); });
    }

    ~CurlHttp() override {
        OnNetworkThread([this] { ending = true; });
        thread.join();
        lines.clear();
        curl_multi_cleanup(multi);
        curl_global_cleanup();
    }

  private:
    void Begin(int id, HttpRequest request, size_t fragment, Ref<HttpTransfer> to) override {
        auto line = std::make_shared<Line>(id, std::move(request), fragment, to);
        OnNetworkThread([this, line] { lines.push_back(line); });
    }

    void Took(int id) override {
        OnNetworkThread([this, id, busy = UnderWay()] {
            for (auto& line : lines)
                if (line->id == id) return line->Took(busy);
        });
    }

    void Abort(int id) override {
        OnNetworkThread([this, id] { End(CURLE_ABORTED_BY_CALLBACK, [id](Line& line) { return line.id == id; }); });
    }

    // Runs the work on the network thread.
    void OnNetworkThread(std::function<void()> work) {
        {
            std::lock_guard lock(mutex);
            queuedWork.push_back(std::move(work));
        }

        curl_multi_wakeup(multi);
    }

    void RunQueuedWork() {
        std::vector<std::function<void()>> due;
        {
            std::lock_guard lock(mutex);
            due.swap(queuedWork);
        }
        for (auto& work : due) work();
    }

    void Work() {
        for (RunQueuedWork(); !ending; RunQueuedWork()) {
            int running = 0;
            curl_multi_perform(multi, &running);
            while (CURLMsg* done = curl_multi_info_read(multi, &running)) {
                Line* ended = nullptr;
                curl_easy_getinfo(done->easy_handle, CURLINFO_PRIVATE, &ended);
                End(done->data.result, [ended](Line& line) { return &line == ended; });
            }
            End(CURLE_OPERATION_TIMEDOUT, [now = Now()](Line& line) { return line.Due() <= now; });
            OpenNext();
            curl_multi_poll(multi, nullptr, 0, UntilDue(), nullptr);
        }
    }

    template <class F> void End(CURLcode code, F which) {
        std::erase_if(lines, [&](std::shared_ptr<Line>& line) {
            if (!which(*line)) return false;
            line->End(code);
            return true;
        });
    }

    void OpenNext() {
        for (auto& next : lines) {
            auto sameServer = [&](auto& line) { return line->IsOpen() && line->server == next->server; };
            if (next->IsOpen() || std::count_if(lines.begin(), lines.end(), sameServer) >= MostPerServer) continue;
            next->Open(multi);
        }
    }

    int UntilDue() const {
        Instant now = Now(), due = now + std::chrono::minutes(1);
        for (auto& line : lines) due = std::min(due, line->Due());
        return int(std::chrono::ceil<std::chrono::milliseconds>(due - now).count());
    }

    CURLM* multi;
    std::mutex mutex;
    std::vector<std::function<void()>> queuedWork;
    std::vector<std::shared_ptr<Line>> lines; // This and the members below belong to the network thread.
    bool ending = false;
    std::thread thread;
};

} // namespace

bool MayFollowRedirect(const std::string& from, const std::string& to, bool hasBody) {
    if (PartOfUrl(from, CURLUPART_SCHEME) == "https" && PartOfUrl(to, CURLUPART_SCHEME) != "https") return false;
    return !hasBody || PartOfUrl(from, CURLUPART_HOST) == PartOfUrl(to, CURLUPART_HOST);
}

std::unique_ptr<Http> Http::Create() { return std::make_unique<CurlHttp>(); }

} // namespace engine
