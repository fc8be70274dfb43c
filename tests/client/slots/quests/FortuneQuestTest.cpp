// The place of the new players' quest beside the reels, and its map.
#include "client/slots/quests/FortuneQuestMain.h"

#include "client/View.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/WindowBase.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;

TEST(FortuneQuest, HasItsSideOfTheMachineForItself)
{
	SlotsPlayer player("VadudodAvuz");
	auto sideOf = [](const char *name) {
		Ref<Node> node = FindByName(name);
		if(!node || !node->IsActive())
			return "nowhere";
		return node->WorldPos().x < 0 ? "left" : "right";
	};

	player.sandbox->SendMessageFile("user_level_up");
	player.sandbox->SendMessageFile("cmp_rank_competition_get_base_info");
	player.sandbox->SendMessageFile("game_slot_new_user_task_update");
	App::Run(0.2f);
	EXPECT_STREQ(sideOf("btnCompetition_slot"), "right");
	EXPECT_STREQ(sideOf("novice_game_task"), "right");

	player.sandbox->SendMessageFile("fortune_quest_info");
	App::Run(0.2f);
	EXPECT_STREQ(sideOf("fortune_quest_task_list"), "right");
	EXPECT_STREQ(sideOf("btnCompetition_slot"), "left");
	EXPECT_STREQ(sideOf("novice_game_task"), "nowhere");
}

// A player who has opened and closed the quest's map needs no window that explains the task.
TEST(FortuneQuest, OpensNoOtherWindowWhenItsMapIsClosed)
{
	constexpr float IDLE_SECONDS = 25;
	SlotsPlayer player("VadudodAvuz", SlotsServer::BY_CHANCE);
	ASSERT_TRUE(player.PlayUntilReady());
	player.sandbox->SendMessageFile("fortune_quest_info");
	App::Run(1);

	Ref<Node> map = Popup::Show("ui_fortune_quest", "main");
	App::Run(1);
	map->Get<WindowBase>()->CloseWindow();
	App::Run(IDLE_SECONDS, 0.1f);
	EXPECT_FALSE(Popup::IsOpen("fortune_quest_task_start"));
}

TEST(FortuneQuest, OpensAMachineUntilThePlayerHasSeenIt)
{
	SlotsPlayer player("VadudodAvuz", SlotsServer::BY_CHANCE);
	ASSERT_TRUE(player.PlayUntilReady());
	player.sandbox->SendMessageFile("fortune_quest_info");
	App::Run(1);

	// Whether the running machine is locked when the map opens. The map closes after these seconds.
	auto isLockedAtFirst = [](float seconds) {
		Ref<NS_SLOTS::FortuneQuestMain> map = Popup::Show("ui_fortune_quest", "main")->Get<NS_SLOTS::FortuneQuestMain>();
		App::Run(0.2f);
		const bool isLocked = map->m_GameItems.At(1)->lock->node->IsActive();
		App::Run(seconds);
		map->CloseWindow();
		App::Run(1);
		return isLocked;
	};
	EXPECT_TRUE(isLockedAtFirst(0.2f));
	EXPECT_TRUE(isLockedAtFirst(5)) << "the map was closed too early";
	EXPECT_FALSE(isLockedAtFirst(0.2f));
}
