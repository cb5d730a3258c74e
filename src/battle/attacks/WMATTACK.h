#pragma once

/// Computer raids on the own base.
class WMATTACK {
public:
    static inline bool _inProgress = false;
};
