#pragma once

#include "client/slots/framework/SlotsLoadingPage.h"
#include "client/ui/windows/BackKey.h"

namespace NS_SLOTS {
// The loading page of a machine, which opens when the server has sent its state and the bar is full. Meanwhile the first views are
// loaded as far as time allows.
class SlotsGameLoading : public SlotsLoadingPage {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnEnable() override { BackKey::RegisterBackKey({this, &SlotsGameLoading::GoBack}); }
	void OnDisable() override { BackKey::DelBackKey({this, &SlotsGameLoading::GoBack}); }
	void OnEventTableInfoBack();
	void OnServerError();
	void OnNotConnected();

	Ref<LabelBase> percent, title;
	// The machine's own background.
	Ref<Image> loadBg;
	// The machine's picture from the hall, without its frame.
	Ref<Node> face;

private:
	void ShowMachine();
	void EnterSlotsGameScene();
	void SendRequest();
	void GiveUp(const char *why);
	void GoBack();
};
}
