#include "net/ProtocolMgr.h"

#include "id.pb.h"
#include "schemaFiles.h"

void ProtocolMgr::InitPkgMap() {
    using namespace google::protobuf;
    for (const char* name : wire::schemaFiles) {
        const FileDescriptor& file = *DescriptorPool::generated_pool()->FindFileByName(name);
        for (int m = 0; m < file.message_type_count(); ++m) {
            const Descriptor* type = file.message_type(m);
            if (const int id = type->options().GetExtension(wire::id))
                _pkgMap.AddPkg(id, *MessageFactory::generated_factory()->GetPrototype(type));
        }
    }
}
