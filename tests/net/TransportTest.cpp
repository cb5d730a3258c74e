// The transport against a bare socket, byte for byte.

#include "net/Transport.h"
#include "base.pb.h"
#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "game/session/PlayerOnLine.h"
#include "net/ProtocolMgr.h"
#include "platform/device/Device.h"
#include "platform/foundation/Log.h"
#include "platform/network/Listener.h"
#include "platform/time/Clock.h"
#include "session.pb.h"
#include "support/Messages.h"

#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

using namespace platform;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

namespace {

const std::string userId = "10000000001";
// A frame starts with two bytes of length, which do not count themselves, then two bytes of id and
// four more, then the body. Here 00 0c is 12: six bytes of header and six of body, which say pass
// true, type 0 and leftMin 0.
const std::string accepted = "00 0c 02 03 00 00 00 01 08 01 10 00 18 00";
const std::string cipherOn = "00 0d 02 7d 00 00 00 01 08 01 12 03 73 69 64"; // session id "sid"

std::string metal(const std::string& amount) {
    // The length is fixed at 8, so amount must be one byte in hex that is a whole varint, up to
    // 7f. The blank at the end lets frames be joined.
    return "00 08 02 11 00 00 00 02 08 " + amount + " ";
}

class TransportTest : public testing::Test {
protected:
    TransportTest() {
        GLOBAL::_ip = "127.0.0.1";
        // The door is a member and so already open here; its port must be set before Connect
        // below.
        GLOBAL::_port = door.port();
        BASE::_loginID = userId;
        BASE::_secret = "1234567890123";
        Transport::Init(ProtocolMgr().GetPkgMap(), PlayerOnLine::getInstance());
        Transport::SetOnActive([this](const std::string& status) { statuses.push_back(status); });
        Transport::RegisterHandlers(
            +[](const wire::RseAuthState& verdict) { Transport::OnAuthPass(verdict.pass()); },
            +[](const wire::RseDummy& cipher) { Transport::setInitEncryptData(cipher.enable(), cipher.some()); });
        Transport::RegisterHandler<wire::RseRes>([this](const wire::RseRes& grant) {
            metals.push_back(grant.metal());
            afterMetal();
        });
        Transport::Connect(GLOBAL::_ip);
        Clock::advance(0s);
    }

    void serverSends(const std::string& hex) {
        lines.back()->send(fromHex(hex));
        // Lets the client read and handle the bytes before the call returns, without letting any
        // time pass.
        Clock::advance(0s);
    }

    std::string clientWrote() {
        Clock::advance(0s);
        // Takes the bytes away, so each call gives only what was written since the last one, and
        // only on the newest line.
        return lines.back()->take();
    }

    /// Time passes while the network stands still, so that an attempt to connect hangs.
    static void hangFor(Duration time) {
        const Duration end = Clock::now() + time;
        while (Clock::now() < end)
            Clock::jumpTo(std::min(Clock::nextDue(), end));
    }

    void failAtTheFirstMetal() {
        afterMetal = [this] {
            // The amount is recorded before this throws, so a failing handler still leaves its
            // mark in metals.
            if (metals.size() == 1)
                throw std::runtime_error("no room");
        };
    }

    void logIn() {
        serverSends(accepted);
        clientWrote();
        statuses.clear();
    }

    std::vector<std::unique_ptr<Socket>> lines;
    Listener door{Listener::anyFreePort, [this](std::unique_ptr<Socket> line) { lines.push_back(std::move(line)); }};
    std::vector<std::string> statuses;
    std::vector<int> metals;
    std::function<void()> afterMetal = [] {};
};

} // namespace

TEST_F(TransportTest, WritesTheseExactBytes) {
    EXPECT_FALSE(Transport::Send(wire::RceHeartbeat())) << "before the verdict";
    // The greeting is plain text, then a length of 00 24, which is 36, for the login line: 1 + 11
    // + 13 + 8 characters and three commas. It has no id, unlike the frames that follow.
    EXPECT_EQ(clientWrote(), "tgw_17_forward\r\nHost: 127.0.0.1:" + std::to_string(door.port()) + "\r\n\r\n" +
                                 fromHex("00 24") + "a,10000000001,1234567890123,20151230");

    // The verdict, under the key "10000000001sid", comes in one piece with the switch.
    serverSends(cipherOn + " 00 0a 02 03 00 00 00 02 c0 5a 7b f3");
    // The switch has to take effect before the next frame of the same piece is decoded, or the
    // verdict would be read as garbage.
    EXPECT_THAT(statuses, ElementsAre(userId));

    Transport::Send(wire::RceHeartbeat());
    EXPECT_EQ(clientWrote(), fromHex("00 06 04 0d 00 00 00 00"));

    // 08 02, twice, under the key "sid10000000001".
    const auto stance = make<wire::RceRecord>("value1: 2");
    Transport::Send(stance);
    Transport::Send(stance);
    // Equal bodies come out different because the key stream runs on from one frame to the next.
    // The headers stay readable.
    EXPECT_EQ(clientWrote(), fromHex("00 08 04 44 00 00 00 00 e0 fe 00 08 04 44 00 00 00 00 0a ed"));

    // An empty body leaves enable at false, which turns the cipher off.
    serverSends("00 06 02 7d 00 00 00 03");
    Transport::Send(stance);
    EXPECT_EQ(clientWrote(), fromHex("00 08 04 44 00 00 00 00 08 02")) << "the cipher is off again";
}

TEST_F(TransportTest, RefusesABodyThatFitsNoFrameWithoutLosingStep) {
    logIn();
    serverSends(cipherOn);
    static std::string warning;
    watchWarnings([](const std::string& text) { warning = text; });
    wire::RceRecord record;
    // The tag takes one byte and the length three, which makes a body of 65530. With the six
    // header bytes the count is 65536, while two bytes hold at most 65535. One letter less gives
    // ff ff.
    record.set_value2(std::string(65526, 'x')); // with its tag and length, one byte too many

    EXPECT_FALSE(Transport::Send(record));
    EXPECT_THAT(warning, testing::HasSubstr("RceRecord"));
    Transport::Send(make<wire::RceRecord>("value1: 2"));
    // These are the bytes that a first message gets, so the refused body used up none of the key
    // stream.
    EXPECT_EQ(clientWrote(), fromHex("00 08 04 44 00 00 00 00 e0 fe"));

    record.mutable_value2()->pop_back();
    EXPECT_TRUE(Transport::Send(record));
    EXPECT_THAT(clientWrote(), testing::StartsWith(fromHex("ff ff 04 44")));
}

TEST_F(TransportTest, HandsOverBrokenAndEmptyBodiesAndSkipsUnknownIds) {
    // The first body sets metal twice, yet is handed over with the 5 read before the failure. Then
    // comes id 556, which nobody knows, and its length alone leads on to the next frame. The last
    // body is empty and gives the default 0.
    serverSends("00 0a 02 11 00 00 00 01 08 05 08 06 00 07 02 2c 00 00 00 09 ff 00 06 02 11 00 00 00 00");
    EXPECT_THAT(metals, ElementsAre(5, 0));
}

TEST_F(TransportTest, WarnsOfAMessageThatItDoesNotKnowAndOfNoOther) {
    std::vector<std::string> warnings;
    watchWarnings([&](const std::string& text) { warnings.push_back(text); });
    serverSends("00 06 02 22 00 00 00 01"); // `RseGiftOpt`, which nobody takes
    EXPECT_THAT(warnings, IsEmpty());
    serverSends("00 06 02 2c 00 00 00 02");
    EXPECT_THAT(warnings, ElementsAre(EndsWith("556")));
    // The watcher refers to the local vector and has to go before it does.
    watchWarnings({});
}

TEST_F(TransportTest, DropsABaseThatBreaksOff) {
    int bases = 0;
    Transport::RegisterHandler<wire::RseLoad>([&](const wire::RseLoad&) { ++bases; });
    FrameStream server(FrameStream::End::Server);
    Frame frame = ProtocolMgr().GetPkgMap().frameOf(make<wire::RseLoad>("baseid: '0' name: 'Monty'"));
    const std::string whole = server.pack(frame).value();
    // The whole frame was packed before this. Packing again gives a length that fits the shorter
    // body, so the frame is sound and only the message inside breaks off. Unlike RseRes, such a
    // RseLoad never reaches its handler.
    frame.body.pop_back();
    lines.back()->send(server.pack(frame).value());
    Clock::advance(0s);
    EXPECT_EQ(bases, 0);
    lines.back()->send(whole);
    Clock::advance(0s);
    EXPECT_EQ(bases, 1);
}

TEST_F(TransportTest, GoesOnBehindAHandlerThatFails) {
    failAtTheFirstMetal();
    EXPECT_NONFATAL_FAILURE(serverSends(metal("01") + metal("02")), "no room");
    EXPECT_THAT(metals, ElementsAre(1, 2));
}

TEST_F(TransportTest, ReadsTheServersLastWordsBehindAHandlerThatFails) {
    failAtTheFirstMetal();
    lines.back()->send(fromHex(metal("01") + metal("02")));
    lines.back()->close();
    // The bytes and the close arrive in the same turn, so both frames must be handled before the
    // loss is reported.
    EXPECT_NONFATAL_FAILURE(Clock::advance(0s), "no room");
    EXPECT_THAT(metals, ElementsAre(1, 2));
    EXPECT_THAT(statuses, ElementsAre("-1"));
}

TEST_F(TransportTest, ReadsNothingMoreFromALineThatAHandlerHasLeft) {
    logIn();
    afterMetal = [] { Transport::reConnect(); };
    // The second frame and the three bytes of a third belong to the line that was left. If those
    // three stayed in the buffer, they would be taken for the start of the new line's first frame.
    serverSends(metal("01") + metal("02") + "00 08 02");
    afterMetal = [] {};
    serverSends(metal("03"));
    EXPECT_THAT(metals, ElementsAre(1, 3));
}

TEST_F(TransportTest, StartsOverAtAHeaderThatNoFrameCanHave) {
    // A length of 5 is less than the six header bytes that it must cover, so the place of the next
    // frame is unknown and the line is given up.
    serverSends(metal("01") + "00 05 02 11 00 00 00 02 " + metal("02"));
    Clock::advance(1s);
    EXPECT_THAT(metals, ElementsAre(1));
    EXPECT_THAT(statuses, ElementsAre("-3"));
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_FALSE(lines[0]->isConnected());
    serverSends(accepted);
    EXPECT_TRUE(Transport::isLive());
}

TEST_F(TransportTest, WaitsTwentySecondsForAConnectionAndTriesAgainWithoutAWord) {
    const auto connectAndHangFor = [this](Duration time) {
        lines.back()->close();
        // Lets whatever the closed line set off run its course, so that only the new attempt is
        // timed.
        Clock::advance(1min);
        statuses.clear();
        Transport::Connect(GLOBAL::_ip);
        hangFor(time);
        EXPECT_THAT(clientWrote(), EndsWith("20151230"));
    };
    connectAndHangFor(19999ms);
    EXPECT_EQ(lines.size(), 2u) << "it came just in time";

    // At 20 seconds the client gives up and dials again. When the network moves on, both attempts
    // reach the door: the third line stays empty and the fourth carries the login.
    connectAndHangFor(20s);
    ASSERT_EQ(lines.size(), 4u);
    EXPECT_THAT(lines[2]->received(), IsEmpty()) << "the attempt that was given up";
    EXPECT_THAT(statuses, IsEmpty());
}

TEST_F(TransportTest, WaitsAMinuteForTheConnectionOfAReconnect) {
    logIn();
    Transport::reConnect();
    hangFor(59999ms);
    EXPECT_THAT(statuses, IsEmpty());
    hangFor(1ms);
    EXPECT_THAT(statuses, ElementsAre("-2"));
}

TEST_F(TransportTest, WaitsTenSecondsForAVerdictAndFiveAfterAReconnect) {
    Clock::advance(9999ms);
    EXPECT_THAT(statuses, IsEmpty());
    Clock::advance(1ms);
    EXPECT_THAT(statuses, ElementsAre("-3"));
    ASSERT_EQ(lines.size(), 2u);

    logIn();
    Clock::advance(1min);
    Transport::reConnect();
    Clock::advance(4999ms);
    EXPECT_THAT(statuses, IsEmpty());
    Clock::advance(1ms);
    EXPECT_THAT(statuses, ElementsAre("-3"));
}

TEST_F(TransportTest, TakesOneVerdictForEachReconnect) {
    // An empty verdict leaves pass at false, hence the -4. The acceptance right behind it changes
    // nothing, for a verdict has already been taken.
    serverSends("00 06 02 03 00 00 00 01");
    serverSends(accepted);
    EXPECT_THAT(statuses, ElementsAre("-4"));

    Transport::reConnect();
    Clock::advance(1s);
    serverSends(accepted);
    lines.back()->close();
    Clock::advance(1min);
    EXPECT_THAT(statuses, ElementsAre("-4", userId, "-1"));
    EXPECT_FALSE(Transport::isLive());
}

TEST_F(TransportTest, ReconnectsUnderTheOwnIdWithTheSharedSecrets) {
    Device::setLaunchParameters({{"reconnectSecret", "1111111111111"}, {"reconnectSecretByHand", "2222222222222"}});
    logIn();

    Transport::reConnect(Transport::Reconnect::ByHand);
    EXPECT_THAT(clientWrote(), EndsWith("a,10000000001,2222222222222,20151230"));
    // No verdict came within five seconds, so the client reconnects by itself, now with the secret
    // that is not for attempts by hand.
    Clock::advance(5s);
    EXPECT_THAT(clientWrote(), EndsWith("a,10000000001,1111111111111,20151230"));
}

TEST_F(TransportTest, ReconnectsWithTheOwnSecretWhereNoneIsShared) {
    logIn();
    Transport::reConnect();
    EXPECT_THAT(clientWrote(), EndsWith("a,10000000001,1234567890123,20151230"));
}

TEST_F(TransportTest, KeepsAtMostOneAttemptPending) {
    logIn();
    Transport::reConnect();
    Transport::reConnect();
    Clock::advance(0s);
    EXPECT_EQ(lines.size(), 2u);

    Transport::reConnect();
    // Cancels the attempt just asked for, which two minutes without a new line confirm.
    Transport::CloseSocket();
    Clock::advance(2min);
    EXPECT_EQ(lines.size(), 2u);
}

TEST_F(TransportTest, OnlyClosesWhenAskedToConnectWhileInUse) {
    logIn();
    Transport::Connect(GLOBAL::_ip);
    Clock::advance(1min);
    EXPECT_EQ(lines.size(), 1u);
    EXPECT_FALSE(lines[0]->isConnected());
    EXPECT_FALSE(Transport::Send(wire::RceHeartbeat()));
}

TEST_F(TransportTest, SpacesRefusedAttemptsEverFurtherUpToHalfAMinute) {
    logIn();
    Transport::CloseSocket();
    lines[0]->close();
    // The listener lives only to the end of this statement, which leaves a port where nobody
    // listens and connections are refused.
    GLOBAL::_port = Listener(Listener::anyFreePort, [](auto) {}).port();
    Transport::reConnect();
    Transport::CloseSocket();

    std::vector<double> refusals;
    Transport::SetOnActive([&](const std::string& status) {
        EXPECT_EQ(status, "-2");
        refusals.push_back(toSeconds(Clock::now()));
        Transport::reConnect();
    });
    Transport::Connect(GLOBAL::_ip);
    Clock::advance(3min);

    // Nine refusals have eight pauses between them, at most 1 + 2 + 4 + 8 + 16 + 30 + 30 + 30 =
    // 121 seconds, which fit into the three minutes.
    ASSERT_GE(refusals.size(), 9u);
    double longest = 1;
    // Each pause may lie between three quarters of the longest and the longest itself, with 0.05
    // seconds to spare. The fourth has a longest of 8, so it takes 6 to 8 seconds.
    for (std::size_t i = 1; i < refusals.size(); ++i, longest = std::min(2 * longest, 30.0))
        EXPECT_NEAR(refusals[i] - refusals[i - 1], longest * 0.875, longest * 0.125 + 0.05) << i;
}
