#pragma once

#include "engine/scene/Time.h"
#include "sandbox/Sandbox.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/MachineNumber.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/SpinReport.h"

namespace Rivu {
// A player at the machines of the sandbox. No client shows anything: the test sends requests and reports spins.
struct MachinePlayer : testing::Test {
	static constexpr int NO_ANSWER = -100;

	// Sends a request, and returns the code of its answer.
	int Ask(const char *cmd, const char *action, Json params = Json::Object())
	{
		received.clear();
		server->Ask(cmd, action, params);
		for(double end = Time::RealTime() + 0.1; Time::RealTime() < end; server->Update())
			Time::Advance(0.02f);
		for(const Json &message : received) {
			if(Json result = message.At("result"); result.At("action").ToText() == action)
				return result.At("code").As<int>();
		}
		return NO_ANSWER;
	}

	// Spins with a win and a feature.
	void Spin(int times, int gameId = MachineNumber::LION_GOLD)
	{
		while(times--)
			SpinReport{.gameId = gameId, .bet = 100'000, .paidBet = 100'000, .totalWin = 2'000'000, .openedFeatures = 1}.Send(*server);
	}

	int64_t Coins() const { return server->account.Coins(); }

	void SkipToWeekday(int weekday)
	{
		while(ServerDay::Weekday(server->Now()) != weekday)
			Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	}

	Text Mails() const { return ToSaved(server->account.Read(Mailbox::MAILS)).Dump(); }

	int CountMails(const Text &from) const
	{
		const std::vector<SavedMail> mails = server->account.Read(Mailbox::MAILS);
		return int(std::ranges::count(mails, from, &SavedMail::from));
	}

	// The next day, on which the client asks for the usual data.
	void BeginNextDay()
	{
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
		for(int i = 0; i < 2; ++i) {
			for(const char *question : {"data", "monopoly_map"})
				server->Ask("game", question);
		}
	}

	std::vector<Json> received;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) { received.push_back(message); });
};
}
