// The treasure island: dice lead along a path of forty places, round after round. Dice come each day, and with caught fish.
#include "ConfigTables.h"
#include "Mailbox.h"
#include "Random.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "TableServer.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int LAST = 39, DICE_A_DAY = 3, TO_THROW = 3, FISH_FOR_A_DIE = 40, FOUND_A_DAY = 3;
	// The flags are the goals of the four missions in order; mission counts from 1, so mission 2
	// ends at place 19.
	const vector<int> FLAGS{9, 19, 29, LAST}, CHESTS{2, 7, 11, 16, 20, 25, 31, 34, 37};
	// Arrows lead to a neighbouring row.
	const map<int, int> ARROWS{{5, 14}, {22, 17}, {27, 32}, {36, 23}};
	// In diamonds, which pay for a stronger cannon.
	constexpr int64_t IN_A_CHEST = 20, MISSIONS[] = {10, 15, 20, 30}, TASK = 8;

	Json Diamonds(int64_t count) { return Account::Rewards({{Account::DIAMONDS, count}}); }

	Json Final(const Account &account)
	{
		return SpareItems::UsefulPrizes(account,
			{{Account::DIAMONDS, 100}, {Account::Item(Worth::LaserCardFor(account)), 1}, {Account::DRAGON_BATTERY, 1}});
	}

	struct Journey {
		int pos = 0, mission = 1;
		vector<int> opened;
		// No real day has the number -1, so the first opening of the map brings the daily dice.
		int64_t day = -1, foundOn = -1;
		int thrown = 0, fish = 0, found = 0;
		bool isTaken = false;
		NOTED(pos, mission, opened, day, foundOn, thrown, fish, found, isTaken);
		void Save(Account &account) const { account.notes.Set("journey", Write()); }

		// Pays the reward of the present place.
		Json Step(Account &account)
		{
			// At or beyond the flag, because an arrow can leap over it: from 5 to 14 passes the
			// flag at 9, and the first mission is paid at 14.
			if(pos >= FLAGS[size_t(mission - 1)]) {
				Json prize = Diamonds(MISSIONS[mission - 1]);
				account.AddRewards(prize);
				// Keeps the number within FLAGS and MISSIONS, which are indexed by it. After the
				// fourth mission the round ends in the move itself.
				mission = min(mission + 1, int(FLAGS.size()));
				return {{"type", "mission"}, {"reward", prize}};
			}
			return {{"type", "empty"}, {"reward", Json::Array()}};
		}
	};
	Journey Load(const Account &account) { return ReadNote<Journey>(account, "journey"); }
	bool IsReached(const Journey &journey) { return !journey.isTaken && journey.thrown >= TO_THROW; }

	// The prize of the last day comes by mail.
	void EndDay(Sandbox &server)
	{
		Journey journey = Load(server.account);
		// Leaves the present day alone, as its prize can still be collected by hand. The day in
		// the note stays unchanged, so the map still sees a new day and gives its dice.
		if(journey.day == ServerDay::DayNumber(server.Now()) || !IsReached(journey))
			return;
		// Saved before the letter is written, so a second call sends no second letter.
		journey.isTaken = true;
		journey.Save(server.account);
		Mailbox::WriteUncollected(server.account, server.Now(), "string_dock_journey", {{Account::DIAMONDS, TASK}},
			"string_letter_journey");
	}

	void SendTask(Sandbox &server, const Journey &journey)
	{
		server.Send("game",
			{{"action", "monopoly_task_notify"}, {"userId", Account::USER}, {"code", 0}, {"totalCount", TO_THROW},
				{"dayUseCount", journey.thrown}, {"leftSeconds", ServerDay::SecondsLeft(server.Now())}, {"recvFlag", journey.isTaken},
				{"task_id", 1}, {"reward", Diamonds(TASK)}});
	}
}

[[maybe_unused]] static const bool isTold = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
	if(!caught.isOwn || !Timetable::IsOpen(server.account, server.Now(), "monopoly"))
		return;
	Journey journey = Load(server.account);
	// A new day resets the number of dice found, but not fish: 25 fish caught yesterday still
	// count towards the next die.
	if(int64_t today = ServerDay::DayNumber(server.Now()); exchange(journey.foundOn, today) != today)
		journey.found = 0;
	// Nothing needs saving here, since found can be at its limit only if foundOn was today
	// already. Fish caught after the third die do not count.
	if(journey.found >= FOUND_A_DAY)
		return;
	bool isFull = ++journey.fish == FISH_FOR_A_DIE;
	if(isFull) {
		journey.fish = 0;
		++journey.found;
		server.account.Add(Account::MONOPOLY_DICE, 1);
	}
	journey.Save(server.account);
	// The client hears of a catch only when it completes a die, not at each fish.
	if(isFull)
		server.Send("game",
			{{"action", "notify_monopoly_info"}, {"userId", Account::USER},
				{"monopoly_info",
					{{"lottery_count", server.account.Count(Account::MONOPOLY_DICE)}, {"lottery_pool", 0},
						{"lottery_pool_cap", FISH_FOR_A_DIE}, {"pos", journey.pos}, {"mission_prize", MISSIONS[journey.mission - 1]},
						{"fish_id", caught.fishId}, {"drop_count", 1}}}});
});

// Dice that can be thrown, those of a new day, and the prize for throwing them.
RED_DOT("monopoly") { return int(account.Count(Account::MONOPOLY_DICE)) + (Load(account).day != ServerDay::DayNumber(now)); }
RED_DOT("monopoly_task") { return IsReached(Load(account)); }

UNCOLLECTED("journey") { EndDay(server); }

ANSWER("game_monopoly_map")
{
	// Must come before Load: it may mark the old prize as sent by mail, and the reset below wipes
	// the throws that prove it was earned.
	EndDay(server);
	Journey journey = Load(account);
	int64_t today = ServerDay::DayNumber(Now());
	// Zero when the map was opened before on this day. The same number tells the client how many
	// dice have just been added.
	int dice = journey.day == today ? 0 : DICE_A_DAY;
	if(dice) {
		journey.day = today;
		journey.thrown = 0;
		journey.isTaken = false;
		account.Add(Account::MONOPOLY_DICE, dice);
	}
	journey.Save(account);
	Json chests = Json::Array(), arrows = Json::Object(), missions = Json::Array();
	// Opened chests stay off the map until the round ends.
	for(int chest : CHESTS)
		if(ranges::find(journey.opened, chest) == journey.opened.end())
			chests.Append(chest);
	for(const auto &[from, to] : ARROWS)
		arrows.Set(to_string(from), to);
	for(int64_t diamonds : MISSIONS)
		missions.Append(Diamonds(diamonds));
	Reply({{"maps", {{"mission_id", journey.mission}, {"10001", FLAGS}, {"10002", chests}, {"10003", LAST}, {"10004", arrows}}},
		{"pos", journey.pos}, {"lottery_count", account.Count(Account::MONOPOLY_DICE)}, {"drop_count", dice},
		{"final_mission_prize", Final(account)}, {"mission_prize_summary", missions}, {"mission_add_ratio", 0},
		{"left_seconds", ServerDay::SecondsLeft(Now())}});
	SendTask(server, journey);
}

ANSWER("game_monopoly_move")
{
	Journey journey = Load(account);
	// The die is paid first; without one nothing has changed and nothing is saved.
	if(!account.Charge(Account::MONOPOLY_DICE, 1))
		return Reply({{"code", 1}});
	int spin = Random::Range(1, 7);
	++journey.thrown;
	vector<int> way;
	vector<Json> rewards;
	// Adds one place and one reward together, so that the two lists sent to the client stay in
	// step.
	auto go = [&](int to) {
		journey.pos = to;
		way.push_back(to);
		rewards.push_back(journey.Step(account));
	};
	// A throw ends at the last place even if it is higher: a 6 from place 37 makes two steps. A
	// saved pos is below LAST, so there is at least one step, which rewards.back() below relies
	// on.
	for(int step = 0; step < spin && journey.pos < LAST; ++step)
		go(journey.pos + 1);
	// Arrows and chests count only where the throw ends, not on places passed. A throw that ends
	// on 5 goes on to 14, and both places are in the path.
	if(auto arrow = ARROWS.find(journey.pos); arrow != ARROWS.end())
		go(arrow->second);
	else if(ranges::find(CHESTS, journey.pos) != CHESTS.end() && ranges::find(journey.opened, journey.pos) == journey.opened.end()) {
		journey.opened.push_back(journey.pos);
		Json prize = Diamonds(IN_A_CHEST);
		account.AddRewards(prize);
		// Replaces the entry of this place instead of adding one, which keeps the lists equally
		// long. Chests and flags never share a place.
		rewards.back() = {{"type", "common"}, {"reward", prize}};
	}
	// The fourth mission was already paid by the step onto this place; the final prize comes on
	// top. The reply is built after the reset, so it names the first mission's prize while its
	// path still ends at 39.
	if(journey.pos == LAST) {
		account.AddRewards(Final(account));
		journey.pos = 0;
		journey.mission = 1;
		journey.opened.clear();
	}
	journey.Save(account);
	Reply({{"move_result",
		{{"spin_num", spin}, {"mission_prize", Diamonds(MISSIONS[journey.mission - 1])}, {"move_path_list", way},
			{"move_reward_list", rewards}, {"lottery_count", account.Count(Account::MONOPOLY_DICE)}}}});
	// Sent after each throw, since the throw may have completed the daily task.
	SendTask(server, journey);
}

ANSWER("game_monopoly_task_get")
{
	Journey journey = Load(account);
	if(!IsReached(journey))
		return Reply({{"code", 1}});
	// Also keeps EndDay from sending the same prize by mail on a later day.
	journey.isTaken = true;
	journey.Save(account);
	account.AddRewards(Diamonds(TASK));
	Reply({{"reward", Diamonds(TASK)}});
}
}
