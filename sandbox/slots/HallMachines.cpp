// The slot machines as the hall lists them.
#include "Machines.h"
#include "client/core/MachineRules.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/MachineNumber.h"

using namespace std;

namespace Rivu {
namespace {
	// A machine's state in the hall, by the numbers that clients know.
	enum MachineState { ONLINE, COMING };
	constexpr int NEW_TAG = 1;

	// A machine in the hall's list.
	struct ListedMachine {
		Json info;
		// None for a machine that has been there for long.
		optional<int64_t> newSince;
	};

	// Adds the machine's jackpots at the bet with which it opens. A jackpot that this bet cannot win is left out.
	void AddJackpots(const Account &account, Json &machine)
	{
		const Text folder = machine.At("slot_folder_name").ToText();
		const Json rules = Machines::ReadRules(folder);
		const Json jackpots = rules.At("jackpots");
		const int64_t bet = MachineLogic::FirstBet(rules, account);
		const bool isBowl = rules.At("gameId").As<int>() == MachineNumber::FORTUNE_BOWL;
		for(auto [name, minBet] : {pair("grand", FortuneBowlRules::GRAND_BET), pair("major", FortuneBowlRules::MAJOR_BET)}) {
			if(jackpots && jackpots.Has(name) && (!isBowl || bet >= minBet))
				machine.Set(name, jackpots.At(name).As<int64_t>() * bet);
		}
	}

	ListedMachine DescribeMachine(const Account &account, double now, const Json &row)
	{
		constexpr int64_t NEW_SECONDS = 2 * ServerDay::DAY_SECONDS;
		const Text feature = "slot_" + row.At("slot_id").ToText();
		const optional<Timetable::Run> run = Timetable::CurrentRun(account, now, feature);
		const bool isOpen = run && Machines::Has(row.At("slot_folder_name").ToText());

		ListedMachine machine{.info = row, .newSince = {}};
		machine.info.Set("slot_state", int(isOpen ? ONLINE : COMING));
		machine.info.Set("opens_in", Timetable::DaysUntil(account, now, feature));
		if(!isOpen)
			return machine;
		AddJackpots(account, machine.info);
		if(run->startTime <= int64_t(now) && run->startTime > int64_t(now) - NEW_SECONDS) {
			machine.newSince = run->startTime;
			machine.info.Set("slot_tag", NEW_TAG);
		}
		return machine;
	}
}

// Lists the machines as in hall.json, but those that have opened lately first.
ANSWER("hall_get_slot_game_list")
{
	vector<ListedMachine> machines;
	for(const Json &row : Machines::ReadHall().Items())
		machines.push_back(DescribeMachine(account, Now(), row));

	ranges::stable_sort(machines, greater(), &ListedMachine::newSince);
	Json info = Json::Array();
	for(ListedMachine &machine : machines) {
		machine.info.Set("slot_index", info.Size());
		info.Append(machine.info);
	}
	Reply({{"info", info}});
}
}
