/*
 * Runs a contest in which the player collects things against computed rivals, is paid for steps on
 * the way, and gets a prize by rank at the end. Requests go through Settle, which loads the saved
 * state, closes a season that is over, opens the next one and saves, so the methods called on its
 * result see a current state. The rankings are not stored but computed anew from the run and the
 * elapsed share. Methods that change the state afterwards must save it themselves.
 */
#include "Season.h"

#include "Answer.h"
#include "Mailbox.h"
#include "OtherPlayers.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "Staging.h"
#include "TableServer.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	const Note<SeasonState> SEASON{"season"};

	// The count with which a player enters the list.
	constexpr int MIN_COUNT = 5;
	constexpr int RIVALS = 29;
	struct Step {
		// How many things it takes.
		int target;
		int64_t diamonds;
	};
	// Each target counts from the step before, not from zero: the second step is reached at 15 +
	// 45 = 60 things, the third at 140.
	constexpr Step STEPS[] = {{15, 8}, {45, 10}, {80, 12}, {100, 15}, {120, 20}, {150, 30}, {200, 50}, {250, 100}};
	// Clients count whole seconds, and may ask this much too early.
	constexpr double EARLY_SECONDS = 2;

	// Adds up rewards, including those in chests.
	void AddRewards(const Json &rewards, map<Text, int64_t> &sums)
	{
		for(const Json &reward : rewards.Items()) {
			// A chest counts only through its content, as its own name is no item to add up.
			if(reward.Has("content"))
				AddRewards(reward.At("content"), sums);
			else
				sums[reward.At("name").ToText()] += reward.At("count").As<int64_t>();
		}
	}

	// The first chest has a cannon, later ones have cores for it.
	Json ChestOf(const Account &account, int cards)
	{
		constexpr int CORES_PER_LEVEL = 5;
		const pair<Text, int64_t> cannon = account.Count(Account::GUARDIAN)
			? pair<Text, int64_t>{Account::GUARDIAN_CORE, CORES_PER_LEVEL}
			: pair<Text, int64_t>{Account::GUARDIAN, 1};
		return {{"name", "custom_box"}, {"count", 1}, {"content", SpareItems::UsefulPrizes(account, {{Account::LOCK, cards}, cannon})}};
	}

	Json RewardsOf(const Account &account, int rank)
	{
		struct Tier {
			int lastRank;
			int64_t coins, diamonds;
			int cards;
		};
		// Sorted by last rank, because the first tier that fits is taken: rank 4 skips 1 and 3 and
		// gets the tier up to 7. The last tier must reach RIVALS + 1, the lowest rank with the
		// player in the list, or the search would find nothing to dereference.
		static constexpr Tier TIERS[] = {{1, 500000, 100, 5}, {3, 300000, 60, 5}, {7, 100000, 30, 3}, {RIVALS + 1, 30000, 10, 1}};
		const Tier &tier = *ranges::find_if(TIERS, [&](const Tier &other) { return rank <= other.lastRank; });
		Json rewards = Account::Rewards({{Account::COINS, Worth::ScaledGift(account, tier.coins)}, {Account::DIAMONDS, tier.diamonds}});
		rewards.Append(ChestOf(account, tier.cards));
		return rewards;
	}

	// What the game reads to show the things of the season.
	const Note<Text> SHOWN_HOLIDAY{"fruitMatch"};

	// An empty result becomes code 1, which is how the methods below report that there is nothing
	// to give.
	Json ResultOrError(const Json &res) { return res ? Json{{"res", res}} : Json{{"code", 1}}; }
	Json RewardsOrError(const Json &rewards) { return ResultOrError(rewards ? Json{{"rewards", rewards}} : Json()); }
}

optional<Timetable::Run> Season::CurrentRun(const Sandbox &server)
{
	constexpr int64_t USUAL_SECONDS = 2 * ServerDay::DAY_SECONDS;
	optional<Text> chosen = Staging::Contest(server.account);
	optional<int64_t> seconds = Staging::SeasonSeconds(server.account);
	double now = server.Now() + EARLY_SECONDS;
	// Another contest chosen by staging closes this one, whatever the timetable says.
	if(chosen && chosen != "competition")
		return {};
	// A staged season starts at the moment of asking, so a new one is available whenever the last
	// has ended.
	if(chosen || seconds)
		return Timetable::Run{.startTime = int64_t(now), .endTime = int64_t(now) + seconds.value_or(USUAL_SECONDS)};
	return Timetable::CurrentRun(server.account, now, "competition");
}

Season::Season(Sandbox &server) : server(server), state(server.account.Read(SEASON)) {}
void Season::Save() const { server.account.Write(SEASON, state); }

Season Season::Settle(Sandbox &server)
{
	Season season(server);
	const SeasonState &state = season.state;
	// A season that has not begun yet comes from a wrong clock.
	if(season.IsOpen() && (server.Now() >= state.endTime - EARLY_SECONDS || server.Now() < state.startTime - EARLY_SECONDS))
		season.End();
	// Not an else branch: End has just closed the old season in that case, and the next may follow
	// in the same call.
	if(!season.IsOpen()) {
		if(optional<Timetable::Run> next = CurrentRun(server))
			season.Begin(*next);
	}
	season.Save();
	return season;
}

// Rewards that were not collected come by mail.
void Season::End()
{
	map<Text, int64_t> rest;
	// An older result that still waits must be paid before the present run replaces it below.
	if(state.isDue)
		AddRewards(OwnPlace(Places(state.last, 1)).At("rewards"), rest);
	// Must come before the counters are reset, since it works out the open steps from them.
	rest[Account::DIAMONDS] += ClaimSteps();
	Mailbox::WriteUncollected(server.account, server.Now(), "string_dock_contest", rest, "string_letter_season");
	// With fewer than MIN_COUNT things there is no result, and so no prize by rank.
	state.isDue = state.run.count >= MIN_COUNT;
	if(state.isDue)
		state.last = state.run;
	state.startTime = state.endTime = 0;
	// The version stays, for Begin counts on from it.
	state.run.count = state.spent = state.taken = 0;
}

// The rivals begin when the player does.
void Season::Begin(const Timetable::Run &next)
{
	// For a player who comes late, the elapsed share starts at 0 at that moment and still reaches
	// 1 at the usual end.
	state.startTime = max(double(next.startTime), server.Now());
	state.endTime = double(next.endTime);
	++state.run.version;
	// Kept with the run, so that the thing to collect does not change when a holiday begins or
	// ends during the season.
	state.run.holiday = Timetable::Holiday(server.account, server.Now());
}

Text Season::Holiday() const
{
	return state.isDue && state.last.IsOnHoliday() ? state.last.holiday : Timetable::Holiday(server.account, server.Now());
}

// Needs an open season. The clamp matters at the start, as a season may open up to EARLY_SECONDS
// before its start time, which would give a negative share.
double Season::ElapsedShare() const { return clamp((server.Now() - state.startTime) / (state.endTime - state.startTime), 0.0, 1.0); }
// While this is true, STEPS[state.taken] lies past the end of the table and must not be read.
bool Season::HasAllSteps() const { return state.taken == int(size(STEPS)); }

Json Season::Places(const SeasonRun &run, double share) const
{
	// What the best rival collects in a short season, and in one of any length: as much as three hours at a table bring.
	constexpr double SCORE_PER_MINUTE = 40, MAX_SCORE = 600;
	// The last one has this part of it.
	constexpr double LAST_SHARE = 0.05;
	// In some seasons less is enough to win.
	constexpr double EASIEST_FACTOR = 0.5;
	// Stands for the length of a season that is over.
	constexpr double SHORT_SEASON_SECONDS = DateTime::HOUR_SECONDS;
	const double minutes = (IsOpen() ? state.endTime - state.startTime : SHORT_SEASON_SECONDS) / 60;
	// The limit is reached after 15 minutes: a season of 3 minutes gives 3 * 40 = 120, one of an
	// hour 600. A rival strength of 1 would halve that to 300.
	const double best = min(minutes * SCORE_PER_MINUTE, MAX_SCORE) * pow(EASIEST_FACTOR, OtherPlayers::RivalStrength(run.version));

	vector<OtherPlayers::Rival> players = OtherPlayers::Rivals(RIVALS, run.version, best, best * LAST_SHARE, share);
	// In front of the rivals, so that the stable sort lets the player win a tie.
	players.insert(players.begin(), {Account::USER, run.count});
	ranges::stable_sort(players, greater(), &OtherPlayers::Rival::score);

	Json places = Json::Array();
	for(const OtherPlayers::Rival &player : players) {
		const int rank = places.Size() + 1;
		places.Append({
			{"rank", rank},
			{"name", OtherPlayers::FaceOf(server.account, player.id).name},
			{"propCnt", to_string(player.score)},
			{"rewards", RewardsOf(server.account, rank)},
			{"userId", player.id},
		});
	}
	return places;
}

Json Season::OwnPlace(const Json &places)
{
	for(const Json &place : places.Items()) {
		if(place.At("userId").As<int64_t>() == Account::USER)
			return place;
	}
	return {};
}

void Season::AddItems(optional<int> fishId, int count)
{
	if(!IsOpen())
		return;
	state.run.count += count;
	Save();
	const Json dropped{{"fishId", fishId.value_or(0)}, {"count", count}, {"name", "item:13205"}};
	server.Send("cmp_rank", {{"action", "competition_drop_info"}, {"userId", Account::USER}, {"res", dropped}});
}

Json Season::SeasonInfo() const
{
	if(!IsOpen())
		return Json::Object();

	const int target = HasAllSteps() ? 1 : STEPS[state.taken].target;
	// Things used for paid steps do not count again. With 70 things and the first step paid, 70 -
	// 15 = 55 is cut to the target of 45, a full bar.
	const int progress = HasAllSteps() ? 0 : min(state.run.count - state.spent, target);
	return {
		{"curCnt", state.run.count},
		{"curRank", OwnPlace(Places(state.run, ElapsedShare())).At("rank")},
		{"leftSeconds", int(ceil(state.endTime - server.Now()))},
		{"showRankCnt", MIN_COUNT},
		{"progress", progress},
		{"progressTarget", target},
		{"finalRewards", RewardsOf(server.account, 1)},
		{"seasonVersion", state.run.version},
		{"type", state.run.Type()},
	};
}

Json Season::Ranking() const
{
	constexpr int REFRESH_SECONDS = 10;
	if(!IsOpen())
		return Json::Object();

	Json info = SeasonInfo(), places = Places(state.run, ElapsedShare());
	info.Merge({
		{"rankList", places},
		{"selfInfo", OwnPlace(places)},
		{"taskReward", HasAllSteps() ? Json(nullptr) : Json{{"name", Account::DIAMONDS}, {"count", STEPS[state.taken].diamonds}}},
		{"refreshInter", REFRESH_SECONDS},
		{"rewardCnt", size(STEPS)},
		{"getRewardYet", state.taken},
		{"finalReward", RewardsOf(server.account, 1)},
	});
	return info;
}

Json Season::Result() const
{
	if(!state.isDue)
		return {};
	// A share of 1 gives the rivals their final scores. Reading the result leaves it due, so it
	// can be asked for repeatedly until the prize is claimed.
	Json places = Places(state.last, 1);
	return {
		{"canGetReward", true},
		{"rankList", places},
		{"selfInfo", OwnPlace(places)},
		{"finishType", state.last.Type()},
		{"finishSeasonVersion", state.last.version},
	};
}

int64_t Season::ClaimSteps()
{
	// Several steps can be paid at once: 70 things pay 15 and then 45, which makes 8 + 10 = 18
	// diamonds and leaves 10 towards the next 80. The caller has to save.
	int64_t diamonds = 0;
	for(; !HasAllSteps() && state.run.count - state.spent >= STEPS[state.taken].target; ++state.taken) {
		diamonds += STEPS[state.taken].diamonds;
		state.spent += STEPS[state.taken].target;
	}
	return diamonds;
}

Json Season::ClaimTaskReward()
{
	int64_t diamonds = ClaimSteps();
	if(!diamonds)
		return {};
	Json rewards = Account::Rewards({{Account::DIAMONDS, diamonds}});
	Save();
	server.account.AddRewards(rewards);
	return rewards;
}

Json Season::ClaimRankReward()
{
	if(!state.isDue)
		return {};
	// Worked out before anything is paid, because the chest depends on whether the account already
	// has the cannon.
	Json rewards = OwnPlace(Places(state.last, 1)).At("rewards");
	state.isDue = false;
	Save();
	// A chest is paid as its content, already a list; other rewards are wrapped in one. The reply
	// keeps the chest itself.
	for(const Json &reward : rewards.Items())
		server.account.AddRewards(reward.Has("content") ? reward.At("content") : Json::Array({reward}));
	return rewards;
}

ON_CATCH
{
	TableServer &table = server.Feature<TableServer>();
	if(caught.isOwn && table.HasActivities() && Season::CurrentRun(server) && table.rng(6) == 0)
		Season::Settle(server).AddItems(caught.fishId, 1 + table.rng(3));
}

UNCOLLECTED(SEASON) { Season::Settle(server); }
// Settling comes first, as a season that ends right here can leave a result whose holiday is to be
// shown.
PREPARE("game_data") { server.account.Write(SHOWN_HOLIDAY, Season::Settle(server).Holiday()); }

ANSWER("cmp_rank_competition_get_base_info")
{
	Reply({{"userId", USER}, {"user_level_limit", 1}, {"res", Season::Settle(server).SeasonInfo()}});
}

ANSWER("cmp_rank_competition_get_rank_info") { Reply({{"res", Season::Settle(server).Ranking()}}); }
ANSWER("cmp_rank_competition_get_done_info") { Reply(ResultOrError(Season::Settle(server).Result())); }
ANSWER("cmp_rank_competition_get_last_done_info") { Reply(ResultOrError(Season::Settle(server).Result())); }
// Code 0 says that a result waits, 1 that there is none.
ANSWER("cmp_rank_competition_last_rank_pop") { Reply({{"code", int(!Season::Settle(server).Result())}}); }

ANSWER("cmp_rank_competition_get_rule_desc")
{
	constexpr int SENTENCES = 6;
	Json rule = Json::Array();
	for(int i = 1; i <= SENTENCES; ++i)
		rule.Append("string_season_rule_" + to_string(i));
	Reply({{"res", {{"rule", rule}}}});
}

ANSWER("cmp_rank_competition_get_task_reward") { Reply(RewardsOrError(Season::Settle(server).ClaimTaskReward())); }
ANSWER("cmp_rank_competition_get_curr_rank_reward") { Reply(RewardsOrError(Season::Settle(server).ClaimRankReward())); }
// Claims the same prize as the request above; whichever comes first gets it, and the other is
// answered with code 1.
ANSWER("cmp_rank_competition_get_last_rank_reward") { Reply(RewardsOrError(Season::Settle(server).ClaimRankReward())); }
}
