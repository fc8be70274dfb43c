#include "SandboxMessages.h"

#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	// Messages that no player of this bench hears.
	const set<Text> NEVER_SENT{
		// This system does not have it.
		"game_attack_pirate",
		"game_get_pirate_daily_reward",
		"game_get_pirate_mission",
		"game_notify_pirate_daily_reward",
		"game_notify_pirate_info",
		"game_pirate_move",
		"item_fish_exchange",
		"led_chineseNewYear",
		"led_cmTbMatchAdvNotice",
		"led_grabingEvlp",
		"led_killPhonefareBoss",
		"led_phonefareBossStart",
		"led_prepareGrabEvlp",
		"led_severRestart",
		"led_shuihuReward",
		"led_smallNianComing",
		"led_zhounianLed",
		"game_peal_present_res_info",
		// Nothing in the game asks for it any more.
		"led",
		"module_tip_report",
		"hall_daily_task_system_get_safe_box_reward",
		"store_config_slot_order_transaction",
		// A line that broke, or a second device.
		"game_fish_sync",
		"killedFishes",
		"logout",
		"skill_return",
	};
}

Text SandboxMessages::KeyOf(const Json &message)
{
	if(!message.IsObject())
		return "";
	const Json result = message.At("result");
	const Text action = result && result.IsObject() ? result.At("action").ToText() : "";
	Text cmd = message.At("cmd").ToText();
	if(cmd == "table_call2")
		cmd = "game";
	return action.empty() ? cmd : cmd + "_" + action;
}

const SandboxMessages &SandboxMessages::Get()
{
	static const SandboxMessages MESSAGES;
	return MESSAGES;
}

SandboxMessages::SandboxMessages()
{
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "sandbox/messages")) {
		ifstream in(file.path());
		const Json example = Json::Parse(Text(istreambuf_iterator<char>(in), {}));
		const Text key = KeyOf(example.At("message"));
		// A list stands for a family of messages that no part of the game hears.
		if(!example.At("message").IsArray() && !NEVER_SENT.contains(key))
			all.insert(key);
		if(example.Has("opens") && !example.Has("answers"))
			windowOpeners.insert(key);
	}
}
}
