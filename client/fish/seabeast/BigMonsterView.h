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
	void OnReady(Args) { ShowTitle(BeastHunt::READY); }
	void OnHunt(Args) { ShowTitle(BeastHunt::HUNTED); }
	void OnHp(Args) { ShowHp(); }
	void OnDelTitle(Args) { RemoveTitle(); }
	void OnDelHp(Args) { RemoveHp(); }
	void OnNearEnd(Args);
	void OnTips(const BeastNews &news);
	void OnResult(const BeastResult &result);

private:
	void SetUp();
	void ShowTitle(BeastHunt::Phase phase);
	void RemoveTitle();
	void ShowHp();
	void RemoveHp();
	Routine AnnounceInTime(BeastNews news);
	void QueueRibbon(const BeastNews &news);

	Ref<BigMonsterTitle> title;
	Ref<BigMonsterHp> hp;
	// Whether the visit that was under way at the player's arrival is shown.
	bool isInit = false;
};
}
