#include "DownloadBackoff.h"

#include "SyncOne.h"

namespace Rivu {
const char *DownloadBackoff::Word() const { return SyncOne::isFull ? "string_devicefull" : "string_downloadretrying"; }
}
