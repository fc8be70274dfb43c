#pragma once

#include "GameTables.h"
#include "engine/scene/Time.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// Asks the sandbox, and receives all that it sends.
struct TalkingSandbox : GameTables {
	void Ask(const char *cmd, const char *action, const Json &params = Json::Object()) { server->Ask(cmd, action, params); }

	// From now on the server has the account in that file.
	void RestartWith(const Text &accountFile) { server = New<Sandbox>(accountFile, server->line.GetConnection().receive); }

	// Everything that the server sends within that time. It is updated after each step.
	Text Receive(double seconds = 0.1, float stepSeconds = 0.02f)
	{
		for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
			Time::Advance(stepSeconds);
		return std::exchange(received, "");
	}

	// The result in the server's next message with that action.
	Json ReceiveResult(const char *action)
	{
		std::istringstream messages(Receive());
		for(Text line; std::getline(messages, line);) {
			const Json result = Json::Parse(line).At("result");
			if(result.IsObject() && result.At("action").ToText() == action)
				return result;
		}
		ADD_FAILURE() << "no answer to " << action;
		return Json::Object();
	}

	Text received;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) { received += message.Dump() + "\n"; });
};
}
