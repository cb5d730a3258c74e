#pragma once

#include "launcher/account/ServerInfo.h"
#include "ui/controls/Scroller.h"

/// The rows of a server window. A tap on one chooses its server; pulled past an end, the list glides back.
class ServerList : public Scroller {
public:
    struct Plan {
        std::string rowSymbol;
        std::vector<ServerRecord> servers; ///< from the top down
        platform::Duration glideTime{};
        std::function<void()> onChosen;
    };

    /// Replaces `viewport` with a new list, which tells of choices until its window closes.
    static ServerList& Init(platform::DisplayObject& viewport, platform::Tracked& window, Plan plan);

    /// Puts the last row at the bottom of the viewport; a list that is too short for that then glides up.
    void showEnd();
    platform::Sprite& rowOf(const ServerRecord& server) const;

    /// The server that entering would use. Null while there are no servers.
    static const ServerRecord* chosen();
    /// Fills the symbol "serverState".
    static void showState(platform::MovieClip& lamp, const ServerRecord& server);

private:
    void onPress() override { followFinger(); }
    void onMove() override { followFinger(); }
    void onRelease() override;
    void onWheel(double steps) override { rollBy(steps, farEnd()); }

    void addRows(platform::Tracked& window);
    void choose(int index);
    double farEnd() const { return std::min(0.0, viewLength() - _length); }

    Plan _plan;
    double _length = 0;
};
