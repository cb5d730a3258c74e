#pragma once

#include <string>

/// Who plays, on whichever base.
namespace BASE {

inline const std::string home = "0"; ///< the id under which the own base is asked for

inline std::string _loginID;
inline std::string _myOnlyUid;
inline std::string _secret;
inline std::string _mobile;
inline std::string _myPlayerName;
/// Of a base or of its owner.
inline bool isOwnId(const std::string& id) {
    return id == home || id == _loginID;
}

} // namespace BASE
