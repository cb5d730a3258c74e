#pragma once

/// Features that the operator switches on; the client hears of it at the login.
namespace GLOBAL {

inline bool _drelkWenhuashu = false, wenhuashuSwtich = false, itemListBtnSwitch = false;

} // namespace GLOBAL
