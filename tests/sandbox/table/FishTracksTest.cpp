/*
 * Checks that groups of fish rarely cover each other and that the middle of a table fills soon
 * after it was emptied. The first test looks at how Overlap measures two tracks with their
 * starting times. The other two let a real table run in each of five rooms, one adding up the
 * overlap of all its groups and one removing every fish.
 */
#include "sandbox/table/FishTracks.h"

#include "TableWithoutClient.h"
#include "client/core/RoomKind.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;
using namespace Rivu;

TEST(FishTracks, CoverEachOtherOnlyWhereTheySwimTogether)
{
	constexpr double AFTER_IT_HAS_LEFT = 100;
	// A group on top of itself gives the highest overlap for this way, and serves as the measure
	// for the others.
	const double same = FishTracks::Overlap("school_blue_1", 0, "school_blue_1", 0);
	EXPECT_GT(same, 10) << "all seconds of its way";
	EXPECT_LT(FishTracks::Overlap("school_blue_1", 0, "school_blue_2", 0), same / 2) << "another way";
	EXPECT_EQ(FishTracks::Overlap("school_blue_1", AFTER_IT_HAS_LEFT, "school_blue_1", 0), 0) << "it has left";
	EXPECT_EQ(FishTracks::Overlap("whale_1", 0, "school_blue_1", 5), FishTracks::Overlap("school_blue_1", 5, "whale_1", 0));
}

struct FishTracksTest : TableWithoutClient {};

TEST_F(FishTracksTest, FewFishSwimThroughOthersAtAFullTable)
{
	constexpr int SECONDS = 300;
	constexpr double STEP_SECONDS = 1;
	for(int room : {RoomKind::SHALLOW_BAY, RoomKind::CORAL_GARDEN, RoomKind::SUNKEN_CITY, RoomKind::STORM_OCEAN, RoomKind::ABYSS}) {
		StartServer(1);
		server->account.Write(TestSettings::CALM, true);
		Table().SitDown(room);
		// The key is the time at which a group enters, so a group that is seen for many seconds is
		// stored once.
		map<double, Text> groups;
		double fish = 0;
		for(int second = 0; second < SECONDS; ++second) {
			Advance(STEP_SECONDS);
			// Adds up the fish of each second, so that a fish counts for as long as it swims.
			fish += Table().fishes.CountAt(Time::RealTime());
			for(const Json &group : Table().fishes.GroupsToJson().Items())
				groups[group.At("enT").As<double>()] = group.At("grpId").ToText();
		}

		double covered = 0;
		for(auto group = groups.begin(); group != groups.end(); ++group) {
			// Starts behind the current group, so each pair is counted once and none with itself.
			for(auto later = next(group); later != groups.end(); ++later)
				covered += FishTracks::Overlap(group->second, group->first, later->second, later->first);
		}
		EXPECT_GT(fish / SECONDS, 30) << room;
		// An average of 40 fish over 300 seconds makes 12,000, of which less than 240 may be
		// covered.
		EXPECT_LT(covered / fish, 0.02) << room;
	}
}

TEST_F(FishTracksTest, TheMiddleFillsAtOnceAfterASweep)
{
	constexpr double UNTIL_FULL = 20, AFTER_SWEEP = 2;
	for(int room : {RoomKind::SHALLOW_BAY, RoomKind::CORAL_GARDEN, RoomKind::SUNKEN_CITY, RoomKind::STORM_OCEAN, RoomKind::ABYSS}) {
		StartServer(1);
		server->account.Write(TestSettings::CALM, true);
		Table().SitDown(room);
		Advance(UNTIL_FULL);
		TableFishes &fishes = Table().fishes;
		for(const Json &group : fishes.GroupsToJson().Items()) {
			// The fish of a group have consecutive ids from this one on, as many as its track has
			// fish.
			const int first = group.At("fishesStartId").As<int>();
			for(int fish = 0; fish < ssize(FishFacts::FishOfTrack(group.At("grpId").ToText())); ++fish)
				fishes.Remove(first + fish);
		}
		// Without an empty middle here, the check after the sweep would prove nothing.
		ASSERT_EQ(fishes.FilledMiddleAt(Time::RealTime()), 0) << room;
		Advance(AFTER_SWEEP);
		EXPECT_GT(fishes.FilledMiddleAt(Time::RealTime()), 5) << room;
	}
}
