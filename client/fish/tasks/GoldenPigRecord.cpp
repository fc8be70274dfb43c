/*
 * Fills the record window in two stages. At the start it shows the pools known so far, with no
 * champion and an empty list, and requests the record; the answer arrives as an event and fills in
 * the rest. Later pool messages only change the three counters.
 */
#include "GoldenPigRecord.h"

#include "GoldenPig.h"
#include "TaskSender.h"
#include "UIRollPool.h"
#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Numbers.h"
#include "client/fish/play/Logic.h"
#include "client/player/Me.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/widgets/UIScrollView.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/DateTime.h"

using namespace std;

namespace Rivu {
void GoldenPigRecordItem::Init(const MsgAuPigRecordItemData &win)
{
	// Percents of the pool, and the bars for them.
	static const map<int, Text> BARS{{60, "bar1"}, {20, "bar2"}};

	// The record has no user ids.
	WebPictures::ShowPlayer(win.name, win.purl, win.name == Me::name(), head);
	userName->ShowPlain(win.name);
	vip->text = Readable::Vip(win.vipLevel);
	time->text = formatTime(win.fromNow);

	// Names the room by the bet of its weakest cannon.
	const int stake = Config::weapons.Get(win.minGunLv, &Config::Weapon::multiple);
	// A stake of 0 gives way to the cannon's level, so the room still gets a number.
	room->text = Texts::Format(Config::Str("string_Xhaofang"), {Numbers::Format(stake ? stake : win.minGunLv)});

	auto bar = BARS.find(win.spoils);
	// Shares of 60 and 20 percent have their own bars. Any other, such as 10, gets "bar3", while
	// the text below tells the true share.
	spoilBg->sprite = Asset::LoadSprite("atlas_activity_golden_pig", bar == BARS.end() ? "bar3" : bar->second);
	spoil->text = Texts::Format(Config::Str("string_guafenjiangchiX"), {to_string(win.spoils) + "%"});
	prize->text = Texts::Format(Config::Str("string_huodeX"), {Numbers::Format(win.lotteryChip)});
}

// Whole units, rounded down: 59 stays in seconds, 150 gives 2 minutes and 7199 gives 1 hour. Hours
// are the largest unit, so two days give 48.
Text GoldenPigRecordItem::formatTime(int64_t seconds)
{
	constexpr int64_t MINUTE_SECONDS = 60;
	if(seconds < MINUTE_SECONDS)
		return Texts::Format(Config::Str("string_Xmiaoqian"), {seconds});
	if(seconds < DateTime::HOUR_SECONDS)
		return Texts::Format(Config::Str("string_Xfenzhongqian"), {seconds / MINUTE_SECONDS});
	return Texts::Format(Config::Str("string_Xxiaoshiqian"), {seconds / DateTime::HOUR_SECONDS});
}

void GoldenPigRecord::OnStart()
{
	ShowPools();
	champion->node->SetActive(false);
	scrollView->Clear(false);
	// Requested last, when the window is already in its empty state.
	NetSender::RequestGoldenPigRecord();
}

void GoldenPigRecord::OnRecord(const Obj<MsgAuPigBossUpdate> &record)
{
	const auto pools = Pools();
	// The shorter list sets the limit: if the server sends two pools, the third counter keeps what
	// ShowPools gave it.
	for(size_t i = 0; i < min(pools.size(), record->lotteryPool.size()); ++i)
		pools[i]->Init(record->lotteryPool[i]);
	// A record without coins means no champion. His row is filled all the same, but stays hidden.
	champion->node->SetActive(record->highestRecord.lotteryChip > 0);
	champion->Init(record->highestRecord);
	// Each answer builds the rows anew from index 0, so the old ones go first.
	scrollView->Clear(false);
	for(size_t i = 0; i < record->recordList.size(); ++i)
		scrollView->Copy(int(i))->Get<GoldenPigRecordItem>()->Init(record->recordList[i]);
}

void GoldenPigRecord::OnBtnRule() { Popup::Show("ui_activity_golden_pig", "rules"); }

void GoldenPigRecord::ShowPools()
{
	// The index runs along with the counters, 0 to 2 for `pool1` to `pool3`; PoolAt gives 0 for a
	// pool that is not known yet.
	for(int i = 0; Ref<UIRollPool> pool : Pools())
		pool->Set(GoldenPig::PoolAt(i++));
}

void GoldenPigRecord::Enter(int roomKind)
{
	CloseWindow();
	Logic::EnterGameRoom(roomKind);
}

REFLECT(GoldenPigRecordItem, Component) { FIELDS(head, spoilBg, userName, vip, time, room, spoil, prize); }

REFLECT(GoldenPigRecord, WindowBase)
{
	FIELDS(pool1, pool2, pool3, champion, scrollView);
	METHODS(OnBtn30, OnBtn300, OnBtn800, OnBtnRule);
	ON_EVENT("golden_pig_record", OnRecord);
	ON_EVENT("pig_lottery_pool", ShowPools);
}
}
