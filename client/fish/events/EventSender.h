// What is asked in the events and small games that come up at a table.
#pragma once

#include "NetSender.h"
#include "XiaoGeiMu.h"

namespace Rivu {
// The big monster that all players hunt.
class NianMonster {
public:
	static inline Text bigNianVersion = "0";
};

namespace NetSender {
	void StartXiaoGeiMu();
	void MermaidDraw(Text loc, int cardId);
	void OpenChest(Text loc);
	void PhantomChief();
	void NewbieRewardHuanqu();
	void RequestMonsterReward(Text rewardType);
}
}
