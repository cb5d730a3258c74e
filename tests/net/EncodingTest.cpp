/*
 * Checks the message codec, the registry of message ids and the stream cipher against fixed bytes
 * and numbers. The codec tests turn hex text into bodies and compare them with encoded messages,
 * or decode them and compare the debug text. The registry tests walk over the ids that PkgMap
 * lists, so a message added there is examined without a new case here.
 */
#include "net/Encoding.h"

#include "net/ProtocolMgr.h"
#include "net/Rc4.h"
#include "session.pb.h"
#include "social.pb.h"
#include "support/Messages.h"

#include <gmock/gmock.h>

TEST(Decoding, StopsAtTheFirstFailureAndKeepsWhatCameBefore) {
    const wire::RseRes res;
    const wire::RseAuthState verdict;
    const wire::RseRecord record;
    const wire::GotItemInfo items;
    const wire::RseAddFriend added;
    const std::string endOfData = "End of data inside a value.";
    // The long varint in 85 80 80 80 10 is 2^32 + 5, of which a 32-bit field keeps 5. In 0a 02 02
    // 80 the packed run is two bytes long, so the second number may not borrow its missing byte
    // from the field behind the run. A record that fails inside is left out whole: the friend
    // without a name is not shown, while the reason before it stays.
    const struct {
        const wire::Message& prototype;
        std::string body, fields, failure;
    } cases[] = {
        {res, "", "", ""},
        {res, "10 02 08 01", "metal: 1 oil: 2", ""},
        {res, "08 ff ff ff ff ff ff ff ff ff 01", "metal: -1", ""},
        {res, "08 85 80 80 80 10", "metal: 5", ""},
        {res, "0d 07", "metal: 7", ""}, // read by the declared type, whatever the tag says
        {res, "78 81 01 79 00 00 00 00 00 00 00 00 7a 01 00 7d 00 00 00 00 00 00 10 02", "oil: 2", ""},
        {res, "08 01 08 01 10 02", "metal: 1", "Bad data format: RseRes.metal cannot be set twice."},
        {res, "08 01 7b 10 02", "metal: 1", "Invalid wire type: 3"},
        {res, "08 01 10 80", "metal: 1", endOfData},
        {res, "08 01 7a ff ff ff ff ff ff ff ff ff 01 10 02", "metal: 1", endOfData},
        {verdict, "08 02 18 05", "pass: true leftMin: 5", "Bad data format: RseAuthState.type must be set."},
        {record, "12 02 61 ff", R"(value2: "a\357\277\275")", ""},
        {items, "08 01 0a 02 02 03 08 04", "itemid: 1 itemid: 2 itemid: 3 itemid: 4", ""},
        {items, "0a 02 02 80 08 04", "itemid: 2", endOfData},
        {added, "18 09 0a 03 0a 01 37 10 00", "reason: 9", "Bad data format: GameFriend.name must be set."},
        {added, "10 00 0a 09 0a 01 37 1a 00 78 01 20 03", R"(friend { id: "7" name: "" level: 3 } agree: false)", ""},
    };
    for (const auto& [prototype, body, fields, failure] : cases) {
        const std::unique_ptr<wire::Message> message(prototype.New());
        // The failure text is absent on success, which value_or maps to the empty column. The
        // message is compared either way, since a failure must keep the fields read before it.
        EXPECT_EQ(decodeMessage(fromHex(body), *message).value_or(""), failure) << body;
        EXPECT_EQ(message->ShortDebugString(), fields) << body;
    }
}

TEST(Encoding, WritesRequiredFieldsWithTheirDefaultsAndNeverPacks) {
    // The friend takes six bytes: empty id, empty name and level 0. Then 10 01 writes agree, whose
    // default is true.
    EXPECT_EQ(encodeMessage(wire::RseAddFriend()), fromHex("0a 06 0a 00 1a 00 20 00 10 01"));
    EXPECT_EQ(encodeMessage(make<wire::RseDownLoadFileNew>("context {}")), fromHex("12 04 0a 00 12 00"));
    EXPECT_EQ(encodeMessage(make<wire::GotItemInfo>("itemid: [1, 2, 3]")), fromHex("08 01 08 02 08 03"));
}

TEST(Registry, HoldsTheTwoRunsOfIdsWithTheirGaps) {
    constexpr int firstOfServer = 512, firstRequest = 1024;
    PkgMap registry = ProtocolMgr().GetPkgMap();
    std::vector<int> gaps;
    // Needs ascending ids. At 1024 the count starts afresh, so the stretch between the two runs is
    // no gap; were 1024 itself absent, that whole stretch would be listed.
    for (int next = firstOfServer; const int id : registry.ids()) {
        const bool isRequest = registry.GetPkgByType(id)->GetDescriptor()->name().starts_with("Rce");
        EXPECT_EQ(isRequest, id >= firstRequest) << id;
        for (next = id == firstRequest ? id : next; next < id; ++next)
            gaps.push_back(next);
        next = id + 1;
    }
    EXPECT_THAT(gaps, testing::ElementsAre(556, 1031));
    EXPECT_EQ(registry.GetPkgType(wire::RseDummy()), FrameStream::cipherSwitchId);
    EXPECT_EQ(registry.GetPkgType(wire::MiscLock()), 0);
    EXPECT_FALSE(registry.GetPkg(*wire::MiscLock::descriptor()));
    EXPECT_EQ(registry.GetPkg(*wire::RceHeartbeat::descriptor()), registry.GetPkgByType(1037));
    EXPECT_FALSE(registry.SetPkgHandler(*wire::MiscLock::descriptor(), [](const wire::Message&) {}));
    EXPECT_FALSE(registry.AddPkg(1037, wire::MiscLock::default_instance()));
}

/// Decoding goes as deep as the records nest, so a record that held itself would let a body choose the depth.
TEST(Registry, NoRecordHoldsItself) {
    // Allows only the given number of levels below a type: at 0, one more record field fails. The
    // limit also ends the recursion if a type holds itself.
    const std::function<bool(const wire::MessageClass&, int)> endsWithin = [&](const auto& type, int levels) {
        for (int f = 0; f < type.field_count(); ++f) {
            const wire::MessageClass* record = type.field(f)->message_type();
            if (record && (levels == 0 || !endsWithin(*record, levels - 1)))
                return false;
        }
        return true;
    };
    const PkgMap registry = ProtocolMgr().GetPkgMap();
    for (const int id : registry.ids())
        EXPECT_TRUE(endsWithin(*registry.GetPkgByType(id)->GetDescriptor(), 10)) << id;
}

TEST(Rc4, GivesThePublishedStreamAcrossCalls) {
    Rc4 cipher("Key");
    // The split after five letters shows that the key stream carries on: a cipher that began anew
    // with each call would get the last four bytes wrong.
    std::string first = "Plain", second = "text";
    cipher.apply(first);
    cipher.apply(second);
    EXPECT_EQ(first + second, fromHex("bb f3 16 e8 d9 40 af 0a d3"));
}
