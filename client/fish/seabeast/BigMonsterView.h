#pragma once

#include "BigMonsterHp.h"
#include "BigMonsterTitle.h"

namespace Rivu {
// Shows title, life and ribbon when the hunt's events ask for them.
class BigMonsterView : public Component {
public:
	void OnStart() override { SetUp(); }
	void OnTableInfo();
	void SetUp();
	void OnReady() { ShowTitle(BeastHunt::READY); }
	void OnHunt() { ShowTitle(BeastHunt::HUNTED); }
	void ShowHp();
	void RemoveTitle();
	void RemoveHp();
	void OnNearEnd();
	void OnTips(const BeastNews &news);
	void OnResult(const BeastResult &result);

private:
	void ShowTitle(BeastHunt::Phase phase);
	Routine AnnounceInTime(BeastNews news);
	void QueueRibbon(const BeastNews &news);

	Ref<BigMonsterTitle> title;
	Ref<BigMonsterHp> hp;
	// Whether the visit that was under way at the player's arrival is shown.
	bool isInit = false;
};
}
