#pragma once

#include "base/rules/Level.h"
#include "features/generals/AdmiralOptData.h"
#include "features/generals/AdmiralValues.h"
#include "server/base/Buildings.h"
#include "server/generals/Staff.h"
#include "store/AtTheStore.h"
#include "ui/PopupQueue.h"

/// Generals of the table that the tests use, by quality.
enum TestedGeneral {
    Pennock = 1,
    Dovric = 2,
    Halvgren = 3,
    Valcarro = 9,
    MacTarrow = 10,
    Morozhina = 18,
    Ravenscar = 28
};

/// Makes the general serve the player, with so much experience.
inline wire::AdmiralData& enrol(server::Player& player, int id, int exp = 0) {
    std::ignore = server::welcome(player, *server::admiralTables().general(id));
    wire::AdmiralData& general = *server::findGeneral(player, id);
    server::gainExperience(general, exp);
    return general;
}

/// A player with 1,000 credits, an empty bag and no generals.
class WithGenerals : public AtTheStore {
protected:
    void reachLevel(int level) {
        server::score(record(), startOfLevel(level) - record().points() - record().base_value());
        reload();
        POPUPS::Setup(); // the player is told of that level
    }
    /// At level 10, which has two posts, and without the general whom a newcomer is sent.
    void serveWith(std::initializer_list<int> ids) {
        record().mutable_staff()->set_is_welcomed(true);
        for (const int id : ids)
            enrol(record(), id);
        reachLevel(10);
    }

    void openHub() { openFromMenu("general"); }
    void openRoster() {
        openHub();
        tap({"btn_2"});
    }

    wire::AdmiralData& kept(int id) { return *server::findGeneral(record(), id); }
    static std::vector<int> idsOf(const Generals& generals) {
        std::vector<int> ids;
        std::ranges::transform(generals, std::back_inserter(ids), &AdmiralOptData::id);
        return ids;
    }

    /// On the server and in the client.
    void expectSoul(std::int64_t soul) {
        EXPECT_EQ(record().soul(), soul);
        EXPECT_EQ(BASE::_admiralSoul, soul);
    }
    /// Reads the assistant's message, and closes it.
    void expectMessage(std::string_view words) {
        EXPECT_THAT(textOf("info"), HasSubstr(std::string(words)));
        tap({"rightBtn"});
    }
};
