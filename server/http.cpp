#include "server/http.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <sys/epoll.h>
#include <sys/resource.h>
#include <sys/sendfile.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <memory>
#include <system_error>

namespace server {

namespace {

constexpr size_t LongestHead = 1 << 16, LongestBody = 1 << 24;

int Checked(int result, const char* what) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), what);
    return result;
}

bool SameWord(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return std::tolower(x) == std::tolower(y); });
}

std::string_view Trimmed(std::string_view text) {
    size_t from = text.find_first_not_of(" \t"), to = text.find_last_not_of(" \t");
    return from == text.npos ? "" : text.substr(from, to - from + 1);
}

bool ToNumber(std::string_view text, long& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

const char* Reason(int status) {
    switch (status) {
        case 200: return "OK";
        case 206: return "Partial Content";
        case 400: return "Bad Request";
        case 404: return "Not Found";
        case 405: return "Method Not Allowed";
        case 411: return "Length Required";
        case 413: return "Content Too Large";
        case 416: return "Range Not Satisfiable";
        default: return "Internal Server Error";
    }
}

struct File { // open, and what of it is still to be sent
    File() = default;

    explicit File(const std::string& path) : handle(open(path.c_str(), O_RDONLY | O_CLOEXEC)) {
        struct stat about;
        if (handle < 0 || fstat(handle, &about) || !S_ISREG(about.st_mode)) return;
        size = left = about.st_size;
        isOpen = true;
    }

    File(File&& other) noexcept { *this = std::move(other); }

    File& operator=(File&& other) noexcept {
        std::swap(handle, other.handle);
        at = other.at;
        left = other.left;
        size = other.size;
        isOpen = other.isOpen;
        return *this;
    }

    ~File() {
        if (handle >= 0) close(handle);
    }

    // "bytes=5-", "bytes=5-9" or "bytes=-5". False: it lies outside the file. Any other form asks for the whole of it.
    bool Narrow(std::string_view range) {
        size_t dash = range.find('-');
        if (!range.starts_with("bytes=") || dash == range.npos || range.find(',') != range.npos) return true;
        std::string_view first = range.substr(6, dash - 6), last = range.substr(dash + 1);
        long from = 0, to = size - 1;
        if (first.empty()) {
            if (!ToNumber(last, from)) return true;
            from = std::max(0l, size - from);
        } else if (!ToNumber(first, from) || (!last.empty() && !ToNumber(last, to))) return true;
        bool isInside = from < size && from <= to;
        at = from;
        left = isInside ? std::min<long>(to + 1, size) - from : 0;
        return isInside;
    }

    int handle = -1;
    off_t at = 0, left = 0, size = 0;
    bool isOpen = false;
};

bool ParseHead(std::string_view head, Request& request) {
    std::string_view line = head.substr(0, head.find("\r\n"));
    size_t first = line.find(' '), last = line.rfind(' ');
    if (first == last) return false;
    std::string_view path = line.substr(first + 1, last - first - 1);
    request.method = line.substr(0, first);
    request.path = path.substr(0, path.find('?'));
    while (line.end() != head.end()) {
        head.remove_prefix(line.size() + 2);
        line = head.substr(0, head.find("\r\n"));
        size_t colon = line.find(':');
        if (colon == line.npos) return false;
        request.headers.emplace_back(line.substr(0, colon), Trimmed(line.substr(colon + 1)));
    }
    return true;
}

} // namespace

std::string_view Request::Header(std::string_view name) const {
    for (const auto& [header, value] : headers)
        if (SameWord(header, name)) return value;
    return "";
}

struct HttpServer::Connection {
    explicit Connection(int socket) : socket(socket) {}

    ~Connection() { close(socket); }

    bool Go(const Handler& handler) { // as far as it goes without waiting; false: it has ended
        for (;;) {
            if (!Send()) return !isBroken;
            if (isLast) return false;
            Request request;
            if (int refused = Read(request)) {
                Answer({.status = refused}, request);
                isLast = true;
            } else if (!request.method.empty()) Answer(handler(request), request);
            else if (out.empty() && !Receive()) return !isBroken;
        }
    }

  private:
    bool Send() { // false: the socket takes no more for now, or is broken
        while (!out.empty() || file.left) {
            ssize_t sent =
                !out.empty() ? send(socket, out.data(), out.size(), MSG_NOSIGNAL) : sendfile(socket, file.handle, &file.at, file.left);
            if (sent <= 0) {
                isBroken = sent == 0 || errno != EAGAIN;
                return false;
            }
            if (!out.empty()) out.erase(0, sent);
            else file.left -= sent;
        }
        file = {};
        return true;
    }

    bool Receive() {
        char part[1 << 16];
        ssize_t got = recv(socket, part, sizeof part, 0);
        isBroken = got == 0 || (got < 0 && errno != EAGAIN);
        if (got > 0) in.append(part, got);
        return got > 0;
    }

    int Read(Request& request) { // the next one if it is whole; not 0: the status it is refused with
        size_t end = in.find("\r\n\r\n");
        if (end == in.npos) return in.size() > LongestHead ? 413 : 0;
        Request read;
        long length = 0;
        if (!ParseHead(std::string_view(in).substr(0, end), read)) return 400;
        if (!read.Header("Transfer-Encoding").empty()) return 411;
        if (std::string_view given = read.Header("Content-Length"); !given.empty() && !ToNumber(given, length)) return 400;
        if (size_t(length) > LongestBody) return 413;
        if (in.size() < end + 4 + length) {
            if (SameWord(read.Header("Expect"), "100-continue") && !std::exchange(isInvited, true)) out = "HTTP/1.1 100 Continue\r\n\r\n";
            return 0;
        }
        read.body = in.substr(end + 4, length);
        in.erase(0, end + 4 + length);
        isInvited = false;
        request = std::move(read);
        return 0;
    }

    void Answer(Response response, const Request& request) {
        isLast = response.raw || SameWord(request.Header("Connection"), "close");
        if (response.raw) return void(out = std::move(*response.raw));
        std::string more = response.file.empty() ? "" : Open(response, request);
        if (response.status >= 400 && response.body.empty()) response.body = Reason(response.status);
        out = "HTTP/1.1 " + std::to_string(response.status) + " " + Reason(response.status) + "\r\nContent-Type: " + response.type +
              "\r\nContent-Length: " + std::to_string(response.body.size() + file.left) + "\r\n" + more + "\r\n";
        if (request.method == "HEAD") file.left = 0;
        else out += response.body;
    }

    std::string Open(Response& response, const Request& request) { // the headers that a file adds
        file = File(response.file);
        std::string size = std::to_string(file.size);
        if (!file.isOpen) {
            response.status = 404;
            return "";
        }
        if (!file.Narrow(request.Header("Range"))) {
            response.status = 416;
            return "Content-Range: bytes */" + size + "\r\n";
        }
        if (file.left == file.size) return "Accept-Ranges: bytes\r\n";
        response.status = 206;
        return "Content-Range: bytes " + std::to_string(file.at) + "-" + std::to_string(file.at + file.left - 1) + "/" + size + "\r\n";
    }

    int socket;
    std::string in, out;
    File file;
    bool isLast = false, isBroken = false, isInvited = false;
};

HttpServer::HttpServer(int port, Handler handler) : handler(std::move(handler)) {
    rlimit files;
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max; // a connection and its file take two
    setrlimit(RLIMIT_NOFILE, &files);

    listener = Checked(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0), "socket");
    int yes = 1;
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    Checked(bind(listener, reinterpret_cast<sockaddr*>(&address), sizeof address), "bind");
    Checked(listen(listener, SOMAXCONN), "listen");
    socklen_t size = sizeof address;
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    this->port = ntohs(address.sin_port);

    events = Checked(epoll_create1(EPOLL_CLOEXEC), "epoll");
    epoll_event event{.events = EPOLLIN, .data = {.ptr = nullptr}};
    epoll_ctl(events, EPOLL_CTL_ADD, listener, &event);
}

HttpServer::~HttpServer() {
    close(listener);
    close(events);
}

void HttpServer::Run() {
    epoll_event ready[64];
    for (;;) {
        int count = epoll_wait(events, ready, std::size(ready), -1);
        for (int i = 0; i < count; ++i) {
            auto* connection = static_cast<Connection*>(ready[i].data.ptr);
            if (!connection) Accept();
            else if (!connection->Go(handler)) delete connection;
        }
    }
}

void HttpServer::Accept() {
    int socket = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket < 0) return;
    int yes = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
    // Told once when there is something new to read or room to write: a connection always goes as far as it can.
    epoll_event event{.events = EPOLLIN | EPOLLOUT | EPOLLRDHUP | EPOLLET, .data = {.ptr = new Connection(socket)}};
    epoll_ctl(events, EPOLL_CTL_ADD, socket, &event);
}

} // namespace server
