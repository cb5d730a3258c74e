/*
 * Supplies definitions for HUD, popup, icon and debug operations that are declared elsewhere, so
 * that their callers link. Most bodies ignore their arguments and pass their own qualified name to
 * `notBuiltYet`. The few at the end do a little more: they forward a call, return default figures,
 * store a size or hand out a shared object. When one of these operations gets a body in another
 * source file, its definition here has to go, since a program may define a non-inline function
 * just once.
 */
#include "core/NotBuiltYet.h"
#include "ui/POPUPS.h"
#include "ui/controls/UnitIcon.h"
#include "ui/debug/DEBUGMESSAGE.h"
#include "ui/effects/ButtonEffect.h"
#include "ui/hud/MainUIs.h"

// The name is plain text, so renaming a method does not change it; the string has to be edited
// along with the definition.
void MainUIs::Setup() {
    notBuiltYet("MainUIs::Setup");
}
void MainUIs::Update() {
    notBuiltYet("MainUIs::Update");
}
void MainUIs::hideAll() {
    notBuiltYet("MainUIs::hideAll");
}
void MainUIs::showAll() {
    notBuiltYet("MainUIs::showAll");
}
void MainUIs::resetFromTutorial() {
    notBuiltYet("MainUIs::resetFromTutorial");
}
// The parameter has no name because the body does not use it; its type is still needed to match
// the declaration.
void MainUIs::beginWarning(const std::string&) {
    notBuiltYet("MainUIs::beginWarning");
}
void MainUIs::endWarning() {
    notBuiltYet("MainUIs::endWarning");
}
void UIWarning::Update(const std::string&, Action) {
    notBuiltYet("UIWarning::Update");
}
void UIRight::updateAIBtn() {
    notBuiltYet("UIRight::updateAIBtn");
}
void UIRight::updateUnitStanceBtn() {
    notBuiltYet("UIRight::updateUnitStanceBtn");
}
void UITop::Update() {
    notBuiltYet("UITop::Update");
}
void UITop::resetResource() {
    notBuiltYet("UITop::resetResource");
}
void UITop::showName(const std::string&) {
    notBuiltYet("UITop::showName");
}
void UITop::updateName() {
    notBuiltYet("UITop::updateName");
}
void UITop::updateRankName() {
    notBuiltYet("UITop::updateRankName");
}
void UITop::updateVIPLevel() {
    notBuiltYet("UITop::updateVIPLevel");
}
void UITop::updateFightPoint() {
    notBuiltYet("UITop::updateFightPoint");
}
void UITop::setOnlineRewardIconVisible(bool) {
    notBuiltYet("UITop::setOnlineRewardIconVisible");
}
void UITop::UIDonghua() {
    notBuiltYet("UITop::UIDonghua");
}
void UITop::setTotalResNum() {
    notBuiltYet("UITop::setTotalResNum");
}
void POPUPS::DisplayShareWindow(const std::string&, const std::string&, const ShareOptions&) {
    notBuiltYet("POPUPS::DisplayShareWindow");
}
void POPUPS::DisplayLevelUp(int) {
    notBuiltYet("POPUPS::DisplayLevelUp");
}
void POPUPS::showGiftWindow(int) {
    notBuiltYet("POPUPS::showGiftWindow");
}
// The Action is dropped without being called, so nothing that a caller hangs on it happens.
void POPUPS::DisplayGetResources(std::int64_t, Amounts, Action) {
    notBuiltYet("POPUPS::DisplayGetResources");
}
void POPUPS::DisplayOverCapacity(Amounts) {
    notBuiltYet("POPUPS::DisplayOverCapacity");
}
void POPUPS::DisplayDozerBusy() {
    notBuiltYet("POPUPS::DisplayDozerBusy");
}
void POPUPS::ShowRepairPopup(Save) {
    notBuiltYet("POPUPS::ShowRepairPopup");
}
void POPUPS::ShowAttackPopup() {
    notBuiltYet("POPUPS::ShowAttackPopup");
}
void POPUPS::ClickRepairAll() {
    notBuiltYet("POPUPS::ClickRepairAll");
}
void UnitIcon::Setup(int, Portrait) {
    notBuiltYet("UnitIcon::Setup");
}
void UnitIcon::clear() {
    notBuiltYet("UnitIcon::clear");
}
void ButtonEffect::registEffect(platform::DisplayObject&) {
    notBuiltYet("ButtonEffect::registEffect");
}
void ButtonEffect::playBigSmallEffect(platform::DisplayObject&) {
    notBuiltYet("ButtonEffect::playBigSmallEffect");
}
void DEBUGMESSAGE::show(const std::string&) {
    notBuiltYet("DEBUGMESSAGE::show");
}
// Does not go through `notBuiltYet`: its whole work is the call to `Next`.
void POPUPS::ClickDialog() {
    Next();
}
UITop::Figures UITop::getResources() const {
    notBuiltYet("UITop::getResources");
    // Reached if `notBuiltYet` returns; the empty braces then give the caller a Figures with its
    // default contents.
    return {};
}
// Keeps the size and does nothing else; Setup and clear above do not read it.
UnitIcon::UnitIcon(platform::Size size) : _size(size) {}
DEBUGMESSAGE& DEBUGMESSAGE::getInstance() {
    // Constructed on the first call and shared by later ones. The language makes that first
    // construction happen once even if several threads arrive together.
    static DEBUGMESSAGE log;
    return log;
}
