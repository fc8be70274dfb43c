#pragma once

#include "TalkingSandbox.h"
#include "client/player/Me.h"
#include "engine/core/DateTime.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Mailbox.h"

namespace Rivu {
// A new player, who asks for the fish game.
struct NewPlayer : TalkingSandbox {
	static constexpr double DAY_SECONDS = DateTime::DAY_SECONDS;

	NewPlayer() { server->account.ResetToFirstVisit(); }

	// Makes today the player's first day, or a later one.
	void SetDay(int day) { Timetable::SetDay(server->account, server->Now(), day); }
	void Ask(const char *cmd, const char *action) { server->Ask(cmd, action, {{"gameId", FISH_GAME}}); }

	// Whether the server sends this text within `seconds`. Discards all other messages.
	bool Sends(const char *text, double seconds = 0.2)
	{
		constexpr float LONG_STEP_SECONDS = 0.1f;
		return Receive(seconds, LONG_STEP_SECONDS).find(text) != Text::npos;
	}

	void DiscardMessages() { Sends(""); }

	// Sends mails with the unclaimed rewards of past events, and returns all mails.
	Text MailUnclaimed()
	{
		Mailbox::SettleMail(*server);
		return ToSaved(server->account.Read(Mailbox::MAILS)).Dump();
	}
};
}
