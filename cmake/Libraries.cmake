find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(Protobuf REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

find_program(Protobuf_PROTOC_EXECUTABLE protoc REQUIRED)
find_path(ASIO asio.hpp REQUIRED)
find_program(PYTHON python3 HINTS /usr/bin REQUIRED) # the system's own comes with the packages that the tests need
pkg_check_modules(Common REQUIRED IMPORTED_TARGET nlohmann_json pugixml libcrypto libzip)
pkg_check_modules(Media REQUIRED IMPORTED_TARGET sdl2 SDL2_mixer pangocairo pangoft2 libpng libjpeg zlib)
pkg_check_modules(Services REQUIRED IMPORTED_TARGET gio-2.0 libcurl libsecret-1 vorbisfile)
pkg_check_modules(Records REQUIRED IMPORTED_TARGET sqlite3)
