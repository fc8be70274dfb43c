// What the player sees of the golden pig: that it comes, and the pool that it guards.
#pragma once

#include "TaskBanners.h"
#include "WindowBase.h"

namespace Rivu {
class GoldenPigView : public Component {
public:
	void OnStart() override;
	// At the next table there may be none.
	void OnDestroy() override;
	void OnPigReady(Args);
	void OnPigIntro(Args);
	void OnPigDie(Args args);
	void OnPigSlot(Args args);
	void OnPigSlotEnd(Args args);

private:
	void ShowTitle();
	Routine ShowSlot(int seatId, Vec2 from);
	// One after the other, when two were caught at once.
	Routine ShowLucky(int64_t gain, int evtId);

	// Where the last one was caught.
	Vec2 fishPos;
	Ref<Node> ownReels;
	// Until then he or his reels are awaited.
	double awaitedUntil = 0;
};

class GoldenPigIntro : public WindowBase {};

// An amount that never stands still: it grows by itself until the server tells more.
class UIRollPool : public Component {
public:
	void Init(int64_t value);
	void Set(int64_t value);
	void OnFrame() override;

	Ref<Lettering> pool;

private:
	static constexpr double SLOWLY = 2000;

	double curr = 0, next = 0;
	// In a second; 0 until there is something to show.
	double step = 0;
};

// Its banner at the top of the table.
class GoldenPigPanel : public GameTaskBaseTitle {
public:
	void OnStart() override;
	void OnLotteryPool(Args);
	void OnBtnIntro();
	// While the same is told in the middle.
	void Veil(bool isVeiled);

	Ref<UIRollPool> fntPool;
	static inline Ref<GoldenPigPanel> inst;
};

class GoldenPigComing : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnDisable() override;

	Ref<Lettering> textPool;
};
}
