#pragma once

#include "Config.h"
#include "Files.h"
#include "Sandbox.h"
#include "Time.h"

namespace Rivu {
// Asks the sandbox, and hears all that it sends.
struct TalkingSandbox : testing::Test {
	static void SetUpTestSuite()
	{
		Paths::SetPackaged(Paths::Root() + "content/");
		Config::Init();
	}

	void Ask(const char *cmd, const char *action, Json params = Json::Object())
	{
		params.Set("action", action);
		server->OnRequest({{"cmd", cmd}, {"params", params}});
	}

	// From now on the server has the account in that file.
	void RestartWith(const Text &accountFile) { server = New<Sandbox>(accountFile, server->GetConnection().receive); }

	// Everything that the server sends within that time.
	Text Hear(double seconds = 0.1)
	{
		for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
			Time::Advance(0.02f);
		return std::exchange(heard, "");
	}

	// The result in the server's next message with that action.
	Json HearResult(const char *action)
	{
		std::istringstream messages(Hear());
		for(Text line; std::getline(messages, line);) {
			const Json result = Json::Parse(line).At("result");
			if(result.IsObject() && result.At("action").ToText() == action)
				return result;
		}
		ADD_FAILURE() << "nothing was heard of " << action;
		return Json::Object();
	}

	Text heard;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) { heard += message.Dump() + "\n"; });
};
}
