/*
 * Starts a test in a given scene with a given cannon and diamond balance: the account is filled
 * first, then the game is connected to the sandbox and enters the scene.
 */
#pragma once

#include "Arrange.h"
#include "Stage.h"
#include "client/core/CannonLevel.h"
#include "client/fish/table/Game.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/core/Clock.h"
#include "sandbox/table/TableServer.h"

namespace Rivu {
// The player's cannon, with a server that keeps the balances.
struct CannonFixture : testing::Test {
	static constexpr int CRYSTALS[] = {ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};

	// The members are built before this body runs, so the server can already tell its time.
	// Seconds become whole milliseconds: 12.5 gives 12500.
	CannonFixture() { Clock::Freeze(int64_t(server->Now() * 1000)); }

	~CannonFixture() override
	{
		// Runs while the members still exist, so the server is unset before the fixture drops its
		// reference.
		NetCenter::UseLocalServer(nullptr);
		Game::Release();
	}

	void Enter(const Text &scene, int weaponId, int64_t diamonds)
	{
		stage.SkipFrames();
		server->account.Write(Saved::BEST_CANNON, weaponId);
		server->account.Set(CurrencyId::DIAMONDS, diamonds);
		for(int crystal : CRYSTALS)
			server->account.Set(crystal, 35);
		server->Feature<TableServer>().SetQuiet(true);

		NetCenter::UseLocalServer(server);
		for(const char *file : {"user_info", "game_data", "room_list"})
			server->SendAnswerFile(file);
		App::Run(0.3f);
		stage.Enter(scene);
		App::Run(0.5f);
	}

	int64_t Diamonds() const { return server->account.Count(CurrencyId::DIAMONDS); }

	Stage stage;
	// Declared after the stage, so it is built after it and released before it.
	Obj<Sandbox> server = New<Sandbox>();
};
}
