// Composing and mounting gems, and making heroes of their pieces.

#include "base.pb.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/army/Army.h"
#include "server/ranks/Casket.h"
#include "server/ranks/GemTrial.h"

namespace server {
namespace {

int looseGems(const Player& player, Gem gem) {
    return countInCasket(player, gem.itemId());
}

Goods gemsAsGoods(Gem gem, int count = 1) {
    return {.items = {{gem.itemId(), count}}};
}

// ---- Composing ----

/// What it costs to compose a batch of one level. It stands beside that level's bonuses.
struct ComposePrice {
    int level = 0;
    GemCost resType{};
    int resCnt = 0;

    static constexpr std::string_view table = GemBuffRow::table;
    static Columns<ComposePrice> columns() {
        return {
            {"level", &ComposePrice::level}, {"resType", &ComposePrice::resType}, {"resCnt", &ComposePrice::resCnt}};
    }
};

// A level without a row gets the default price, whose count is 0.
ComposePrice composePriceAt(int level) {
    const ComposePrice* price = table<ComposePrice>().find(&ComposePrice::level, level);
    return price ? *price : ComposePrice();
}

// The record is a template parameter because two message types, the one for the compose window and
// the one sent after composing, carry the same two price fields.
void setComposePrice(auto& record, int level) {
    record.set_restype(static_cast<int>(composePriceAt(level).resType));
    record.set_rescnt(composePriceAt(level).resCnt);
}

GemResult describeLooseGems(const Player& player, wire::GemOp_OpenComposeUI& view) {
    view.set_composeonetimeneedcnt(gemSetting("ComposeCount"));
    // No level is written into these records, so their order carries it: the first is level 1, and
    // no level may be skipped even when the player has none of its gems.
    for (int level = 1; level <= topGemLevel; ++level) {
        wire::GemOp_GemDetail& gems = *view.add_gemdetail();
        gems.set_atkcnt(looseGems(player, {GemType::Attack, level}));
        gems.set_hpcnt(looseGems(player, {GemType::Health, level}));
        gems.set_rangecnt(looseGems(player, {GemType::Range, level}));
        setComposePrice(gems, level);
    }
    return GemResult::Done;
}

void describeAfterComposing(const Player& player, Gem gem, wire::GemOp_AfterCompose_GemDetail& record) {
    record.set_lv(gem.level);
    record.set_cnt(looseGems(player, gem));
    setComposePrice(record, gem.level);
}

// Turns one batch of equal gems into a single gem of the next level. Every check comes before the
// charge, so a refused order changes nothing.
GemResult composeGems(Session& session, const wire::cGemOp_Compose& order, wire::RseGemOp& answer) {
    const Gem gem{GemType{order.type()}, order.lv()};
    // Type and level come straight from the request, so the gem is tested before its item id or
    // price is used. The count must equal the configured batch; larger multiples are refused too.
    if (!gem.exists() || order.tocomposecnt() != gemSetting("ComposeCount"))
        return GemResult::BadRequest;
    if (gem.level == topGemLevel)
        return GemResult::TopLevel;
    // Tested apart from the charge, so that a lack reported there can be put down to the fee:
    // anything but metal is then answered as credits.
    if (looseGems(session.player(), gem) < order.tocomposecnt())
        return GemResult::TooFewGems;
    const ComposePrice fee = composePriceAt(gem.level);
    // The gems and the fee form one price and are charged together. The fee goes into either metal
    // or credits, depending on the row of the gem's own level, not of the level being made.
    Goods price = gemsAsGoods(gem, order.tocomposecnt());
    (fee.resType == GemCost::Metal ? price.metal : price.credits) = fee.resCnt;
    if (const Lack lack = charge(session, price); lack != Lack::Nothing)
        return lack == Lack::Metal ? GemResult::NoMetal : GemResult::NoCredits;
    // The top level was turned away above, so there is a next level to grant.
    grant(session, gemsAsGoods(gem.next()), Tell::InAnswer);

    wire::GemOp_Compose& result = *answer.mutable_compose();
    result.set_type(order.type());
    // Described after the charge and the grant, so both records hold the new counts. The fee in
    // each is that of composing onwards from its level.
    describeAfterComposing(session.player(), gem, *result.mutable_comp());
    describeAfterComposing(session.player(), gem.next(), *result.mutable_next());
    return GemResult::Done;
}

// ---- Mounting ----

wire::GemOp_UnMountGemDetail poolsOf(const Player& player) {
    // Three parallel lists, one for each type, in which the entry at index 0 belongs to level 1.
    // Zero counts are added as well, since leaving one out would shift all higher levels.
    wire::GemOp_UnMountGemDetail pools;
    for (int level = 1; level <= topGemLevel; ++level) {
        pools.add_atk(looseGems(player, {GemType::Attack, level}));
        pools.add_hp(looseGems(player, {GemType::Health, level}));
        pools.add_range(looseGems(player, {GemType::Range, level}));
    }
    return pools;
}

GemResult describeSockets(const Player& player, wire::GemOp_OpenMountUI& view) {
    *view.mutable_mount() = player.casket().mounted();
    *view.mutable_unmount() = poolsOf(player);
    return GemResult::Done;
}

/// The gem that the socket held is loose again.
GemResult changeSocket(Session& session, const wire::cGemOp_Mount& order, wire::RseGemOp& answer) {
    Player& player = session.player();
    const GemSlot* slot = findGemSlot(order.mounttype());
    // Taking a gem out is treated as wanting level 0, the level that setSocket reads as empty.
    // Mounting and unmounting can then share the rest of the method.
    const Gem wanted{GemType{order.gemtype()}, order.ismount() ? order.gemlv() : 0};
    if (!slot || (order.ismount() && !wanted.exists()))
        return GemResult::BadRequest;
    // Read before the socket is changed, since afterwards the old level could no longer be given
    // back.
    const Gem held{wanted.type, levelMounted(gemsOn(player.casket().mounted(), *slot), wanted.type)};
    // Equal gems mean there is nothing to do: the same level is already in place, or the socket to
    // be emptied holds none.
    if (wanted == held)
        return order.ismount() ? GemResult::MountedAlready : GemResult::SocketEmpty;
    // The one step that can still fail comes first. With a level 5 gem in the socket and level 3
    // wanted, one level 3 gem is taken, one level 5 gem is given back, and the socket is set to 3.
    // Without a loose level 3 gem, all stays as it was.
    if (order.ismount() && charge(session, gemsAsGoods(wanted), Tell::InAnswer) != Lack::Nothing)
        return GemResult::NoSuchGem;
    if (held.exists())
        grant(session, gemsAsGoods(held), Tell::InAnswer);
    setSocket(player, *slot, wanted.type, wanted.level);

    wire::GemOp_Mount& result = *answer.mutable_tomount();
    result.set_ismount(order.ismount());
    result.set_mounttype(slot->number);
    *result.mutable_detail() = gemsOn(player.casket().mounted(), *slot);
    *result.mutable_unmount() = poolsOf(player);
    return GemResult::Done;
}

GemResult carryOutGemOp(Session& session, const wire::RceGemOp& request, wire::RseGemOp& answer) {
    // The operation number is cast unchecked; one that matches no case leaves the switch and
    // becomes BadRequest.
    switch (GemOperation{request.opid()}) {
    case GemOperation::OpenTrial:
        return describeTrials(session, answer);
    case GemOperation::BuyStamina:
        return buyStamina(session, answer);
    case GemOperation::OpenCompose:
        return describeLooseGems(session.player(), *answer.mutable_opencomposeui());
    case GemOperation::Compose:
        return composeGems(session, request.tocompose(), answer);
    case GemOperation::OpenInlay:
        return describeSockets(session.player(), *answer.mutable_openmountui());
    case GemOperation::Mount:
        return changeSocket(session, request.tomount(), answer);
    }
    return GemResult::BadRequest;
}

void answerGemOp(Session& session, const wire::RceGemOp& request) {
    wire::RseGemOp answer;
    answer.set_opid(request.opid());
    // Handlers fill their part of the answer while the result is worked out, and a refusal is sent
    // through the same message with its code.
    answer.set_ret(static_cast<int>(carryOutGemOp(session, request, answer)));
    session.send(answer);
}

void describeOwnersGems(const Load& load, wire::RseLoad& answer) {
    *answer.mutable_mountgemdetail() = load.owner.casket().mounted();
}

// ---- Heroes ----

enum class HeroVerdict { Composed, TooFewPieces, NoHousing, NoSuchHero };

void answerPieceCount(Session& session, const wire::RceGetPieceCount& request) {
    wire::RseGetPieceCount answer;
    // For a number that is no hero the answer still goes out, with both fields unset.
    if (isHero(request.armytype())) {
        answer.set_itemtype(pieceItemOf(request.armytype()));
        answer.set_itemcount(countInCasket(session.player(), answer.itemtype()));
    }
    session.send(answer);
}

HeroVerdict composeHero(Session& session, int hero) {
    // Must come first: the catalogue entry is dereferenced below without a test for null.
    if (!isHero(hero))
        return HeroVerdict::NoSuchHero;
    const Goods price{.items = {{pieceItemOf(hero), gemSetting("HeroPieces")}}};
    const UnitKind& kind = *UnitCatalogue::find(hero);
    // Housing is checked while the pieces are still there, because they could not be charged first
    // and then refused. It is looked at only if the pieces suffice, so a player short of both
    // hears of the pieces.
    if (lackFor(session.player(), price) == Lack::Nothing && freeHousing(session.player(), kind) < kind.storage)
        return HeroVerdict::NoHousing;
    if (charge(session, price, Tell::InAnswer) != Lack::Nothing)
        return HeroVerdict::TooFewPieces;
    grant(session, {.troops = {{hero, 1}}}, Tell::InAnswer);
    return HeroVerdict::Composed;
}

void answerComposeHero(Session& session, const wire::RceComposeHero& request) {
    wire::RseComposeHero answer;
    answer.set_err(static_cast<int>(composeHero(session, request.armytype())));
    session.send(answer);
}

} // namespace

void addGemAnswers(Answers& answers) {
    answers.add(answerGemOp, answerPieceCount, answerComposeHero);
    answers.hook({.load = describeOwnersGems});
}

/// Two pages of loose gems, the aircraft's sockets filled, and pieces enough for the first hero.
void giveVeteranCasket(Player& player) {
    constexpr int slotOfAircraft = 5, looseLevels = 5;
    // Lower levels are more plentiful: the first type gets 9 gems of level 1, then 7, 5, 3 and 1
    // at level 5. The second type gets one more of each.
    for (int extra = 0; const GemType type : gemTypes) {
        for (int level = 1; level <= looseLevels; ++level)
            changeCasket(player, {Gem{type, level}.itemId(), 2 * (looseLevels - level) + 1 + extra});
        // The increment comes after the inner loop has used the value, so the first type is
        // mounted at level 7 and the next at 6.
        setSocket(player, *findGemSlot(slotOfAircraft), type, 7 - extra++);
    }
    changeCasket(player, {Gem{GemType::Attack, topGemLevel}.itemId(), 1});
    // The first hero gets 24 pieces, the second 22, and so on down by two.
    for (int number = 0; number < HERO_TOTLE_NUM; ++number)
        changeCasket(player, {pieceItemOf(firstHero + number), 24 - 2 * number});
}

} // namespace server
