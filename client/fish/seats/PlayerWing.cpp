#include "PlayerWing.h"

#include "Game.h"
#include "GameView.h"
#include "ItemId.h"
#include "TableEvents.h"
#include "View.h"
#include "Wing.h"

using namespace std;

namespace Rivu {
void PlayerWing::Init(const PlayerInfo &player)
{
	userId = player.userId;
	Show(player.dressWing);
}

void PlayerWing::OnWingDress(Args args)
{
	if(auto changed = ReadArgs<WingsChanged>(args); changed.userId == userId)
		Show(changed.wingId);
}

void PlayerWing::Show(int wingId)
{
	if(wingGo)
		DestroyNow(wingGo);
	const Text name = to_string(ItemId::ToServer(wingId));
	if(Asset::Find("ui_wing", name))
		wingGo = Asset::LoadPrefab(node, "ui_wing", name);
}

void PlayerWingAutoLock::OnSetLockMark(Args args)
{
	constexpr float CHOICE_SECONDS = 0.1f;
	const bool hasTarget = args.At(0).As<int>() != 0;
	Cancel(&PlayerWingAutoLock::LockBestFish);
	if(!hasTarget)
		CallIn(&PlayerWingAutoLock::LockBestFish, CHOICE_SECONDS);
}

void PlayerWingAutoLock::LockBestFish()
{
	constexpr float RETRY_SECONDS = 1;
	if(!Wing::autoLock() || !Game::playing || !GameView::inst)
		return;
	int fishId = BestFish();
	EventCenter::Trigger("auto_lock_fish", ToArgs(TargetChosen{.fishId = fishId, .seatId = Game::seatId}));
	if(!fishId)
		CallIn(&PlayerWingAutoLock::LockBestFish, RETRY_SECONDS);
}

int PlayerWingAutoLock::BestFish() const
{
	for(Ref<FishNode> fish : GameView::inst->GetFishesInScreen()) {
		if(GameView::inst->IsTarget(fish->fishResId))
			return fish->fishId;
	}
	return GameView::inst->GetBestFish();
}

REFLECT(PlayerWing, Component) { ON_EVENT("wing_dress", OnWingDress); }

REFLECT(PlayerWingAutoLock, Component) { ON_EVENT("set_lock_mark", OnSetLockMark); }
}
