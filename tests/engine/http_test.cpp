// HTTP against a true server on the loopback: what goes out, what comes in, and every way in which it can fail.
#include "engine/net/http.h"
#include "engine/net/redirects.h"
#include "engine/net/scripted_http.h"
#include "tests/engine/loopback_server.h"
#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <gmock/gmock.h>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace engine;
using namespace loopback;
using testing::HasSubstr;
using testing::Not;

namespace {

struct Reader : Component { // takes a body fragment by fragment
    COMPONENT(Reader)
  public:
    HttpResponse response;
    std::string body;
    size_t fragments = 0, bytes = 0;
    bool ended = false;

    Async<> Ask(HttpRequest request) {
        response = co_await Http::Send(std::move(request));
        ended = true;
    }

    Async<> Read(HttpRequest request, size_t fragment, bool keeps) {
        HttpTransfer transfer(std::move(request), fragment);
        for (std::string next; !(next = co_await transfer.Fragment()).empty(); ++fragments) {
            bytes += next.size();
            if (keeps) body += next;
        }
        response = transfer.Response();
        ended = true;
    }

    Async<> AskAndAbort(HttpRequest request) {
        HttpTransfer transfer(std::move(request));
        co_await NextFrame();
        transfer.Abort();
        EXPECT_FALSE(transfer.HasEnded());
        co_await transfer.Fragment();
        response = transfer.Response();
        ended = true;
    }
};

DESCRIBE(Reader, Component);

struct HttpTest : testing::Test {
    Stage stage;

    Ref<Reader> NewReader() { return Object::Create("reader")->Add<Reader>(); }

    template <class F> bool StepUntil(F holds) { // real time: the network does not know the game's clock
        for (int i = 0; i < 10000; ++i) {
            if (holds()) return true;
            stage.Step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return false;
    }

    HttpResponse Ask(HttpRequest request) {
        Ref<Reader> reader = NewReader();
        reader->RunWhileAlive(reader->Ask(std::move(request)));
        EXPECT_FALSE(reader->ended) << "an answer never comes inside the call";
        EXPECT_TRUE(StepUntil([&] { return reader->ended; }));
        return reader->response;
    }
};

TEST_F(HttpTest, APostGoesOutUnchangedEachTime) {
    Server server([](int guest, const std::string&) { Say(guest, Reply("{\"e\":0}")); });
    HttpRequest request(server.Url("/api?token=secret"), R"({"uid":"7"})");
    request.headers = {{"accept", "application/json"}, {"evil", "a\r\nInjected: yes"}};
    request.tag = 910;
    for (int i = 0; i < 2; ++i) {
        HttpResponse response = Ask(request);
        EXPECT_EQ(response.state, HttpState::Finished);
        EXPECT_EQ(response.status, 200);
        EXPECT_EQ(response.tag, 910);
        EXPECT_EQ(response.text, "{\"e\":0}");
        EXPECT_EQ(response.Header("CONTENT-length"), "7");
    }
    auto sent = server.Requests();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0], sent[1]);
    EXPECT_THAT(sent[0], testing::StartsWith("POST /api?token=secret HTTP/1.1\r\n"));
    EXPECT_THAT(sent[0], HasSubstr("Content-Type: application/json\r\n"));
    EXPECT_THAT(sent[0], testing::EndsWith("\r\n\r\n{\"uid\":\"7\"}"));
    EXPECT_THAT(sent[0], Not(HasSubstr("Injected")));
}

TEST_F(HttpTest, WhatIsSentOnceGoesOutOnceThoughItsConnectionBreaks) {
    std::atomic<int> purchases = 0;
    Server server([&](int guest, const std::string& request) {
        if (request.starts_with("POST")) return void(++purchases); // The purchase is taken, but not answered.
        Say(guest, "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok");
        pollfd next{.fd = guest, .events = POLLIN}; // The connection is kept for another request.
        char bytes[4096];
        if (poll(&next, 1, 300) > 0 && read(guest, bytes, sizeof bytes) > 0) ++purchases;
    });
    Ask(HttpRequest(server.Url()));
    HttpRequest purchase(server.Url(), "{}");
    purchase.isSentOnce = true;
    EXPECT_EQ(Ask(purchase).state, HttpState::Error);
    EXPECT_EQ(purchases, 1);
}

TEST_F(HttpTest, CookiesStayWithTheirHostAndRedirectsWithHttp) {
    Server other([](int guest, const std::string&) { Say(guest, Reply("there")); });
    std::string target = other.Url("/", "localhost");
    Server server([&target](int guest, const std::string&) { Say(guest, Reply("moved", "302 Found\r\nLocation: " + target)); });
    HttpRequest request(server.Url("/a b.png"));
    request.cookies = {{"pid", "42"}, {"version", "1.2.3"}};
    EXPECT_EQ(Ask(request).text, "there");
    EXPECT_THAT(server.Requests()[0], HasSubstr("GET /a%20b.png"));
    EXPECT_THAT(server.Requests()[0], HasSubstr("pid=42"));
    EXPECT_THAT(server.Requests()[0], HasSubstr("version=1.2.3"));
    EXPECT_THAT(other.Requests()[0], Not(HasSubstr("pid")));

    target = "file:///etc/hostname";
    EXPECT_EQ(Ask(request).state, HttpState::Error);
    for (const char* url : {"file:///etc/hostname", "ftp://127.0.0.1/", "nowhere", ""})
        EXPECT_EQ(Ask(HttpRequest(url)).state, HttpState::Error) << url;
}

TEST_F(HttpTest, ABodyIsNotSentOnToAnotherHost) {
    Server other([](int guest, const std::string&) { Say(guest, Reply("there")); });
    std::string target = other.Url("/", "localhost");
    Server server([&target](int guest, const std::string&) { Say(guest, Reply("", "307 Moved\r\nLocation: " + target)); });
    HttpRequest packet(server.Url(), R"({"token":"ABC"})");
    EXPECT_EQ(Ask(packet).state, HttpState::Error);
    EXPECT_THAT(other.Requests(), testing::Each(Not(HasSubstr("ABC"))));
    target = other.Url();
    EXPECT_EQ(Ask(packet).text, "there") << "on its own host it is";
}

TEST(Redirects, NeverLeaveHttps) {
    EXPECT_FALSE(MayFollowRedirect("https://a.example/x", "http://a.example/x", false));
    EXPECT_TRUE(MayFollowRedirect("https://a.example/x", "https://b.example/x", false));
    EXPECT_TRUE(MayFollowRedirect("http://a.example/x", "https://A.example/y", true));
    EXPECT_FALSE(MayFollowRedirect("https://a.example/x", "https://a.example:443@b.example/x", true));
}

TEST_F(HttpTest, AnEndlessAnswerFails) {
    for (const char* start : {"HTTP/1.1 200 OK\r\n\r\n", "HTTP/1.1 200 OK\r\n"}) { // in its body, and in its headers
        Server endless([start](int guest, const std::string&) {
            Say(guest, start);
            while (Say(guest, "a: " + std::string(50'000, 'x') + "\r\n")) {}
        });
        HttpResponse response = Ask(HttpRequest(endless.Url(), "{}"));
        EXPECT_EQ(response.state, HttpState::Error);
        EXPECT_TRUE(response.text.empty());
    }
}

TEST_F(HttpTest, AWholeBodyHasOneTimeLimitHoweverItTrickles) {
    Server slow([](int guest, const std::string&) {
        Say(guest, "HTTP/1.1 200 OK\r\n\r\n");
        while (Say(guest, " ")) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    });
    HttpRequest request(slow.Url());
    request.timeOut = 0.25;
    EXPECT_EQ(Ask(request).state, HttpState::TimedOut);
}

TEST_F(HttpTest, ABodyIsAppendedOnlyWhereItBegins) {
    std::string range;
    Server server([&range](int guest, const std::string&) { Say(guest, Reply("defg", range)); });
    HttpRequest request(server.Url());
    request.from = 3;

    struct {
        const char* head;
        int from;
    } cases[] = {{"206 Partial Content\r\nContent-Range: bytes 3-6/7", 3},
                 {"206 Partial Content\r\ncontent-range: Bytes 0-3/7", 0},
                 {"206 Partial Content\r\nContent-Range: bytes x", -1},
                 {"206 Partial Content", -1},
                 {"200 OK", 0}};

    for (auto& [head, from] : cases) {
        range = head;
        EXPECT_EQ(Ask(request).From(), from) << head;
    }
    EXPECT_THAT(server.Requests()[0], HasSubstr("Range: bytes=3-\r\n"));

    request.from = 0;
    request.method = "HEAD";
    EXPECT_EQ(Ask(request).Header("content-length"), "4");
    EXPECT_THAT(server.Requests().back(), testing::StartsWith("HEAD"));
}

TEST_F(HttpTest, EveryFailureIsToldAsWhatItIs) {
    Server breaksOff([](int guest, const std::string&) { Say(guest, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf"); });
    Server silent([&](int guest, const std::string&) {
        char byte;
        while (recv(guest, &byte, 1, 0) > 0) {}
    });
    HttpResponse half = Ask(HttpRequest(breaksOff.Url()));
    EXPECT_EQ(half.state, HttpState::Error);
    EXPECT_TRUE(half.text.empty());
    EXPECT_FALSE(half.failure.empty());

    HttpRequest request(silent.Url());
    request.timeOut = 0.1;
    EXPECT_EQ(Ask(request).state, HttpState::TimedOut);

    request.timeOut = 0; // Zero stands for the usual time-out.
    Ref<Reader> reader = NewReader();
    reader->RunWhileAlive(reader->AskAndAbort(request));
    EXPECT_TRUE(StepUntil([&] { return reader->ended; }));
    EXPECT_EQ(reader->response.state, HttpState::Aborted);

    // A server whose queue is full accepts no connection.
    int full = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(full, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(full, reinterpret_cast<sockaddr*>(&address), &size);
    HttpRequest refused("http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)));
    EXPECT_EQ(Ask(refused).state, HttpState::Error);
    listen(full, 0);
    int guests[2] = {socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0), socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)};
    for (int guest : guests) (void)!connect(guest, reinterpret_cast<sockaddr*>(&address), size);
    refused.connectTimeOut = 0.1;
    EXPECT_EQ(Ask(refused).state, HttpState::ConnectionTimedOut);
    for (int guest : guests) close(guest);
    close(full);
}

TEST_F(HttpTest, AFragmentedBodyFailsOnlyWhenNextToNothingComes) {
    std::string piece(20'000, 'x');
    Server slow([&piece](int guest, const std::string&) {
        Say(guest, "HTTP/1.1 200 OK\r\n\r\n");
        for (int i = 0; i < 8; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            Say(guest, piece);
        }
        while (Say(guest, "y")) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    });
    HttpRequest request(slow.Url());
    request.timeOut = 0.25;
    Ref<Reader> reader = NewReader();
    reader->RunWhileAlive(reader->Read(request, 4096, true));
    EXPECT_TRUE(StepUntil([&] { return reader->ended; }));
    EXPECT_EQ(reader->response.state, HttpState::TimedOut);
    EXPECT_THAT(reader->body, testing::MatchesRegex("x+y+"));
    EXPECT_EQ(std::ranges::count(reader->body, 'x'), 8 * std::ssize(piece))
        << "all bytes that came are kept, so that the transfer can go on from there";
}

TEST_F(HttpTest, TheTransferWaitsForWhoeverTakesTheFragments) {
    constexpr size_t Fragment = 1 << 20, All = 40 * Fragment;
    std::atomic<size_t> sent = 0;
    Server server([&](int guest, const std::string&) {
        std::string block(1 << 16, 'x');
        Say(guest, "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(All) + "\r\n\r\n");
        for (; sent < All && Say(guest, block); sent += block.size()) {}
    });
    {
        HttpTransfer transfer(HttpRequest(server.Url()), Fragment);
        EXPECT_TRUE(Stage::IsBusy());
        EXPECT_TRUE(StepUntil([] { return !Stage::IsBusy(); })) << "a waiting transfer lets the game's clock run on";
        EXPECT_FALSE(transfer.HasEnded());
        EXPECT_LT(sent, All);
    } // and nobody will take the rest
    EXPECT_TRUE(StepUntil([&] { return server.open == 0; }));
    EXPECT_LT(sent, All);

    sent = 0;
    Ref<Reader> reader = NewReader();
    reader->RunWhileAlive(reader->Read(HttpRequest(server.Url()), Fragment, false));
    EXPECT_TRUE(StepUntil([&] { return reader->ended; }));
    EXPECT_EQ(reader->response.state, HttpState::Finished);
    EXPECT_EQ(reader->bytes, All);
    EXPECT_TRUE(reader->fragments <= All / Fragment);
}

TEST_F(HttpTest, TenConnectionsAServerAndAllAreServed) {
    std::atomic<int> waiting = 0;
    Server server([&](int guest, const std::string&) {
        for (++waiting; waiting < 10;) std::this_thread::yield(); // No request is answered before ten have come.
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        // Without a length, the response ends with its connection, so the next one opens after this one was counted.
        Say(guest, "HTTP/1.1 200 OK\r\n\r\nok");
    });
    std::vector<Ref<Reader>> readers;
    for (int i = 0; i < 25; ++i) {
        readers.push_back(NewReader());
        readers.back()->RunWhileAlive(readers.back()->Ask(HttpRequest(server.Url())));
    }
    EXPECT_TRUE(StepUntil([&] { return std::all_of(readers.begin(), readers.end(), [](auto& r) { return r->ended; }); }));
    EXPECT_EQ(server.mostOpen, 10);
    EXPECT_EQ(server.Requests().size(), 25u);
}

TEST_F(HttpTest, ARequestReachesTheServerThoughNobodyWaitsAnyLonger) {
    Server server([](int guest, const std::string&) { Say(guest, Reply("ok")); });
    Ref<Reader> reader = NewReader();
    reader->RunWhileAlive(reader->Ask(HttpRequest(server.Url(), "{}")));
    reader->GetObject().Destroy();
    EXPECT_TRUE(StepUntil([&] { return server.Requests().size() == 1 && !Stage::IsBusy(); }));
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(HttpTest, ATestPlaysTheServer) {
    auto script = std::make_unique<ScriptedHttp>([](const HttpRequest& request) -> HttpResponse {
        if (request.url == "silent") return {.state = HttpState::Processing};
        if (request.url == "slow") return {.state = HttpState::TimedOut};
        return {.status = 200, .text = "hello " + request.body};
    });
    ScriptedHttp& http = *script;
    Stage::Use<Http>(std::move(script));
    EXPECT_EQ(Ask(HttpRequest("any", "you")).text, "hello you");
    EXPECT_EQ(Ask(HttpRequest("slow")).state, HttpState::TimedOut);
    Ref<Reader> reader = NewReader();
    reader->RunWhileAlive(reader->Read(HttpRequest("any", "there"), 4, true));
    EXPECT_TRUE(StepUntil([&] { return reader->ended; }));
    EXPECT_EQ(reader->body, "hello there");
    EXPECT_EQ(reader->fragments, 3);
    reader = NewReader();
    reader->RunWhileAlive(reader->AskAndAbort(HttpRequest("silent")));
    EXPECT_TRUE(StepUntil([&] { return reader->ended; }));
    EXPECT_EQ(reader->response.state, HttpState::Aborted);
    EXPECT_EQ(http.requests.size(), 4u);
}

} // namespace
