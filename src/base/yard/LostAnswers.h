#pragma once

/// For a request whose answer was lost: the server may have carried it out or not. The own base is loaded afresh as
/// soon as the line allows, and the player is told so.
void reloadWhenLineIsBack();
