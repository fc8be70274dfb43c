#include "DownloadBackoff.h"

#include "SyncOne.h"
#include "SyncRelease.h"

namespace Rivu {
const char *DownloadBackoff::TextKey() const
{
	return SyncOne::isFull ? "string_devicefull" : SyncRelease::isOutdated ? "string_newcontent" : "string_downloadretrying";
}
}
