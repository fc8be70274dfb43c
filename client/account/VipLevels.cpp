#include "VipLevels.h"

#include "client/core/GameRules.h"
#include "client/models/GameConfig.h"
#include "client/models/Hall.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/ui/notices/NoticeQueue.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
vector<Text> VipLevels::Benefits(int32_t level)
{
	vector<Text> lines;
	if(GameConfig::vipConfig() && GameConfig::vipConfig().Has(level)) {
		istringstream text(Config::Str(GameConfig::vipConfig().At(level)));
		for(Text line; getline(text, line, '|');)
			lines.push_back(line);
	}
	if(Hall::hasVipDraw)
		lines.push_back(Texts::Format(Config::Str("string_vip_draws"), {GameRules::DAILY_VIP_DRAWS + level}));
	return lines;
}

vector<Text> VipLevels::BenefitsBesideCannon(int32_t level)
{
	vector<Text> lines = Benefits(level);
	if(!lines.empty())
		lines.erase(lines.begin());
	return lines;
}

Text VipLevels::CannonName(int32_t level) { return Config::Str("string_vip" + to_string(level) + "pao"); }

HANDLE("game_vip_level_up", const Json &msg)
{
	constexpr float EXPIRY_SECONDS = 300;
	int64_t userId = 0;
	int32_t vipLevel = 0;
	READ_REQUIRED(msg.At("result"), userId, vipLevel);
	if(userId == Me::userId)
		NoticeQueue::AddText(NoticeQueue::RESULT, EXPIRY_SECONDS, Texts::Format(Config::Str("string_vip_reached"), {vipLevel}));
}
}
