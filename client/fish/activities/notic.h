#pragma once

#include "ActivityBase.h"

namespace Rivu {
// The page with a gift for players who allow push notifications.
class notic : public ActivityBase {
public:
	void OnStart() override;
	// The permission may have changed in the phone's settings.
	void OnAppFocus(bool) override { ShowGift(); }
	void OnRefreshUI() { ShowGift(); }
	void CollectBtnClick();
	// Tells why the gift cannot be claimed.
	void CollectedBtnClick();

	Ref<Label> m_BtnTitle, m_CollectedBtnTitle, m_TipsLabel, m_RewardDesc1, m_RewardDesc2;
	// The second button takes the place of the first while the gift can't be claimed.
	Ref<Node> m_CollectBtn, m_CollectedBtn, m_Tips;

private:
	void ShowGift();
	void HideTips();
};
}
