// The membership of the outside platform: who has it, and its packs and general.

#include "features/social/rules/Membership.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/players/GotItems.h"
#include "server/social/Members.h"
#include "social.pb.h"

namespace server {
namespace {

/// He comes as his card.
constexpr int membersGeneral = 29, membersGeneralCard = 41000 + membersGeneral;

// For writing only: the mutable accessors create the social and membership messages if the player
// has none yet. Readers go through the const accessors instead.
Membership& membershipOf(Player& player) {
    return *player.mutable_social()->mutable_membership();
}

// The three switches are on for everybody, member or not. Membership is checked only when
// something is claimed, in handOutToMember.
void sendMembersGifts(Session& session, const wire::RceDrelkMagicOpen&) {
    const Membership& membership = session.player().social().membership();
    wire::RseDrelkMagicOpen answer;
    answer.set_everydaygiftpacketswitch(true);
    answer.set_freshmangiftpacketswitch(true);
    answer.set_exgeneralswitch(true);
    answer.set_exgeneralid(membersGeneral);
    answer.set_goteverydaygiftpacket(membership.is_daily_pack_taken());
    answer.set_gotfreshmangiftpacket(membership.is_newcomer_pack_taken());
    answer.set_gotexgeneral(membership.is_general_taken());
    session.send(answer);
}

// The general is built in code as one card, 41000 + 29 = 41029, while the packs come from the
// reward table. A pack without a row there yields empty goods, not an error.
Goods contentsOf(MemberGift gift) {
    if (gift == MemberGift::General)
        return {.items = {{membersGeneralCard, 1}}};
    Goods goods;
    if (const auto* pack = VelmarRewardData::getRewardDataById(table<VelmarRewardData>(), gift)) {
        for (const auto& [id, count] : pack->contents())
            goods.items.push_back({id, count});
    }
    return goods;
}

// Ties each gift to the getter and setter of its flag, so that handOutToMember needs no case for
// each. A new gift needs a row here, because the lookup is dereferenced without a check.
constexpr struct MemberGiftFlag {
    MemberGift gift;
    bool (Membership::*isTaken)() const;
    void (Membership::*setTaken)(bool);
} memberGiftFlags[] = {
    {MemberGift::DailyPack, &Membership::is_daily_pack_taken, &Membership::set_is_daily_pack_taken},
    {MemberGift::NewcomerPack, &Membership::is_newcomer_pack_taken, &Membership::set_is_newcomer_pack_taken},
    {MemberGift::General, &Membership::is_general_taken, &Membership::set_is_general_taken},
};

// Refuses non-members first and repeated claims second. The flag is set before the goods are
// granted, and given is filled only on success, so a refusal leaves it empty.
MemberGiftResult handOutToMember(Session& session, MemberGift gift, wire::GotItemInfo& given) {
    if (!isMember(session.player()))
        return MemberGiftResult::NoMember;
    Membership& membership = membershipOf(session.player());
    const MemberGiftFlag& flag = *std::ranges::find(memberGiftFlags, gift, &MemberGiftFlag::gift);
    if ((membership.*flag.isTaken)())
        return MemberGiftResult::TakenBefore;
    (membership.*flag.setTaken)(true);
    // Held once, so that what is granted and what the answer lists are the same goods.
    const Goods contents = contentsOf(gift);
    grant(session, contents);
    given = describeItems(contents);
    return MemberGiftResult::Taken;
}

// The pack is fixed by the message type, not by anything in the request. After a refusal the
// answer carries the reason and two empty lists.
template <class Request, class Answer, MemberGift pack>
void answerMembersPack(Session& session, const Request&) {
    wire::GotItemInfo given;
    Answer answer;
    answer.set_ret(static_cast<int>(handOutToMember(session, pack, given)));
    *answer.mutable_itemids() = given.itemid();
    *answer.mutable_itemcnts() = given.itemcnt();
    session.send(answer);
}

// Only the general can be had through this message. The numbers of the packs get NoSuchGift too,
// although they have flags, since each pack has a request of its own.
void answerMembersGeneral(Session& session, const wire::RceGetDrelkSGReward& request) {
    wire::RseGetDrelkSGReward answer;
    const auto gift = static_cast<MemberGift>(request.opid());
    answer.set_opid(request.opid());
    answer.set_ret(static_cast<int>(gift == MemberGift::General
                                        ? handOutToMember(session, gift, *answer.mutable_iteminfo())
                                        : MemberGiftResult::NoSuchGift));
    session.send(answer);
}

// Only the daily flag is cleared. The newcomer pack and the general stay taken, so each is given
// once.
void renewDailyPack(Server&, Player& player) {
    if (isMember(player))
        membershipOf(player).clear_is_daily_pack_taken();
}

} // namespace

void addMembershipAnswers(Answers& answers) {
    using namespace wire;
    answers.add(
        sendMembersGifts, answerMembersGeneral,
        answerMembersPack<RceGetDrelkSGEverydayGiftPacket, RseGetDrelkSGEverydayGiftPacket, MemberGift::DailyPack>,
        answerMembersPack<RceGetDrelkSGFreshmanGiftPacket, RseGetDrelkSGFreshmanGiftPacket, MemberGift::NewcomerPack>);
    answers.hook(
        {.login = [](Session& session) { pushMembership(session, session.player()); }, .newDay = renewDailyPack});
}

// Any level above 0 would satisfy isMember; the badge shows this one.
void giveVeteranMembership(Player& player) {
    membershipOf(player).set_level(4);
}

} // namespace server
