// Pages of the window of activities that need no model of their own.
#pragma once

#include "ActivityBase.h"
#include "Cooldown.h"

namespace Rivu {
// A gift for those who allow push notifications.
class notic : public ActivityBase {
public:
	void OnStart() override;
	// He may come back from the phone's settings.
	void OnAppFocus(bool) override { OnRefreshUI({}); }
	static bool CanCollect();
	void OnRefreshUI(Args);
	void CollectBtnClick();
	// Tells what is missing.
	void CollectedBtnClick();

	Ref<Label> m_BtnTitle, m_CollectedBtnTitle, m_TipsLabel, m_RewardDesc1, m_RewardDesc2;
	Ref<Node> m_CollectBtn, m_CollectedBtn, m_Tips;

private:
	void HideTips();
};

// A link to the game for the player's friends, and a gift for having sent it.
class ActivityShare : public ActivityBase {
public:
	void OnStart() override;
	void OnAppFocus(bool isHere) override;
	void OnBtnShare();
	void OnSdkShareSuccess(Args args);
	void OnSdkShareFail(Args);

private:
	Cooldown share;
};
}
