/*
 * Passes each "game_get_game_config" message to the setter that its `config_type` names; other
 * types are ignored. A message replaces its setting as a whole.
 */
#include "GameConfig.h"

#include "client/core/EventCenter.h"
#include "client/messages/LobbyMessages.h"
#include "client/net/NetCenter.h"

using namespace std;

namespace Rivu {
void GameConfig::SetGameVipConfig(const Json &config)
{
	// Levels that the new message lacks must not survive from the old one.
	vipConfig = {};
	for(const auto &[level, text] : config.Members())
		vipConfig.Set(Json(level).As<int>(), text.ToText());
}

void GameConfig::SetGameGunConfig(SharedList<int> config)
{
	// Sorting the caller's list itself would reorder it for everyone who shares it.
	gunConfig = config.Clone();
	gunConfig.Sort(less());
}

void GameConfig::SetGameWingConfig(SharedList<int> config)
{
	wingConfig = config.Clone();
	EventCenter::Trigger("evt_wing_config");
}

void GameConfig::SetBeastRewards(const Json &config)
{
	// Filled aside and set in one step, so that `nianRewards` never holds only some of the groups.
	Map<Text, SharedList<NianReward>> rewards;
	for(const auto &[group, list] : config.Members()) {
		SharedList<NianReward> groupRewards;
		ReadValue(list, groupRewards);
		rewards.Set(group, groupRewards);
	}
	nianRewards = rewards;
}

HANDLE("game_get_game_config", const MsgGameConfig &msg)
{
	if(msg.config_type == "vip_desc")
		GameConfig::SetGameVipConfig(msg.config);
	else if(msg.config_type == "display_gun_crg")
		GameConfig::SetGameGunConfig(msg.config.As<SharedList<int>>());
	else if(msg.config_type == "display_wing")
		GameConfig::SetGameWingConfig(msg.config.As<SharedList<int>>());
	else if(msg.config_type == "big_nian")
		GameConfig::SetBeastRewards(msg.config);
}
}
