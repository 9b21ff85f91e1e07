// Measures how much of a large download is in memory at once.
#include "engine/device/process_memory.h"
#include "engine/net/http.h"
#include "tools/bench/bench.h"
#include <arpa/inet.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace engine;

// Downloads 500 MB from a server thread in the same process and reports the peak of memory. Serve
// sends the body in blocks, Downloader takes it in fragments of 524,288 bytes and only counts
// them, and the bench steps the stage until the download has ended.
constexpr size_t Size = 500'000'000, Fragment = 512 << 10;

// Answers one client.
static void Serve(int listener) {
    int client = accept(listener, nullptr, nullptr);
    char request[4096];
    (void)!read(client, request, sizeof request);
    std::string block = "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(Size) + "\r\n\r\n";
    // Without MSG_NOSIGNAL, a client that hangs up would end the process by SIGPIPE.
    send(client, block.data(), block.size(), MSG_NOSIGNAL);
    block.assign(50'000, 'x');
    for (size_t sent = 0; sent < Size && send(client, block.data(), block.size(), MSG_NOSIGNAL) > 0;) sent += block.size();
    close(client);
}

namespace {

struct Downloader : Host {
    size_t received = 0;
    bool ended = false;

    // An empty fragment ends the loop, and only then is ended set, on which the bench waits.
    Async<> Download(std::string url) {
        HttpTransfer transfer(HttpRequest(url), Fragment);
        while (size_t size = (co_await transfer.Fragment()).size()) received += size;
        ended = true;
    }
};

} // namespace

static const Bench transfer("transfer", [] {
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    // The port is left at 0, so the system picks a free one, which getsockname reads back below.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t length = sizeof address;
    bind(listener, reinterpret_cast<sockaddr*>(&address), length);
    // Listening starts before the thread does, so the client can connect even if accept has not
    // been reached.
    listen(listener, 1);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &length);
    std::thread server(Serve, listener);

    Stage stage;
    Http::Instance();
    PeakMemory memory;
    Downloader downloader;
    downloader.RunWhileAlive(downloader.Download("http://127.0.0.1:" + std::to_string(ntohs(address.sin_port))));
    while (!downloader.ended) stage.Step(0);
    server.join();
    close(listener);
    // A download of any other length gives -1 instead of a figure.
    ReportFigure("transfer.held.mb", downloader.received == Size ? memory.Megabytes() : -1, "MB");
});
