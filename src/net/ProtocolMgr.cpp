/*
 * Walks the generated schema files and enters each of their top-level messages that carries an id
 * in the registry, with its default instance.
 */
#include "net/ProtocolMgr.h"

#include "id.pb.h"
#include "schemaFiles.h"

void ProtocolMgr::InitPkgMap() {
    using namespace google::protobuf;
    for (const char* name : wire::schemaFiles) {
        const FileDescriptor& file = *DescriptorPool::generated_pool()->FindFileByName(name);
        for (int m = 0; m < file.message_type_count(); ++m) {
            const Descriptor* type = file.message_type(m);
            const int id = type->options().GetExtension(wire::id);
            // A message whose id reads 0 is passed over.
            if (id != 0 && !_pkgMap.AddPkg(id, *MessageFactory::generated_factory()->GetPrototype(type)))
                throw std::logic_error(type->name() + " has an id that is taken: " + std::to_string(id));
        }
    }
}
