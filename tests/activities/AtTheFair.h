#pragma once

#include "activities.pb.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/store/ItemNames.h"
#include "player.pb.h"
#include "store/AtTheStore.h"
#include "ui/PopupQueue.h"

/// The player of `AtTheStore`, for whom every activity runs. It is Thursday, 6 June 2024.
class AtTheFair : public AtTheStore {
protected:
    using enum ActivityType;
    static constexpr int DrawTicket = 10101;

    AtTheFair() {
        record().mutable_activities()->set_has_every_week(true);
        reload();
    }

    void open(ActivityType type) {
        InnerActivitySystem::closeWindow();
        InnerActivitySystem::openInnerActivityWindow(type);
        player.wait(std::chrono::seconds(1));
    }
    /// Whether the hub lets go of the panel that it shows.
    bool canLeavePanel() {
        const ActivityType shown = InnerActivitySystem::currentActivityType;
        player.get<platform::Sprite>("zhezhao").get("activity5").dispatchEvent(platform::MouseEvent::click);
        player.wait(std::chrono::seconds(1));
        return InnerActivitySystem::currentActivityType != shown;
    }

    /// Waits for the assistant, and dismisses her.
    std::string hearAssistant() {
        EXPECT_TRUE(player.waitUntil([] { return !POPUPS::Done(); }, std::chrono::seconds(10)));
        player.wait(std::chrono::milliseconds(500));
        const std::string text = textOf("info");
        tap({"rightBtn"});
        return text;
    }
    static std::string received(const wire::LuckyReward& reward) {
        return "Supplies received: " + GlobalFunction::getCardNameByID(reward.cardid()) + " ×" +
               std::to_string(reward.cardnum());
    }
    /// The only thing in the bag but `other`, on the server and on the screen.
    wire::LuckyReward prizeInBag(int other = 0) {
        wire::LuckyReward prize;
        for (const wire::BagItem& item : record().bag().items()) {
            if (item.itemid() == other)
                continue;
            EXPECT_FALSE(prize.has_cardid()) << "there are several";
            prize.set_cardid(item.itemid());
            prize.set_cardnum(item.count());
        }
        expectInBag(prize.cardid(), prize.cardnum());
        return prize;
    }

    /// The server's next answers to the request are this one, and change nothing.
    template <class Request, class Answer>
    void answerWith(const std::string& text) {
        server.answers().set<Request>([text](server::Session& line, const Request&) { line.send(make<Answer>(text)); });
    }
    /// Writes build/pictures/NAME-0.png and so on if FILM is set, and only waits if not.
    void film(const std::string& name, int frames, platform::Duration step) {
        for (int frame = 0; frame < frames; ++frame, player.wait(step))
            if (std::getenv("FILM"))
                player.savePicture(name + "-" + std::to_string(frame));
    }
};
