// The server's answers to the shots of all seats, and their catches.
#include "ShotMessages.h"
#include "client/core/EventCenter.h"
#include "client/core/Raise.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableGains.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

namespace Rivu {
HANDLE("fire_response", const MsgFireResponse &msg)
{
	BI::ReportBiJustOnce(GAME_FIRE);
	if(msg.reason) {
		GameView::BulletDie(Game::seatId(), msg.bulletId);
		return;
	}

	// Separates the price of the shot from winnings before and after it, and from the reward of a level-up.
	HandlerPlayerProperty::Update();
	for(int64_t balance : {Me::gold() - msg.gold, msg.totalGold}) {
		Me::SetGold(balance);
		HandlerPlayerProperty::Update();
	}
	EventCenter::Trigger("evt_update_level_progress", {msg.gold});
	EventCenter::Trigger("evt_piggy_bank_fire");
}

HANDLE("fire_broadcast", const MsgFireBroadcast &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	EventCenter::Trigger("ARENA_SUB_BULLET", {msg.seatId});
	if(Game::IsOwnSeat(msg.seatId))
		return;
	player->ChangeData(msg.gold, PlayerInfo::UNCHANGED);
	// The shots of robots that this client controls are on the table already.
	if(player->IsLocal())
		return;

	Game::bulletManager.Seat(msg.seatId)
		.Cache({
			.seatId = msg.seatId,
			.bulletId = msg.bulletId,
			.isFury = player->isFury(),
			.weapon = PlayerInfo::WeaponInfo(msg.weaponId),
			.fishId = player->lockFishId(),
			.ptUI = Position::Percent2ValueUI(msg.x, msg.y),
		});
}

HANDLE("catch_success", const MsgCatchSuccess &msg)
{
	TableGains::HoldItems(msg.seatId, msg.items);
	// Effects read the position of the fish, so the event comes before its removal.
	Raise(FishCaught{
		.seatId = msg.seatId,
		.bulletId = msg.bulletId,
		.fishId = msg.fishId,
		.items = msg.items,
		.weaponId = msg.weaponId,
	});

	GameView::FishDie(msg.fishId, DieReason::CATCH, msg.seatId, {msg.dirx, msg.diry});
}

HANDLE("catch_failed", const MsgCatchFailed &msg)
{
	constexpr int NO_SUCH_FISH = 3;
	if(msg.reason == NO_SUCH_FISH)
		Log::Warning(Texts::Format("invalid fish: {0}, {1}", msg.fishId, msg.bulletId));
}
}
