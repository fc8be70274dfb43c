#pragma once

#include "ActivityBase.h"
#include "client/core/Cooldown.h"

namespace Rivu {
// Shares a link to the game with friends, for a gift.
class ActivityShare : public ActivityBase {
public:
	void OnStart() override;
	void OnAppFocus(bool isHere) override;
	void OnBtnShare();
	void OnSdkShareSuccess(Args args);
	void OnSdkShareFail();

private:
	// The share sheet may be open.
	Cooldown sharing;
};
}
