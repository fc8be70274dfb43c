#pragma once

#include "Config.h"
#include "DateTime.h"
#include "Files.h"
#include "Mailbox.h"
#include "Me.h"
#include "Sandbox.h"
#include "Time.h"

namespace Rivu {
// A new player, and a sandbox without a client.
struct NewPlayer : testing::Test {
	static constexpr double DAY_SECONDS = DateTime::DAY_SECONDS;

	NewPlayer()
	{
		Paths::SetPackaged(Paths::Root() + "content/");
		Config::Init();
		server->account.ResetToFirstVisit();
	}

	~NewPlayer() override { Sandbox::SetStartTime(opened); }

	void Ask(const char *cmd, const char *action)
	{
		server->OnRequest({{"cmd", cmd}, {"params", {{"action", action}, {"gameId", FISH_GAME}}}});
	}

	// Whether the server sends this text within `seconds`. Discards all other messages.
	bool Says(const char *what, double seconds = 0.2)
	{
		for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
			Time::Advance(0.1f);
		return std::exchange(heard, "").find(what) != Text::npos;
	}

	void DiscardMessages() { Says(""); }

	// Sends letters with the unclaimed rewards of past events, and returns all letters.
	Text MailUnclaimed()
	{
		Mailbox::WriteAllUncollected(*server);
		return ToNote(server->account.Read(Mailbox::LETTERS)).Dump();
	}

	const double opened = Sandbox::StartTime();
	Text heard;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) { heard += message.Dump(); });
};
}
