/*
 * Runs a repeating contest in which the player collects things, is ranked among computed rivals,
 * and earns diamonds by steps and a reward by rank. Settle is the only way to get a Season: it
 * loads the saved state, ends a run that is over, begins a due one and saves. The other methods
 * work on that copy of the state, so a change lasts only once Save has written it. A finished run
 * moves to `lastRun`, where its rank reward waits until it is claimed or the next run ends.
 */
#include "Season.h"

#include "SeasonRewards.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/OtherPlayers.h"
#include "sandbox/shared/RivalScores.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	// How many collected things bring a player into the list.
	constexpr int MIN_COUNT = 5;
	constexpr int RIVALS = 29;

	struct Step {
		// How many collected things the step takes.
		int target;
		int64_t diamonds;
	};
	// Each target comes on top of those before it: the second step is reached at 15 + 45 = 60
	// things, and all of them take 960.
	constexpr Step STEPS[] = {
		{.target = 15, .diamonds = 8},
		{.target = 45, .diamonds = 10},
		{.target = 80, .diamonds = 12},
		{.target = 100, .diamonds = 15},
		{.target = 120, .diamonds = 20},
		{.target = 150, .diamonds = 30},
		{.target = 200, .diamonds = 50},
		{.target = 250, .diamonds = 100},
	};
	// Clients count whole seconds, and may ask this much too early.
	constexpr int64_t EARLY_SECONDS = 2;
}

Season Season::Settle(Sandbox &server)
{
	Season season(server);
	const SeasonState &state = season.state;
	const bool isOver = state.endTime && server.NowSeconds() >= *state.endTime - EARLY_SECONDS;
	// A season that has not begun yet comes from a wrong clock.
	const bool hasBegun = server.NowSeconds() >= state.startTime - EARLY_SECONDS;

	// The order matters: End clears the end time, which closes the season, and only then can the
	// next block begin another one in the same call.
	if(season.IsOpen() && (isOver || !hasBegun))
		season.End();
	if(!season.IsOpen()) {
		if(optional<Timetable::Run> next = ScheduledRun(server))
			season.Begin(*next);
	}
	season.Save();
	return season;
}

optional<Timetable::Run> Season::ScheduledRun(const Sandbox &server)
{
	constexpr int64_t USUAL_SECONDS = 2 * ServerDay::DAY_SECONDS;
	optional<Text> chosen = server.account.Find(TestSettings::DROPS);
	optional<int64_t> seconds = server.account.Find(TestSettings::SEASON_SECONDS);
	// Looks as far ahead as Settle ends a season early. At the plain time, the timetable could
	// still give the run that was just ended.
	const int64_t now = server.NowSeconds() + EARLY_SECONDS;
	if(chosen && chosen != "season")
		return {};
	// The start lies two seconds ahead, which Settle's tolerance for the start allows: begun at
	// 1000, the season starts at 1002, and 1000 >= 1002 - 2 holds.
	if(chosen || seconds)
		return Timetable::Run{.startTime = now, .endTime = now + seconds.value_or(USUAL_SECONDS)};
	return Timetable::CurrentRun(server.account, double(now), "competition");
}

Holiday Season::ShownHoliday(const Account &account, double now)
{
	// Reads the saved state without settling it, since the account is const here.
	const SeasonState state = account.Read(Saved::SEASON);
	const bool showsLastRun = state.isRankRewardDue && state.lastRun.IsOnHoliday();
	return showsLastRun ? state.lastRun.holiday : Timetable::CurrentHoliday(account, now);
}

void Season::AddItems(optional<int> fishId, int count)
{
	if(!IsOpen())
		return;
	// Things only add to the count; steps are paid when the player claims them or the season ends.
	state.run.itemCount += count;
	Save();
	constexpr const char *COLLECTED_ITEM = "item:13205";
	const Json dropped{{"fishId", fishId.value_or(0)}, {"count", count}, {"name", COLLECTED_ITEM}};
	server.Send("cmp_rank", {{"action", "competition_drop_info"}, {"userId", Account::USER_ID}, {"res", dropped}});
}

Json Season::SeasonInfo() const
{
	if(!IsOpen())
		return Json::Object();

	// STEPS has no entry after the last step, so a finished player gets 0 of 1. Otherwise 70
	// things with one paid step leave 55, shown as 45 of 45.
	const int target = HasAllSteps() ? 1 : STEPS[state.paidSteps].target;
	const int progress = HasAllSteps() ? 0 : min(UnusedItems(), target);
	return {
		{"curCnt", state.run.itemCount},
		{"curRank", OwnPlace(Places(state.run, ElapsedShare())).rank},
		{"leftSeconds", int(*state.endTime - server.NowSeconds())},
		{"showRankCnt", MIN_COUNT},
		{"progress", progress},
		{"progressTarget", target},
		{"finalRewards", SeasonRewards::OfRank(server.account, 1)},
		{"seasonVersion", state.run.version},
		{"type", state.run.Type()},
	};
}

Json Season::Ranking() const
{
	constexpr int REFRESH_SECONDS = 10;
	if(!IsOpen())
		return Json::Object();

	// The closed case has returned above, so the end time that ElapsedShare reads is set.
	Json info = SeasonInfo();
	const vector<Place> places = Places(state.run, ElapsedShare());
	info.Merge({
		{"rankList", PlacesToJson(places)},
		{"selfInfo", PlaceToJson(OwnPlace(places))},
		{"taskReward", HasAllSteps() ? Json(nullptr) : Json(Account::Reward{CurrencyId::DIAMONDS, STEPS[state.paidSteps].diamonds})},
		{"refreshInter", REFRESH_SECONDS},
		{"rewardCnt", size(STEPS)},
		{"getRewardYet", state.paidSteps},
	});
	return info;
}

Json Season::Result() const
{
	if(!state.isRankRewardDue)
		return {};

	// The share of 1 gives the rivals' final scores, the same list by which LastRankRewards pays.
	const vector<Place> places = Places(state.lastRun, 1);
	return {
		{"canGetReward", true},
		{"rankList", PlacesToJson(places)},
		{"selfInfo", PlaceToJson(OwnPlace(places))},
		{"finishType", state.lastRun.Type()},
		{"finishSeasonVersion", state.lastRun.version},
	};
}

Json Season::ClaimTaskReward()
{
	// ClaimSteps has already moved `paidSteps` on in memory; without the Save below, the same
	// steps could be claimed again.
	const int64_t diamonds = ClaimSteps();
	if(!diamonds)
		return {};
	Json rewards = Account::Rewards({{CurrencyId::DIAMONDS, diamonds}});
	Save();
	server.account.AddRewards(rewards);
	return rewards;
}

Json Season::ClaimRankReward()
{
	if(!state.isRankRewardDue)
		return {};
	// The result keeps the chest for the client to show, while the account receives the things
	// inside it.
	const Json rewards = LastRankRewards();
	state.isRankRewardDue = false;
	Save();
	for(const auto &[itemId, count] : SeasonRewards::ItemCounts(rewards))
		server.account.Add(itemId, count);
	return rewards;
}

Season::Season(Sandbox &server) : server(server), state(server.account.Read(Saved::SEASON)) {}

// Ends the season. Rewards that were not claimed come by mail.
void Season::End()
{
	// This is the reward of the season before the ending one. It must be collected before
	// `lastRun` is overwritten below, or it would be lost.
	Account::Counts rest;
	if(state.isRankRewardDue)
		rest = SeasonRewards::ItemCounts(LastRankRewards());
	// Steps that the ending season reached are paid here too, while its count and `paidSteps`
	// still exist.
	rest[CurrencyId::DIAMONDS] += ClaimSteps();
	Mailbox::WriteUnclaimed(server.account, server.Now(), "string_dock_contest", rest, "string_letter_season");

	const SeasonRun ended = state.run;
	// All else returns to its default, including the end time and the paid steps. The version is
	// kept so that Begin can count on from it.
	state = {.run = {.version = ended.version}, .lastRun = ended, .isRankRewardDue = ended.itemCount >= MIN_COUNT};
}

void Season::Begin(const Timetable::Run &next)
{
	constexpr double SCORE_PER_MINUTE = 40;
	// The rivals begin when the player does.
	state.startTime = max(next.startTime, server.NowSeconds());
	state.endTime = next.endTime;

	++state.run.version;
	state.run.holiday = Timetable::CurrentHoliday(server.account, server.Now());
	// A season of 180 seconds has 3 minutes, so the best rival gets 120; from 15 minutes on, the
	// limit of 600 holds.
	const double minutes = double(*state.endTime - state.startTime) / 60;
	state.run.rivalScore = min(minutes * SCORE_PER_MINUTE, SeasonRun::MAX_RIVAL_SCORE);
}

void Season::Save() const { server.account.Write(Saved::SEASON, state); }
bool Season::HasAllSteps() const { return state.paidSteps >= int(size(STEPS)); }

int Season::UnusedItems() const
{
	// With 70 things and two paid steps, 70 - 15 - 45 leaves 10.
	int count = state.run.itemCount;
	for(int step = 0; step < state.paidSteps; ++step)
		count -= STEPS[step].target;
	return count;
}

vector<Season::Place> Season::Places(const SeasonRun &run, double share) const
{
	// The last rival has this part of the best one's score.
	constexpr double LAST_SHARE = 0.05;
	// The best rival's score in the easiest seasons, as a part of the usual one.
	constexpr double EASIEST_FACTOR = 0.5;
	// A strength of 0 keeps the score and 1 halves it, so 600 becomes 300.
	const double best = run.rivalScore * pow(EASIEST_FACTOR, RivalScores::RivalStrength(run.version));

	const RivalScores scores{
		.run = run.version,
		.rivalCount = RIVALS,
		.bestScore = best,
		.leastScore = best * LAST_SHARE,
		.elapsedShare = share,
	};
	vector<RivalScores::Rival> players = scores.Rivals();
	// The player goes in first and the sort is stable, so a tie with a rival is won by the player.
	players.insert(players.begin(), {Account::USER_ID, run.itemCount});
	ranges::stable_sort(players, greater(), &RivalScores::Rival::score);

	vector<Place> places;
	for(const RivalScores::Rival &player : players)
		places.push_back({.rank = int(places.size()) + 1, .userId = player.id, .score = player.score});
	return places;
}

// Places always puts the player in, so the search succeeds. The result refers into the given list
// and must not outlive it.
const Season::Place &Season::OwnPlace(const vector<Place> &places) { return *ranges::find(places, Account::USER_ID, &Place::userId); }

Json Season::PlaceToJson(const Place &place) const
{
	// The rewards are scaled for this player in every row: they show what the player would get at
	// that rank.
	return {
		{"rank", place.rank},
		{"name", OtherPlayers::ProfileOf(server.account, place.userId).name},
		{"propCnt", to_string(place.score)},
		{"rewards", SeasonRewards::OfRank(server.account, place.rank)},
		{"userId", place.userId},
	};
}

Json Season::PlacesToJson(const vector<Place> &places) const
{
	Json list = Json::Array();
	for(const Place &place : places)
		list.Append(PlaceToJson(place));
	return list;
}

Json Season::LastRankRewards() const { return SeasonRewards::OfRank(server.account, OwnPlace(Places(state.lastRun, 1)).rank); }

double Season::ElapsedShare() const
{
	// Needs an open season. The start can be up to two seconds ahead, which makes the elapsed time
	// negative; the clamp turns that into 0.
	const auto elapsed = double(server.NowSeconds() - state.startTime), length = double(*state.endTime - state.startTime);
	return clamp(elapsed / length, 0.0, 1.0);
}

int64_t Season::ClaimSteps()
{
	int64_t diamonds = 0;
	// Each paid step lowers UnusedItems for the next test. With 70 things, 15 and then 45 are
	// taken for 8 + 10 diamonds, and the 10 left do not reach 80. The caller has to save.
	for(; !HasAllSteps() && UnusedItems() >= STEPS[state.paidSteps].target; ++state.paidSteps)
		diamonds += STEPS[state.paidSteps].diamonds;
	return diamonds;
}

UNCLAIMED(Saved::SEASON, Sandbox &server) { Season::Settle(server); }

PREPARE("game_data", Sandbox &server) { Season::Settle(server); }
// Clients choose the pictures of what is collected by it.
DATA_VALUE("fruitMatch", const Account &account, double now) { return to_string(int(Season::ShownHoliday(account, now))); }

ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	TableServer &table = server.Feature<TableServer>();
	constexpr int DROP_ONE_IN = 6;
	// Asks the timetable rather than the saved state, so a catch can be the first thing that opens
	// a due season, through Settle below.
	const bool canDrop = caught.isOwn && table.HasDrops() && Season::ScheduledRun(server);
	if(canDrop && table.rng.RollOneIn(DROP_ONE_IN))
		Season::Settle(server).AddItems(caught.fishId, table.rng.Between(1, 3));
}
}
