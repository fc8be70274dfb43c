#include "DownloadView.h"

#include "View.h"

namespace Rivu {
void DownloadView::ShowDownload()
{
	download->SetActive(true);
	waiting->SetActive(false);
}

void DownloadView::ShowWaiting(int64_t bytes)
{
	download->SetActive(false);
	waiting->SetActive(true);
	if(sizeText)
		sizeText->text = std::to_string((bytes + 1'048'575) / 1'048'576) + "\nMB";
}

void DownloadView::SetProgress(float ratio)
{
	progress->fillAmount = ratio;
	if(end)
		end->localEuler.z = ratio < 0.03f ? -10.8f : ratio * -360;
}

REFLECT(DownloadView, Component) { FIELDS(download, waiting, end, progress, sizeText); }
}
