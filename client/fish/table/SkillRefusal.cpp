/*
 * Passes a refusal on only during a game and for the player's own seat: first the event, then the
 * text.
 */
#include "SkillRefusal.h"

#include "Game.h"
#include "MessageTip2.h"
#include "client/core/EventCenter.h"

namespace Rivu {
void ReportSkillRefusal(int seatId, SkillId::Id skillId, const Text &why)
{
	if(!Game::playing() || !Game::IsOwnSeat(seatId))
		return;
	EventCenter::Trigger("evt_skill_refused", {skillId});
	MessageTip2::ShowText(why);
}
}
