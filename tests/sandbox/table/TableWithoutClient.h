#pragma once

#include "Shots.h"
#include "client/player/Me.h"
#include "engine/scene/Time.h"
#include "sandbox/Sandbox.h"
#include "sandbox/table/TableMiniGames.h"

namespace Rivu {
// A player at a table of the sandbox. No client shows anything: the test sends its requests, and reads what the server has sent.
struct TableWithoutClient : testing::Test {
	struct Message {
		double time;
		Text cmd;
		Json result;

		bool Is(const char *name, const char *action) const { return cmd == name && result.At("action").ToText() == action; }
	};

	// Starts a new server, at whose table the player has not sat down yet. Equal seeds give equal visits.
	void StartServer(std::optional<unsigned> seed = {})
	{
		messages.clear();
		server = New<Sandbox>("",
			[this](const Json &message) { messages.push_back({Time::RealTime(), message.At("cmd").ToText(), message.At("result")}); });
		server->StartAnew<TableServer>(OWN_SEAT, seed);
	}

	// Sits down at a quiet table of a new server, with something of all that can be left there.
	void Begin()
	{
		constexpr unsigned SEED = 1;
		StartServer(SEED);
		Table().SetQuiet(true);
		server->account.Set(ItemId::LASER2, 1);
		server->account.Set(ItemId::NBOMB, 1);
		server->account.Write(TableMiniGames::CARDS, 1);
		Ask("game", "quick_start");
	}

	TableServer &Table() { return server->Feature<TableServer>(); }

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

	void Advance(double seconds, float frameSeconds = 0.1f)
	{
		for(double end = Time::RealTime() + seconds - frameSeconds / 2; Time::RealTime() < end; server->Update())
			Time::Advance(frameSeconds);
	}

	// Returns the number of the first fish.
	int Send(const char *track) { return Table().fishes.SendGroup(track); }

	// What the mails since the start are about.
	std::vector<Text> Mails() const
	{
		std::vector<Text> mails;
		for(const Message &message : messages) {
			if(message.cmd == "message")
				mails.push_back(message.result.At("text").ToText());
		}
		return mails;
	}

	Obj<Sandbox> server;
	// All that the server has sent since its start.
	std::vector<Message> messages;
};
}
