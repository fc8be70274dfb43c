#pragma once

#include "BigMonsterHp.h"
#include "BigMonsterTitle.h"

namespace Rivu {
// Shows title, life and ribbon when the hunt's events ask for them.
class BigMonsterView : public Component {
public:
	void OnStart() override { SetUp(); }
	void OnTableInfo(Args);
	void OnInfoReady(Args) { SetUp(); }
	void OnReady(Args) { ShowTitle(BigMonsterHunt::READY); }
	void OnHunt(Args) { ShowTitle(BigMonsterHunt::HUNTED); }
	void OnHp(Args) { ShowHp(); }
	void OnDelTitle(Args) { RemoveTitle(); }
	void OnDelHp(Args) { RemoveHp(); }
	void OnNearEnd(Args);
	void OnTips(const BigMonsterNews &news);
	void OnResult(const BigMonsterResult &result);

private:
	void SetUp();
	void ShowTitle(BigMonsterHunt::Phase phase);
	void RemoveTitle();
	void ShowHp();
	void RemoveHp();
	Routine AnnounceInTime(BigMonsterNews news);
	void QueueRibbon(const BigMonsterNews &news);

	Ref<BigMonsterTitle> title;
	Ref<BigMonsterHp> hp;
	// Whether the visit that was under way at the player's arrival is shown.
	bool isInit = false;
};
}
