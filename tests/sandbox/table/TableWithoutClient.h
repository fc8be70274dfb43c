#pragma once

#include "Shots.h"
#include "client/player/Me.h"
#include "engine/scene/Time.h"
#include "sandbox/Sandbox.h"
#include "sandbox/table/TableMiniGames.h"

namespace Rivu {
// A player at a table of the sandbox. No client shows anything: the test sends its requests.
struct TableWithoutClient : testing::Test {
	static constexpr unsigned SEED = 1;

	void Ask(const char *cmd, const char *action, Json params = Json::Object())
	{
		params.Set("gameId", FISH_GAME);
		server->Ask(cmd, action, params);
	}

	void Skill(int skillId, const char *subAction, Json params = Json::Object())
	{
		params.Set("skillId", skillId);
		params.Set("subAction", subAction);
		Ask("table_call", "skill", params);
	}

	void Begin()
	{
		messageCount = 0;
		server = New<Sandbox>("", [this](const Json &message) {
			if(message.At("cmd").ToText() != "message")
				return;
			++messageCount;
			cause = message.At("result").At("text").ToText();
		});

		server->Open<TableServer>(OWN_SEAT, SEED).SetQuiet(true);
		server->account.Set(Account::LASER2, 1);
		server->account.Set(Account::NBOMB, 1);
		server->account.Write(TableMiniGames::CARDS, 1);
		Ask("game", "quick_start");
	}

	void Advance(double seconds)
	{
		for(double gone = 0; gone < seconds; gone += 0.1) {
			Time::Advance(0.1f);
			server->Update();
		}
	}

	// Returns the number of the first fish.
	int Send(const char *track) { return server->Feature<TableServer>().water.SendGroup(track); }

	Obj<Sandbox> server;
	// The letters since the beginning, and what the last one was about.
	int messageCount = 0;
	Text cause;
};
}
