/*
 * Decides whether play can go on without files that keep failing, and picks the text for the
 * player, where a full disk comes before outdated content.
 */
#include "DownloadBackoff.h"

#include "Res.h"
#include "SyncOne.h"
#include "SyncRelease.h"

using namespace std;

namespace Rivu {
bool DownloadBackoff::CanGoOnWithout(const vector<Text> &groups) const { return IsFailing() && Res::CanPlayWithout(groups); }

const char *DownloadBackoff::FailureTextKey()
{
	if(SyncOne::IsDiskFull())
		return "string_devicefull";
	return SyncRelease::IsOutdated() ? "string_newcontent" : "string_downloadretrying";
}
}
