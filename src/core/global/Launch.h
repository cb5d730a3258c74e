#pragma once

#include "platform/foundation/Json.h"

#include <string>

/// Addresses and identity, from the launch.
namespace GLOBAL {

inline std::string _ip = "127.0.0.1";
inline int _port = 8001;
inline std::string _coinServer = "http://127.0.0.1/";
inline std::string _baseURL, _storageURL, _soundPathURL, _mapURL;
inline std::string _openid, _openkey, _pf;                ///< for the online ping and payments
inline std::string openId, openKey, pf, pfkey, loginCode; ///< for the other web calls
inline platform::Json _fbdata;                            ///< all launch values
inline constexpr const char* CURRENCY_FBC = "fbc";
inline std::string _currency;

} // namespace GLOBAL
