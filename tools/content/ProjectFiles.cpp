#include "ProjectFiles.h"

#include "engine/system/Files.h"
#include "engine/system/Paths.h"

namespace Rivu {
Text ProjectFiles::Read(const Text &file)
{
	const Text path = Paths::Root() + file;
	return Files::Exists(path) ? Files::ReadBytes(path) : "";
}

Json ProjectFiles::ReadJson(const Text &file)
{
	try {
		return Json::Parse(Read(file));
	}
	catch(const Error &) {
		return {};
	}
}

bool ProjectFiles::HasTemplate(const Text &name) { return Files::Exists(Paths::Root() + "content/" + name + ".yaml"); }
}
