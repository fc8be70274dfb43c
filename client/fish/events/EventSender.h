// What is asked in the events and small games that come up at a table.
#pragma once

#include "Texts.h"

namespace Rivu {
namespace NetSender {
	void StartXiaoGeiMu();
	void MermaidDraw(Text loc, int cardId);
	void OpenChest(Text loc);
	void PhantomChief();
	void NewbieRewardHuanqu();
	void RequestMonsterReward(Text rewardType);
}
}
