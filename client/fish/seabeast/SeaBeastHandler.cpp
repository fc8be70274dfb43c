// The server's messages about the Sea Beast: its state is noted, then the views are told.
#include "NianMonster.h"
#include "SeaBeastEvents.h"
#include "client/core/EventCenter.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableGains.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/wallet/Wallet.h"

namespace Rivu {
namespace {
	// The beast has got away or is dead: tells the table, and removes its title, its life and the fish itself.
	void EndHunt(const MsgBigMonsterEnd &msg, BeastNews::Kind outcome)
	{
		const bool isKilled = outcome == BeastNews::KILLED;
		// Comes before the events, so that their listeners find the hunt over and the new reward
		// unclaimed.
		NianMonster::Apply(msg);
		Raise(BeastNews{
			.kind = outcome,
			.ranking = msg.rankInfo,
			.ownDamage = msg.mineDamage,
			.startDate = msg.startDate,
			.endDate = msg.endDate,
		});
		EventCenter::Trigger("big_monster_del_title");
		EventCenter::Trigger("big_monster_del_hp");

		// The killer may sit at another table, since all tables fight the beast together. Then
		// nobody here is found, and no BossCaught is raised, though the fish still dies as caught.
		const PlayerInfo *killer = Game::players.Find(msg.catchUserId);
		if(isKilled && killer) {
			Raise(BossCaught{.seatId = killer->seatId, .fishId = msg.fishId, .weaponId = killer->curWeapon().weaponId});
		}
		// Comes last: BossCaught lets the show take over the fish before it is removed here.
		GameView::FishDie(msg.fishId, isKilled ? DieReason::CATCH : DieReason::Run);
	}
}

// Forgets the beast of the last table.
HANDLE("table_info", const MsgTableInfo &) { NianMonster::Destory(); }

HANDLE("bigNianInfo", const MsgBigMonsterTableInfo &msg)
{
	// Must follow table_info, whose handler would wipe this state again.
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_Info_ready");
}

HANDLE("game_get_bigNianInfo", const MsgBigMonsterInfo &msg)
{
	// A refused request changes nothing and opens no window.
	if(msg.code)
		return;
	NianMonster::Apply(msg);
	// The window that this opens also reads the next visit from NianMonster, which therefore has
	// to be up to date.
	Raise(BeastSeasonTold{.startDate = msg.startDate, .endDate = msg.endDate});
}

HANDLE("game_big_nian_rank_info", const MsgBigMonsterRankInfo &msg)
{
	// The window of past hunts takes its rankings from NianMonster, so they are replaced before it
	// is told.
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_history");
}

HANDLE("game_big_nian_ready", const MsgBigMonsterReady &msg)
{
	NianMonster::Apply(msg);
	// During this event IsComing() is still false for a beast that was absent, but its version and
	// the time left are already the new ones.
	EventCenter::Trigger("big_monster_ready");
	NianMonster::MarkReady();
}

HANDLE("game_big_nian_start", const MsgBigMonsterStart &msg)
{
	// Sets the phase and the full life first, so that both events below find a hunt in progress.
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_start");
	EventCenter::Trigger("big_monster_hp");
}

HANDLE("game_big_nian_co_hp", const MsgBigMonsterCoHp &msg)
{
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_sync_hp", {msg.currentHp});
}

HANDLE("game_big_nian_lose_hp", const MsgBigMonsterLoseHp &msg)
{
	NianMonster::Apply(msg);
	Raise(BossHurt{
		.fishId = msg.fishId,
		.userId = msg.catchUserId,
		.lost = msg.lose,
		.left = msg.leftHp,
		.items = msg.rewards,
	});

	// Ordinary bosses always have leftHp 0, and `lose` only when they are almost caught.
	const bool isAlmostCaught = msg.lose && !msg.leftHp;
	// A loss of 500 with 0 left marks an ordinary boss as almost caught; with 9000 left it is a
	// plain hit. The fish may already be gone from the table.
	if(Ref<FishView> fish = GameView::GetFishByFishId(msg.fishId); fish && isAlmostCaught)
		fish->ShowAlmostCaught();

	// A hit from another table still lowers the life above, but has no seat here to which items
	// could be paid.
	const PlayerInfo *catcher = Game::players.Find(msg.catchUserId);
	const PlayerInfo *me = Game::players.Me();
	if(!catcher)
		return;

	TableGains::HoldItems(catcher->seatId, msg.rewards);
	Raise(BeastPaid{{
		.seatId = catcher->seatId,
		.fishId = msg.fishId,
		.items = msg.rewards,
		.weaponId = me ? me->curWeapon().weaponId : 0,
	}});
}

HANDLE("game_big_nian_near_end", const MsgBigMonsterNearEnd &msg)
{
	if(msg.userId == Me::userId())
		EventCenter::Trigger("big_monster_near_end");
}

HANDLE("game_big_nian_end", const MsgBigMonsterEnd &msg) { EndHunt(msg, BeastNews::GOT_AWAY); }

HANDLE("game_big_nian_dead", const MsgBigMonsterEnd &msg) { EndHunt(msg, BeastNews::KILLED); }

HANDLE("game_server_big_nian_get_reward", const MsgBigMonsterGetReward &msg)
{
	// The reward is booked only for this player, and only when the server has granted it.
	if(msg.code || msg.userId != Me::userId())
		return;
	const Rewards paid = BookRewards(msg.rewards);
	// Finds the window that claimed the reward, if the coins match. If 800 were expected and 1300
	// are paid, an earlier reward is among them, and the general reward window shows the whole
	// sum.
	Ref<Node> rewardView = NianMonster::FindRewardView(paid);
	if(!rewardView)
		return GameReward::ShowReward(paid);
	HandTo(rewardView, paid);
	Wallet::MarkSeenIn(rewardView);
}
}
