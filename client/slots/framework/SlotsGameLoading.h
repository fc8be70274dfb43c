// What the player sees on the way into a machine. It asks the server for a table, and goes on when there is one
// and the machine's templates are there.
#pragma once

#include "BackKey.h"
#include "SlotsLoadingPage.h"

namespace NS_SLOTS {
using namespace Rivu;

class SlotsGameLoading : public SlotsLoadingPage {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnEnable() override { BackKey::RegisterBackKey({this, &SlotsGameLoading::GoBack}); }
	void OnDisable() override { BackKey::DelBackKey({this, &SlotsGameLoading::GoBack}); }
	void OnEventTableInfoBack(Args);
	void OnEventServerError(Args);
	void OnNotConnected(Args);

	Ref<Lettering> percent;
	// The machine's own ground, and what the hall shows of it.
	Ref<Image> loadBg;
	Ref<Node> face;

private:
	void ShowMachine();
	void EnterSlotsGameScene();
	void Ask();
	void GiveUp(const char *why);
	void GoBack();

	bool tableInfoBack = false;
};
}
