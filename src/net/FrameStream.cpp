/*
 * Packs frames for sending and cuts received bytes into frames, with a separate key stream for
 * each direction. `append` gathers bytes in one buffer, and `next` moves a read position through
 * it, one whole frame at a time. Every enciphered body moves its stream on, so frames must be sent
 * in the order in which they were packed.
 */
#include "net/FrameStream.h"

#include "net/PkgHead.h"

namespace {

void applyCipher(std::optional<Rc4>& cipher, Frame& frame) {
    if (cipher && frame.id != FrameStream::cipherSwitchId)
        cipher->apply(frame.body);
}

} // namespace

void FrameStream::startCipher(const std::string& loginId, const std::string& sessionId) {
    const Rc4 toServer(sessionId + loginId);
    const Rc4 toClient(loginId + sessionId);
    // The ends mirror each other: with login id "A" and session id "S", the client enciphers with
    // "SA" and the server deciphers with it.
    _encoder = _end == End::Client ? toServer : toClient;
    _decoder = _end == End::Client ? toClient : toServer;
}

void FrameStream::stopCipher() {
    _encoder.reset();
    _decoder.reset();
}

std::optional<std::string> FrameStream::pack(Frame frame) {
    if (frame.body.size() > PkgHead::longestBody)
        return std::nullopt;
    applyCipher(_encoder, frame);
    const PkgHead head{.length = static_cast<std::uint16_t>(PkgHead::leastLength + frame.body.size()),
                       .type = static_cast<std::uint16_t>(frame.id),
                       .index = frame.index};
    return head.Write() + frame.body;
}

void FrameStream::append(std::string_view received) {
    _received.erase(0, _read);
    _read = 0;
    _received += received;
}

std::optional<Frame> FrameStream::next() {
    if (unread().size() < PkgHead::size || isBroken())
        return std::nullopt;
    const PkgHead head = PkgHead::Read(unread());
    // `isBroken` has ruled out a length below 6, which would wrap around to a huge size here.
    const std::size_t bodySize = head.length - PkgHead::leastLength;
    if (unread().size() < PkgHead::size + bodySize)
        return std::nullopt;

    Frame frame{.id = head.type, .body = std::string(unread().substr(PkgHead::size, bodySize)), .index = head.index};
    _read += PkgHead::size + bodySize;
    // Only a whole frame gets here, so each body passes the key stream once.
    applyCipher(_decoder, frame);
    return frame;
}

bool FrameStream::isBroken() const {
    return unread().size() >= PkgHead::size && PkgHead::Read(unread()).length < PkgHead::leastLength;
}

void FrameStream::dropReceived() {
    _received.clear();
    _read = 0;
}
