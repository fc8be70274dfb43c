#pragma once

#include "client/fish/tasks/NewbieTaskTitle.h"
#include "sandbox/table/NewcomerTasks.h"
#include "tests/stage/TableFixture.h"

namespace Rivu {
// A table with the tasks of a newcomer, whose banners share one place with others.
struct TaskFixture : TableFixture {
	// The first task.
	static constexpr int SHOTS_TO_FIRE = 20;
	// The words that announce a task have become its banner by then.
	static constexpr float ANNOUNCEMENT_SECONDS = 5;
	// From the claim of a reward until the next task has its banner.
	static constexpr float NEXT_TASK_SECONDS = 12;

	void Count(NewcomerTasks::Goal goal, int times)
	{
		for(int i = 0; i < times; ++i)
			server->Feature<NewcomerTasks>().CountGoal(goal);
	}

	void FinishFirstTask()
	{
		Count(NewcomerTasks::SHOOT, SHOTS_TO_FIRE);
		App::Run(ANNOUNCEMENT_SECONDS);
		ASSERT_EQ(Banner(), "newbie_task_title");
	}

	// The banner that is shown; empty without one.
	static Text Banner()
	{
		Ref<Node> place = FindAny<GameTaskController>()->baseObj;
		EXPECT_LE(place->ChildCount(), 1);
		return place->ChildCount() ? place->Child(0)->name : "";
	}

	// Whether the player can switch to another banner.
	static bool HasChoice() { return FindAny<GameTaskController>()->btnRight->node->IsActive(); }
};
}
