#pragma once

#include "client/downloads/DownloadBackoff.h"
#include "client/slots/framework/SlotsLoadingPage.h"
#include "client/ui/windows/BackKey.h"

namespace NS_SLOTS {
// The loading page of the slots hall, which downloads the hall's content first.
class SlotsHallLoading : public SlotsLoadingPage {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnEnable() override { BackKey::RegisterBackKey({this, &SlotsHallLoading::GoBack}); }
	void OnDisable() override { BackKey::DelBackKey({this, &SlotsHallLoading::GoBack}); }

	Ref<Node> bgTrans;
	Ref<Label> textTips, loading_percent;

private:
	void GoBack();
	void PreloadHall();
	// Returns the size of the download in bytes.
	int64_t SyncGroups();
	void OnProgress(float progress);
	void OnFinish(bool success);
	void StartLoading();

	// The size of the download in megabytes, rounded up.
	int64_t totalSize = 0;
	// All content is there; the bar still fills.
	bool hasContent = false;
	DownloadBackoff backoff;
};
}
