/*
 * Builds the texts for a VIP level from the game's configuration and the text table. The hall's
 * "game_data" message decides whether a line about free draws is added, so the result can differ
 * before and after it.
 */
#include "VipLevels.h"

#include "client/core/GameId.h"
#include "client/core/GameRules.h"
#include "client/core/PerPlayer.h"
#include "client/messages/GameDataMessage.h"
#include "client/models/GameConfig.h"
#include "client/net/NetCenter.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
namespace {
	// Whether each VIP level brings free draws.
	PerPlayer<bool> hasVipDraws = false;
}

vector<Text> VipLevels::Benefits(int level)
{
	vector<Text> lines;
	// Without the configuration, or for a level it doesn't have, the table adds no lines.
	if(GameConfig::vipConfig() && GameConfig::vipConfig().Has(level)) {
		// One text holds the level's benefits: "a|b" becomes the lines "a" and "b".
		istringstream text(Config::Str(GameConfig::vipConfig().At(level)));
		for(Text line; getline(text, line, '|');)
			lines.push_back(line);
	}
	if(hasVipDraws)
		lines.push_back(Texts::Format(Config::Str("string_vip_draws"), {GameRules::DAILY_VIP_DRAWS + level}));
	return lines;
}

vector<Text> VipLevels::BenefitsBesideCannon(int level)
{
	vector<Text> lines = Benefits(level);
	if(!lines.empty())
		lines.erase(lines.begin());
	return lines;
}

Text VipLevels::CannonName(int level) { return Config::Str("string_vip" + to_string(level) + "pao"); }

HANDLE("game_data", const MsgGameData &msg)
{
	const Json &draws = msg.gdata.slotsChipLottery;
	// Data of other games, or without this object, leaves the flag as it was.
	if(msg.gameId != HALL_GAME || !draws.IsObject())
		return;
	int open = 0;
	READ(draws, open);
	hasVipDraws = open == 1;
}
}
