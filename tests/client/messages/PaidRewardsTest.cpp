/*
 * Books rewards in the lobby and checks that a window opens for those that no other show takes
 * over.
 */
#include "client/messages/paid/PaidRewards.h"

#include "client/rewards/GameReward.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

TEST(PaidRewards, OpenAWindowWhenNothingElseShowsThem)
{
	Stage stage;
	stage.Enter("lobby");
	App::Run(1);
	Rewards seen = ReadAndBookRewards({{"user:chip", 500}});
	Ref<Node> show = NewNode("show");
	HandTo(show, seen);
	App::Run(0.2f);
	EXPECT_FALSE(Popup::IsOpen("reward_coin")) << "somebody shows it";

	Rewards late = ReadAndBookRewards({{"user:chip", 700}});
	GameReward::ShowAfter(show, late);
	// The result is dropped, so no show can take over the diamonds.
	ReadAndBookRewards({{"user:diamond", 7}});
	App::Run(0.2f);
	EXPECT_TRUE(Popup::IsOpen("reward_5")) << "nobody has taken the diamonds";
	EXPECT_FALSE(Popup::IsOpen("reward_coin"));

	// The coins were waiting for this node.
	Destroy(show);
	App::Run(7.5f);
	EXPECT_TRUE(Popup::IsOpen("reward_coin")) << "the show was closed before it told of its coins";
}
