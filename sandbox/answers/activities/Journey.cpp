// The treasure island: dice lead along a path of forty places, round after round. Dice come each day, and with caught fish.
// Messages call it "monopoly".
#include "Journey.h"

#include "engine/core/Random.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/WeaponCards.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int LAST_PLACE = 39;
	// How many dice come each day.
	constexpr int DICE_A_DAY = 3;
	// How many caught fish bring another die.
	constexpr int CATCHES_PER_DIE = 40;
	// How many dice fish bring in a day.
	constexpr int MAX_FOUND_A_DAY = 3;
	const vector<int> FLAGS{9, 19, 29, LAST_PLACE}, CHESTS{2, 7, 11, 16, 20, 25, 31, 34, 37};
	// Where arrows lead to.
	const map<int, int> ARROWS{{5, 14}, {22, 17}, {27, 32}, {36, 23}};
	// Rewards are diamonds, which pay for a stronger cannon.
	constexpr int64_t CHEST_REWARD = 20, MISSION_REWARDS[] = {10, 15, 20, 30};
	// How many throws the day's task asks for.
	constexpr int TASK_THROWS = 3;
	constexpr int64_t TASK_REWARD = 8;

	Json DiamondReward(int64_t count) { return Account::Rewards({{CurrencyId::DIAMONDS, count}}); }

	Json FinalReward(const Account &account)
	{
		return SpareItems::UsefulRewards(account,
			{{CurrencyId::DIAMONDS, 100}, {WeaponCards::LaserForGift(account), 1}, {ItemId::DRAGON_BATTERY, 1}});
	}

	// The player's journey, in which a new day has begun if the last one is over. A reward that was not claimed in time comes by mail.
	JourneyProgress SettleJourney(Sandbox &server)
	{
		JourneyProgress journey = server.account.Read(Saved::JOURNEY);
		const int64_t today = ServerDay::DayNumber(server.Now());
		if(journey.today.day == today)
			return journey;

		if(journey.IsRewardDue()) {
			Mailbox::WriteUnclaimed(server.account, server.Now(), "string_dock_journey", {{CurrencyId::DIAMONDS, TASK_REWARD}},
				"string_letter_journey");
		}
		journey.today = {.day = today};
		server.account.Write(Saved::JOURNEY, journey);
		return journey;
	}

	void SendTask(Sandbox &server, const JourneyProgress &journey)
	{
		server.Send("game",
			{
				{"action", "monopoly_task_notify"},
				{"userId", Account::USER_ID},
				{"code", 0},
				{"totalCount", TASK_THROWS},
				{"dayUseCount", journey.today.thrownDice},
				{"leftSeconds", ServerDay::SecondsLeft(server.Now())},
				{"recvFlag", journey.today.isRewardClaimed},
				{"task_id", 1},
				{"reward", DiamondReward(TASK_REWARD)},
			});
	}

	void SendFoundDie(Sandbox &server, const JourneyProgress &journey, int fishId)
	{
		const Json info{
			{"lottery_count", server.account.Count(ItemId::MONOPOLY_DICE)},
			{"lottery_pool", 0},
			{"lottery_pool_cap", CATCHES_PER_DIE},
			{"pos", journey.round.place},
			{"mission_prize", journey.MissionReward()},
			{"fish_id", fishId},
			{"drop_count", 1},
		};
		server.Send("game", {{"action", "notify_monopoly_info"}, {"userId", Account::USER_ID}, {"monopoly_info", info}});
	}

	Json MapToJson(const JourneyProgress &journey)
	{
		Json chests = Json::Array();
		Json arrows = Json::Object();
		for(int chest : CHESTS) {
			if(!ranges::count(journey.round.openedChests, chest))
				chests.Append(chest);
		}
		for(const auto &[from, to] : ARROWS)
			arrows.Set(to_string(from), to);

		// The client knows the lists of the map by these numbers.
		return {
			{"mission_id", journey.round.mission},
			{"10001", FLAGS},
			{"10002", chests},
			{"10003", LAST_PLACE},
			{"10004", arrows},
		};
	}

	// The way of one throw, and what each place on it has paid.
	struct Move {
		vector<int> places;
		vector<Json> rewards;
	};

	// Moves the piece to this place. The flag at the end of a mission pays.
	void GoTo(Account &account, JourneyProgress &journey, int place, Move &move)
	{
		journey.round.place = place;
		move.places.push_back(place);
		if(place < FLAGS[journey.round.mission - 1])
			return move.rewards.push_back({{"type", "empty"}, {"reward", Json::Array()}});
		const Json reward = DiamondReward(journey.MissionReward());
		account.AddRewards(reward);
		journey.round.mission = min(journey.round.mission + 1, int(FLAGS.size()));
		move.rewards.push_back({{"type", "mission"}, {"reward", reward}});
	}

	Move MoveBy(Account &account, JourneyProgress &journey, int steps)
	{
		Move move;
		for(int step = 0; step < steps && journey.round.place < LAST_PLACE; ++step)
			GoTo(account, journey, journey.round.place + 1, move);

		if(auto arrow = ARROWS.find(journey.round.place); arrow != ARROWS.end())
			GoTo(account, journey, arrow->second, move);
		else if(journey.IsAtChest()) {
			journey.round.openedChests.push_back(journey.round.place);
			const Json reward = DiamondReward(CHEST_REWARD);
			account.AddRewards(reward);
			move.rewards.back() = {{"type", "common"}, {"reward", reward}};
		}
		return move;
	}
}

bool JourneyProgress::IsRewardDue() const { return !today.isRewardClaimed && today.thrownDice >= TASK_THROWS; }
bool JourneyProgress::IsAtChest() const { return ranges::count(CHESTS, round.place) && !ranges::count(round.openedChests, round.place); }
int64_t JourneyProgress::MissionReward() const { return MISSION_REWARDS[round.mission - 1]; }

ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	if(!caught.isOwn || !Timetable::IsOpen(server.account, server.Now(), "monopoly"))
		return;

	JourneyProgress journey = SettleJourney(server);
	if(journey.today.foundDice >= MAX_FOUND_A_DAY)
		return;

	const bool bringsDie = ++journey.catches == CATCHES_PER_DIE;
	if(bringsDie) {
		journey.catches = 0;
		++journey.today.foundDice;
		server.account.Add(ItemId::MONOPOLY_DICE, 1);
	}

	server.account.Write(Saved::JOURNEY, journey);
	if(bringsDie)
		SendFoundDie(server, journey, caught.fishId);
}

// Dice that can be thrown, those of a new day, and the reward for throwing them.
RED_DOT("monopoly", const Account &account, double now)
{
	const bool hasNewDice = account.Read(Saved::JOURNEY).lastDiceDay != ServerDay::DayNumber(now);
	return hasNewDice || account.Count(ItemId::MONOPOLY_DICE) > 0;
}

RED_DOT("monopoly_task", const Account &account, double now)
{
	const JourneyProgress journey = account.Read(Saved::JOURNEY);
	return journey.today.day == ServerDay::DayNumber(now) && journey.IsRewardDue();
}

UNCLAIMED(Saved::JOURNEY, Sandbox &server) { SettleJourney(server); }

ANSWER("game_monopoly_map")
{
	JourneyProgress journey = SettleJourney(server);
	const int newDice = journey.lastDiceDay == journey.today.day ? 0 : DICE_A_DAY;
	if(newDice) {
		journey.lastDiceDay = journey.today.day;
		account.Write(Saved::JOURNEY, journey);
		account.Add(ItemId::MONOPOLY_DICE, newDice);
	}

	Json missions = Json::Array();
	for(int64_t diamonds : MISSION_REWARDS)
		missions.Append(DiamondReward(diamonds));
	Reply({
		{"maps", MapToJson(journey)},
		{"pos", journey.round.place},
		{"lottery_count", account.Count(ItemId::MONOPOLY_DICE)},
		{"drop_count", newDice},
		{"final_mission_prize", FinalReward(account)},
		{"mission_prize_summary", missions},
		{"mission_add_ratio", 0},
		{"left_seconds", ServerDay::SecondsLeft(Now())},
	});

	SendTask(server, journey);
}

ANSWER("game_monopoly_move")
{
	if(!account.Spend(ItemId::MONOPOLY_DICE, 1))
		return Refuse();

	JourneyProgress journey = SettleJourney(server);
	const int points = Random::Range(1, 7);
	++journey.today.thrownDice;
	const Move move = MoveBy(account, journey, points);
	if(journey.round.place == LAST_PLACE) {
		account.AddRewards(FinalReward(account));
		journey.round = {};
	}
	account.Write(Saved::JOURNEY, journey);

	Reply({{"move_result",
		{
			{"spin_num", points},
			{"mission_prize", DiamondReward(journey.MissionReward())},
			{"move_path_list", move.places},
			{"move_reward_list", move.rewards},
			{"lottery_count", account.Count(ItemId::MONOPOLY_DICE)},
		}}});
	SendTask(server, journey);
}

ANSWER("game_monopoly_task_get")
{
	JourneyProgress journey = SettleJourney(server);
	if(!journey.IsRewardDue())
		return Refuse();
	journey.today.isRewardClaimed = true;
	account.Write(Saved::JOURNEY, journey);
	const Json reward = DiamondReward(TASK_REWARD);
	account.AddRewards(reward);
	Reply({{"reward", reward}});
}
}
