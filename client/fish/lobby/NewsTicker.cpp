#include "NewsTicker.h"

#include "client/core/AtStart.h"
#include "client/core/ItemId.h"
#include "client/core/Language.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/tables/FishTables.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr size_t MAX_REMEMBERED_IDS = 20;
	// The number of a game whose news are one line, sent in pieces.
	constexpr int32_t JOINED_GAME = 38;
	// The length of the comma and the blank between two rewards.
	constexpr int SEPARATOR_LENGTH = 2;
	// News of a win of 100 times the bet at a machine.
	constexpr const char *BET_100_WIN = "spin_total_bet_100";
	// News of a win of 50 times the bet.
	constexpr const char *BET_50_WIN = "spin_total_bet_50";

	using Values = vector<Text>;

	// Each "$$" of the text is one of the values.
	Text FillPattern(const Text &key, const Values &values)
	{
		Text line = Config::Str(key);
		size_t from = 0;
		for(const Text &value : values) {
			const size_t at = line.find("$$", from);
			if(at == Text::npos)
				break;
			line.replace(at, 2, value);
			from = at + value.size();
		}
		return line;
	}

	// The server sends a number or a text.
	Text Amount(const Text &count)
	{
		const optional<int64_t> number = Texts::ParseInt64(count);
		return number ? Numbers::Format(*number) : count;
	}

	// `defaultKey`: the text for a reward without one of its own.
	Text RewardText(const Text &name, const Text &count, const Text &defaultKey = "")
	{
		static const map<Text, Text> TEXT_KEYS{
			{"chip", "string_led_jinbi"},
			{"dmd", "string_led_zuanshi"},
			{ITEM_NAME<ItemId::LASER1>, "string_led_jiguang1"},
			{ITEM_NAME<ItemId::LASER2>, "string_led_jiguang2"},
			{ITEM_NAME<ItemId::LASER3>, "string_led_jiguang3"},
			{ITEM_NAME<ItemId::LASER4>, "string_led_jiguang4"},
			// Servers name this one by the game's own id.
			{"item:" + to_string(ItemId::LASER5), "string_led_jiguang5"},
		};

		auto special = TEXT_KEYS.find(name);
		const Text &key = special == TEXT_KEYS.end() ? defaultKey : special->second;
		return key.empty() ? "" : Texts::Format(Config::Str(key), {Amount(count)});
	}

	Text WithoutLast(const Text &rewards) { return Texts::Sub(rewards, 0, max(Texts::Length(rewards) - SEPARATOR_LENGTH, 0)); }

	Text KillLine(const Json &params)
	{
		int32_t fishId = 0;
		Text name, rewards;
		Json gain;
		READ_REQUIRED(params, name, fishId, gain);

		for(const auto &[item, count] : gain.Members())
			rewards += RewardText(item, count.ToText());
		if(rewards.empty())
			return "";

		const Text fish = Config::Str(Config::fishes.Get(fishId, &Config::Fish::fishName));
		const Text line = FillPattern("string_led1", {name, fish, WithoutLast(rewards)});
		if(Language::IsEnglish())
			return line;
		List<Text> endings = Texts::Split(Config::Str("string_led1_1"), "|");
		return line + Random::Pick(endings);
	}

	Text LotteryLine(const Json &params)
	{
		Text name, prizes;
		vector<Json> rewards;
		READ_REQUIRED(params, name, rewards);
		for(const Json &reward : rewards) {
			const Text item = reward.At("name").ToText();
			const Text count = reward.At("count").ToText();
			if(item == ITEM_NAME<ItemId::NBOMB>)
				prizes += Texts::Format(Config::Str("string_led_hedan"), {count});
			else
				prizes += RewardText(item, count, "string_led_jiguang1");
		}
		return prizes.empty() ? "" : Texts::Format(Config::Str("string_led_chip_lottery"), {name, WithoutLast(prizes)});
	}

	Text SpinLine(const char *key, const Json &params)
	{
		Text name, gameId;
		int32_t reward_bet = 0;
		int64_t chip = 0;
		READ_REQUIRED(params, name, gameId, reward_bet);
		READ(params, chip);
		return Texts::Format(Config::Str(key), {name, Config::Str("game_type_" + gameId), reward_bet, Numbers::Format(chip)});
	}

	Text JackpotLine(const Json &params)
	{
		return Texts::Format(Config::Str("string_led_caishendao"), {params.At("userName").ToText(), Amount(params.At("chip").ToText())});
	}

	void OnNews(const MsgLedData &msg) { NewsTicker::ShowNews(msg); }
}

void MsgLedData::Read(const Json &msg)
{
	Json result;
	READ_REQUIRED(msg, result);
	READ(result, action, scope, ts, gameId);
	Json content = result.At("text");
	if(content && ts.empty())
		ReadValue(content, text);
	else if(content)
		ReadValue(content, text_shuihu);
	if(Json params = result.At("params"); params.IsObject())
		param_s = params;
}

void NewsTicker::ShowNews(const MsgLedData &msg)
{
	if(!isOpen || (msg.scope != "hall28" && msg.scope != "hall"))
		return;
	if(!msg.action.empty()) {
		const bool isMachineWin = msg.action == BET_100_WIN || msg.action == BET_50_WIN;
		if(!isMachineWin || AcceptWin(msg))
			ShowLine(LineOf(msg), msg.action == "server_led");
		return;
	}

	Text joined;
	for(const Json &entry : msg.text) {
		const Text line = entry.IsObject() ? entry.At("text").ToText() : "";
		if(msg.gameId == JOINED_GAME)
			joined += line;
		else
			ShowLine(line);
	}
	ShowLine(joined);
}

void NewsTicker::ReleaseOwnNews()
{
	showSelfLed = true;
	for(const MsgLedData &news : exchange(heldNews, vector<MsgLedData>()))
		ShowLine(LineOf(news));
}

bool NewsTicker::AcceptWin(const MsgLedData &msg)
{
	Text led_id;
	int64_t userId = 0;
	const Json &params = msg.param_s;
	READ_REQUIRED(params, led_id, userId);
	if(ranges::find(lastIds, led_id) != lastIds.end())
		return false;

	lastIds.push_back(led_id);
	if(lastIds.size() > MAX_REMEMBERED_IDS)
		lastIds.pop_front();
	if(showSelfLed || userId != Me::userId)
		return true;
	heldNews.push_back(msg);
	return false;
}

Text NewsTicker::LineOf(const MsgLedData &msg)
{
	struct Pattern {
		const char *key;
		// The members of the message that replace the "$$" signs.
		vector<Text> members;
	};

	static const map<Text, Pattern> PATTERNS{
		{"prepareGrabEvlp", {"string_led4", {}}},
		{"grabingEvlp", {"string_led5", {}}},
		{"phonefareBossStart", {"string_led11", {}}},
		{"chineseNewYear", {"string_led15", {"name"}}},
		{"smallNianComing", {"string_led14", {"name", "roomName"}}},
		{"severRestart", {"string_led8", {"startTime", "takeMinutes"}}},
	};
	static const map<Text, Text (*)(const Json &)> LINES{
		{"server_led", [](const Json &message) { return message.At("msg_info").ToText(); }},
		{"killboss", &KillLine},
		{"chip_lottery", &LotteryLine},
		{BET_100_WIN, [](const Json &win) { return SpinLine("string_led20", win); }},
		{BET_50_WIN, [](const Json &win) { return SpinLine("string_led21", win); }},
		{"fortune_king_led", &JackpotLine},
	};

	const Json &params = msg.param_s;
	if(auto pattern = PATTERNS.find(msg.action); pattern != PATTERNS.end()) {
		Values values;
		for(const Text &member : pattern->second.members)
			ReadRequiredMember(params, member, values.emplace_back());
		return FillPattern(pattern->second.key, values);
	}

	if(auto line = LINES.find(msg.action); line != LINES.end())
		return line->second(params);
	return msg.action == "shuihuReward" ? msg.text_shuihu : "";
}

void NewsTicker::ShowLine(const Text &line, bool isUrgent)
{
	if(!line.empty())
		Raise(TickerNews{.text = line, .isUrgent = isUrgent});
}

LISTEN("evt_slots_show_rewards_state_finish", Args) { NewsTicker::ReleaseOwnNews(); }

LISTEN("evt_special_game_effect", Args) { NewsTicker::HoldOwnNews(); }

HANDLE("game_data", const MsgGameData &) { NewsTicker::Open(); }

REFLECT(NewsTicker, Shared) { STATICS(showSelfLed, isOpen); }

AT_START
{
	for(const char *key :
		{"led_prepareGrabEvlp", "led_grabingEvlp", "led_killboss", "led_severRestart", "led_killPhonefareBoss", "led_phonefareBossStart",
			"led_cmTbMatchAdvNotice", "led_shuihuReward", "led_chineseNewYear", "led_zhounianLed", "led_smallNianComing",
			"led_fortune_king_led", "led_chip_lottery", "led_spin_total_bet_100", "led_spin_total_bet_50", "led_server_led", "led"})
		NetCenter::Handle<&OnNews>(key);
}
}
