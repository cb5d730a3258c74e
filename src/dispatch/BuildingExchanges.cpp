/*
 * Passes the name of the called sender to `notBuiltYet` and uses none of the arguments.
 * `bindHandlers` adds no rows to the handler table, but `CommunicateWatcher::InitReceive` calls it
 * along with those of the other features.
 */
#include "dispatch/BuildingExchanges.h"

#include "core/NotBuiltYet.h"

void BuildingExchanges::requestBuildingModify(CommunicateTypeList::BuildingModify, BuildingBase*, const BuildingOrder&,
                                              Afterwards) {
    notBuiltYet("BuildingExchanges::requestBuildingModify");
}

void BuildingExchanges::requestPurchase(const std::string&, std::int64_t, std::int64_t, std::int64_t, Afterwards) {
    notBuiltYet("BuildingExchanges::requestPurchase");
}

void BuildingExchanges::requestTopUp(BuildingType, int, std::int64_t, Afterwards) {
    notBuiltYet("BuildingExchanges::requestTopUp");
}

void BuildingExchanges::bindHandlers() {}
