#include "Sdk.h"

#include "Device.h"
#include "Files.h"
#include "Screen.h"

using namespace std;

namespace Engine {
namespace {
	struct Platform {
		mutex guard;
		vector<Sdk::Answer> answers;
		deque<Json> commands;
		map<Text, Sdk::CommandHandler> handlers;
		Sdk::PlatformInfo facts;

		Platform()
		{
			for(const char *login : {"loginByType", "loginByToken"})
				handlers[login] = [this](const Json &) { Sdk::SendToClient(facts.login); };
			// There are no friends to choose from here, so the link goes to the clipboard.
			handlers["shareFacebookUrl"] = [](const Json &share) {
				Device::Copy(share.At("shareUrl").ToText());
				Sdk::SendToClient({{"cmd", "fisin_fenxiang_s"}, {"copied", true}});
			};
		}
	};
	Platform &Inst() { return Service<Platform>(); }

	void Command(const Text &text)
	{
		Json command = Json::ParseObject(text);
		Inst().commands.push_back(command);
		if(Inst().commands.size() > 1000)
			Inst().commands.pop_front();
		if(auto handler = Inst().handlers.find(command.At("cmd").ToText()); handler != Inst().handlers.end())
			Sdk::CommandHandler(handler->second)(command);
	}

	Variant FileData(const Text &path)
	{
		Text place = Paths::Inside(Paths::Packaged(), path);
		return Files::Exists(place) ? Variant(Files::ReadBytes(place)) : Variant();
	}
}

Variant Sdk::Call(const Text &method, const Text &argument)
{
	if(method == "callSDKFunction")
		// The platform reports no errors to the game.
		return RunGuarded("platform", [&] { Command(argument); }), Variant();
	if(method == "getGameConfig")
		return Inst().facts.gameConfig;
	if(method == "checkPushEnabled")
		return Inst().facts.isPushEnabled;
	if(method == "getAppsFlyerDevID")
		return Inst().facts.devId;
	if(method == "getFileData")
		return FileData(argument);
	if(method == "getDisplayWidth")
		return int32_t(Screen::Pixels().x);
	if(method == "getDisplayHeight")
		return int32_t(Screen::Pixels().y);
	if(method == "getTypeName")
		return argument;
	throw KeyError("the platform has no method " + method);
}

Sdk::PlatformInfo &Sdk::GetPlatformInfo() { return Inst().facts; }

void Sdk::On(const Text &command, CommandHandler handler)
{
	if(handler)
		Inst().handlers[command] = std::move(handler);
	else
		Inst().handlers.erase(command);
}

void Sdk::SendToClient(Text node, Text method, Text text)
{
	lock_guard lock(Inst().guard);
	Inst().answers.push_back({std::move(node), std::move(method), std::move(text)});
}

vector<Sdk::Answer> Sdk::TakeAnswers()
{
	lock_guard lock(Inst().guard);
	return exchange(Inst().answers, {});
}

vector<Json> Sdk::TakeCommands()
{
	vector<Json> all(Inst().commands.begin(), Inst().commands.end());
	Inst().commands.clear();
	return all;
}
}
