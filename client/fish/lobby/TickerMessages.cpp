/*
 * Reads the server's news and turns it into one line of text. Read fills the fields from the
 * message, and ToLine chooses by the action: a pattern whose signs are replaced by members of the
 * parameters, a function for lines that need more work, or a text that the message brings along.
 * An unknown action gives an empty line, as does a win without a reward that can be told. A new
 * kind of news needs an entry in one of the two tables in ToLine.
 */
#include "TickerMessages.h"

#include "client/core/ItemId.h"
#include "client/core/Language.h"
#include "client/core/Numbers.h"
#include "client/tables/Config.h"
#include "client/tables/FishTables.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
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
		// The search goes on behind the inserted value, so that signs within a value stay
		// untouched: "$$ beat $$" with "A$$" and "B" becomes "A$$ beat B". Surplus values are
		// ignored, and surplus signs stay in the line.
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
		// A text that is not a number is shown as it came.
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

		// An item without an entry takes the default text. With no default, as in KillLine, it
		// yields nothing and is left out of the line.
		auto special = TEXT_KEYS.find(name);
		const Text &key = special == TEXT_KEYS.end() ? defaultKey : special->second;
		return key.empty() ? "" : Texts::Format(Config::Str(key), {Amount(count)});
	}

	// Relies on each reward's text ending with the separator: "a, b, " becomes "a, b". The lower
	// bound of 0 covers texts shorter than the separator.
	Text WithoutLast(const Text &rewards) { return Texts::Sub(rewards, 0, max(Texts::Length(rewards) - SEPARATOR_LENGTH, 0)); }

	Text KillLine(const Json &params)
	{
		int fishId = 0;
		Text name, rewards;
		Json gain;
		READ_REQUIRED(params, name, fishId, gain);

		// The members of the gain are named after the items, and their values are the counts.
		for(const auto &[item, count] : gain.Members())
			rewards += RewardText(item, count.ToText());
		// None of the rewards has a text, so there is nothing to tell.
		if(rewards.empty())
			return "";

		const Text fish = Config::Str(Config::fishes.Get(fishId, &Config::Fish::fishName));
		const Text line = FillPattern("string_led1", {name, fish, WithoutLast(rewards)});
		if(Language::IsEnglish())
			return line;
		// The text holds several endings, parted by "|". One is picked at random, so the same news
		// can read differently.
		SharedList<Text> endings = Texts::Split(Config::Str("string_led1_1"), "|");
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
			// This item has a text of its own, which gets the count unformatted. Others without an
			// entry fall back to the default key.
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
		int reward_bet = 0;
		int64_t coins = 0;
		READ_REQUIRED(params, name, gameId, reward_bet);
		ReadMember(params, "chip", coins);
		// The game's name is looked up by its id: "7" gives the key "game_type_7". The values must
		// keep the order that the line's text expects.
		return Texts::Format(Config::Str(key), {name, Config::Str("game_type_" + gameId), reward_bet, Numbers::Format(coins)});
	}

	Text JackpotLine(const Json &params)
	{
		// The player's name comes as "userName" here, while the other wins call it "name".
		return Texts::Format(Config::Str("string_led_caishendao"), {params.At("userName").ToText(), Amount(params.At("chip").ToText())});
	}
}

void MsgLedData::Read(const Json &msg)
{
	Json result;
	READ_REQUIRED(msg, result);
	READ(result, action, scope, ts, gameId);
	// The member "text" has two forms, told apart by ts, which must therefore be read before:
	// without it a list of entries for ShowNews, with it the finished line for "shuihuReward".
	Json content = result.At("text");
	if(content && ts.empty())
		ReadValue(content, text);
	else if(content)
		ReadValue(content, text_shuihu);
	// Parameters that are not an object are ignored, and param_s stays as it was.
	if(Json params = result.At("params"); params.IsObject())
		param_s = params;
}

// AcceptWin relies on the parameters of these two actions holding led_id and userId.
bool MsgLedData::IsMachineWin() const { return action == BET_100_WIN || action == BET_50_WIN; }

Text MsgLedData::ToLine() const
{
	struct Pattern {
		const char *key;
		// The members of the message that replace the "$$" signs.
		vector<Text> members;
	};

	// The members stand in the order of the signs: for "severRestart" the first "$$" becomes
	// startTime and the second takeMinutes.
	static const map<Text, Pattern> PATTERNS{
		{"prepareGrabEvlp", {"string_led4", {}}},
		{"grabingEvlp", {"string_led5", {}}},
		{"phonefareBossStart", {"string_led11", {}}},
		{"chineseNewYear", {"string_led15", {"name"}}},
		{"smallNianComing", {"string_led14", {"name", "roomName"}}},
		{"severRestart", {"string_led8", {"startTime", "takeMinutes"}}},
	};
	// These lines need lists of rewards, names from the tables or formatted numbers, which a
	// pattern cannot give, or are a ready text.
	static const map<Text, Text (*)(const Json &)> LINES{
		{"server_led", [](const Json &message) { return message.At("msg_info").ToText(); }},
		{"killboss", &KillLine},
		{"chip_lottery", &LotteryLine},
		{BET_100_WIN, [](const Json &win) { return SpinLine("string_led20", win); }},
		{BET_50_WIN, [](const Json &win) { return SpinLine("string_led21", win); }},
		{"fortune_king_led", &JackpotLine},
	};

	if(auto pattern = PATTERNS.find(action); pattern != PATTERNS.end()) {
		Values values;
		// Reads each member into a new, empty value at the end, which keeps the order of the
		// pattern.
		for(const Text &member : pattern->second.members)
			ReadRequiredMember(param_s, member, values.emplace_back());
		return FillPattern(pattern->second.key, values);
	}

	if(auto line = LINES.find(action); line != LINES.end())
		return line->second(param_s);
	// The text from the message is used for this action alone. For others the line stays empty,
	// and the ticker skips it.
	return action == "shuihuReward" ? text_shuihu : "";
}
}
