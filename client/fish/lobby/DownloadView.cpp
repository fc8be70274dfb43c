/*
 * Switches a card between its download badge and its progress ring, which SetProgress fills.
 */
#include "DownloadView.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void DownloadView::ShowDownload()
{
	download->SetActive(true);
	waiting->SetActive(false);
}

void DownloadView::ShowWaiting(int64_t bytes)
{
	constexpr int64_t MEGABYTE = 1 << 20;
	download->SetActive(false);
	waiting->SetActive(true);
	// Rounds up: a single byte reads as 1 MB.
	if(sizeText)
		sizeText->text = to_string((bytes + MEGABYTE - 1) / MEGABYTE) + "\nMB";
}

void DownloadView::SetProgress(float ratio)
{
	// The ring's end is always a little ahead of its beginning.
	constexpr float MIN_END_RATIO = 0.03f;
	progress->fillAmount = ratio;
	// Half done gives -180 degrees; below 0.03 the point rests at -10.8.
	if(end)
		end->localEuler.z = max(ratio, MIN_END_RATIO) * -360;
}

REFLECT(DownloadView, Component) { FIELDS(download, waiting, end, progress, sizeText); }
}
