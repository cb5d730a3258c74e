#pragma once

#include "core/DialogOptions.h"

enum class ExploreType;
enum class WeaponKind;
struct ExplorePrice;

/// The weapon centre and the tech.
class WeaponExchanges {
public:
    static void requestWCBaseData();
    /// `ifDone` follows the answer to this very request.
    static void requestWCExplore(int sceneId, ExploreType type, const ExplorePrice& price, int cardId, Action ifDone);

    struct Operation {
        int type = 0;
        int baseType = 0;
        int id = 0;
        int fittingsID = 0; ///< the second part, if any
    };

    /// The server answers with the line-up and then the bag, as it does again after each operation that succeeds.
    static void requestTab(WeaponKind kind);
    static void requestOperation(WeaponKind kind, const Operation& operation, Action ifUnanswered);

    /// The next level, for metal and oil if no credits are named.
    static void sendTechOpt(int techId, int credits = 0);

protected:
    static void bindHandlers();
};
