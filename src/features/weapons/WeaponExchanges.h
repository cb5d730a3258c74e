#pragma once

#include "core/Action.h"

enum class ExploreType;
enum class WeaponKind;
struct ExplorePrice;

/// The weapon centre and the tech.
namespace CommunicateWatcher {

void requestWCBaseData();
/// `ifDone` follows the answer to this very request.
void requestWCExplore(int sceneId, ExploreType type, const ExplorePrice& price, int cardId, Action ifDone);

// What one kind of weapon shows in its tab: the server answers with the line-up and then the bag, as it does again
// after each operation that succeeds.
void requestWCComponentData();
void requestWPCEmblemOpen();
void requestWPCBookOpen();

struct WeaponOperation {
    int type = 0;
    int baseType = 0;
    int id = 0;
    int fittingsID = 0; ///< the second part, if any
};

void requestWCComponentOpt(const WeaponOperation& operation, Action ifUnanswered);
void requestWCEmblemOpt(const WeaponOperation& operation, Action ifUnanswered);
void requestWCBookOpt(const WeaponOperation& operation, Action ifUnanswered);
/// Whichever of the three it takes.
void requestOperation(WeaponKind kind, const WeaponOperation& operation, Action ifUnanswered);

/// The next level, for metal and oil if no credits are named.
void sendTechOpt(int techId, int credits = 0);

/// Its rows of the handler table.
void bindWeaponHandlers();

} // namespace CommunicateWatcher
