// What a player asks for at a fish table.
#include "Answer.h"
#include "TableServer.h"

namespace Rivu {
ANSWER("game_quick_start@28") { At<TableServer>().SitDown(); }

ANSWER("fire_verify")
{
	int32_t seatId = 0, weaponId = 0, bulletId = 0;
	float x = 0, y = 0;
	DEMAND(params, seatId, weaponId, bulletId, x, y);
	At<TableServer>().Fire(seatId, weaponId, {x, y}, bulletId);
}

ANSWER("catch_verify")
{
	int32_t seatId = 0, bulletId = 0, fishId = 0;
	float dirx = 0, diry = 0;
	DEMAND(params, seatId, bulletId, fishId, dirx, diry);
	At<TableServer>().Catch(seatId, bulletId, fishId, {dirx, diry});
}

ANSWER("table_call2_gchg")
{
	int32_t gLv = 0;
	DEMAND(params, gLv);
	At<TableServer>().ChangeWeapon(gLv);
	Say("gchg", {{"gameId", 28}, {"gLv", gLv}, {"reason", 0}, {"seatId", At<TableServer>().OwnSeat()}});
}

ANSWER("table_call_skill")
{
	Text subAction;
	int32_t fId = 0;
	READ(params, subAction, fId);
	int seatId = At<TableServer>().OwnSeat();
	if(subAction == "use")
		Say("focus_use", {{"reason", 0}, {"seatId", seatId}});
	else if(subAction == "fish")
		Say("focus_fish", {{"seatId", seatId}, {"fId", fId}});
	else
		Say("focus_release", {{"seatId", seatId}});
}
}
