# Compiles the .proto files of `folder` into `generated` and sets `variable` to the sources that come of it.
# Any schema may import the wire messages.
function(compile_schemas variable folder generated)
    set(wire_folder ${PROJECT_SOURCE_DIR}/src/net/messages)
    set(folder ${CMAKE_CURRENT_SOURCE_DIR}/${folder})
    file(GLOB wire_schemas CONFIGURE_DEPENDS ${wire_folder}/*.proto)
    file(GLOB schemas CONFIGURE_DEPENDS ${folder}/*.proto)
    set(imports -I${folder} -I${wire_folder})
    file(MAKE_DIRECTORY ${generated})
    foreach(schema ${schemas})
        get_filename_component(name ${schema} NAME_WE)
        add_custom_command(
            OUTPUT ${generated}/${name}.pb.cc ${generated}/${name}.pb.h
            COMMAND protobuf::protoc ${imports} --cpp_out ${generated} ${schema}
            DEPENDS ${schemas} ${wire_schemas}
            COMMENT "Compiling ${name}.proto")
        list(APPEND sources ${generated}/${name}.pb.cc)
    endforeach()
    add_custom_target(${variable} DEPENDS ${sources}) # asked for by name, they wait for no other library
    set(${variable} ${sources} PARENT_SCOPE)
endfunction()
