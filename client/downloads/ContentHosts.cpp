/*
 * Joins a host's address with the path of a file, made of version, platform and language, and adds
 * the current time as a query.
 */
#include "ContentHosts.h"

#include "client/core/Global.h"
#include "engine/core/DateTime.h"
#include "engine/system/Paths.h"

namespace Rivu {
const Text &ContentHosts::AddressOf(Host host) { return host == MAIN ? Global::cdnUrl1() : Global::cdnUrl2(); }

Text ContentHosts::UrlOf(Host host, const Text &file)
{
	const Text path = Global::cdnVer() + "/" + Global::platform + "/" + Global::lang() + "/" + file;
	return Paths::Join(AddressOf(host), path) + "?t=" + DateTime::Now().Format("yyyyMMddHHmmss");
}
}
