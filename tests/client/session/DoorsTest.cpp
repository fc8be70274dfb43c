#include "DoorTester.h"

using namespace std;
using namespace Rivu;

// Some of the cases that `game --doors` tries.
TEST(Doors, OpenOrSayWhy)
{
	Stage stage;
	struct Case {
		const char *place, *door;
		vector<pair<Text, Text>> faults;
	};

	const Case CASES[] = {
		{
			"login",
			"btnLater",
			{{"room_list", "lost"}, {"user_info", "refused"}, {"game_data", "closed"}, {"hall_get_slot_game_list", "lost"}},
		},
		{
			"lobby",
			"open slots_mission",
			{{"hall_task_system_get_info", "lost"}, {"hall_task_system_get_info", "refused"}, {"hall_task_system_get_info", "half"}},
		},
	};

	for(const Case &testCase : CASES) {
		DoorTester tester(stage, testing::TempDir(), testCase.place, testCase.door);
		optional<DoorTester::Door> door = tester.Next();
		ASSERT_TRUE(door) << testCase.door;

		for(const auto &[answer, fault] : testCase.faults) {
			EXPECT_TRUE(door->answers.contains(answer)) << answer;
			EXPECT_EQ(tester.Try(*door, answer, fault), "") << answer << " " << fault;
		}
	}
}
