#pragma once

#include "BigMonsterHp.h"
#include "BigMonsterTitle.h"

namespace Rivu {
// Shows title, life and ribbon when the hunt's events ask for them.
class BigMonsterView : public Component {
public:
	void OnStart() override { SetUp(); }
	void OnTableInfo();
	void OnInfoReady() { SetUp(); }
	void OnReady() { ShowTitle(BeastHunt::READY); }
	void OnHunt() { ShowTitle(BeastHunt::HUNTED); }
	void OnHp() { ShowHp(); }
	void OnDelTitle() { RemoveTitle(); }
	void OnDelHp() { RemoveHp(); }
	void OnNearEnd();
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
