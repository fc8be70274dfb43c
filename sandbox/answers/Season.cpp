#include "Season.h"

#include "Answer.h"
#include "Mailbox.h"
#include "OtherPlayers.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "Staging.h"
#include "TableServer.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *NOTE = "season";
	// The count with which a player enters the list.
	constexpr int MIN_COUNT = 5;
	constexpr int RIVALS = 29;
	constexpr int TARGETS[] = {15, 45, 80, 100, 120, 150, 200, 250};
	// In diamonds.
	constexpr int64_t PRIZES[] = {8, 10, 12, 15, 20, 30, 50, 100};
	// Clients count whole seconds, and may ask this much too early.
	constexpr double EARLY_SECONDS = 2;

	Json Coins(const Account &account, int64_t count) { return {{"name", Account::COINS}, {"count", Worth::ScaledGift(account, count)}}; }

	// Adds up rewards, including those in chests.
	void Gather(const Json &rewards, map<Text, int64_t> &all)
	{
		for(const Json &reward : rewards.Items())
			if(reward.Has("content"))
				Gather(reward.At("content"), all);
			else
				all[reward.At("name").ToText()] += reward.At("count").As<int64_t>();
	}

	Json Rewards(const Account &account, int rank)
	{
		struct Tier {
			int last;
			int64_t coins, diamonds;
			int cards;
		};
		static constexpr Tier TIERS[] = {{1, 500000, 100, 5}, {3, 300000, 60, 5}, {7, 100000, 30, 3}, {RIVALS + 1, 30000, 10, 1}};
		const Tier &tier = *ranges::find_if(TIERS, [&](const Tier &t) { return rank <= t.last; });
		// The first chest has a cannon, later ones have cores for it.
		constexpr int CORES_PER_LEVEL = 5;
		bool hasIt = account.Count(Account::GUARDIAN);
		return Json::Array({Coins(account, tier.coins), {{"name", Account::DIAMONDS}, {"count", tier.diamonds}},
			{{"name", "custom_box"}, {"count", 1},
				{"content",
					SpareItems::UsefulPrizes(account,
						{{Account::LOCK, tier.cards},
							{hasIt ? Account::GUARDIAN_CORE : Account::GUARDIAN, hasIt ? CORES_PER_LEVEL : 1}})}}});
	}
}

optional<Timetable::Run> Season::CurrentRun(const Sandbox &server)
{
	constexpr int64_t USUAL_SECONDS = 2 * ServerDay::DAY;
	optional<Text> chosen = Staging::Contest(server.account);
	optional<int64_t> seconds = Staging::SeasonSeconds(server.account);
	double now = server.Now() + EARLY_SECONDS;
	if(chosen && chosen != "competition")
		return {};
	if(chosen || seconds)
		return Timetable::Run{int64_t(now), int64_t(now) + seconds.value_or(USUAL_SECONDS), 0};
	return Timetable::CurrentRun(server.account, now, "competition");
}

Season::Season(Sandbox &server) : server(server)
{
	if(Json note = server.account.notes.At(NOTE)) {
		READ(note, began, ends, run, last, spent, taken, isDue);
	}
	// A season that has not begun yet comes from a wrong clock.
	if(ends && (server.Now() >= ends - EARLY_SECONDS || server.Now() < began - EARLY_SECONDS)) {
		map<Text, int64_t> left;
		if(isDue)
			Gather(OwnPlace(Places(last, 1)).At("rewards"), left);
		left[Account::DIAMONDS] += ClaimSteps();
		Mailbox::WriteUncollected(server.account, server.Now(), "string_dock_contest", left, "string_letter_season");
		isDue = false;
		if(run.count >= MIN_COUNT) {
			last = run;
			isDue = true;
		}
		began = ends = run.count = spent = taken = 0;
	}
	if(optional<Timetable::Run> next = ends ? nullopt : CurrentRun(server)) {
		// The rivals begin when the player does.
		began = max(double(next->begins), server.Now());
		ends = double(next->ends);
		++run.version;
		run.holiday = Timetable::Holiday(server.account, server.Now());
	}
	Save();
}

void Season::Save() const
{
	server.account.notes.Set(NOTE,
		{{"began", began}, {"ends", ends}, {"run", run.Write()}, {"last", last.Write()}, {"spent", spent}, {"taken", taken},
			{"isDue", isDue}});
}

Text Season::Holiday() const { return isDue && last.holiday != "0" ? last.holiday : Timetable::Holiday(server.account, server.Now()); }

double Season::ElapsedShare() const { return clamp((server.Now() - began) / (ends - began), 0.0, 1.0); }

Json Season::Places(const Run &of, double share) const
{
	// The best rival collects SCORE_PER_MINUTE things a minute, MAX_SCORE at most: those of three hours at a table.
	// In some seasons half of it is enough.
	constexpr double MAX_SCORE = 600, SCORE_PER_MINUTE = 40, SHORT_SEASON_SECONDS = 3600, LAST_SHARE = 0.05, EASIEST_FACTOR = 0.5;
	double best = min((ends ? ends - began : SHORT_SEASON_SECONDS) / 60 * SCORE_PER_MINUTE, MAX_SCORE) *
		pow(EASIEST_FACTOR, OtherPlayers::RivalStrength(of.version));
	vector<OtherPlayers::Rival> players = OtherPlayers::Rivals(RIVALS, of.version, best, best * LAST_SHARE, share);
	players.insert(players.begin(), {Account::USER, of.count});
	ranges::stable_sort(players, greater(), &OtherPlayers::Rival::score);
	Json places = Json::Array();
	for(const OtherPlayers::Rival &player : players) {
		int rank = places.Size() + 1;
		places.Append({{"rank", rank}, {"name", OtherPlayers::FaceOf(server.account, player.id).name}, {"propCnt", to_string(player.score)},
			{"rewards", Rewards(server.account, rank)}, {"userId", player.id}});
	}
	return places;
}

Json Season::OwnPlace(const Json &places) const
{
	for(const Json &place : places.Items())
		if(place.At("userId").As<int64_t>() == Account::USER)
			return place;
	return {};
}

void Season::AddItems(int fishId, int count)
{
	if(!ends)
		return;
	run.count += count;
	Save();
	server.Send("cmp_rank",
		{{"action", "competition_drop_info"}, {"userId", Account::USER},
			{"res", {{"fishId", fishId}, {"count", count}, {"name", "item:13205"}}}});
}

Json Season::SeasonInfo() const
{
	if(!ends)
		return Json::Object();
	bool isAll = taken == int(size(TARGETS));
	int target = isAll ? 1 : TARGETS[taken];
	return {{"curCnt", run.count}, {"curRank", OwnPlace(Places(run, ElapsedShare())).At("rank")},
		{"leftSeconds", int(ceil(ends - server.Now()))}, {"showRankCnt", MIN_COUNT},
		{"progress", isAll ? 0 : min(run.count - spent, target)}, {"progressTarget", target}, {"finalRewards", Rewards(server.account, 1)},
		{"seasonVersion", run.version}, {"type", run.Type()}};
}

Json Season::Ranking() const
{
	if(!ends)
		return Json::Object();
	Json res = SeasonInfo(), places = Places(run, ElapsedShare());
	bool isAll = taken == int(size(TARGETS));
	res.Set("rankList", places);
	res.Set("selfInfo", OwnPlace(places));
	res.Set("taskReward", isAll ? Json(nullptr) : Json{{"name", Account::DIAMONDS}, {"count", PRIZES[taken]}});
	res.Set("refreshInter", 10);
	res.Set("rewardCnt", size(TARGETS));
	res.Set("getRewardYet", taken);
	res.Set("finalReward", Rewards(server.account, 1));
	return res;
}

Json Season::Result()
{
	if(!isDue)
		return {};
	Json places = Places(last, 1);
	return {{"canGetReward", true}, {"rankList", places}, {"selfInfo", OwnPlace(places)}, {"finishType", last.Type()},
		{"finishSeasonVersion", last.version}};
}

int64_t Season::ClaimSteps()
{
	int64_t diamonds = 0;
	for(; taken < int(size(TARGETS)) && run.count - spent >= TARGETS[taken]; ++taken) {
		diamonds += PRIZES[taken];
		spent += TARGETS[taken];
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
	if(!isDue)
		return {};
	Json rewards = OwnPlace(Places(last, 1)).At("rewards");
	isDue = false;
	Save();
	for(const Json &reward : rewards.Items())
		server.account.AddRewards(reward.Has("content") ? reward.At("content") : Json::Array({reward}));
	return rewards;
}

[[maybe_unused]] static const bool isRegistered = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
	TableServer &table = server.Feature<TableServer>();
	if(caught.isOwn && table.HasActivities() && Season::CurrentRun(server) && table.dice(6) == 0)
		Season(server).AddItems(caught.fishId, 1 + table.dice(3));
});

UNCOLLECTED(NOTE) { Season{server}; }
PREPARE("game_data") { server.account.notes.Set("fruitMatch", Season(server).Holiday()); }

ANSWER("cmp_rank_competition_get_base_info") { Reply({{"userId", USER}, {"user_level_limit", 1}, {"res", Season(server).SeasonInfo()}}); }
ANSWER("cmp_rank_competition_get_rank_info") { Reply({{"res", Season(server).Ranking()}}); }

namespace {
	Json Told(const Json &res) { return res ? Json{{"res", res}} : Json{{"code", 1}}; }
	Json RecordRewards(const Json &rewards) { return rewards ? Told({{"rewards", rewards}}) : Told({}); }
}
ANSWER("cmp_rank_competition_get_done_info") { Reply(Told(Season(server).Result())); }
ANSWER("cmp_rank_competition_get_last_done_info") { Reply(Told(Season(server).Result())); }
ANSWER("cmp_rank_competition_last_rank_pop") { Reply({{"code", int(!Season(server).Result())}}); }

ANSWER("cmp_rank_competition_get_rule_desc")
{
	Json rule = Json::Array();
	for(int i = 1; i <= 6; ++i)
		rule.Append("string_season_rule_" + to_string(i));
	Reply(Told({{"rule", rule}}));
}

ANSWER("cmp_rank_competition_get_task_reward") { Reply(RecordRewards(Season(server).ClaimTaskReward())); }
ANSWER("cmp_rank_competition_get_curr_rank_reward") { Reply(RecordRewards(Season(server).ClaimRankReward())); }
ANSWER("cmp_rank_competition_get_last_rank_reward") { Reply(RecordRewards(Season(server).ClaimRankReward())); }
}
