#pragma once

#include "tests/stage/TableFixture.h"

namespace Rivu {
// A table at which the test chooses the player's seat.
struct AnySeatFixture : TableFixture {
	// Nobody sits down before the test says where.
	void SetUp() override {}

	void TearDown() override
	{
		TableFixture::TearDown();
		for(const Text &line : Log::TakeLines())
			EXPECT_FALSE(Log::IsError(line)) << line;
	}

	// Whether fish come by themselves and neighbours play, or nothing happens but what a test asks for.
	enum Life { QUIET, BUSY };

	void SitAt(int seatId, Life life = QUIET, unsigned seed = SEED)
	{
		server = New<CountingServer>();
		table = &server->StartAnew<TableServer>(seatId, seed);
		Sit();
		table->SetQuiet(life == QUIET);
	}

	std::vector<Ref<FishNode>> FishInScreen() const { return GameView::GetFishesInScreen(); }

	void WaitForFish(const Text &track, size_t count)
	{
		table->fishes.SendGroup(track);
		for(int i = 0; i < 2000 && FishInScreen().size() < count; ++i)
			App::RunFrame(0.02f);
		ASSERT_EQ(FishInScreen().size(), count);
	}
};
}
