// A true HTTP server on the loopback, whose answers a test writes byte by byte.
#pragma once
#include <arpa/inet.h>
#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace loopback {

// One thread accepts and each connection is served on a thread of its own, so "answer" can run
// several times at once and must guard whatever it shares.
class Server { // each connection carries one exchange; "answer" writes to its socket, which is closed afterwards
  public:
    using Answer = std::function<void(int socket, const std::string& request)>;

    // Who reads the request. An answer that speaks TLS reads it itself, and is given an empty text.
    enum class Reading { ByServer, ByAnswer };

    explicit Server(Answer answer, Reading reading = Reading::ByServer)
        : answer(std::move(answer)), reading(reading), door(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(door, reinterpret_cast<sockaddr*>(&address), size);
        listen(door, 64);
        // The address left the port at 0, so the system chose a free one. It is read back here for
        // Url, before the listener starts.
        getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        listener = std::thread([this] { Listen(); });
    }

    // The order matters: "ending" tells answers that watch it to stop, and the shutdown wakes the
    // waiting accept. Once the listener is joined, "guests" grows no more and can be walked
    // without a lock. An answer that never returns would block here for ever.
    ~Server() {
        ending = true;
        shutdown(door, SHUT_RDWR);
        listener.join();
        for (std::thread& guest : guests) guest.join();
        close(door);
    }

    std::string Url(const std::string& path = "/", const char* host = "127.0.0.1") const {
        return std::string("http://") + host + ":" + std::to_string(port) + path;
    }

    std::vector<std::string> Requests() {
        std::lock_guard lock(mutex);
        return requests;
    }

    std::atomic<bool> ending = false;
    std::atomic<int> open = 0, mostOpen = 0;

  private:
    void Listen() {
        for (int guest; (guest = accept(door, nullptr, nullptr)) >= 0;) guests.emplace_back([this, guest] { Serve(guest); });
    }

    void Serve(int guest) {
        int now = ++open;
        // A failed exchange loads the present maximum into "most" and the loop compares again.
        // With now = 3 and most = 2 it stores 3; if another thread has stored 4 meanwhile, it
        // gives up.
        for (int most = mostOpen; now > most && !mostOpen.compare_exchange_weak(most, now);) {}
        std::string request;
        char bytes[4096];
        if (reading == Reading::ByServer)
            for (ssize_t got; !IsWhole(request) && (got = read(guest, bytes, sizeof bytes)) > 0;) request.append(bytes, size_t(got));
        {
            std::lock_guard lock(mutex);
            // Noted before the answer goes out, so whoever has received an answer finds its
            // request in Requests().
            requests.push_back(request);
        }
        answer(guest, request);
        // Counted down before the socket closes, so a client that sees the end of its connection
        // does not find it still counted as open.
        --open;
        close(guest);
    }

    static bool IsWhole(const std::string& request) {
        size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
        if (end == request.npos) return false;
        return length == request.npos || request.size() >= end + 4 + std::stoul(request.substr(length + 16));
    }

    Answer answer;
    Reading reading;
    int door, port = 0;
    std::thread listener;
    std::vector<std::thread> guests;
    std::mutex mutex;
    std::vector<std::string> requests;
};

// MSG_NOSIGNAL turns a connection closed by the other side into a false result; otherwise the
// signal could end the whole test program. A text sent only in part gives false, too.
inline bool Say(int socket, const std::string& text) {
    return send(socket, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size());
}

// "head" is placed before the line's end, so it can carry further header lines after the status.
inline std::string Reply(const std::string& body, const std::string& head = "200 OK") {
    return "HTTP/1.1 " + head + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n" + body;
}

} // namespace loopback
