// Requests of a player at a slot machine.
#include "Answer.h"
#include "Files.h"
#include "MachineRules.h"
#include "ServerDay.h"
#include "SlotsServer.h"
#include "Timetable.h"

using namespace std;

namespace Rivu {
ANSWER("game_quick_start") { Feature<SlotsServer>().SitDown(params.At("gameId").As<int>()); }
ANSWER("table_call_bet_chg") { Feature<SlotsServer>().ChangeBet(params.At("user_bet").As<int64_t>()); }

ANSWER("table_call_spin")
{
	ServerDay::AddToTask(account, Now(), ServerDay::SPINS);
	optional<PickGame::Cell> chosenCell;
	if(params.Has("reel_index"))
		chosenCell = PickGame::Cell{.column = params.At("reel_index").As<int>(), .row = params.At("symbol_index").As<int>()};
	Feature<SlotsServer>().PressSpin(params.At("bet").As<int64_t>(), chosenCell);
}

ANSWER("table_call_fg_selector_handler") { Feature<SlotsServer>().Choose(params); }
ANSWER("table_call_leave") { Feature<SlotsServer>().Leave(); }

namespace {
	// Seconds since 1970; 0 for a machine that was there from the beginning, none for one that is closed.
	optional<int64_t> OpenedAt(const Account &account, double now, const Json &machine)
	{
		optional<Timetable::Run> run = Timetable::CurrentRun(account, now, "slot_" + machine.At("slot_id").ToText());
		if(!run || !Files::Exists(Dealer::MACHINES + machine.At("slot_folder_name").ToText() + ".json"))
			return {};
		return run->startTime <= int64_t(now) ? run->startTime : 0;
	}

	// At the bet with which the machine opens. A jackpot that this bet can't win is not shown.
	void AddJackpots(const Account &account, Json &machine)
	{
		const Text folder = machine.At("slot_folder_name").ToText();
		const Json rules = Json::Parse(Files::ReadBytes(Dealer::MACHINES + folder + ".json"));
		const Json jackpots = rules.At("jackpots");
		const int64_t bet = Dealer::FirstBet(rules, account);
		const bool isBowl = folder == "Viro";
		for(auto [name, minBet] : {pair("grand", MachineRules::BOWL_JACKPOT_BETS[2]), pair("major", MachineRules::BOWL_JACKPOT_BETS[1])}) {
			if(jackpots && jackpots.Has(name) && (!isBowl || bet >= minBet))
				machine.Set(name, jackpots.At(name).As<int64_t>() * bet);
		}
	}
}

// hall.json has all machines in their order, but those that opened lately come first. Machines without rules, and some that a new player
// meets later, are not listed.
ANSWER("hall_get_slot_game_list")
{
	constexpr int NEW_TAG = 1;
	constexpr int64_t NEW_SECONDS = 2 * ServerDay::DAY_SECONDS;

	vector<pair<int64_t, Json>> machines;
	for(const Json &row : Json::Parse(Files::ReadBytes(Dealer::MACHINES + "../hall.json")).Items()) {
		Json machine = row.Clone();
		optional<int64_t> opened = OpenedAt(account, Now(), machine);
		machine.Set("slot_state", int(!opened));
		machine.Set("opens_in", Timetable::DaysUntil(account, Now(), "slot_" + machine.At("slot_id").ToText()));
		const bool isNew = opened && *opened > int64_t(Now()) - NEW_SECONDS;
		if(isNew)
			machine.Set("slot_tag", NEW_TAG);
		if(opened)
			AddJackpots(account, machine);
		machines.emplace_back(isNew ? *opened : 0, machine);
	}

	ranges::stable_sort(machines, greater(), &pair<int64_t, Json>::first);
	Json info = Json::Array();
	for(auto &[opened, machine] : machines) {
		machine.Set("slot_index", info.Size());
		info.Append(machine);
	}
	Reply({{"info", info}});
}
}
