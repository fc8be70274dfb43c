/*
 * Checks that the invented players at tables and in rankings are believable: near the player in
 * strength, different from one another, the same wherever they appear, and not equally strong each
 * day. The sandbox hands its messages to a callback, which checks or collects them while the test
 * asks and updates. ReadFaces searches any message for names with a level beside them, so the
 * lists need no code of their own.
 */
#include "sandbox/shared/OtherPlayers.h"
#include "client/core/CannonLevel.h"
#include "client/player/Me.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Time.h"
#include "sandbox/Sandbox.h"
#include "sandbox/answers/sharkhunt/SharkHunt.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;
using namespace Rivu;

namespace {
using Faces = map<pair<Text, Text>, set<int>>;

// Collects each player's name with the VIP level or cannon.
void ReadFaces(const Json &json, Faces &faces)
{
	if(json.IsArray()) {
		for(const Json &item : json.Items())
			ReadFaces(item, faces);
	}
	if(!json.IsObject())
		return;
	// A row holds the member with the name, the member with the number, and the kind it is filed
	// under. An object with nm "Ann", vipLv 3 and gLv 2105 gives 3 for Ann's VIP and 2105 for her
	// cannon.
	constexpr tuple<const char *, const char *, const char *> TOLD[] = {
		{"nm", "vipLv", "VIP"},
		{"nm", "gLv", "cannon"},
		{"name", "vip", "VIP"},
		{"name", "vip_level", "VIP"},
		{"name", "vipLevel", "VIP"},
		{"userName", "vip_level", "VIP"},
		{"catchUserName", "catchUserVipLevel", "VIP"},
	};

	// Numbers go into a set, so a second, different one for the same name stays visible as a size
	// of 2.
	for(auto [name, member, what] : TOLD) {
		if(json.Has(name) && json.Has(member) && !json.At(name).ToText().empty())
			faces[{json.At(name).ToText(), what}].insert(json.At(member).As<int>());
	}
	for(const auto &[name, member] : json.Members())
		ReadFaces(member, faces);
}
}

// Some hold a stronger cannon, some a weaker one, and no two neighbours look alike.
TEST(OtherPlayers, FireAboutAsStronglyAsThePlayer)
{
	for(int best : {CannonLevel::FIRST, CannonLevel::X2000, CannonLevel::X75000}) {
		SCOPED_TRACE(best);
		int more = 0, less = 0;
		Obj<Sandbox> server = New<Sandbox>("", [&](const Json &message) {
			if(message.At("cmd").ToText() != "table_info")
				return;
			set<int> cannons, skins, wings;
			for(const Json &player : message.At("result").At("players").Items()) {
				// The player's own seat is left out, as the rules are about the neighbours.
				if(player.At("sid").As<int>() != message.At("result").At("seatId").As<int>()) {
					const int cannon = player.At("gLvNow").As<int>();
					// A neighbour is at most seven levels away. One with the same cannon counts
					// neither as stronger nor as weaker.
					EXPECT_LE(abs(cannon - best), 7);
					(cannon > best ? more : less) += cannon != best;
					cannons.insert(cannon);
					skins.insert(player.At("crgId").As<int>());
					const int wing = player.At("dressWing").As<int>();
					// Wing 0 may repeat, as it means none; any other may occur once at a table.
					EXPECT_TRUE(!wing || wings.insert(wing).second);
				}
			}
			// Three neighbours with three different cannons, so no two are equal.
			EXPECT_EQ(cannons.size(), 3u);
			EXPECT_EQ(skins.size(), 3u);
		});

		server->account.Write(Saved::BEST_CANNON, best);
		for(int visit = 0; visit < 12; ++visit) {
			server->Ask("game", "quick_start", {{"gameId", FISH_GAME}});
			server->Ask("table_call", "leave", {{"gameId", FISH_GAME}});
			Time::Advance(1);
			server->Update();
		}

		EXPECT_GT(more, 0);
		// Nothing is weaker than the first cannon, so there the count may stay 0.
		EXPECT_TRUE(less || best == CannonLevel::FIRST);
	}
}

// At tables and in all lists, on each day.
TEST(OtherPlayers, HaveOneFaceEverywhere)
{
	Faces faces;
	set<Text> lists;
	Obj<Sandbox> server = New<Sandbox>("", [&](const Json &message) {
		// A command is noted if its message brought a new name or kind, which shows that the faces
		// come from several places.
		const size_t before = faces.size();
		ReadFaces(message, faces);
		if(faces.size() > before)
			lists.insert(message.At("cmd").ToText() + "_" + message.At("result").At("action").ToText());
	});

	// Requests without a further parameter send an empty one called "none".
	auto ask = [&](const char *cmd, const char *action, const char *name = "none", const Text &value = "") {
		server->Ask(cmd, action, {{"gameId", FISH_GAME}, {name, value}});
		Time::Advance(1);
		server->Update();
	};

	// The faces are kept over the five days, so a level that changes overnight is found as well.
	for(int day = 0; day < 5; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		for(int visit = 0; visit < 12; ++visit) {
			ask("game", "quick_start");
			ask("table_call", "leave");
		}
		ask("game", "get_golden_pig_lottery_record");
		ask("game", "getCNYRank");
		ask("custom_rank", "query");
		ask("game", "big_nian_rank_info", "dtStr", DateTime::Utc(server->Now()).Format("yyyyMMdd"));
	}

	EXPECT_GE(lists.size(), 4u);
	EXPECT_GT(faces.size(), 40u);
	for(const auto &[what, values] : faces)
		EXPECT_EQ(values.size(), 1u) << what.first << ", " << what.second;
}

// A player of constant strength ranks differently from day to day. A stronger one never ranks lower.
TEST(OtherPlayers, AreNotAlwaysAsStrong)
{
	// The callback sets this during Update, so placeWith returns it after that.
	int place = 0;
	Obj<Sandbox> server = New<Sandbox>("", [&](const Json &message) {
		if(message.At("result").At("action").ToText() == "getCNYSingleDamageRank")
			place = message.At("result").At("res").At("ownRank").As<int>();
	});

	auto placeWith = [&](int damage) {
		// The damage is stored under today's number, and so has to be written anew each day.
		server->account.Write(Saved::SHARK_HUNT,
			{.totalDamage = damage, .today = {.day = ServerDay::DayNumber(server->Now()), .hardestVolley = damage}});
		server->Ask("game", "getCNYSingleDamageRank", {{"gameId", FISH_GAME}});
		Time::Advance(1);
		server->Update();
		return place;
	};

	// Late in the day the other players have their scores.
	Sandbox::SkipTime(double(ServerDay::SecondsLeft(server->Now())) - 600);
	set<int> places;
	// Skips whole days, so it stays ten minutes before the day's end.
	for(int day = 0; day < 14; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		const int weak = placeWith(60);
		const int middling = placeWith(110);
		const int strong = placeWith(900);
		places.insert(middling);
		// A higher place is a worse one, so the weak player's number may not be below the middling
		// one's.
		EXPECT_GE(weak, middling);
		EXPECT_EQ(strong, 1);
	}

	EXPECT_GE(places.size(), 3u);
	// The set is sorted, so its last entry is the worst place of the 14 days.
	EXPECT_LT(*places.rbegin(), 10);
}
