// Whatever bytes arrive, in whatever pieces: frames, cipher, strict decoding and registry must take them, and what
// comes out must be a message that survives another trip over the line. Start it with tests/fuzz/run.

#include "net/Encoding.h"
#include "net/ProtocolMgr.h"
#include "session.pb.h"
#include "support/RandomMessage.h"

#include <cstdlib>

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t room);

namespace {

/// All classes go through the same code, so coverage alone would not tell the fuzzer that it has reached a new one.
/// By id, then by whether the body was sound.
__attribute__((section("__libfuzzer_extra_counters"))) std::uint8_t classesReached[2048][2];

const PkgMap& registry() {
    static const ProtocolMgr protocol;
    return protocol.GetPkgMap();
}

void require(bool holds, const char* rule) {
    if (holds)
        return;
    std::fprintf(stderr, "Broken: %s\n", rule);
    std::abort();
}

void examine(const Frame& frame, const wire::Message& message) {
    const std::unique_ptr<wire::Message> copy(message.New());
    const bool isSound = !decodeMessage(frame.body, *copy);
    classesReached[frame.id % std::size(classesReached)][isSound] = 1;
    require(!isSound || message.IsInitialized(), "a sound body has all required fields");
    require(message.GetReflection()->GetUnknownFields(message).empty(), "undeclared fields are not kept");

    const std::string written = encodeMessage(message);
    require(!decodeMessage(written, *copy), "what we write is sound");
    require(encodeMessage(*copy) == written, "what we write reads back the same");
}

void readFrames(FrameStream& line) {
    while (const auto frame = line.next()) {
        const auto message = registry().messageOf(*frame);
        if (!message)
            continue;
        examine(*frame, *message);
        const auto* cipher = dynamic_cast<const wire::RseDummy*>(message.get());
        if (cipher && cipher->enable())
            line.startCipher("10000000001", cipher->some());
        else if (cipher)
            line.stopCipher();
    }
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    google::protobuf::SetLogHandler([](google::protobuf::LogLevel, const char*, int, const std::string& complaint) {
        require(false, ("the library has nothing to complain of: " + complaint).c_str());
    });
    return 0;
}

/// The first byte is the size of the pieces in which the others arrive.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string_view bytes(reinterpret_cast<const char*>(data), size);
    FrameStream line(FrameStream::End::Client);
    for (std::size_t at = 1; at < size; at += data[0] + 1) {
        line.append(bytes.substr(at, data[0] + 1));
        readFrames(line);
        if (line.isBroken())
            line.dropReceived();
    }
    return 0;
}

/// Now and then starts afresh from a well-formed frame, to have something deep to damage.
extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t room, unsigned seed) {
    if (seed % 16 != 0 || room == 0)
        return LLVMFuzzerMutate(data, size, room);
    static const std::vector<int> ids = registry().ids();
    platform::Random random(seed);
    const auto message = randomMessage(*registry().GetPkgByType(ids[random.below(ids.size())]), random);
    const auto bytes = FrameStream(FrameStream::End::Server).pack(registry().frameOf(*message));
    return 1 + bytes.value_or("").copy(reinterpret_cast<char*>(data + 1), room - 1);
}
