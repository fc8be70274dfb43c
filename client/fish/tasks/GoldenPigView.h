// The golden pig at a table: its announcement, its prize pool and its prizes.
#pragma once

#include "GoldenPig.h"
#include "TaskBanners.h"
#include "UIRollPool.h"
#include "client/core/Cooldown.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Listens to the server's messages about the pig, and opens the other views in this file.
class GoldenPigView : public Component {
public:
	void OnStart() override;
	// Forgets the pig: the next table may have none.
	void OnDestroy() override;
	void OnPigReady(Args);
	void OnPigIntro(Args);
	void OnPigDie(Args args);
	void OnPigSlot(Args args);
	void OnPigSlotEnd(const GoldenPig::ReelsStopped &spin);

private:
	void ShowTitle();
	Routine ShowSlot(int seatId, Vec2 from);
	// Prizes of two pigs are shown one after the other.
	Routine ShowLucky(int64_t coins, int evtId);

	// The point where the last pig was caught.
	Vec2 fishPos;
	Ref<Node> ownReels;
	// Notices wait until the pig has swum by, or is caught.
	Cooldown swimming;
	// Whether the player's reels wait for a free table, and notices for them.
	bool areReelsWaiting = false;
};

// Tells what a golden pig brings.
class GoldenPigIntro : public WindowBase {};

// The pig's banner at the top of the table.
class GoldenPigPanel : public GameTaskBaseTitle {
public:
	void OnStart() override;
	void OnLotteryPool(Args);
	void OnBtnIntro();
	// Hides the banner while the ribbon shows the same amount.
	void SetHidden(bool isHidden);
	// The banner, while it can be seen.
	static Ref<GoldenPigPanel> FindVisible();

	Ref<UIRollPool> fntPool;

private:
	static inline Ref<GoldenPigPanel> inst;
};

// The ribbon that announces the pig, with the pool.
class GoldenPigComing : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnDisable() override;
	// A caught pig needs no announcement.
	void OnPigDie(Args) { Destroy(node); }

	Ref<LabelBase> textPool;
};
}
