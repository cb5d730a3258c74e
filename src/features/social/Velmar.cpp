/*
 * Holds what the server has said about the membership: the levels of players, the discount and the
 * gifts on offer. The `rse` methods take in the messages, store them and then dispatch `changed`,
 * on which listeners read the state again. Taking a gift runs from `velmarGetReward` to the
 * handler of its answer and on to `receiveGift`. `velmarlock` stands above the levels: while it is
 * false, everyone counts as level 0.
 */
#include "features/social/Velmar.h"

#include "base/yard/Switching.h"
#include "core/ViewControl.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/store/BagCardItemConfig.h"
#include "launcher/PlatformManager.h"
#include "launcher/rules/Deployment.h"
#include "net/PendingRequests.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Url.h"
#include "social.pb.h"
#include "ui/Outside.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

/// Items that the table lacks are left out.
void showItemsGetTip(const auto& itemIds, const auto& counts) {
    // Ids and counts are parallel lists, read up to the end of the shorter one. All items share
    // one tip, and if none is left there is no tip rather than an empty one.
    std::vector<std::string> entries;
    for (int place = 0; place < std::min(itemIds.size(), counts.size()); ++place) {
        if (const Item* item = BagCardItemConfig::getCardConfigByItemId(itemIds[place]))
            entries.push_back(Locales::counted(item->name, counts[place]));
    }
    if (!entries.empty())
        TextTipManager::getInstance().addTip(
            Locales::Get("openBox_txt", positional(join(entries, Locales::joint(",")))));
}

} // namespace

Velmar& Velmar::getInstance() {
    static Velmar instance;
    return instance;
}

// Seen only at the next read, since no `changed` is dispatched here.
void Velmar::setState(const wire::DrelkShardglowCtlCfg& switches) {
    velmarlock = switches.mainswitch();
    ifDiscount = switches.storediscountswitch();
    velmarDiscount = switches.storediscountvalue();
}

void Velmar::openVelmarWindow() {
    if (velmarlock)
        WindowManager::getInstance().openWindow(WindowManager::VELMAR_WINDOW);
}

/// Where no platform is set, the operator stands in for it.
void Velmar::showVelmarOpenLink() {
    const std::string platform = Deployment::setting("platformAddress");
    const PlatformUserInfo* user = PlatformManager::getPlatUserInfo();
    const Json fields{{"go_url", Deployment::setting("membershipPage")},
                      {"appId", Deployment::setting("platformAppId")},
                      {"userId", user ? user->platOpenId : ""},
                      {"tt", "0"}};
    // The path is appended without a slash, so the address in front of it has to end in one.
    // Without a platform user, `userId` goes out empty.
    outside::openPage(
        Url::withQuery((platform.empty() ? Deployment::address("") : platform) + "appproxy/jump", Url::query(fields)));
}

// The stored levels are left alone while the membership is off, so they count again once it is
// switched on.
int Velmar::getUserVelmarLevel(const std::string& userId) const {
    return velmarlock ? _velmarData.of(userId) : 0;
}

// A level that is passed in bypasses the check in `getUserVelmarLevel`, so `velmarlock` is tested
// again here. Level 3 shows frame 3; level 0 hides the badge.
void Velmar::setVelmarIcon(MovieClip& badge, std::optional<int> level) const {
    const int shown = level.value_or(getUserVelmarLevel(BASE::_baseID));
    badge.setVisible(velmarlock && shown > 0);
    badge.gotoAndStop(shown);
}

// ---- The gifts ----

void Velmar::requestGiftState() {
    PendingRequests::send<wire::RseDrelkMagicOpen>(wire::RceDrelkMagicOpen(), {.wait = &PLEASEWAIT::spinner});
}

bool Velmar::isOnOffer(MemberGift gift) const {
    // `contains` comes first because `at` throws for a missing key, and the map is empty until the
    // first answer.
    return _isOnOffer.contains(gift) && _isOnOffer.at(gift);
}

// The two packs have request types of their own. Any other gift goes by its enum value as `opid`,
// so those values are part of the protocol and must not be renumbered.
void Velmar::velmarGetReward(MemberGift gift) {
    if (gift == MemberGift::DailyPack)
        return PendingRequests::order<wire::RseGetDrelkSGEverydayGiftPacket>(wire::RceGetDrelkSGEverydayGiftPacket());
    if (gift == MemberGift::NewcomerPack)
        return PendingRequests::order<wire::RseGetDrelkSGFreshmanGiftPacket>(wire::RceGetDrelkSGFreshmanGiftPacket());
    wire::RceGetDrelkSGReward request;
    request.set_opid(static_cast<int>(gift));
    PendingRequests::order<wire::RseGetDrelkSGReward>(request);
}

// The gift is taken off offer before the event, so listeners that ask `isOnOffer` no longer find
// it.
void Velmar::receiveGift(MemberGift gift, const auto& itemIds, const auto& counts) {
    _isOnOffer[gift] = false;
    dispatchEvent(changed);
    showItemsGetTip(itemIds, counts);
}

// ---- What the server says ----

void Velmar::rseDrelkMagicHandler(const wire::RseDrelkMagic& member) {
    if (!member.userid().empty()) // it would count as the own player's
        _velmarData[member.userid()] = member.magiclv();
    // The own level is also kept in `velmarLevel`, and only its change dispatches `changed`.
    // `STANDINGCHANGE` goes out for every player.
    if (member.userid() == BASE::_loginID) {
        velmarLevel = member.magiclv();
        dispatchEvent(changed);
    }
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

void Velmar::rseDrelkMagicOpenHandler(const wire::RseDrelkMagicOpen& answer) {
    // The whole map is replaced, so the server's word overrides what `receiveGift` noted. The
    // packs depend only on whether they were had; the general also needs its switch to be on.
    _isOnOffer = {{MemberGift::DailyPack, !answer.goteverydaygiftpacket()},
                  {MemberGift::NewcomerPack, !answer.gotfreshmangiftpacket()},
                  {MemberGift::General, answer.exgeneralswitch() && !answer.gotexgeneral()}};
    _generalID = answer.exgeneralid();
    dispatchEvent(changed);
}

void Velmar::rseGetDrelkSGEverydayGiftPacketHandler(const wire::RseGetDrelkSGEverydayGiftPacket& answer) {
    // Zero and below count as success here. A positive `ret` leaves the offer as it is.
    if (answer.ret() <= 0)
        receiveGift(MemberGift::DailyPack, answer.itemids(), answer.itemcnts());
}

void Velmar::rseGetDrelkSGFreshmanGiftPacketHandler(const wire::RseGetDrelkSGFreshmanGiftPacket& answer) {
    if (answer.ret() <= 0)
        receiveGift(MemberGift::NewcomerPack, answer.itemids(), answer.itemcnts());
}

// Unlike with the packs, any `ret` but 0 is a refusal, and it is told. `opid` says which gift the
// answer is for.
void Velmar::rseGetDrelkSGRewardHandler(const wire::RseGetDrelkSGReward& answer) {
    if (answer.ret() != 0)
        return TextTipManager::getInstance().addTip(refusalText("Drelkvelmar_err_", answer.ret()));
    if (static_cast<MemberGift>(answer.opid()) == MemberGift::General)
        receiveGift(MemberGift::General, answer.iteminfo().itemid(), answer.iteminfo().itemcnt());
}
