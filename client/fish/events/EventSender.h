// What is asked in the events and small games that come up at a table.
#pragma once

#include "NetSender.h"

namespace Rivu {
// The card game at the table.
class XiaoGeiMu {
public:
	// The card that is being played.
	static inline int32_t cardId = 0;
};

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
