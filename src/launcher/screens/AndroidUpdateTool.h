#pragma once

/// Offers a newer version of the program, where the configuration's texts announce one.
class AndroidUpdateTool {
public:
    enum class Occasion { AfterLoading, TopUp };

    /// Only players who have finished the tutorial are asked.
    static void startUpdate(Occasion occasion = Occasion::AfterLoading);
};
