/*
 * Runs the HTTP client against a real HttpServer in the same process, and checks how both treat
 * large bodies, failures, timeouts and malformed requests. The server's handler only notes each
 * request and its reply, so a transfer stays open until the test calls answer() or hangs up.
 * Results reach the test through the shared handler keep, in the order in which they arrive.
 * Network::settle() lets pending traffic run, while time passes only through Clock::advance(), so
 * a test has to do both in the right order. The last test puts BulkLoader on top of the same
 * server.
 */
#include "platform/network/BulkLoader.h"
#include "platform/network/Network.h"
#include "platform/network/Url.h"
#include "server/http/HttpServer.h"

#include <gmock/gmock.h>
#include <list>
#include <span>

using namespace platform;
using server::HttpServer;
using testing::ElementsAre;

namespace {

/// A server that answers only when the test does.
struct HttpTest : testing::Test, Tracked {
    std::vector<HttpServer::Request> requests;
    std::map<std::string, HttpServer::Reply> replies;
    std::vector<Http::Result> results;
    const Http::Handler keep = [this](const Http::Result& result) { results.push_back(result); };
    // Declared last, since its handler fills the members above: it is destroyed before them. A
    // second request for the same path replaces the reply kept for the first.
    HttpServer web{Listener::anyFreePort, [this](const HttpServer::Request& request, HttpServer::Reply reply) {
                       requests.push_back(request);
                       replies.insert_or_assign(request.path, reply);
                   }};

    // The first settling lets the request arrive, without which at() would throw. The second
    // carries the answer back to the client, so that results can be checked right after the call.
    void answer(const std::string& path, const HttpServer::Answer& answer) {
        Network::settle();
        replies.at(path).send(answer);
        Network::settle();
    }
};

TEST_F(HttpTest, CarriesQueryFormAndBytes) {
    // Zeros, a byte that is no UTF-8 and the blank line that ends a header: the body must be
    // measured by its length and not by its content.
    const std::string bytes = std::string(2'000'000, '\0') + "\xff\r\n\r\n";
    const std::string picture(1'000'000, 'p');
    std::vector<Http::Progress> progress;
    Http::send({.url = Url::withQuery(web.address() + "a%20b.php", Url::query({{"uid", 7}})),
                .method = Http::Method::Post,
                .body = Url::query({{"name", "R&D = 坦克+"}, {"image", picture}}),
                .onProgress = [&](Http::Progress now) { progress.push_back(now); }},
               this, keep);
    answer("/a b.php", {.body = bytes});

    EXPECT_EQ(requests.at(0).method, "POST");
    // The fields of the query and of the form arrive in one object, and the number 7 has become a
    // string.
    EXPECT_TRUE(requests[0].fields == Json({{"uid", "7"}, {"name", "R&D = 坦克+"}, {"image", picture}}));
    EXPECT_TRUE(results.at(0).isOk() && results[0].body == bytes);
    EXPECT_GT(progress.size(), 1);
    EXPECT_EQ(progress.back(), Http::Progress(std::ssize(bytes), std::ssize(bytes)));
}

TEST_F(HttpTest, TellsARefusalFromAFailure) {
    Http::get(web.address() + "missing", this, keep);
    answer("/missing", {.status = 404, .body = "no"});
    // A status of 404 is still an answer, so there is no failure and the body is handed on.
    EXPECT_THAT(results.at(0), testing::FieldsAre(Http::Failure::None, 404, "no"));

    Http::post(web.address() + "buy", "item=1", this, keep);
    Network::settle();
    replies.at("/buy").hangUp();
    // The temporary server is gone at the end of this statement, so its address leads to a port on
    // which it no longer listens.
    const std::string deserted = HttpServer(Listener::anyFreePort, {}).address();
    // Addresses with the file scheme, paths that climb out of the folder and missing files must
    // fail in the same way as a broken connection.
    for (const std::string& url : {deserted, {"file:///etc/passwd"}, {"../../../../../etc/passwd"}, {"no-such.xml"}})
        Http::get(url, this, keep);
    Network::settle();

    EXPECT_EQ(requests.size(), 2) << "nothing is sent twice";
    ASSERT_EQ(results.size(), 6);
    // Skips the 404. The other five are the hang-up and the four addresses.
    for (const auto& result : std::span(results).subspan(1))
        EXPECT_EQ(result.failure, Http::Failure::InputOutput);
}

TEST_F(HttpTest, TimesOutByTheClockAndOnlyOnce) {
    Http::send({.url = web.address() + "slow", .timeout = 15s}, this, keep);
    // One millisecond short of the 15 seconds, nothing may have been reported.
    Clock::advance(14'999ms);
    EXPECT_TRUE(results.empty());
    Clock::advance(1ms);
    // The answer comes after the timeout has been reported and must not lead to a second result.
    answer("/slow", {.body = "too late"});
    EXPECT_THAT(results, ElementsAre(testing::FieldsAre(Http::Failure::TimedOut, 0, "")));
}

TEST_F(HttpTest, AnOwnerThatIsGoneHearsNothingButItsPostArrives) {
    Http::get(web.address() + "picture", this, keep);
    Http::post(web.address() + "log", "", this, keep);
    // Nothing has settled yet. The server sees one request afterwards: the picture is no longer
    // fetched, but the post is still delivered, and neither calls the handler.
    endLifetime();
    answer("/log", {});
    EXPECT_EQ(requests.size(), 1);
    EXPECT_TRUE(results.empty());
}

TEST_F(HttpTest, HundredsOfRequestsSettleWithoutTheClock) {
    // This server replies from within its handler, so settling alone has to finish everything.
    const HttpServer echo(Listener::anyFreePort,
                          [](const auto& request, auto reply) { reply.send({.body = request.field("n")}); });
    int matched = 0;
    // Each handler compares the body with its own number, so answers that were swapped between
    // requests would lower the count.
    for (int number = 0; number < 300; ++number)
        Http::get(echo.address() + "?n=" + std::to_string(number), this,
                  [&, number](const Http::Result& result) { matched += result.body == std::to_string(number); });
    Network::settle();
    EXPECT_EQ(matched, 300);
}

TEST_F(HttpTest, AnAddressWithoutASchemeIsAnInstalledFile) {
    // The query is not part of the file's name and has to be dropped before the file is opened.
    Http::get("CMakeLists.txt?version=2", this, keep);
    // Even a local file is delivered later, never from within the call, so callers may finish
    // their own setup first.
    EXPECT_TRUE(results.empty());
    Network::settle();
    EXPECT_THAT(results.at(0).body, testing::HasSubstr("project("));
}

TEST_F(HttpTest, TheServerReadsARequestByteByByteAndRefusesNonsense) {
    // 200 separators make 201 empty fields: few bytes, but more fields than the server accepts, be
    // it in the query or in the form.
    const std::string manyFields(200, '&');
    // An empty verdict means that the request reached the handler, which leaves it unanswered
    // here. Header names count in either case of letters. A length of 1048577 is one byte above 1
    // MiB.
    const std::pair<std::string, std::string> cases[] = {
        {"POST /x HTTP/1.1\r\nHost: localhost\r\nSec-Fetch-Site: same-origin\r\ncontent-LENGTH: 2\r\n\r\nhi", ""},
        {"POST /x HTTP/1.1\r\nContent-Length: -1\r\n\r\n", "HTTP/1.1 400"},
        {"POST /x HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n", "HTTP/1.1 400"},
        {"GET / HTTP/1.1\r\nno colon\r\n\r\n", "HTTP/1.1 400"},
        {"\r\n\r\n", "HTTP/1.1 400"},
        {"POST /x HTTP/1.1\r\nContent-Length: 1048577\r\n\r\n", "HTTP/1.1 400"},
        {"GET /?" + manyFields + " HTTP/1.1\r\n\r\n", "HTTP/1.1 400"},
        {"GET / HTTP/1.1\r\nHost: 127.0.0.1.evil.example:80\r\n\r\n", "HTTP/1.1 400"},
        {"POST / HTTP/1.1\r\nHost: 127.0.0.1:80\r\nOrigin: http://evil.example\r\n\r\n", "HTTP/1.1 400"},
        {"GET / HTTP/1.1\r\nHost: 127.0.0.1:80\r\nSec-Fetch-Site: cross-site\r\n\r\n", "HTTP/1.1 400"},
        {"POST /x HTTP/1.1\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 200\r\n\r\n" +
             manyFields,
         "HTTP/1.1 400"},
    };
    for (const auto& [request, verdict] : cases) {
        Socket client;
        client.connect("127.0.0.1", web.port());
        // Settling after each byte makes the server parse every possible beginning of the request,
        // so it must not decide before a line is complete.
        for (const char byte : request) {
            client.send({&byte, 1});
            Network::settle();
        }
        EXPECT_EQ(client.take(12), verdict) << request;
    }
    // Of all the cases only the first got through to the handler.
    EXPECT_THAT(requests, ElementsAre(testing::Field(&HttpServer::Request::body, "hi")));
}

TEST_F(HttpTest, WhoeverConnectsAndSaysNothingKeepsNobodyOut) {
    std::list<Socket> idle(300);
    for (Socket& client : idle)
        client.connect("127.0.0.1", web.port());
    const auto stillThere = [&] { return std::ranges::count_if(idle, &Socket::isConnected); };
    Network::settle();
    // Of 300 silent connections the server keeps 100.
    EXPECT_EQ(stillThere(), 100);

    Http::get(web.address() + "base", this, keep);
    answer("/base", {.body = "here"});
    EXPECT_EQ(results.at(0).body, "here");
    Clock::advance(29s);
    // The request for the base needed a place of its own, and one silent client had to give it up.
    EXPECT_EQ(stillThere(), 99);
    Clock::advance(1s);
    // Silent connections end after 30 seconds, and not at 29.
    EXPECT_EQ(stillThere(), 0);
}

TEST_F(HttpTest, TheBulkLoaderFetchesAgainOnlyWhatFailed) {
    BulkLoader loader;
    std::vector<std::string> heard;
    Http::Progress progress;
    loader.addEventListener(BulkLoader::progress, [&](ValueEvent<Http::Progress>& event) { progress = event.value; });
    loader.addEventListener(BulkLoader::entryFailed,
                            [&](ValueEvent<std::string>& event) { heard.push_back(event.value); });
    loader.addEventListener(BulkLoader::complete, [&] { heard.push_back("complete"); });
    loader.add("config", web.address() + "config.xml", Http::Caches::Bypass);
    loader.add("pack", web.address() + "en.json");

    loader.start();
    answer("/config.xml", {.body = "<a/>"});
    answer("/en.json", {.status = 503, .body = "busy"});
    EXPECT_EQ(loader.content("pack"), nullptr);
    // The second start asks for the pack alone, as the config is already there. That makes three
    // requests in all.
    loader.start();
    answer("/en.json", {.body = "{}"});

    EXPECT_THAT(heard, ElementsAre("pack", "complete"));
    EXPECT_THAT(loader.content("config"), testing::Pointee(std::string("<a/>")));
    // Four bytes of "<a/>" and two of "{}". The failed body does not count.
    EXPECT_EQ(progress, Http::Progress(6, 6));
    EXPECT_EQ(requests.size(), 3);
    // Only the config was added with Bypass, so only its request asks caches to stand aside.
    EXPECT_EQ(std::ranges::count(requests, "no-cache", [](auto& each) { return each.header("cache-control"); }), 1);

    loader.reload("pack");
    Network::settle();
    // Clearing while the reload is under way must silence it: the answer that follows adds nothing
    // to what was heard.
    loader.clear();
    answer("/en.json", {});
    EXPECT_EQ(heard.size(), 2);
}

} // namespace
