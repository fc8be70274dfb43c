// What a new level at a fish table pays beside coins.
#include "LevelUp.h"
#include "client/core/Raise.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableMessages.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
HANDLE("lvup", const MsgLevelUp &msg)
{
	if(msg.userId != Me::userId() || (msg.gain.dmd < 1 && msg.gain.items.empty()))
		return;

	// The player has just left the table, and gets the reward outside.
	if(!Game::playing()) {
		Rewards paid;
		if(msg.gain.dmd > 0)
			paid.Add(BookForOwnShow(CurrencyId::DIAMONDS, msg.gain.dmd));
		for(const auto &[id, count] : msg.gain.items)
			paid.Add(BookForOwnShow(id, count));
		return GameReward::ShowAfter(Where::IsInTableScene() ? Popup::Root() : nullptr, paid);
	}

	Json items = Json::Object();
	for(const auto &[id, count] : msg.gain.items)
		items.Set(std::to_string(id), count);
	Raise(LevelReached{
		.level = int(msg.uLv),
		.coins = msg.gain.chip,
		.diamonds = msg.gain.dmd,
		.items = items,
	});
}
}
