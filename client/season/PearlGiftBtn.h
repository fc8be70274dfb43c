#pragma once

#include "DropRing.h"

namespace Rivu {
// The shell that pearls fill. Once it is full a tap takes the gift, before that it tells how far it is.
class PearlGiftBtnBase : public DropRing {
public:
	void OnStart() override;
	void RefrushPrecentUI(Args);
	void OnBtn();
	void CreatePearl(Args);
	// A gift was taken; once it was seen, the next one flies into the shell.
	void FinishZhenzhuTask(Args);
	void CheckContinueSetNum(Args);
	// The end of a quest has led here.
	void OnQuestNext(Args args);

protected:
	void Fly(Vec2 from, int count) override;
	virtual void PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount);
	int64_t LeastBet() const override;
	Text WhyLocked() const override;

private:
	void Land(int count);
	void PearlCountDownFunc();
	void ActivityEndFunc();

	bool storeOpenReward = false;
};

// In the lobby and at a table.
class PearlGiftBtn : public PearlGiftBtnBase {};
}

namespace NS_SLOTS {
class SlotsPearlGiftBtn : public Rivu::PearlGiftBtnBase {
protected:
	void PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount) override;
};
}
