// HTTPS against a TLS server on the loopback: which certificates are accepted, and that a redirect cannot leave TLS.
#include "engine/core/host.h"
#include "engine/net/http.h"
#include "tests/engine/loopback_server.h"
#include <chrono>
#include <csignal>
#include <curl/curl.h>
#include <dlfcn.h>
#include <gmock/gmock.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>

using namespace engine;
using namespace loopback;

namespace {

// The certificate that the client trusts in place of the system's, in PEM form. Set it only while no request is under way.
std::string trustedCertificate;

} // namespace

// The game has no setting for its trusted certificates, so the test steps in where the engine creates a transfer.
extern "C" CURL* curl_easy_init() {
    static auto create = reinterpret_cast<CURL* (*)()>(dlsym(RTLD_NEXT, "curl_easy_init"));
    CURL* transfer = create();
    curl_blob certificate{trustedCertificate.data(), trustedCertificate.size(), CURL_BLOB_COPY};
    if (!trustedCertificate.empty()) curl_easy_setopt(transfer, CURLOPT_CAINFO_BLOB, &certificate);
    return transfer;
}

namespace {

template <class T> using Owned = std::unique_ptr<T, void (*)(T*)>;

// A self-signed certificate for "localhost", and the server's half of a TLS exchange.
class TlsIdentity {
  public:
    TlsIdentity() {
        constexpr long ValidSeconds = 3600;
        X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -ValidSeconds);
        X509_gmtime_adj(X509_getm_notAfter(certificate.get()), ValidSeconds);
        X509_NAME* name = X509_get_subject_name(certificate.get());
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
        X509_set_issuer_name(certificate.get(), name);
        X509_set_pubkey(certificate.get(), key.get());
        X509_sign(certificate.get(), key.get(), EVP_sha256());
        SSL_CTX_use_certificate(context.get(), certificate.get());
        SSL_CTX_use_PrivateKey(context.get(), key.get());
    }

    std::string Pem() const {
        Owned<BIO> memory(BIO_new(BIO_s_mem()), BIO_free_all);
        PEM_write_bio_X509(memory.get(), certificate.get());
        char* text = nullptr;
        long length = BIO_get_mem_data(memory.get(), &text);
        return {text, size_t(length)};
    }

    // Shakes hands on the socket, reads a request and sends the reply.
    void Serve(int socket, const std::string& reply) const {
        Owned<SSL> connection(SSL_new(context.get()), SSL_free);
        SSL_set_fd(connection.get(), socket);
        char request[4096];
        if (SSL_accept(connection.get()) <= 0 || SSL_read(connection.get(), request, sizeof request) <= 0) return;
        SSL_write(connection.get(), reply.data(), int(reply.size()));
        SSL_shutdown(connection.get());
    }

  private:
    Owned<EVP_PKEY> key{EVP_EC_gen("P-256"), EVP_PKEY_free};
    Owned<X509> certificate{X509_new(), X509_free};
    Owned<SSL_CTX> context{SSL_CTX_new(TLS_server_method()), SSL_CTX_free};
};

struct HttpsTest : testing::Test {
    // The TLS library writes without MSG_NOSIGNAL, and a client that refuses the certificate hangs up.
    HttpsTest() { std::signal(SIGPIPE, SIG_IGN); }

    ~HttpsTest() override { trustedCertificate.clear(); }

    Server ServerThatReplies(std::string reply) {
        return Server([this, reply](int guest, const std::string&) { identity.Serve(guest, reply); }, Server::Reading::ByAnswer);
    }

    static std::string UrlOf(const Server& server, const char* host = "localhost") { return server.Url("/", host).replace(0, 4, "https"); }

    HttpResponse Get(const std::string& url) {
        Async<HttpResponse> exchange = Http::Send(HttpRequest(url));
        for (exchange.Begin(); !exchange.Ended(); std::this_thread::sleep_for(std::chrono::milliseconds(1))) stage.Step(0);
        return exchange.await_resume();
    }

    Stage stage;
    TlsIdentity identity;
};

TEST_F(HttpsTest, OnlyATrustedCertificateForTheHostIsAccepted) {
    Server server = ServerThatReplies(Reply("secure"));
    EXPECT_EQ(Get(UrlOf(server)).state, HttpState::Error) << "nobody vouches for the certificate";
    trustedCertificate = identity.Pem();
    EXPECT_EQ(Get(UrlOf(server)).text, "secure");
    EXPECT_EQ(Get(UrlOf(server, "127.0.0.1")).state, HttpState::Error) << "the certificate names another host";
}

TEST_F(HttpsTest, ARedirectIsFollowedOnlyToHttps) {
    trustedCertificate = identity.Pem();
    Server secure = ServerThatReplies(Reply("secure"));
    Server plain([](int guest, const std::string&) { Say(guest, Reply("plain")); });
    auto followRedirect = [this](const std::string& target) {
        Server first = ServerThatReplies(Reply("", "302 Found\r\nLocation: " + target));
        return Get(UrlOf(first));
    };
    EXPECT_EQ(followRedirect(UrlOf(secure)).text, "secure");

    std::string plainAddress = plain.Url().substr(std::string_view("http").size());
    for (std::string target : {plain.Url(), "ftp" + plainAddress, "gopher" + plainAddress, std::string("file:///dev/null")})
        EXPECT_EQ(followRedirect(target).state, HttpState::Error) << target;
    EXPECT_THAT(plain.Requests(), testing::Each("")) << "nothing is sent in the clear";
}

} // namespace
