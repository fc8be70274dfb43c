// Server messages about special weapons. Each weapon begins a show, which hears the rest through events. What the server says is noted
// first, whether a show can be made or not. The winnings are booked here; the show only decides when the player sees them.
#include "GameEffectBomb.h"
#include "GameEffectDrill.h"
#include "GameEffectFishDragonPlate.h"
#include "GameEffectHammer.h"
#include "GameEffectLaser.h"
#include "GameEffectNbomb.h"
#include "GameEffectRuLaiShenZhang.h"
#include "SpecialWeaponMessages.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/SkillId.h"
#include "client/core/WeaponId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/AreaCatch.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/SkillRefusal.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableGains.h"
#include "client/fish/table/Weapon.h"
#include "client/net/NetCenter.h"

using namespace std;

namespace Rivu {
namespace {
	// Null when the player is not at a table.
	template <class T> Ref<T> BeginShow(const Text &name)
	{
		// The table and the effects node must both exist. Callers treat null as "no show" and
		// carry on with their bookkeeping.
		return Game::playing() && GameEffect::inst ? GameEffect::inst->AddEffect<T>(name) : nullptr;
	}

	// Replaces the seat's last show of the same name.
	template <class T> Ref<T> ReplaceShow(const Text &name, int seatId)
	{
		// The seat is part of the node's name, so seats don't replace each other's shows:
		// "GameEffect_Laser_" at seat 3 becomes "GameEffect_Laser_3".
		const Text nameAtSeat = name + to_string(seatId);
		// Needed before `inst->node` is read; the check in BeginShow would come too late.
		if(!GameEffect::inst)
			return nullptr;
		// The old show goes before the new one takes its name, so a search by that name cannot
		// meet the wrong one.
		if(Ref<Node> lastShow = GameEffect::inst->node->Find(nameAtSeat))
			DestroyNow(lastShow);
		return BeginShow<T>(nameAtSeat);
	}

	Obj<MsgCommonItem> NewItem(int itemId, int64_t count)
	{
		auto item = New<MsgCommonItem>();
		item->itemId = itemId;
		item->itemCount = count;
		return item;
	}

	// Holds the coins back until the end of the show that pays them.
	HeldWin HoldForShow(int seatId, int64_t coins)
	{
		constexpr float MAX_SHOW_SECONDS = 40;
		// The id travels with the sum because WeaponShow::SetWin needs both: the coins to show,
		// and the id to take over the hold.
		return {.coins = coins, .holdId = TableGains::HoldCoins(seatId, coins, MAX_SHOW_SECONDS)};
	}

	// A fish without a position here gives a default point, so callers need no check of their own.
	Vec2 PointOf(int fishId) { return GameView::GetFishPosUI(fishId).value_or(Vec2()); }
	Vec2 PointOf(const AimPoint &aim) { return Position::Percent2ValueUI(aim.x, aim.y); }

	// A crab that has already left this screen brings its weapon, too: that of `usualKind`.
	WeaponFish CaughtCrab(const WeaponGet &msg, int usualKind)
	{
		// The kind must be filled in even without a crab, because WeaponShow::BeginFor looks up
		// the weapon by `fishResId`.
		Ref<FishView> crab = GameView::GetFishByFishId(msg.fishId);
		return {.seatId = msg.seatId, .fishId = msg.fishId, .fishResId = crab ? crab->fishResId : usualKind, .at = PointOf(msg.fishId)};
	}

	void BeginNbomb(SkillId::Id skillId, const NbombBegin &msg)
	{
		if(msg.reason)
			return ReportSkillRefusal(msg.seatId, skillId, msg.str);
		if(Ref<GameEffectNbomb> nbomb = ReplaceShow<GameEffectNbomb>("GameEffect_Nbomb_", msg.seatId))
			nbomb->Init(msg.seatId, skillId);
		// Raised after Init, so that a new show already knows its seat and skill, and raised even
		// if no show could be made.
		Raise(NbombReady{.seatId = msg.seatId, .skillId = skillId, .isPaidInDiamonds = msg.isUseDiamond});
	}

	void FireNbomb(const LaserShot &msg) { Raise(NbombFired{.seatId = msg.seatId, .aim = {msg.x, msg.y}}); }

	void ExplodeNbomb(const NbombExplode &msg)
	{
		// Held first, because the event carries the id of the hold. The held sum is that of the
		// caught fish, while the show is told `win`, a separate field of the message.
		const int holdId = TableGains::HoldCoins(msg.seatId, msg.catched.Total());
		Raise(NbombBurst{.seatId = msg.seatId, .gain = msg.win, .holdId = holdId});
		// Both kinds of bomb come through here, and the catches of both are booked under NBOMB.
		AreaCatch{.seatId = msg.seatId, .weaponId = WeaponId::NBOMB}.Catch(msg.catched);
	}
}

HANDLE("laser_use", const MsgLaserUse &msg)
{
	// Comes before the search for the player, so a refusal is reported even when the seat has no
	// player here.
	if(msg.reason)
		return ReportSkillRefusal(msg.seatId, msg.skillId, msg.str);

	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	// The player learns the skill before the show and the event. "laser_penetrate" later asks him
	// for `laserSkillId()` to name the weapon of a catch.
	player->BeginLaser(msg.skillId);
	if(Ref<GameEffectLaser> laser = ReplaceShow<GameEffectLaser>("GameEffect_Laser_", msg.seatId))
		laser->Init(msg.seatId, msg.skillId);
	Raise(LaserReady{.seatId = msg.seatId, .skillId = msg.skillId});
}

// The player's own laser has already fired at the end of the touch.
HANDLE("laser_shot", const MsgLaserShot &msg)
{
	if(!Game::IsOwnSeat(msg.seatId))
		Raise(LaserFired{.seatId = msg.seatId, .aim = PointOf(msg)});
}

HANDLE("laser_penetrate", const MsgLaserHit &msg)
{
	const PlayerInfo *player = Game::players.Get(msg.seatId);
	// A miss has nothing to book. Without a player, the weapon of the catch could not be told,
	// since the message doesn't name it.
	if(!msg.isCatched || !player)
		return;

	SharedList<Obj<MsgCommonItem>> items;
	// Zero amounts are left out: a chip of 500, dmd of 0 and card of 2 give two items, 500 coins
	// and 2 cards.
	for(auto [id, count] : {pair(CurrencyId::COINS, msg.gain.chip), {CurrencyId::DIAMONDS, msg.gain.dmd}, {ItemId::CARD, msg.gain.card}}) {
		if(count)
			items.Add(NewItem(id, count));
	}
	// The winnings are noted before the catch is announced, and both calls get the same list.
	TableGains::HoldItems(msg.seatId, items);

	Raise(FishCaught{
		.reason = DieReason::LASER,
		.seatId = msg.seatId,
		.fishId = msg.fId,
		.items = items,
		.weaponId = WeaponId::OfLaser(player->laserSkillId()),
	});

	// The fish itself dies with the reason CATCH; only the event tells that it was the laser.
	GameView::FishDie(msg.fId, DieReason::CATCH, msg.seatId);
}

HANDLE("laser_release", const MsgLaserEnd &msg)
{
	// The event below goes out even when the player has left, so that a show still running hears
	// of its end.
	if(PlayerInfo *player = Game::players.Get(msg.seatId))
		player->EndLaser();
	Raise(LaserEnded{.seatId = msg.seatId, .gain = msg.win});
}

// The two bombs differ only at this step. Their later events name just the seat, so the show has
// to keep the skill id that it gets here.
HANDLE("nbomb_use", const MsgNbombBegin &msg) { BeginNbomb(SkillId::NBOMB, msg); }
HANDLE("supper_nbomb_use", const MsgNbombBegin &msg) { BeginNbomb(SkillId::SUPER_NBOMB, msg); }
HANDLE("nbomb_shot", const MsgNbombFire &msg) { FireNbomb(msg); }
HANDLE("supper_nbomb_shot", const MsgNbombFire &msg) { FireNbomb(msg); }
HANDLE("nbomb_explode", const MsgNbombExplode &msg) { ExplodeNbomb(msg); }
HANDLE("supper_nbomb_explode", const MsgNbombExplode &msg) { ExplodeNbomb(msg); }

HANDLE("drill_get", const MsgDrillGet &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	// A drill is known by the number of the fish that brought it. TakeDrill, FireDrill and
	// LoseDrill must all get that same number.
	player->TakeDrill(msg.fishId);
	EventCenter::Trigger("drill_drop", {msg.seatId});
	if(Ref<GameEffectDrill> drill = BeginShow<GameEffectDrill>("1401_drill_effect"))
		drill->Init(CaughtCrab(msg, FishKind::DRILL_CRAB));
}

HANDLE("drill_fire", const MsgDrillFire &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	const bool isOwn = Game::IsOwnSeat(msg.seatId);
	// Another seat's refusal is dropped here; only the player's own one takes the drill away and
	// is announced.
	if(!player || (msg.reason && !isOwn))
		return;

	if(msg.reason) {
		// The refused drill is gone, and the cannon fires again.
		player->LoseDrill(msg.drillFishId);
		return Raise(DrillRefused{.seatId = msg.seatId, .drillFishId = msg.drillFishId});
	}
	// Noted for every seat, the player's own included; only the event is kept for the others.
	player->FireDrill(msg.drillFishId);
	// The player's own drill has left the cannon at the end of the touch.
	if(!isOwn)
		Raise(DrillFired{.seatId = msg.seatId, .aim = PointOf(msg), .drillFishId = msg.drillFishId});
}

HANDLE("drill_hit", const MsgDrillHit &msg)
{
	// Raised for a hit without a catch, too. Everything below is for catches alone.
	Raise(FishDrilled{.fishId = msg.fishId, .isCaught = msg.isCatched});
	if(!msg.isCatched)
		return;

	SharedList<Obj<MsgCommonItem>> items{NewItem(CurrencyId::COINS, msg.gain.chip)};
	TableGains::HoldItems(msg.seatId, items);
	Raise(CaughtByDrill{{
		.seatId = msg.seatId,
		.bulletId = GameEffectDrill::BULLET_ID,
		.fishId = msg.fishId,
		.items = items,
		.weaponId = msg.weaponId,
	}});
	GameView::FishDie(msg.fishId, DieReason::CATCH, msg.seatId);
}

// The player's record is left alone here: he loses the drill with "drill_explode".
HANDLE("drill_over", const MsgDrillOver &msg) { Raise(DrillEnded{.seatId = msg.seatId, .drillFishId = msg.drillFishId}); }

HANDLE("drill_explode", const MsgDrillExplode &msg)
{
	// The burst and its coins are handled below even if the player is no longer at the seat.
	if(PlayerInfo *player = Game::players.Get(msg.seatId))
		player->LoseDrill(msg.drillFishId);
	// The coins are held while the event is being built, so the hold stands before AreaCatch
	// begins.
	Raise(DrillBurst{
		.seatId = msg.seatId,
		.at = PointOf(msg),
		.fishIds = msg.catchedFids.coinsByFishId.Keys(),
		.gain = msg.gain,
		.drillFishId = msg.drillFishId,
		.holdId = TableGains::HoldCoins(msg.seatId, msg.catchedFids.Total()),
	});

	AreaCatch{.seatId = msg.seatId, .weaponId = msg.weaponId, .bulletId = GameEffectDrill::BULLET_ID, .delay = 1}.Catch(msg.catchedFids);
}

HANDLE("drammer_get", const MsgHammerGet &msg)
{
	// Unlike the drill, the hammer is not noted with the player, so no player is looked up.
	if(Ref<GameEffectHammer> hammer = BeginShow<GameEffectHammer>("1402_hammer_effect"))
		hammer->Init(CaughtCrab(msg, FishKind::HAMMER_CRAB));
}

HANDLE("drammer_fire", const MsgHammerFire &msg)
{
	const int holdId = TableGains::HoldCoins(msg.seatId, msg.catchedFids.Total());
	Raise(HammerBurst{.seatId = msg.seatId, .gain = msg.gain, .holdId = holdId});
	AreaCatch{.seatId = msg.seatId, .weaponId = msg.weaponId, .delay = 1.6f}.Catch(msg.catchedFids);
}

HANDLE("dragonplate_get", const MsgDragonPlate &msg)
{
	if(Ref<GameEffectFishDragonPlate> plate = BeginShow<GameEffectFishDragonPlate>("1410_dragonplate")) {
		// HoldForShow is called only once there is a show. Without one, nobody would take over the
		// hold, and the coins would wait for nothing.
		plate->Init({.seatId = msg.seatId, .fishId = msg.fishId, .at = PointOf(msg.fishId)}, msg.scores, msg.index,
			HoldForShow(msg.seatId, msg.gain));
	}
}

HANDLE("sbomb_get", const MsgSbombGet &msg)
{
	// The crab itself jumps and bursts.
	if(!GameView::GetFish(msg.fishId))
		return;
	if(Ref<GameEffectBomb> bomb = BeginShow<GameEffectBomb>("1402_sbomb_effect"))
		bomb->Init(CaughtCrab(msg, FishKind::BOMB_CRAB), msg.burstTimes);
}

// The message names neither seat nor fish, so the event can pass on only the places.
HANDLE("sbomb_locs", const MsgSbombLoc &msg) { EventCenter::Trigger("sbomb_loc", {ToVariant(msg.locs)}); }

HANDLE("sbomb_burst", const MsgSbombBurst &msg)
{
	// The coins reach the balance after each burst; the wheel only shows the total.
	constexpr float BURST_SECONDS = 2.5f;
	const int holdId = TableGains::HoldCoins(msg.seatId, msg.catchedFids.Total(), BURST_SECONDS);
	// Here the catch comes before the event, the other way round than with the hammer and the
	// drill.
	AreaCatch{.seatId = msg.seatId, .weaponId = msg.weaponId}.Catch(msg.catchedFids);
	Raise(BombBurst{.seatId = msg.seatId, .nextQuarter = msg.loc, .gain = msg.gain.chip, .holdId = holdId});
}

HANDLE("rulaishenzhang_get", const MsgRuLaiShenZhangStart &msg)
{
	// The whole win is known at the start and held here, again only if there is a show to take it
	// over.
	if(Ref<GameEffectRuLaiShenZhang> palm = BeginShow<GameEffectRuLaiShenZhang>("1409_rulaishengzhang_effect"))
		palm->Init({.seatId = msg.seatId, .fishId = msg.fishId}, msg.rounds, HoldForShow(msg.seatId, msg.chip));
}

// No HoldCoins and no AreaCatch here, unlike the other explosions: the show gets the fish and
// their coins as two lists, to be read side by side.
HANDLE("rulaishenzhang_fire", const MsgRuLaiShenZhangFire &msg)
{
	// The fish die when the hand hits them. Their coins came with "rulaishenzhang_get".
	Raise(PalmBurst{
		.fishIds = msg.catchedFids.coinsByFishId.Keys(),
		.seatId = msg.seatId,
		.gain = msg.gain,
		.weaponId = msg.weaponId,
		.coins = msg.catchedFids.coinsByFishId.Values(),
	});
}
}
