// The golden pig's prize pools, and who has won out of them.
#pragma once

#include "GoldenPigMessages.h"
#include "client/core/RoomKind.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class UIRollPool;
class UIScrollView;

// A winner: when, in which room, and how much of the pool.
class GoldenPigRecordItem : public Component {
public:
	void Init(const MsgAuPigRecordItemData &win);

	Ref<Image> head, spoilBg;
	Ref<LabelBase> userName, vip, time, room, spoil, prize;

private:
	static Text formatTime(int64_t seconds);
};

// The window with the three pools, the greatest prize and the last winners. A pool leads to its room.
class GoldenPigRecord : public WindowBase {
public:
	void OnStart() override;
	void OnRecord(const Obj<MsgAuPigBossUpdate> &record);
	void ShowPools();
	// The buttons are called by the bets of the rooms' weakest cannons.
	void OnBtn30() { Enter(RoomKind::CORAL_GARDEN); }
	void OnBtn300() { Enter(RoomKind::SUNKEN_CITY); }
	void OnBtn800() { Enter(RoomKind::STORM_OCEAN); }
	void OnBtnRule();

	// In the server's order, as GoldenPig::PoolAt counts them.
	Ref<UIRollPool> pool1, pool2, pool3;
	Ref<GoldenPigRecordItem> champion;
	Ref<UIScrollView> scrollView;

private:
	std::array<Ref<UIRollPool>, 3> Pools() const { return {pool1, pool2, pool3}; }
	void Enter(int roomKind);
};
}
