/*
 * Enters the game at two places, opens a door in each and spoils one server answer at a time.
 * DoorTester yields the door to walk through, with the answers that belong to it, and then tries
 * it once per listed fault. An empty text from Try means success.
 */
#include "tests/walks/DoorTester.h"

using namespace std;
using namespace Rivu;
using Fault = NetworkFaults::Fault;

// Some of the cases that `game --doors` tries.
TEST(Doors, OpenOrSayWhy)
{
	Stage stage;
	struct Case {
		const char *place, *door;
		vector<pair<Text, Fault>> faults;
	};

	const Case CASES[] = {
		{
			"login",
			"btnLater",
			{
				{"room_list", Fault::LOST},
				{"user_info", Fault::REFUSED},
				{"game_data", Fault::CLOSED},
				{"hall_get_slot_game_list", Fault::LOST},
			},
		},
		{
			"lobby",
			"open slots_mission",
			{
				{"hall_task_system_get_info", Fault::LOST},
				{"hall_task_system_get_info", Fault::REFUSED},
				{"hall_task_system_get_info", Fault::HALF},
			},
		},
	};

	for(const Case &testCase : CASES) {
		DoorTester tester(stage, testing::TempDir(), testCase.place, testCase.door);
		optional<DoorTester::Door> door = tester.Next();
		ASSERT_TRUE(door) << testCase.door;

		for(const auto &[answer, fault] : testCase.faults) {
			// A fault on an answer that doesn't belong to this door would prove nothing, so that
			// is checked first.
			EXPECT_TRUE(door->answers.contains(answer)) << answer;
			EXPECT_EQ(tester.Try(*door, answer, fault), "") << answer << " " << NetworkFaults::NameOf(fault);
		}
	}
}
