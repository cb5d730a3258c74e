#pragma once

#include "core/Action.h"
#include "platform/display/MovieClip.h"
#include "platform/time/Tween.h"
#include "shared.pb.h"

// What several panels of the activity hub have in common.

/// A part of a layout that shows a reward: its picture in "cardpos", its count in "rewardcount_tf".
class RewardCell {
public:
    explicit RewardCell(platform::MovieClip& artwork) : _artwork(&artwork) {}
    /// The parts `name` + 0, `name` + 1 and so on.
    static std::vector<RewardCell> row(const platform::Sprite& layout, const std::string& name, int count);

    platform::MovieClip& artwork() const { return *_artwork; }
    const std::optional<wire::LuckyReward>& reward() const { return _reward; }

    void show(std::optional<wire::LuckyReward> reward);
    /// The item's name and description, if it holds one.
    void showTip() const;

private:
    platform::MovieClip* _artwork;
    std::optional<wire::LuckyReward> _reward;
};

/// Nothing for a place that the list does not have.
std::optional<wire::LuckyReward> rewardAt(const google::protobuf::RepeatedPtrField<wire::LuckyReward>& rewards,
                                          std::int64_t place);

/// A playing card is a `RewardCell` with its origin in the middle, and a part "back" that covers its face.
enum class CardSide { Face, Back };
constexpr platform::Duration cardTurnTime = std::chrono::milliseconds(800);
void layCard(const RewardCell& card, CardSide up);
/// Edge-on halfway. It ends with the owner, and so does `then`.
void turnCard(platform::Owner owner, const RewardCell& card, CardSide up, Action then = {});

/// Asks before credits are spent, in the symbol "activityBuyDialog". It covers its panel while it shows.
class ActivityBuyDialog : public platform::Tracked {
public:
    explicit ActivityBuyDialog(platform::Sprite& artwork);

    /// `buy` hides the dialog, if it wants that.
    void show(const std::string& title, const std::string& question, int price, Action buy);
    void hide() { _artwork.setVisible(false); }

private:
    platform::Sprite& _artwork;
    Action _buy;
};

/// Like `BUY::checkCredits`, but with a sound, and the hub makes way for the top-up.
[[nodiscard]] bool checkCreditsOrLeaveHub(std::int64_t price);
/// For a refusal that names no reason.
void tellPlayFailed();
