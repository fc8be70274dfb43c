/*
 * Takes the game's calls to the platform by method name. Queries are answered at once from the
 * phone record, the screen or the packaged files; a command is parsed from JSON, recorded and
 * passed to the handler registered under its "cmd". A handler that replies does so through
 * SendToClient, and the reply waits in a queue until TakeAnswers empties it.
 */
#include "Sdk.h"

#include "Device.h"
#include "Files.h"
#include "Paths.h"
#include "Screen.h"
#include "engine/core/RunGuarded.h"

using namespace std;

namespace Engine {
namespace {
	struct Platform {
		mutex guard;
		vector<Sdk::Answer> answers;
		deque<Json> commands;
		map<Text, Sdk::CommandHandler> handlers;
		Sdk::Phone phone;

		Platform()
		{
			// These read phone.login when the command arrives, not here, so a change made through
			// GetPhone shows in the next login.
			for(const char *login : {"loginByType", "loginByToken"})
				handlers[login] = [this](const Json &) { Sdk::SendToClient(phone.login); };
			// There are no friends to choose from here, so the link goes to the clipboard.
			handlers["shareFacebookUrl"] = [](const Json &share) {
				Device::Copy(share.At("shareUrl").ToText());
				Sdk::SendToClient({{"cmd", "fisin_fenxiang_s"}, {"copied", true}});
			};
		}
	};

	Platform &GetPlatform() { return Service<Platform>(); }

	void RunCommand(const Text &text)
	{
		constexpr size_t MAX_COMMANDS = 1000;
		Json command = Json::ParseObject(text);
		Platform &platform = GetPlatform();
		// Recorded before the handler is looked up, so TakeCommands also reports a command that
		// has no handler or whose handler throws.
		platform.commands.push_back(command);
		if(platform.commands.size() > MAX_COMMANDS)
			platform.commands.pop_front();
		// A copy: the handler may replace itself.
		if(auto it = platform.handlers.find(command.At("cmd").ToText()); it != platform.handlers.end())
			Sdk::CommandHandler(it->second)(command);
	}

	// None when there is no such file.
	Variant ReadPackaged(const Text &path)
	{
		Text place = Paths::Inside(Paths::Packaged(), path);
		return Files::Exists(place) ? Variant(Files::ReadBytes(place)) : Variant();
	}
}

Variant Sdk::Call(const Text &method, const Text &argument)
{
	if(method == "callSDKFunction") {
		// The platform reports no errors to the game.
		RunGuarded("platform", [&] { RunCommand(argument); });
		return {};
	}

	if(method == "getGameConfig")
		return GetPlatform().phone.gameConfig;
	if(method == "checkPushEnabled")
		return GetPlatform().phone.isPushEnabled;
	if(method == "getAppsFlyerDevID")
		return GetPlatform().phone.devId;
	if(method == "getFileData")
		return ReadPackaged(argument);
	if(method == "getDisplayWidth")
		return int32_t(Screen::Pixels().x);
	if(method == "getDisplayHeight")
		return int32_t(Screen::Pixels().y);
	if(method == "getTypeName")
		return argument;
	throw KeyError("the platform has no method " + method);
}

void Sdk::SendToClient(Text node, Text method, Text text)
{
	// The lock covers the answers only. Commands, handlers and the phone record are used without
	// it.
	lock_guard lock(GetPlatform().guard);
	GetPlatform().answers.push_back({std::move(node), std::move(method), std::move(text)});
}

vector<Sdk::Answer> Sdk::TakeAnswers()
{
	lock_guard lock(GetPlatform().guard);
	// Swaps in an empty queue under the lock, so each answer is handed out once, and one that
	// arrives later waits for the next call.
	return exchange(GetPlatform().answers, {});
}

void Sdk::On(const Text &command, CommandHandler handler)
{
	// The built-in handlers sit in the same map: a null handler for "loginByType" leaves that
	// login unanswered.
	if(handler)
		GetPlatform().handlers[command] = std::move(handler);
	else
		GetPlatform().handlers.erase(command);
}

vector<Json> Sdk::TakeCommands()
{
	vector<Json> all(GetPlatform().commands.begin(), GetPlatform().commands.end());
	GetPlatform().commands.clear();
	return all;
}

Sdk::Phone &Sdk::GetPhone() { return GetPlatform().phone; }
}
