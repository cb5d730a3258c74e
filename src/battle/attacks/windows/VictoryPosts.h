#pragma once

/// The ways in which others hear of the attack that the player has just won.
struct VictoryPosts {
    /// Through the edition's platform.
    static void share();
    static void shareOnNetwork();
    /// Unasked, on a platform that has a feed.
    static void postToFeed();
};
