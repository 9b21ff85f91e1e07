// The server as its clients meet it: a program on a port.
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "tests/temp_folder.h"
#include <arpa/inet.h>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <random>
#include <signal.h>
#include <sstream>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

using engine::Json;

namespace {

namespace fs = std::filesystem;

// Each test starts the real program on a folder of its own and talks to it over plain sockets,
// with one connection for each call of Ask. The folder belongs to the fixture and not to the
// process, so Kill followed by Start shows what the server had written to disk.
class LocalServer : public testing::Test {
  protected:
    LocalServer() {
        for (const char* part : {"content/gd", "content/resources/android", "answers"}) fs::create_directories(folder / part);
        fs::copy(DEMO_TABLES, folder / "content/gd");
        Start();
    }

    // Runs before the members are destroyed, so the server has ended before its folder's owner
    // goes.
    ~LocalServer() override { Kill(); }

    // Starts the program and waits for its first line of output, which ends with the port after a
    // colon. The arguments are the same after a restart, but the port may differ, so it is read
    // each time.
    void Start(bool helpsTours = true) {
        int out[2];
        ASSERT_EQ(pipe(out), 0);
        pid = fork();
        if (!pid) {
            // The kernel ends the server when the test dies, so a crashed test leaves no process
            // behind.
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            dup2(out[1], 1);
            (void)!std::freopen((folder / "errors").c_str(), "a", stderr);
            std::string state = folder / "state", content = folder / "content", answers = folder / "answers", log = folder / "log";
            // Without tours the nullptr ends the list of arguments early, and "on" is not passed.
            execl(LOCAL_SERVER, "local_server", "--state", state.c_str(), "--content", content.c_str(), "--answers", answers.c_str(),
                  "--log", log.c_str(), helpsTours ? "--tours" : nullptr, "on", nullptr);
            // Reached only if execl fails. _exit leaves out the exit handlers that the child
            // copied from the test program.
            _exit(1);
        }
        // The parent has to close its own writing end. Otherwise the read below would wait forever
        // if the server ended without a word.
        close(out[1]);
        // The buffer begins as zeros and the read leaves out its last byte, so the text stays
        // terminated for strrchr.
        char line[64] = "";
        ASSERT_GT(read(out[0], line, sizeof line - 1), 0);
        close(out[0]);
        port = std::atoi(strrchr(line, ':') + 1);
    }

    // SIGKILL gives the server no chance to save on its way out. Waiting for it means that the
    // next Start does not meet the old process.
    void Kill() {
        kill(pid, SIGKILL);
        waitpid(pid, nullptr, 0);
    }

    int Connect() {
        int socket = ::socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        // If the server stays silent, read fails after 30 seconds and the test goes on to a failed
        // comparison instead of hanging.
        timeval patience{.tv_sec = 30};
        setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        EXPECT_EQ(connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        return socket;
    }

    // Reads until the other side closes, so a request needs "Connection: close" or a fault that
    // ends the connection. Otherwise it waits for the timeout.
    static std::string ReadAll(int socket) {
        std::string all;
        char part[1 << 16];
        for (ssize_t got; (got = read(socket, part, sizeof part)) > 0;) all.append(part, got);
        close(socket);
        return all;
    }

    std::string Ask(const std::string& text) {
        int socket = Connect();
        EXPECT_EQ(write(socket, text.data(), text.size()), ssize_t(text.size()));
        return ReadAll(socket);
    }

    // Each extra header must bring its own \r\n, because only the blank line at the end is added
    // here.
    std::string Get(const std::string& path, const std::string& headers = "", const char* method = "GET") {
        return Ask(std::string(method) + " " + path + " HTTP/1.1\r\nConnection: close\r\n" + headers + "\r\n");
    }

    // Needs an answer with a complete head. Tests that expect a cut connection compare the result
    // of PostRaw instead.
    static std::string Body(const std::string& answer) { return answer.substr(answer.find("\r\n\r\n") + 4); }

    std::string PostRaw(const std::string& path, const std::string& body) {
        return Ask("POST " + path + " HTTP/1.1\r\nConnection: close\r\nGame-Clock: 1700000000500\r\nContent-Length: " +
                   std::to_string(body.size()) + "\r\n\r\n" + body);
    }

    Json Post(const std::string& path, Json packet) { return Json::Parse(Body(PostRaw(path, packet.Print()))); }

    // Only this method advances the counter. Tests that build a packet by hand choose its "n"
    // themselves and may have to set requests to match.
    Json Packet(int id) {
        Json packet = Json::Object({{"uid", uid}, {"token", token}, {"n", std::to_string(++requests)}});
        return Post("/pt/" + std::to_string(id) + "/", packet);
    }

    // The order matters: the first answer holds the uid and secret that packet 180 confirms, and
    // only the login after it yields the token for later packets.
    void SignIn() {
        Json sign = Post("/at/20/", Json::Object({{"pid", "P1"}, {"nick", "Dawn"}}))["d"]["sign"];
        ASSERT_EQ(Post("/pt/180/", Json::Object({{"uid", sign["uid"]}, {"secret", sign["secret"]}}))["e"].Int(), 0);
        Json login = Post("/at/10/", Json::Object({{"pid", "P1"}}));
        uid = login["d"]["login"]["uid"].Text();
        token = login["c"]["tkn"]["new"].Text();
    }

    std::string Read(const fs::path& file) const { return engine::ReadFile(folder / file).value_or(""); }

    // Must stay above folder, which is initialised from it; members are initialised in the order
    // of their declaration.
    TempFolder temp;
    fs::path folder = temp.folder;
    std::string uid, token;
    int requests = 0;
    int port = 0;
    pid_t pid = 0;
};

TEST_F(LocalServer, FilesArriveByteForByte) {
    std::string bytes;
    // The default seed gives the same bytes in each run. The comparisons below use EXPECT_TRUE, so
    // a failure does not print three million of them.
    std::minstd_rand random;
    for (int i = 0; i < 3'000'000; ++i) bytes += char(random());
    std::ofstream(folder / "content/resources/android/a.ab") << bytes;
    std::string path = "/cdn/resources/17/android/a.ab";

    EXPECT_TRUE(Body(Get(path)) == bytes);
    EXPECT_TRUE(Body(Get(path, "Range: bytes=1234567-\r\n")) == bytes.substr(1234567));
    // Both ends of a range are included, so 5-9 means five bytes.
    EXPECT_TRUE(Body(Get(path, "Range: bytes=5-9\r\n")) == bytes.substr(5, 5));
    EXPECT_TRUE(Body(Get(path, "Range: bytes=-5\r\n")) == bytes.substr(bytes.size() - 5));
    EXPECT_TRUE(Body(Get(path, "Range: bytes=-\r\n")) == bytes) << "a range without numbers is ignored";
    std::string head = Get(path, "", "HEAD");
    EXPECT_TRUE(head.find("Content-Length: 3000000\r\n") != head.npos);
    EXPECT_TRUE(head.ends_with("\r\n\r\n"));
    // The last byte has the number 2999999, so this range begins just past the end.
    EXPECT_TRUE(Get(path, "Range: bytes=3000000-\r\n").starts_with("HTTP/1.1 416 "));
    EXPECT_TRUE(Get("/cdn/gd/17/none").starts_with("HTTP/1.1 404 "));
    EXPECT_TRUE(Get("/cdn/gd/17/../../../log").starts_with("HTTP/1.1 404 "));
}

TEST_F(LocalServer, AnswersForThePublishersSites) {
    EXPECT_TRUE(Get("/help/web/sarvi/policy").starts_with("HTTP/1.1 200 "));
    Json ticket = Json::Parse(Body(PostRaw("/tickets/dev/ver1/ticket/url", "appNum=1&hostPid=P7&Pid=P7")));
    EXPECT_TRUE(ticket["result"].Bool());
    EXPECT_TRUE(ticket["url"].Text().ends_with("/invitation?hostPid=P7"));
}

TEST_F(LocalServer, AThousandAtOnceAreAllAnswered) {
    std::ofstream(folder / "content/gd/table.bytes") << std::string(100'000, 'x');
    std::vector<int> sockets;
    // All connections are opened before the first request is written, and all requests are written
    // before the first answer is read, so the server has to hold a thousand at once.
    for (int i = 0; i < 1000; ++i) sockets.push_back(Connect());
    std::string ask = "GET /cdn/gd/1/table.bytes HTTP/1.1\r\nConnection: close\r\n\r\n";
    for (int socket : sockets) ASSERT_EQ(write(socket, ask.data(), ask.size()), ssize_t(ask.size()));
    int whole = 0;
    for (int socket : sockets) whole += Body(ReadAll(socket)).size() == 100'000;
    EXPECT_EQ(whole, 1000);
}

TEST_F(LocalServer, RequestsMayComeInPiecesOrTogether) {
    // Two requests go over one connection, a byte at a time. Only Content-Length tells where the
    // first body ends, as the second request follows without a gap.
    int socket = Connect();
    for (char c : std::string(
             "POST /pt/5/ HTTP/1.1\r\nContent-Length: 2\r\n\r\n{}POST /pt/6/ HTTP/1.1\r\nContent-Length: 2\r\nConnection: close\r\n\r\n{}"))
        ASSERT_EQ(write(socket, &c, 1), 1);
    std::string both = ReadAll(socket);
    EXPECT_TRUE(both.find(R"("a":5)") < both.find(R"("a":6)")) << both;
    // Needed beside the check above, which would also pass if the second answer were absent, since
    // npos is the largest value.
    EXPECT_TRUE(both.find(R"("a":6)") != both.npos) << both;
    for (const char* bad : {"GET / HTTP/1.1\r\nnothing\r\n\r\n", "POST / HTTP/1.1\r\nContent-Length: -1\r\n\r\n"})
        EXPECT_TRUE(Ask(bad).starts_with("HTTP/1.1 400 ")) << bad;
}

TEST_F(LocalServer, AnAccountSurvivesAKill) {
    EXPECT_EQ(Post("/at/30/", Json::Object({{"pid", "P1"}}))["e"].Int(), 111);
    SignIn();
    Kill();
    Start();
    EXPECT_EQ(Post("/at/30/", Json::Object({{"pid", "P1"}}))["d"]["chk"]["nick"].Text(), "Dawn");
    Json top = Packet(100);
    // The answer carries the number of its request.
    EXPECT_EQ(top["n"].Int(), requests);
    EXPECT_EQ(top["ts"].Int(), 1700000000) << "the server takes the clock of whoever asks";
    EXPECT_EQ(top["c"]["uinfo"]["nick"].Text(), "Dawn");
}

TEST_F(LocalServer, OnlyTheOwnerOfATokenPlays) {
    SignIn();
    EXPECT_EQ(Packet(100)["e"].Int(), 0);
    token = "";
    EXPECT_EQ(Packet(100)["e"].Int(), 110);
    // The token is still empty, yet the code changes, so the uid is looked up before the token is
    // compared.
    uid = "1";
    EXPECT_EQ(Packet(100)["e"].Int(), 103);
    EXPECT_EQ(Post("/at/20/", Json::Object({{"pid", "P2"}, {"nick", "Dawn"}}))["e"].Int(), 112);
}

TEST_F(LocalServer, WebPagesAreTurnedAway) {
    // The same path is asked for three times, so only the headers decide. A browser adds Origin
    // when a page of another site sends a request across.
    EXPECT_TRUE(Get("/cdn/gd/1/table_list.cn", "Host: localhost:80\r\n").starts_with("HTTP/1.1 200 "));
    EXPECT_TRUE(Get("/cdn/gd/1/table_list.cn", "Host: example.com\r\n").starts_with("HTTP/1.1 403 "));
    EXPECT_TRUE(Get("/cdn/gd/1/table_list.cn", "Origin: http://example.com\r\n").starts_with("HTTP/1.1 403 "));
}

TEST_F(LocalServer, NoLinkLeadsOutOfTheCdnFolder) {
    std::ofstream(folder / "private") << "private";
    std::ofstream(folder / "content/gd/public") << "public";
    fs::create_symlink(folder / "private", folder / "content/gd/file");
    fs::create_directory_symlink(folder, folder / "content/gd/up");
    // A relative target is resolved from the link's own folder, so this link stays inside and is
    // followed.
    fs::create_symlink("public", folder / "content/gd/inner");
    EXPECT_TRUE(Get("/cdn/gd/1/file").starts_with("HTTP/1.1 404 "));
    EXPECT_TRUE(Get("/cdn/gd/1/up/private").starts_with("HTTP/1.1 404 "));
    EXPECT_EQ(Body(Get("/cdn/gd/1/inner")), "public");
}

TEST_F(LocalServer, ItsLogHoldsNoToken) {
    SignIn();
    Packet(100);
    // Shows that the request was logged at all; without it, the missing token would prove nothing.
    EXPECT_NE(Read("log").find("/pt/100/"), std::string::npos);
    EXPECT_EQ(Read("log").find(token), std::string::npos);
}

TEST_F(LocalServer, ADamagedPlayerFileIsNamedAndReadFromItsBackup) {
    SignIn();
    Kill();
    std::string file = "state/" + uid + ".json";
    // Twenty bytes are not a whole JSON document. The file is cut while no server runs, so the
    // next start is the first to read it.
    fs::resize_file(folder / file, 20);
    // This file is in the same folder but belongs to no player, and must not be reported.
    std::ofstream(folder / "state/notes.json") << "{}";
    Start();
    EXPECT_NE(Read("errors").find(file + " is missing or damaged"), std::string::npos);
    EXPECT_EQ(Read("errors").find("notes"), std::string::npos);
    EXPECT_EQ(Post("/at/30/", Json::Object({{"pid", "P1"}}))["d"]["chk"]["nick"].Text(), "Dawn");
}

TEST_F(LocalServer, ALostAnswerIsNotCarriedOutTwice) {
    SignIn();
    long gold = Packet(100)["c"]["uinfo"]["gold"].Int();
    Json gift = Json::Object({{"uid", uid}, {"token", token}, {"n", 5}, {"wanted", R"({"gold": 5})"}});
    // The gift is carried out and only its answer is dropped. The restart below shows that the
    // record of it is kept on disk.
    PostRaw("/tour/fail", R"({"packet": 9999, "drop": true})");
    EXPECT_EQ(PostRaw("/pt/9999/", gift.Print()), "");
    Kill();
    Start();
    EXPECT_TRUE(Post("/pt/100/", gift)["d"]["main"]) << "another packet with the same members";
    // The next Packet then carries number 6, so the repetition with number 5 arrives after a newer
    // request.
    requests = 5;
    Packet(800);
    Json repeated = Post("/pt/9999/", gift);
    EXPECT_EQ(repeated["c"]["uinfo"]["gold"].Int(), gold + 5) << "the repetition gets the lost answer";
    EXPECT_EQ(repeated["n"].Int(), 6) << "with a lower number, the client would give the next request one that was used before";
    // The number alone makes this a new request, as the other members are unchanged.
    gift.Set("n", 7);
    EXPECT_EQ(Post("/pt/9999/", gift)["c"]["uinfo"]["gold"].Int(), gold + 10) << "another request";
}

TEST_F(LocalServer, ARepeatedRequestTellsAgainOfACompletedAchievement) {
    SignIn();
    // The number is fixed, so the second Post sends exactly the same request.
    Json request = Json::Object({{"uid", uid}, {"token", token}, {"n", 1}, {"who", "10000005"}});
    std::string news = Post("/pt/801/", request)["c"]["alarm"]["achiv"].Print();
    EXPECT_NE(news, "");
    EXPECT_EQ(Post("/pt/801/", request)["c"]["alarm"]["achiv"].Print(), news);
}

TEST_F(LocalServer, AnOrderedFaultHitsOneRequest) {
    SignIn();
    PostRaw("/tour/fail", R"({"packet": 100, "code": 117})");
    // The fault waits for its packet: 109 passes, the first 100 is hit and the second is not.
    EXPECT_EQ(Packet(109)["e"].Int(), 0);
    EXPECT_EQ(Packet(100)["e"].Int(), 117);
    EXPECT_EQ(Packet(100)["e"].Int(), 0);

    std::ofstream(folder / "content/gd/long") << std::string(1000, 'x');
    PostRaw("/tour/fail", R"({"file": "long", "cut": 300})");
    EXPECT_EQ(Body(Get("/cdn/gd/1/long")).size(), 300u);
    EXPECT_EQ(Body(Get("/cdn/gd/1/long")).size(), 1000u);
}

TEST_F(LocalServer, ARefusalOfAnyPacketSparesOneThatWasCarriedOut) {
    SignIn();
    // Neither fault names a packet. The first drops the answer to the gift; the second must pass
    // over the gift's repetition, which was already carried out, and hit packet 100.
    PostRaw("/tour/fail", R"({"drop": true})");
    PostRaw("/tour/fail", R"({"code": 117})");
    Json gift = Json::Object({{"uid", uid}, {"token", token}, {"n", 5}, {"wanted", R"({"gold": 5})"}});
    EXPECT_EQ(PostRaw("/pt/9999/", gift.Print()), "");
    EXPECT_EQ(Post("/pt/9999/", gift)["e"].Int(), 0);
    EXPECT_EQ(Packet(100)["e"].Int(), 117) << "the refusal waits for another packet";
}

TEST_F(LocalServer, GivesNoGoodsAndNoFaultsUnlessStartedForATour) {
    constexpr int Top = 100, TourGive = 9999;
    SignIn();
    EXPECT_EQ(Packet(TourGive)["e"].Int(), 0);
    Kill();
    // The state folder is the same, so the account and token still hold and only the missing
    // option makes the difference.
    Start(false);
    EXPECT_NE(Packet(TourGive)["e"].Int(), 0);
    PostRaw("/tour/fail", R"({"packet": 100, "code": 117})");
    EXPECT_EQ(Packet(Top)["e"].Int(), 0);
}

TEST_F(LocalServer, AChangeThatCannotBeSavedIsTakenBack) {
    SignIn();
    long gold = Packet(100)["c"]["uinfo"]["gold"].Int();
    fs::path file = folder / "state" / (uid + ".json");
    fs::remove(file);
    // A folder that is not empty now has the file's name, and no file can be put in its place.
    fs::create_directories(file / "in the way");
    Json gift = Json::Object({{"uid", uid}, {"token", token}, {"wanted", R"({"gold": 5})"}});
    constexpr int ServerError = 99; // for which the game asks its player to try again
    EXPECT_EQ(Post("/pt/9999/", gift)["e"].Int(), ServerError);
    fs::remove_all(file);
    // The old amount shows that the gold was also taken back in the running server, not just
    // missing on disk.
    EXPECT_EQ(Packet(100)["c"]["uinfo"]["gold"].Int(), gold);
}

TEST_F(LocalServer, AnswersCanBeReplaced) {
    // The server is already running and nobody has signed in, so the file is found at the time of
    // the request and needs no account.
    std::ofstream(folder / "answers/100.json") << R"({"e":117})";
    std::ofstream(folder / "answers/101.http") << "HTTP/1.1 503 Busy\r\n\r\n";
    EXPECT_EQ(Packet(100)["e"].Int(), 117);
    EXPECT_EQ(PostRaw("/pt/101/", "{}"), "HTTP/1.1 503 Busy\r\n\r\n");
    // Creates an empty file; the temporary stream closes it before the request is sent.
    std::ofstream(folder / "answers/109.http");
    EXPECT_EQ(PostRaw("/pt/109/", "{}"), "") << "an empty answer file cuts the connection";
    std::ifstream log(folder / "log");
    std::string line;
    std::getline(log, line);
    EXPECT_EQ(Json::Parse(line)["path"].Text(), "/pt/100/");
    EXPECT_EQ(Json::Parse(line)["headers"]["Game-Clock"].Text(), "1700000000500");
    // The body is logged as text inside the line's JSON, so it has to be parsed a second time.
    EXPECT_EQ(Json::Parse(Json::Parse(line)["body"].Text())["token"].Text(), "***");
}

} // namespace
