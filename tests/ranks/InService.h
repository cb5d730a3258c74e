#pragma once

#include "core/global/Wealth.h"
#include "features/ranks/RankRecords.h"
#include "ranks.pb.h"
#include "server/prepared/Veteran.h"
#include "server/ranks/Career.h"
#include "server/ranks/Casket.h"
#include "store/AtTheStore.h"
#include "ui/Layers.h"
#include "ui/PopupQueue.h"

using namespace std::chrono_literals;

namespace Ranks = MilitaryRankManager;

/// A recruit just out of the tutorial, with 1,000 credits and neither exploit nor reputation.
class InService : public AtTheStore {
protected:
    void serveAs(int rank, std::int64_t exploit = 0) {
        record().mutable_career()->set_rank(rank);
        record().set_exploit(exploit);
        reload();
    }
    void becomeVeteran() {
        server::makeVeteran(record());
        reload();
        POPUPS::Setup();
        WindowManager::getInstance().clear();
    }

    /// Whether the assistant's box says this. It is closed.
    bool isToldInBox(std::string_view words) {
        const bool says = player.sees("rightBtn") && reads(words);
        tap({"rightBtn"});
        return says;
    }

    /// On the server and in the client.
    void expectMeans(std::int64_t exploit, std::int64_t credits) {
        EXPECT_THAT(std::tuple(record().exploit(), record().credits()), FieldsAre(exploit, credits));
        EXPECT_THAT(std::tuple(Ranks::exploit, BASE::_credits), FieldsAre(exploit, credits));
    }
};
