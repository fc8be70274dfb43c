#pragma once

#include "CountingServer.h"
#include "Stage.h"
#include "client/View.h"
#include "client/core/RoomKind.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/net/NetCenter.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/TableServer.h"

namespace Rivu {
// A fish table on which nothing happens but what a test asks for.
struct TableFixture : testing::Test {
	// Tests with touches paint frames: they tell what a touch hits.
	TableFixture() { stage.SkipFrames(); }
	void SetUp() override { Sit(); }

	void TearDown() override
	{
		NetCenter::UseLocalServer(nullptr);
		Game::Release();
		LoadScene("lobby");
		App::RunFrame(0.02f);
	}

	void Sit(int roomId = RoomKind::SHALLOW_BAY)
	{
		server->account.Write(TestSettings::ROOM, roomId);
		table->SetQuiet(true);
		NetCenter::UseLocalServer(server);
		LoadScene("game");
		App::Run(0.5f);
		ASSERT_TRUE(Game::playing());
	}

	static void Receive(const char *cmd, const Json &result) { NetCenter::Deliver({{"cmd", cmd}, {"result", result}}); }

	// A fish that has swum in.
	static void AddFish(int kind, int fishId)
	{
		constexpr double SECONDS_ON_ITS_WAY = 6;
		GameView::inst->AddFish({
			.fishResId = kind,
			.fishId = fishId,
			.pathId = 1,
			.enterTime = Game::clock.FishTime() - SECONDS_ON_ITS_WAY,
			.isLastWave = false,
		});
	}

	// The game gets one of sandbox/messages.
	void ReceiveMessage(const char *name)
	{
		ASSERT_TRUE(server->SendMessageFile(name));
		App::Run(0.5f);
	}

	static constexpr int OWN_SEAT = 1;
	static constexpr unsigned SEED = 1;
	Stage stage;
	Obj<CountingServer> server = New<CountingServer>();
	TableServer *table = &server->StartAnew<TableServer>(OWN_SEAT, SEED);
};
}
