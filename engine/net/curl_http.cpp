// Transfers over the network, by libcurl on a thread of its own. The main thread queues work, which that thread runs between two rounds.
// What it receives is posted back to the main thread.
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

using Instant = std::chrono::steady_clock::time_point;

constexpr int MaxTransfersPerServer = 10;
constexpr long MaxRedirects = 10;
// A body in fragments times out if it is slower than this. It would keep the player waiting for hours.
constexpr long LeastBytesPerSecond = 256;

static Instant Now() { return std::chrono::steady_clock::now(); }

static long Milliseconds(double seconds) { return long((seconds > 0 ? seconds : HttpRequest::UsualTimeOut) * 1000); }

static bool IsOneLine(const std::string& text) {
    return std::none_of(text.begin(), text.end(), [](unsigned char c) { return c < ' '; });
}

// Returns a part of the address, or an empty text.
static std::string PartOf(CURLU* address, CURLUPart part) {
    char* text = nullptr;
    bool hasFailed = curl_url_get(address, part, &text, CURLU_DEFAULT_PORT) != CURLUE_OK;
    std::string copy = hasFailed ? "" : text;
    curl_free(text);
    return copy;
}

// Parses with the library's own parser, since the connection goes where that one says.
static std::string PartOfUrl(const std::string& url, CURLUPart part) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> address(curl_url(), curl_url_cleanup);
    curl_url_set(address.get(), CURLUPART_URL, url.c_str(), 0);
    return ToLower(PartOf(address.get(), part));
}

namespace {

// One transfer. It is created on the main thread, and then belongs to the network thread.
class CurlTransfer {
  public:
    CurlTransfer(int id, HttpRequest originalRequest, size_t fragmentSize, Ref<HttpTransfer> transfer)
        : id(id), request(std::move(originalRequest)), fragmentSize(fragmentSize), transfer(transfer) {
        CURLU* address = curl_url();
        curl_url_set(address, CURLUPART_URL, request.url.c_str(), CURLU_URLENCODE | CURLU_ALLOW_SPACE);
        request.url = PartOf(address, CURLUPART_URL);
        host = PartOf(address, CURLUPART_HOST);
        path = PartOf(address, CURLUPART_PATH);
        server = host + ":" + PartOf(address, CURLUPART_PORT);
        curl_url_cleanup(address);
    }

    CurlTransfer(const CurlTransfer&) = delete;

    ~CurlTransfer() {
        curl_multi_remove_handle(multi, easy); // This closes the connection of a transfer that has not ended.
        curl_easy_cleanup(easy);
        curl_slist_free_all(requestHeaders);
    }

    // Starts the transfer. Until then it is queued.
    void Open(CURLM* curlMulti) {
        multi = curlMulti;
        easy = curl_easy_init();
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_URL, request.url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, MaxRedirects);
        Set(CURLOPT_PREREQFUNCTION, &OnConnected);
        Set(CURLOPT_PREREQDATA, this);
        Set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1)); // HTTP/2 would buffer megabytes for a paused transfer.
        Set(CURLOPT_CONNECTTIMEOUT_MS, Milliseconds(request.connectTimeOut));
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L); // A pending name lookup must not delay the end of the game.
        Set(CURLOPT_HEADERFUNCTION, &OnHeader);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &OnBody);
        Set(CURLOPT_WRITEDATA, this);
        if (request.method == "HEAD") Set(CURLOPT_NOBODY, 1L);
        if (request.method == "POST") SetBody();
        if (request.isSentOnce) Set(CURLOPT_FRESH_CONNECT, 1L);
        if (request.from > 0) Set(CURLOPT_RANGE, (std::to_string(request.from) + "-").c_str());
        for (const HttpField& header : request.headers) AddHeader(header);
        Set(CURLOPT_HTTPHEADER, requestHeaders);
        for (const HttpField& cookie : request.cookies) AddCookie(cookie);
        lastProgressTime = Now();
        Deliver({.state = HttpState::Processing});
        curl_multi_add_handle(multi, easy);
    }

    bool IsOpen() const { return easy; }

    // Returns the time at which the transfer times out.
    Instant Deadline() const {
        bool isWaitingForServer = easy && !isPaused;
        return isWaitingForServer ? lastProgressTime + std::chrono::milliseconds(Milliseconds(request.timeOut)) : Instant::max();
    }

    // Makes room for another fragment. The guard marks a paused transfer as under way again.
    void OnFragmentTaken(UnderWay guard) {
        --waitingFragments;
        if (!isPaused) return;
        underWay = guard;
        isPaused = false;
        lastProgressTime = Now();
        curl_easy_pause(easy, CURLPAUSE_CONT);
    }

    void End(CURLcode code) {
        if (!undelivered.empty()) DeliverFragment();
        HttpState state = StateAfter(code);
        const char* failure = code ? curl_easy_strerror(code) : "";
        if (abortReason) failure = abortReason;
        bool hasFailed = state != HttpState::Finished && state != HttpState::Aborted;
        // The log leaves out the query, which may hold a token.
        if (hasFailed) Log(LogLevel::Warning, request.method + " " + server + path + ": " + failure);
        Deliver({.state = state, .failure = failure});
    }

    const int id;
    std::string server;

  private:
    template <class T> void Set(CURLoption option, T value) { curl_easy_setopt(easy, option, value); }

    void SetBody() {
        Set(CURLOPT_POSTFIELDS, request.body.c_str());
        Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        AddHeader({"Content-Type", request.bodyType});
        requestHeaders = curl_slist_append(requestHeaders, "Expect:"); // A long body is sent without waiting for "100 Continue".
    }

    void AddHeader(const HttpField& header) {
        if (!IsOneLine(header.name + header.value)) return;
        requestHeaders = curl_slist_append(requestHeaders, (header.name + ": " + header.value).c_str());
    }

    // Only a line in the format of a cookie file binds the cookie to its host.
    void AddCookie(const HttpField& cookie) {
        if (!IsOneLine(cookie.name + cookie.value)) return;
        Set(CURLOPT_COOKIELIST, (host + "\tFALSE\t/\tFALSE\t0\t" + cookie.name + "\t" + cookie.value).c_str());
    }

    // Runs before the first request goes out, and before each one that follows a redirect.
    static int OnConnected(void* me, char*, char*, int, int) {
        return static_cast<CurlTransfer*>(me)->AcceptAddress() ? CURL_PREREQFUNC_OK : CURL_PREREQFUNC_ABORT;
    }

    bool AcceptAddress() {
        char* next = nullptr;
        curl_easy_getinfo(easy, CURLINFO_EFFECTIVE_URL, &next);
        if (!lastUrl.empty() && !MayFollowRedirect(lastUrl, next, request.method == "POST")) abortReason = "an unsafe redirect";
        lastUrl = next;
        return !abortReason;
    }

    // Counts bytes that stay in memory until the transfer ends. Returns false, and gives the transfer up, if there are too many.
    bool TryKeepBytes(size_t size) {
        keptBytes += size;
        if (keptBytes <= HttpTransfer::MaxWholeBytes) return true;
        abortReason = "the answer is too large";
        undelivered.clear();
        receivedHeaders.clear();
        return false;
    }

    static size_t OnHeader(char* text, size_t, size_t size, void* me) {
        return static_cast<CurlTransfer*>(me)->ReceiveHeader({text, size});
    }

    size_t ReceiveHeader(std::string_view line) {
        size_t size = line.size();
        if (!TryKeepBytes(size + sizeof(HttpField))) return CURL_WRITEFUNC_ERROR;
        while (!line.empty() && line.back() <= ' ') line.remove_suffix(1);
        if (line.starts_with("HTTP/")) receivedHeaders.clear(); // Each redirect has headers of its own.
        size_t colon = line.find(':');
        if (colon == line.npos) return size;
        size_t value = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
        receivedHeaders.push_back({std::string(line.substr(0, colon)), std::string(line.substr(value))});
        return size;
    }

    static size_t OnBody(char* bytes, size_t, size_t size, void* me) { return static_cast<CurlTransfer*>(me)->ReceiveBody({bytes, size}); }

    size_t ReceiveBody(std::string_view bytes) {
        bool isWhole = fragmentSize == HttpTransfer::Whole;
        if (isWhole) {
            if (!TryKeepBytes(bytes.size())) return CURL_WRITEFUNC_ERROR;
        } else {
            if (waitingFragments == HttpTransfer::MaxWaitingFragments) return Pause();
            NoteProgress(bytes.size());
            undelivered.reserve(fragmentSize + CURL_MAX_WRITE_SIZE); // Without this, the buffer would grow to twice the size.
        }
        undelivered += bytes;
        if (undelivered.size() >= fragmentSize) DeliverFragment();
        return bytes.size();
    }

    // The time limit begins anew whenever as much has arrived as the least speed brings within it.
    void NoteProgress(size_t bytes) {
        bytesSinceProgress += long(bytes);
        if (bytesSinceProgress < LeastBytesPerSecond * Milliseconds(request.timeOut) / 1000) return;
        bytesSinceProgress = 0;
        lastProgressTime = Now();
    }

    size_t Pause() {
        isPaused = true;
        underWay.reset(); // From now on the network waits for the game, and not the other way round.
        return CURL_WRITEFUNC_PAUSE;
    }

    HttpState StateAfter(CURLcode code) const {
        if (abortReason) return HttpState::Error;
        if (code == CURLE_OK) return HttpState::Finished;
        if (code == CURLE_ABORTED_BY_CALLBACK) return HttpState::Aborted;
        if (code != CURLE_OPERATION_TIMEDOUT) return HttpState::Error;
        double connected = 0;
        curl_easy_getinfo(easy, CURLINFO_PRETRANSFER_TIME, &connected);
        return connected > 0 ? HttpState::TimedOut : HttpState::ConnectionTimedOut;
    }

    void DeliverFragment() {
        ++waitingFragments;
        Deliver({.state = HttpState::Processing, .text = std::exchange(undelivered, {})});
    }

    // Posts the response so far to the main thread.
    void Deliver(HttpResponse update) {
        long status = 0;
        if (easy) curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        update.status = int(status);
        update.headers = receivedHeaders;
        Stage::Post([transfer = transfer, underWay = underWay, update = std::move(update)]() mutable {
            if (HttpTransfer* receiver = transfer.Get()) receiver->Deliver(std::move(update));
        });
    }

    HttpRequest request;
    size_t fragmentSize;
    Ref<HttpTransfer> transfer; // Only the main thread uses this.
    std::string host, path;
    std::string lastUrl; // Holds the address of the last request, after redirects.
    const char* abortReason = nullptr; // Says why this side has broken off the transfer. It is null otherwise.
    size_t keptBytes = 0;
    std::optional<UnderWay> underWay = UnderWay(); // Empty while the transfer is paused.
    CURLM* multi = nullptr;
    CURL* easy = nullptr; // Null while the transfer is queued.
    curl_slist* requestHeaders = nullptr;
    std::vector<HttpField> receivedHeaders;
    std::string undelivered; // Holds the part of the body that has not been delivered yet.
    int waitingFragments = 0; // Counts the delivered fragments that the game has not taken yet.
    bool isPaused = false;
    // Holds when the transfer began or went on, or when a body in fragments last made enough progress.
    Instant lastProgressTime;
    long bytesSinceProgress = 0;
};

class CurlHttp : public Http {
  public:
    CurlHttp() {
        std::signal(SIGPIPE, SIG_IGN); // A server that hangs up must end its transfer, not the game.
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        constexpr long MaxConnectionsPerHost = 10; // Further transfers wait in curl's queue.
        curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, MaxConnectionsPerHost);
        thread = std::thread([this] { RunNetworkThread(); });
    }

    ~CurlHttp() override {
        RunOnNetworkThread([this] { isEnding = true; });
        thread.join();
        transfers.clear();
        curl_multi_cleanup(multi);
        curl_global_cleanup();
    }

  private:
    void Begin(int id, HttpRequest request, size_t fragmentSize, Ref<HttpTransfer> transfer) override {
        auto queued = std::make_shared<CurlTransfer>(id, std::move(request), fragmentSize, transfer);
        RunOnNetworkThread([this, queued] { transfers.push_back(queued); });
    }

    void OnFragmentTaken(int id) override {
        RunOnNetworkThread([this, id, underWay = UnderWay()] {
            for (auto& transfer : transfers)
                if (transfer->id == id) return transfer->OnFragmentTaken(underWay);
        });
    }

    void Abort(int id) override {
        RunOnNetworkThread([this, id] { EndWhere([id](CurlTransfer& transfer) { return transfer.id == id; }, CURLE_ABORTED_BY_CALLBACK); });
    }

    void RunOnNetworkThread(std::function<void()> work) {
        {
            std::lock_guard lock(mutex);
            queuedWork.push_back(std::move(work));
        }

        curl_multi_wakeup(multi);
    }

    void RunQueuedWork() {
        std::vector<std::function<void()>> pending;
        {
            std::lock_guard lock(mutex);
            pending.swap(queuedWork);
        }
        for (auto& work : pending) work();
    }

    void RunNetworkThread() {
        for (RunQueuedWork(); !isEnding; RunQueuedWork()) {
            int running = 0;
            curl_multi_perform(multi, &running);
            EndCompletedTransfers();
            EndWhere([now = Now()](CurlTransfer& transfer) { return transfer.Deadline() <= now; }, CURLE_OPERATION_TIMEDOUT);
            OpenQueuedTransfers();
            curl_multi_poll(multi, nullptr, 0, MillisecondsToNextDeadline(), nullptr);
        }
    }

    void EndCompletedTransfers() {
        int messagesLeft = 0;
        while (CURLMsg* message = curl_multi_info_read(multi, &messagesLeft)) {
            CurlTransfer* completed = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &completed);
            EndWhere([completed](CurlTransfer& transfer) { return &transfer == completed; }, message->data.result);
        }
    }

    // Ends and removes the transfers for which the predicate holds.
    template <class F> void EndWhere(F predicate, CURLcode code) {
        std::erase_if(transfers, [&](std::shared_ptr<CurlTransfer>& transfer) {
            if (!predicate(*transfer)) return false;
            transfer->End(code);
            return true;
        });
    }

    void OpenQueuedTransfers() {
        for (auto& queued : transfers) {
            if (queued->IsOpen()) continue;
            auto isOpenToSameServer = [&](auto& other) { return other->IsOpen() && other->server == queued->server; };
            if (std::ranges::count_if(transfers, isOpenToSameServer) < MaxTransfersPerServer) queued->Open(multi);
        }
    }

    int MillisecondsToNextDeadline() const {
        Instant now = Now();
        Instant next = now + std::chrono::minutes(1);
        for (auto& transfer : transfers) next = std::min(next, transfer->Deadline());
        return int(std::chrono::ceil<std::chrono::milliseconds>(next - now).count());
    }

    CURLM* multi;
    std::mutex mutex;
    std::vector<std::function<void()>> queuedWork;
    // This and the members below belong to the network thread.
    std::vector<std::shared_ptr<CurlTransfer>> transfers;
    bool isEnding = false;
    std::thread thread;
};

} // namespace

bool MayFollowRedirect(const std::string& from, const std::string& to, bool hasBody) {
    if (PartOfUrl(from, CURLUPART_SCHEME) == "https" && PartOfUrl(to, CURLUPART_SCHEME) != "https") return false;
    return !hasBody || PartOfUrl(from, CURLUPART_HOST) == PartOfUrl(to, CURLUPART_HOST);
}

std::unique_ptr<Http> Http::Create() { return std::make_unique<CurlHttp>(); }

} // namespace engine
