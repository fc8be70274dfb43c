/*
 * Counts the player's spins and reports two kinds of milestones: the first move on this device, be
 * it a spin or a shot, and certain totals of spins. The total comes from the hall's game data and
 * is then raised here with each spin. The first move is remembered in the device's settings
 * instead.
 */
#include "SlotsHallModel.h"

#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

using namespace std;

namespace NS_SLOTS {
void SlotsHallModel::Apply(const GameData &msg)
{
	// Other games send "game_data" as well, but only the hall's total counts here.
	if(msg.gameId == HALL_GAME)
		spin_count_total = msg.gdata.spin_count_total;
}

// A key that was never stored reads as 1, so a new device starts with the first move still open.
bool SlotsHallModel::GetFirstOperatorState() { return Settings::GetInt("first_spin", 1) == 1 && Settings::GetInt("first_fire", 1) == 1; }

void SlotsHallModel::SetFirstOperator(const Text &name)
{
	static const set<Text> MOVES{"first_spin", "first_fire"};
	// Scripts can call this with any name; an unknown one must not use up the first move.
	if(!GetFirstOperatorState() || !MOVES.contains(name))
		return;
	// Clearing both keys keeps the other kind of move from being reported later.
	for(const Text &key : MOVES)
		Settings::SetInt(key, 0);
	SDKInterface::Inst().Report(name, name);
}

int SlotsHallModel::CountSpin()
{
	++spin_count_total;
	return spin_count_total;
}

HANDLE("game_data", const MsgGameData &msg) { SlotsHallModel::Apply(msg); }

HANDLE("fire_response", const Json &) { SlotsHallModel::SetFirstOperator("first_fire"); }
LISTEN("evt_start_spin") { SlotsHallModel::SetFirstOperator("first_spin"); }

// Reports the first spins of new players. Shots at the fish tables trigger this event, too.
LISTEN("evt_update_level_progress")
{
	static const map<int, int> MILESTONES{
		{1, SLOTS_SPIN_1},
		{10, SLOTS_SPIN_10},
		{30, SLOTS_SPIN_30},
		{50, SLOTS_SPIN_50},
	};
	// Must come before CountSpin, or shots would raise the total.
	if(!Where::IsAtMachine())
		return;

	// Counts every spin, not just milestones. Only an exact total matches: going from 9 to 10
	// reports "spin_10", and 11 reports nothing.
	auto found = MILESTONES.find(SlotsHallModel::CountSpin());
	if(found == MILESTONES.end())
		return;
	BI::Report(found->second);
	Text name = "spin_" + to_string(found->first);
	SDKInterface::Inst().Report(name, name);
}

REFLECT(SlotsHallModel, Shared)
{
	STATICS(isFishSyncing, spin_count_total, SetFirstOperator);
	// One value: only the earlier of both is reported.
	AddStaticProperty("first_spin", &SlotsHallModel::GetFirstOperatorState);
	AddStaticProperty("first_fire", &SlotsHallModel::GetFirstOperatorState);
}
}
