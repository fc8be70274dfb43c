// What shows the golden pig's pool at a table.
#pragma once

#include "TaskBanners.h"
#include "UIRollPool.h"

namespace Rivu {
// The pig's banner at the top of the table.
class GoldenPigPanel : public GameTaskBaseTitle {
public:
	void OnStart() override;
	void OnLotteryPool();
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
	void OnPigDie() { Destroy(node); }

	Ref<LabelBase> textPool;
};
}
