// The golden pig outside the tables: its prize pools, and their winners.
#pragma once

#include "client/core/RoomId.h"
#include "client/messages/SmallGameMessages.h"
#include "client/ui/WindowBase.h"

namespace Rivu {
class UIRollPool;
class UIScrollView;

// The prize pool on a room's card, if the server lets the lobby show it.
class GoldenPigPool : public Component {
public:
	void OnStart() override;
	void OnLotteryPool(Args);

	Ref<UIRollPool> textPool;
	// Shown while there is a pool.
	Ref<Node> badge;
	// The index of the room's pool in the server's list.
	int roomIdx = 0;

private:
	void ShowPool();
};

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
	void OnRecord(Args args);
	void OnLotteryPool(Args) { ShowPools(); }
	// The buttons are called by the bets of the rooms' weakest cannons.
	void OnBtn30() { Enter(RoomId::CORAL_GARDEN); }
	void OnBtn300() { Enter(RoomId::SUNKEN_CITY); }
	void OnBtn800() { Enter(RoomId::STORM_OCEAN); }
	void OnBtnRule();

	// The pools of Coral Garden, Sunken City and Storm Ocean.
	Ref<UIRollPool> pool1, pool2, pool3;
	Ref<GoldenPigRecordItem> champion;
	Ref<UIScrollView> scrollView;

private:
	void ShowPools();
	void Enter(int roomKind);
};
}
