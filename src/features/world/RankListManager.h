#pragma once

#include "features/world/RankRecord.h"

#include <map>

namespace wire {
class AdmiralData;
class MiscLock;
} // namespace wire

/// Whether the server offers one kind of rank list.
struct Struct_RankSwitch {
    bool isOn() const { return requireNum != 0; }

    RankKind kind;
    int requireNum = 0; ///< goes back to the server with the request for the lists
};

/// The rank lists, which a web service of the operator keeps.
class RankListManager {
public:
    struct List {
        std::vector<RankRecord> records; ///< in the order of the reply
        int ownTop = 0;                  ///< 0 if the player is not on it
    };

    static RankListManager& getInstance();

    void setSwitchInfo(const wire::MiscLock& switches);
    /// In the order of the window's tabs; empty until the server has told.
    const std::vector<Struct_RankSwitch>& switchArray() const { return _switches; }
    /// The main switch: on while any list is.
    bool isOpen() const;

    /// Asks for the lists, and shows them.
    void onRankListIconClick();
    /// As the last reply that carried the kind had it; empty if none has.
    const List& getRankInfo(RankKind kind, RankChannel channel) { return _lists[{kind, channel}]; }

    const std::vector<RankRecord>& getRankInfoArray(RankKind kind, RankChannel channel) {
        return getRankInfo(kind, channel).records;
    }
    /// The lines beneath "your place".
    std::vector<std::string> getMyRankInfo(RankKind kind, RankChannel channel) {
        const List& list = getRankInfo(kind, channel);
        return ownRankValues(kind, list.ownTop, list.records);
    }

    /// Asks for the posted generals of the record's player, who must be on the own server.
    void sendCheckGenerals(const RankRecord& record, RankChannel channel) const;
    void recieveCheckGenerals(std::vector<wire::AdmiralData> generals);
    const std::vector<wire::AdmiralData>& getCurrentGeneralInfo() const;

private:
    void takeReply(const std::string& text);

    std::vector<Struct_RankSwitch> _switches;
    std::map<std::pair<RankKind, RankChannel>, List> _lists;
};
