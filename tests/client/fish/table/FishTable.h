#pragma once

#include "client/core/RoomKind.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/net/NetCenter.h"
#include "client/session/GameStart.h"
#include "engine/scene/App.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/TableServer.h"

namespace Rivu {
// A table with a server of its own, played without a screen.
struct FishTable : testing::Test {
	static void SetUpTestSuite() { GameStart::Run(); }

	void TearDown() override
	{
		NetCenter::UseLocalServer(nullptr);
		Game::Release();
		LoadScene("lobby");
		App::RunFrame(0.02f);
		for(const Text &line : Log::TakeLines())
			EXPECT_FALSE(Log::IsError(line)) << line;
	}

	// Whether fish come by themselves and neighbours play, or nothing happens but what a test asks for.
	enum Life { QUIET, BUSY };

	void Sit(int seatId, Life life = QUIET, unsigned seed = 1)
	{
		sandbox = New<Sandbox>();
		server = &sandbox->StartAnew<TableServer>(seatId, seed);
		server->SetQuiet(life == QUIET);
		sandbox->account.Write(TestSettings::ROOM, RoomKind::SHALLOW_BAY);
		NetCenter::UseLocalServer(sandbox);
		LoadScene("game");
		App::Run(0.5f);
		ASSERT_TRUE(Game::playing);
	}

	std::vector<Ref<FishNode>> FishInScreen() const { return GameView::GetFishesInScreen(); }

	void WaitForFish(const Text &track, size_t count)
	{
		server->fishes.SendGroup(track);
		for(int i = 0; i < 2000 && FishInScreen().size() < count; ++i)
			App::RunFrame(0.02f);
		ASSERT_EQ(FishInScreen().size(), count);
	}

	Obj<Sandbox> sandbox;
	TableServer *server = nullptr;
};
}
