#pragma once

#include "engine/core/Variant.h"

namespace Engine {
// The platform's services on a phone: logins, payments, notifications, reports. This stand-in answers logins and
// sharing, and records all other commands for tests.
class Sdk {
public:
	// "callSDKFunction" sends a command as JSON, which is answered later if at all. The other methods return
	// their result at once.
	static Variant Call(const Text &method, const Text &argument = "");

	// A message from the platform, from any thread: calls a method of the node of this name in a later frame.
	struct Answer {
		Text node;
		Text method;
		Text text;
	};

	static void SendToClient(Text node, Text method, Text text);
	static void SendToClient(const Json &message) { SendToClient("Framework4Engine", "OnJavaMessage", message.Dump()); }
	static std::vector<Answer> TakeAnswers();

	// Handles a command in place of the stand-in, for the server that delivers purchases, or for a test. A null handler removes it.
	using CommandHandler = std::function<void(const Json &command)>;
	static void On(const Text &command, CommandHandler handler);

	// The commands since the last call. Of a long run only the newest are kept.
	static std::vector<Json> TakeCommands();

	// What the stand-in answers, as a player's phone would. Tests change it.
	struct Phone {
		// None where the platform has no configuration.
		Variant gameConfig = R"({"device_id":"D1","phone_model":"test"})";
		bool isPushEnabled = true;
		Text devId;
		Json login{{"cmd", "login_success_ret"}, {"userId", 10001}, {"userPwd", ""}, {"mobile", "0"}, {"token", "t"}, {"authorCode", "a"}};
	};

	static Phone &GetPhone();
};
}
