#pragma once

/// What the friends window can be opened with.
enum class FriendsTab { Friends, InvationLabel };
