#include "DownloadBackoff.h"

#include "SyncOne.h"
#include "SyncRelease.h"

namespace Rivu {
const char *DownloadBackoff::TextKey() const
{
	if(SyncOne::IsDiskFull())
		return "string_devicefull";
	return SyncRelease::isOutdated ? "string_newcontent" : "string_downloadretrying";
}
}
