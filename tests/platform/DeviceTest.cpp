/*
 * Checks what passes between the program and the system around it: addresses to open, activation,
 * exit code, language, network interfaces and optional extensions. Opened addresses are recorded,
 * so the tests compare the exact text.
 */
#include "platform/device/Device.h"
#include "platform/device/Extensions.h"

#include <gmock/gmock.h>

using namespace platform;
using testing::ElementsAre;

TEST(Device, OpensOnlyTheWebAndLettersThatItWroteItself) {
    EXPECT_FALSE(Device::openWebAddress("file:///etc/passwd"));
    EXPECT_FALSE(Device::openWebAddress("--help"));
    Device::openWebAddress("https://example.org/?a=1");
    Device::openMail("help@example.org");
    // The question mark and equals sign in the address are encoded, so it cannot add fields to the
    // letter. The ampersand in the subject and the line break in the body are encoded for the same
    // reason.
    Device::openMail("a@b?attach=x", "Tanks & guns", "1\n2");
    EXPECT_THAT(Device::openedAddresses(),
                ElementsAre("https://example.org/?a=1", "mailto:help@example.org",
                            "mailto:a@b%3Fattach%3Dx?subject=Tanks%20%26%20guns&body=1%0A2"));
}

TEST(Device, TellsOfChangesOnlyAndKeepsTheFirstExitCode) {
    std::string heard;
    Device::events().addEventListener(Device::activate, [&] { heard += '+'; });
    Device::events().addEventListener(Device::deactivate, [&] { heard += '-'; });
    // The device starts out active, so the first true and the second false change nothing and stay
    // silent.
    for (const bool active : {true, false, false, true})
        Device::setActive(active);
    EXPECT_EQ(heard, "-+");

    EXPECT_EQ(Device::exitCode(), std::nullopt);
    Device::exit(3);
    Device::exit();
    EXPECT_EQ(Device::exitCode(), 3);
}

TEST(Device, ReadsLanguageAndInterfacesFromTheSystem) {
    // Leaves LANG alone to decide. C and POSIX name no language and fall back to English.
    unsetenv("LANGUAGE");
    for (const auto& [setting, tag] :
         {std::pair{"de_AT.UTF-8", "de-AT"}, {"ru", "ru"}, {"C.UTF-8", "en"}, {"POSIX", "en"}}) {
        setenv("LANG", setting, 1);
        EXPECT_EQ(Device::language(), tag);
    }
    EXPECT_THAT(Device::networkInterfaces(),
                testing::Contains(testing::FieldsAre("lo", "00:00:00:00:00:00", true)).Times(1));
}

TEST(Extensions, WhatIsAbsentAnswersNothing) {
    Extensions::install("maths",
                        {{"double", [](const Json& arguments) { return Json(arguments["n"].get<int>() * 2); }}});
    EXPECT_EQ(Extensions::call("maths", "double", {{"n", 4}}).value(), 8);
    // An unknown function of a present extension and an absent extension both give an empty
    // result, not an error.
    EXPECT_FALSE(Extensions::call("maths", "halve"));
    EXPECT_FALSE(Extensions::call("push", "register"));
    EXPECT_FALSE(Extensions::isPresent("push"));
}
