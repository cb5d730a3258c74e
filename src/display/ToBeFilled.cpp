/*
 * Gives bodies to members of `BuildingDisplayManager`, `BuildingOverlay`, `GMainDisplay`,
 * `GMapSprite` and `MultiTouchUtil` that do no display work. Each passes its own qualified name to
 * `notBuiltYet`, which is how a call can be told from the others. The arguments are ignored and no
 * state of the classes is touched, so the order of calls does not matter here. Where a result is
 * due, a neutral one follows the report.
 */
#include "core/NotBuiltYet.h"
#include "display/BuildingDisplayManager.h"
#include "display/BuildingOverlay.h"
#include "display/GMainDisplay.h"
#include "display/GMapSprite.h"
#include "display/MultiTouchUtil.h"

void BuildingDisplayManager::createBuilding() { notBuiltYet("BuildingDisplayManager::createBuilding"); }
void BuildingDisplayManager::addBuildingItem(BuildingBase&, BuildingState) { notBuiltYet("BuildingDisplayManager::addBuildingItem"); }
// The answer is false for every point, so a caller goes on as if no effect had been hit.
bool BuildingDisplayManager::getEffectClickOnPoint(int, int) { notBuiltYet("BuildingDisplayManager::getEffectClickOnPoint"); return false; }
void BuildingOverlay::Setup(BuildingBase&) { notBuiltYet("BuildingOverlay::Setup"); }
void BuildingOverlay::Update(BuildingBase&) { notBuiltYet("BuildingOverlay::Update"); }
void BuildingOverlay::remove(BuildingBase&) { notBuiltYet("BuildingOverlay::remove"); }
void BuildingOverlay::Clear() { notBuiltYet("BuildingOverlay::Clear"); }
void BuildingOverlay::handleContextLostBegin() { notBuiltYet("BuildingOverlay::handleContextLostBegin"); }
void GMainDisplay::addListener() { notBuiltYet("GMainDisplay::addListener"); }
void GMainDisplay::StopMoving() { notBuiltYet("GMainDisplay::StopMoving"); }
void GMainDisplay::setUpMovingArrows() { notBuiltYet("GMainDisplay::setUpMovingArrows"); }
void GMainDisplay::showMovingArrows(BuildingList) { notBuiltYet("GMainDisplay::showMovingArrows"); }
void GMainDisplay::updateMovingArrowsPos(int, int, BuildingList) { notBuiltYet("GMainDisplay::updateMovingArrowsPos"); }
void GMainDisplay::hideMovingArrows() { notBuiltYet("GMainDisplay::hideMovingArrows"); }
void GMainDisplay::SpriteCull() { notBuiltYet("GMainDisplay::SpriteCull"); }
void GMainDisplay::setDepth(platform::SceneNode&, platform::Point) { notBuiltYet("GMainDisplay::setDepth"); }
void GMainDisplay::SortDepth() { notBuiltYet("GMainDisplay::SortDepth"); }
// Returns a node made by `create` instead of a null pointer, so that a caller has something to
// attach to.
platform::NodePtr GMapSprite::getMap() { notBuiltYet("GMapSprite::getMap"); return platform::SceneNode::create(); }
void GMapSprite::setNewground(std::string_view) { notBuiltYet("GMapSprite::setNewground"); }
void GMapSprite::checkMaptype() { notBuiltYet("GMapSprite::checkMaptype"); }
void MultiTouchUtil::multiSelectInit() { notBuiltYet("MultiTouchUtil::multiSelectInit"); }
