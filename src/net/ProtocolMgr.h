#pragma once

#include "net/PkgMap.h"

/// Builds the registry from the schemas: every message that carries `option (id)` is in it.
class ProtocolMgr {
public:
    ProtocolMgr() { InitPkgMap(); }

    const PkgMap& GetPkgMap() const { return _pkgMap; }

private:
    void InitPkgMap();

    PkgMap _pkgMap;
};
