/*
 * Fills rows of icons and names with a hunt's rewards, and claims the player's own reward once per
 * hunt. The claim is remembered in NianMonster, where the end of a hunt resets it.
 */
#include "HuntRewards.h"

#include "NianMonster.h"
#include "SeaBeastSender.h"
#include "client/View.h"
#include "client/models/GameConfig.h"
#include "engine/core/Regex.h"

using namespace std;

namespace Rivu {
namespace {
	// The text of a laser contains its strength and its number, whose places depend on the language.
	Text DescriptionOf(const NianReward &reward)
	{
		// "激光5*2" yields the groups 5 and 2, which then fill {0} and {1} of the translated
		// pattern.
		static const Regex laser("激光(.*)\\*(\\d+)");
		const Text description = Config::Str(reward.desc);
		if(auto found = laser.First(description))
			return Texts::Format(Config::Str("激光{0}*{1}"), {found->groups.At(1), found->groups.At(2)});
		return description;
	}
}

void HuntRewards::Claim(Ref<Node> rewardView)
{
	if(NianMonster::IsClaimed())
		return;
	// Marked before the request, so a window that has claimed and then hides does not claim again.
	NianMonster::MarkClaimed(rewardView);
	NetSender::RequestMonsterReward("rank");
}

void HuntRewards::Show(int rank, SharedList<NianReward> rewards, const SharedList<Ref<Image>> &icons,
	const SharedList<Ref<LabelBase>> &names)
{
	if(rewards.IsEmpty())
		rewards = GameConfig::nianRewards().Get(to_string(rank));
	// Surplus slots are hidden, surplus rewards left out; `names` needs an entry for each icon.
	for(int i = 0; i < icons.Size(); ++i) {
		const bool isThere = i < rewards.Size();
		icons.At(i)->node->SetActive(isThere);
		names.At(i)->node->SetActive(isThere);
		if(!isThere)
			continue;
		icons.At(i)->sprite = Asset::LoadSprite("atlas_icon", rewards.At(i).pic);
		names.At(i)->text = DescriptionOf(rewards.At(i));
	}
}
}
