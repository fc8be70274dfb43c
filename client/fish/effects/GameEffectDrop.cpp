#include "GameEffectDrop.h"

#include "FishTables.h"
#include "GameEffect.h"
#include "GameView.h"
#include "MsgGiftItem.h"

namespace Rivu {
namespace {
	// What the fish table calls the ways in which coins come.
	enum GoldEffect { NUMBER, GOLD_FLY, GOLD_FLY_BIG, GOLD_SCROLL, GOLD_TURNTABLE, FLOAT_SCROLL, FLOAT_TURNTABLE };
	constexpr int COINS = 1;

	void Play(int effect, const Catch &c)
	{
		GameEffect &hub = *GameEffect::inst;
		switch(effect) {
			case GOLD_FLY: return hub.GoldFly(c);
			case GOLD_FLY_BIG: return hub.GoldPie(c);
			case GOLD_SCROLL: return hub.GoldScroll(c);
			case GOLD_TURNTABLE: return hub.GoldTurntable(c);
			case FLOAT_SCROLL: return hub.FloatScroll(c);
			case FLOAT_TURNTABLE: return hub.FloatTurntable(c);
		}
	}
}

void GameEffectDrop::OnEventCatchSuccess(Args args)
{
	int fishId = args.At(3).As<int>();
	Ref<FishView> fish = GameView::inst ? GameView::inst->GetFishByFishId(fishId) : nullptr;
	Obj<Config::Fish> row = fish ? Config::GetFish(fish->fishResId) : nullptr;
	if(!row || !GameEffect::inst)
		return;
	Catch c{.seatId = args.At(1).As<int>(), .fishId = fishId, .fishResId = fish->fishResId, .fishPos = *GameView::inst->GetFishPosUI(fishId),
		.weaponId = args.At(5).As<int>(), .isRecovery = args.At(6).As<bool>()};
	for(const Obj<MsgCommonItem> &item : args.At(4).As<List<Obj<MsgCommonItem>>>())
		if(item->itemId == COINS)
			for(int i = 0; i < row->moneyEffect.Size(); ++i) {
				c.gold = item->itemCount;
				// The last one brings them.
				c.evtId = i + 1 == row->moneyEffect.Size() ? item->evtId : 0;
				Play(row->moneyEffect.At(i), c);
			}
}

REFLECT(GameEffectDrop, Component) { HEARS("catch_success", OnEventCatchSuccess); }
}
