#pragma once

#include "Competitiondata.h"
#include "engine/scene/Component.h"

namespace Rivu {
// One of a season's rewards. Better ranks get finer chests.
class Competitionsetreward : public Component {
public:
	void setReward(const SeasonReward &reward, int rank);
	// Replaces the row's children with a cell for each reward. The template for a chest has the same name, and "_custom" at its end.
	static void Fill(Ref<Node> row, const SeasonRewards &rewards, int rank, const Text &itemTemplate = "reward_item");

	Ref<Image> icon;
	Ref<Label> count;

private:
	void ShowChest(int rank);
	void ShowItem(const SeasonReward &reward);
	void DescribeItem(int itemId);
};
}
