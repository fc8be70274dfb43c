#pragma once

#include "client/drops/DropRing.h"

namespace Rivu {
// The shell that collects pearls. A tap claims the gift of a full shell, or else shows the progress.
class PearlGiftBtnBase : public DropRing {
public:
	void OnStart() override;
	void RefrushPrecentUI() { ShowPearls(); }
	void OnBtn();
	void CreatePearl();
	// The server has answered the claim of a gift.
	void FinishZhenzhuTask();
	// The window of the paid gift has closed: the next gift flies into the shell.
	void CheckContinueSetNum();
	// The end of a quest leads here.
	void OnQuestNext(const Text &goal);

protected:
	void FlyItems(Vec2 from, int count) override;
	virtual void PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount);
	bool IsClaimable() const override;
	int64_t MinBet() const override;
	Text LockReason() const override;

private:
	void ShowPearls();
	void OnPearlsLanded(int count);
	void WatchForEnd() { CallEvery(&PearlGiftBtnBase::PearlCountDownFunc, 1); }
	void PearlCountDownFunc();
	void ActivityEndFunc();

	// The server has paid the last gift, and its window is still open.
	bool storeOpenReward = false;
};

// The shell in the lobby and at the fish tables.
class PearlGiftBtn : public PearlGiftBtnBase {};
}

namespace NS_SLOTS {
// The shell in the slots hall and at the machines.
class SlotsPearlGiftBtn : public Rivu::PearlGiftBtnBase {
protected:
	void PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount) override;
};
}
