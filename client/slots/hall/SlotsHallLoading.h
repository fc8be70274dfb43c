#pragma once

#include "BackKey.h"
#include "DownloadBackoff.h"
#include "SlotsLoadingPage.h"

namespace NS_SLOTS {
using namespace Rivu;

// On the way into the slots hall, and back to the login. What the hall needs is fetched first, however often it takes.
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
	void SyncGroups();
	void OnProgress(float part);
	void OnFinish(bool success);
	void StartLoading();

	// In whole megabytes; what has begun counts as one.
	int64_t totalSize = 0;
	bool isLoading = false;
	DownloadBackoff backoff;
};
}
