set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})
set(CMAKE_BUILD_RPATH_USE_ORIGIN ON)

# Designated initializers leave members at their defaults on purpose, and g++ 12 sees overlapping copies in every
# optimized string concatenation. A source file that is part of a unit looks like a header to it, hence the third. Later
# compilers take whatever is looked up by a temporary key for a part of that key.
add_compile_options(
    -Wall -Wextra -Wno-missing-field-initializers -Wno-restrict -Wno-subobject-linkage -Wno-dangling-reference)
if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13) # whatever a later one warns of, the game can be played
    add_compile_options(-Werror)
endif()
add_compile_options(-fPIC -fno-semantic-interposition -fpch-preprocess -ffile-prefix-map=${PROJECT_SOURCE_DIR}/=)
find_program(MOLD mold REQUIRED)
add_link_options(-fuse-ld=mold)

# With paths relative to the checkout, all checkouts on a machine share one cache, precompiled headers included.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()

set(COMMON_HEADERS
    <algorithm> <array> <chrono> <cmath> <filesystem> <functional> <map> <memory> <optional> <random> <ranges> <set>
    <span> <string> <string_view> <unordered_map> <variant> <vector> <nlohmann/json.hpp>)
set(PROTOBUF_HEADERS
    <google/protobuf/descriptor.pb.h> <google/protobuf/generated_message_bases.h> <google/protobuf/message.h>)

# Sets `variable` to all .cpp files in and below the folders. The files of one folder are compiled as one unit, so the
# names in their anonymous namespaces must differ; the preset "apart" compiles them one by one.
function(sources_in variable)
    list(TRANSFORM ARGN APPEND /*.cpp OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS ${patterns})
    foreach(file ${files})
        cmake_path(GET file PARENT_PATH folder)
        file(RELATIVE_PATH folder ${PROJECT_SOURCE_DIR} ${folder})
        string(MAKE_C_IDENTIFIER ${folder} unit)
        set_source_files_properties(${file} PROPERTIES UNITY_GROUP ${unit})
    endforeach()
    set(${variable} ${files} PARENT_SCOPE)
endfunction()

# Makes every target in and below the directory follow the units that `sources_in` has named.
function(compile_by_folder directory)
    get_directory_property(targets DIRECTORY ${directory} BUILDSYSTEM_TARGETS)
    set_property(TARGET ${targets} PROPERTY UNITY_BUILD_MODE GROUP)
    get_directory_property(below DIRECTORY ${directory} SUBDIRECTORIES)
    foreach(subdirectory ${below})
        compile_by_folder(${subdirectory})
    endforeach()
endfunction()
