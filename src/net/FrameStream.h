#pragma once

#include "net/Rc4.h"

#include <optional>

struct Frame {
    int id = 0;
    std::string body; ///< in the clear
    std::int32_t index = 0;
};

/// One end of the game line, without the socket: makes bytes of frames and frames of bytes, through the cipher.
/// Headers and the body of the cipher switch always travel in the clear.
class FrameStream {
public:
    enum class End { Client, Server };

    static constexpr int cipherSwitchId = 637;

    explicit FrameStream(End end) : _end(end) {}

    /// Starts both key streams afresh. It holds from the next frame on, also for those that have arrived already.
    void startCipher(const std::string& loginId, const std::string& sessionId);
    void stopCipher();

    /// Nothing if the body is too long for a frame; no key stream is used then.
    std::optional<std::string> pack(Frame frame);

    void append(std::string_view received);
    /// Nothing while the next frame has not arrived whole.
    std::optional<Frame> next();
    /// Whether the next header is one that no frame can have. Nothing behind it can be read.
    bool isBroken() const;
    /// For a new connection. The cipher stays as it is.
    void dropReceived();

private:
    std::string_view unread() const { return std::string_view(_received).substr(_read); }

    End _end;
    std::optional<Rc4> _encoder;
    std::optional<Rc4> _decoder;
    std::string _received;
    std::size_t _read = 0;
};
