#pragma once

/// The tabs of the friends window, in their order. It is opened with one of them, or with nothing.
enum class FriendsTab { Platform = 1, Friends, Recommended, Requests, GiftCode, InvationLabel };
