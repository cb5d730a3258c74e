#pragma once

#include "core/util/ByPlayer.h"
#include "features/social/rules/Membership.h"
#include "platform/events/EventDispatcher.h"

#include <map>
#include <optional>

namespace wire {
class DrelkShardglowCtlCfg;
class RseDrelkMagic;
class RseDrelkMagicOpen;
class RseGetDrelkSGEverydayGiftPacket;
class RseGetDrelkSGFreshmanGiftPacket;
class RseGetDrelkSGReward;
} // namespace wire

namespace platform {
class MovieClip;
}

/// Membership of the outside platform: who is a member, what members pay, and which of their gifts the player has had.
class Velmar : public platform::EventDispatcher {
public:
    /// The own level, or one of the gifts.
    static constexpr platform::EventType<> changed{"membershipChanged"};

    static Velmar& getInstance();

    void setState(const wire::DrelkShardglowCtlCfg& switches);
    void openVelmarWindow();
    /// Shows the platform's page on which one becomes a member.
    void showVelmarOpenLink();

    /// "0" stands for the player. Nobody is a member while the membership is not offered.
    int getUserVelmarLevel(const std::string& userId) const;
    /// Shows the level as the badge's frame, or hides the badge. Without a level, that of the base's owner.
    void setVelmarIcon(platform::MovieClip& badge, std::optional<int> level = std::nullopt) const;

    // ---- The gifts ----

    void requestGiftState();
    /// Until the server has answered `requestGiftState`, none is.
    bool isOnOffer(MemberGift gift) const;
    void velmarGetReward(MemberGift gift);
    int generalID() const { return _generalID; }

    // ---- What the server says ----

    void rseDrelkMagicHandler(const wire::RseDrelkMagic& member);
    void rseDrelkMagicOpenHandler(const wire::RseDrelkMagicOpen& answer);
    void rseGetDrelkSGEverydayGiftPacketHandler(const wire::RseGetDrelkSGEverydayGiftPacket& answer);
    void rseGetDrelkSGFreshmanGiftPacketHandler(const wire::RseGetDrelkSGFreshmanGiftPacket& answer);
    void rseGetDrelkSGRewardHandler(const wire::RseGetDrelkSGReward& answer);

    static inline bool velmarlock = false; ///< the membership is offered
    int velmarLevel = 0;                   ///< 0 for who is no member
    bool ifDiscount = true;                ///< members pay less in the store
    int velmarDiscount = 8000;             ///< what they pay, in parts of 10000

private:
    void receiveGift(MemberGift gift, const auto& itemIds, const auto& counts);

    ByPlayer<int> _velmarData; ///< levels
    std::map<MemberGift, bool> _isOnOffer;
    int _generalID = 0;
};
