#include "SkillRefusal.h"

#include "EventCenter.h"
#include "Game.h"
#include "MessageTip2.h"

namespace Rivu {
void SkillRefusal::ShowReason(int seatId, int skillId, const Text &why)
{
	if(!Game::playing || !Game::IsOwnSeat(seatId))
		return;
	EventCenter::Trigger("skill_refused", {skillId});
	MessageTip2::ShowText(why);
}
}
