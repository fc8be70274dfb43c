/*
 * Plays a treasure race at the table, driven by the "treasure" events. TreasureTaskView announces
 * the race, loads the panel at the start, passes the ranks on to medals and panel, and ends it
 * with a result or, if none comes, by a timer. With a winner, the panel triggers "treasure_win",
 * which brings the banner through OnWin, while a timed sequence on the panel's box shows the
 * treasure and its prizes. The player's own prizes are booked first, then held, and released when
 * their flight begins. A "table_info" event clears away whatever is still running.
 */
#include "TreasureTaskView.h"

#include "FishTables.h"
#include "Game.h"
#include "GameReward.h"
#include "GameRules.h"
#include "GameView.h"
#include "HeldGains.h"
#include "ItemFlights.h"
#include "ItemId.h"
#include "Items.h"
#include "Me.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "Particles.h"
#include "Position.h"
#include "RoomMatch.h"
#include "TableStage.h"
#include "TreasureFlights.h"
#include "TreasureTask.h"
#include "UI.h"
#include "View.h"
#include "WebPictures.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *UI_TREASURE = "ui_treasure";
	// How the server calls these rewards.
	constexpr const char *COINS_KEY = "chip";
	constexpr const char *DIAMONDS_KEY = "dmd";
	constexpr float BANNER_SECONDS = 6;
	constexpr Color HURRY_COLOR{236 / 255.f, 57 / 255.f, 57 / 255.f, 1};

	// Null when the winner has left the table.
	const PlayerInfo *Winner(const MsgTreasureTask &task)
	{
		// Ranks count from 1, and the first is the winner. Without a first rank the result is
		// null, too.
		auto first = task.ranks.find(1);
		return first == task.ranks.end() ? nullptr : Game::players.Find(first->second.uid);
	}

	// A kind of fish that a race asks for.
	struct Goal {
		int kind, number;
	};

	// The order matters: the panel and the announcement both match a goal to its image and count
	// by position.
	array<Goal, 3> GoalsOf(const Config::TreasureTaskConfig &task)
	{
		return {{
			{.kind = task.target1, .number = task.number1},
			{.kind = task.target2, .number = task.number2},
			{.kind = task.target3, .number = task.number3},
		}};
	}

	Text IconOf(const Text &reward) { return Asset::LoadSprite("atlas_icon", Config::GetItemIcon(Config::GetItemId(reward))); }
}

void TreasureRank::OnStart()
{
	constexpr float HEIGHT_OVER_CANNON = 150;
	// Places on the screen count from 1, the lists from 0. Each medal stands 150 points inward
	// from its cannon.
	for(Position::RelativeSeat seat : Position::ALL_SEATS)
		images.At(seat - 1)->localPos = Position::GetFirePositionUI(seat) + Position::Inward(seat) * HEIGHT_OVER_CANNON;
	HideAllRank();
}

void TreasureRank::SetRank(Position::RelativeSeat relativeSeat, int rank)
{
	constexpr Vec2 MEDAL_SIZE{50, 70};
	Ref<Node> medal = images.At(relativeSeat - 1);
	medal->SetActive(true);
	textRanks.At(relativeSeat - 1)->text = to_string(rank);
	// Win panels stand beside the medal.
	WinPanelPlaces::Reserve(medal, MEDAL_SIZE, {{medal->localPos.x, medal->localPos.y}});
}

// Undoes SetRank, including the reserved place. HideAllRank calls this for all seats, so it also
// runs for medals that were never shown.
void TreasureRank::HideRank(Position::RelativeSeat relativeSeat)
{
	images.At(relativeSeat - 1)->SetActive(false);
	WinPanelPlaces::Release(images.At(relativeSeat - 1));
	textRanks.At(relativeSeat - 1)->text = "0";
}

void TreasureRank::HideAllRank()
{
	for(Position::RelativeSeat seat : Position::ALL_SEATS)
		HideRank(seat);
}

void TreasureTaskPanel::OnStart()
{
	// A bit less than a second, so that no second is skipped.
	constexpr float PERIOD_SECONDS = 0.995f;

	ani->SetBool("isShow", true);
	// The end is fixed once, so calls that come early or late add up to no error in the clock.
	endTick = Time::RealTime() + TreasureTask::leftTime;
	CallEvery(&TreasureTaskPanel::UpdateTime, PERIOD_SECONDS);
	UpdateTime();
}

// With an unknown task the targets stay empty, and later catches and ranks then change nothing.
void TreasureTaskPanel::ShowTreasureTaskInfo(int taskId)
{
	Obj<Config::TreasureTaskConfig> task = Config::GetTreasureTask(taskId);
	if(!task)
		return;
	targets.clear();
	for(const Goal &goal : GoalsOf(*task))
		targets.push_back({.kind = goal.kind, .number = goal.number});
	for(size_t i = 0; i < targets.size(); ++i) {
		images.At(int(i))->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(targets[i].kind));
		// Comes after the sprite is set, because CountTarget may replace it: a goal of 0 is
		// reached at once and gets the tick instead of the fish.
		CountTarget(i, 0);
	}
}

// Counts the player's own catches without waiting for the server. The event names the fish only by
// its id, so the kind comes from the fish on the table. If that is gone, the catch is not counted
// here, and ShowProgress makes up for it with the next ranks.
void TreasureTaskPanel::OnCatch(const FishCaught &caught)
{
	if(!Game::IsOwnSeat(caught.seatId))
		return;
	Ref<FishView> fish = GameView::GetFishByFishId(caught.fishId);
	if(!fish)
		return;
	auto target = ranges::find(targets, fish->fishResId, &Target::kind);
	if(target != targets.end())
		CountTarget(size_t(target - targets.begin()), target->caught + 1);
}

// May run repeatedly for one target, since CountTarget calls it on every count from the goal on.
void TreasureTaskPanel::CatchFishAnm(int index)
{
	aniBox->SetInt("aniType", BOX_JUMPS);
	images.At(index)->sprite = Asset::LoadSprite("atlas_common", "common_select");
	images.At(index)->keepAspect = true;
}

void TreasureTaskPanel::ShowProgress(const MsgTreasureTask::Ranks &own)
{
	// The server lists the catches by kind, with the number written as text.
	for(size_t i = 0; i < targets.size(); ++i)
		CountTarget(i, own.catchDic.Get(to_string(targets[i].kind)));
}

// Takes over the panel for the end of the race. The result must be stored before BookOwnReward and
// FillPrizes, which read it, and it also serves the timed steps that run long after this call.
void TreasureTaskPanel::ShowReward(const Obj<MsgTreasureTask> &task)
{
	const PlayerInfo *winner = Winner(*task);
	if(task->reward.IsEmpty() || !winner)
		return;

	result = task;
	const bool isOwn = winner->userId == Me::userId;
	// Rank 1 surely exists here, as Winner has just found a player by it.
	if(isOwn) {
		// The server may know of catches that have not been counted here.
		ShowProgress(task->ranks.at(1));
		BookOwnReward();
	}

	FillPrizes(isOwn);
	NoticeQueue::BlockWhileShown(node);
	Cancel(&TreasureTaskPanel::UpdateTime);
	// Hides the panel, and the treasure until the banner with the winner's name lets it go.
	ani->SetBool("isShow", false);
	box->GetOrAdd<CanvasGroup>()->alpha = 0;

	// TreasureTaskView::OnWin hears this and brings the banner. The sequences below run on their
	// own clock and do not wait for it.
	EventCenter::Trigger("treasure_win", {task});
	if(isOwn)
		OpenInMiddle();
	else
		GoToWinner(winner->seatId);
}

// After a win, ShowReward has already sent the panel away, so this then only gives up openPanel.
// EndWithoutWinner needs both steps.
void TreasureTaskPanel::SlideOut()
{
	ani->SetBool("isShow", false);
	ClearOpenPanel();
}

void TreasureTaskPanel::HidePanel()
{
	// The hidden panel stays until all that the treasure has thrown out has fallen.
	constexpr float PARTICLES_SECONDS = 4;
	// The delay also covers FlyItems, which FlyReward calls 0.33 seconds later on this same
	// component.
	Destroy(node, PARTICLES_SECONDS);
}

// The coins hang on the panel's parent, so they outlive the panel. The release stands outside the
// condition, so that the held coins are let go even when the prefab does not load.
void TreasureTaskPanel::GoldFly(int seatId, Vec2 fromPos, int64_t gold)
{
	if(Ref<TreasureGoldFly> coins = Asset::LoadPrefab<TreasureGoldFly>(node->Parent(), UI_TREASURE, "gold_fly")) {
		coins->ptFrom = fromPos;
		coins->ptTo = Position::GetFirePositionUI(Position::GetRelativeSeat(seatId));
		coins->seatId = seatId;
		coins->gold = gold;
		coins->goldDelayTime = 0;
	}
	if(Game::IsOwnSeat(seatId))
		HeldGains::ReleaseFrom(node);
}

// Throws one kind of item to a seat. For the player's own seat, the held gains are released and
// the sound plays whether or not the flight could be loaded.
void TreasureTaskPanel::DropItem(int seatId, int itemId, int64_t itemCount, Vec2 fromPos)
{
	if(Ref<GameEffectCrystalFly> item = Asset::LoadPrefab<GameEffectCrystalFly>(node->Parent(), "effect", "crystal_fly")) {
		item->ptFrom = fromPos;
		item->ptTo = Position::GetFirePositionUI(Position::GetRelativeSeat(seatId));
		item->seatId = seatId;
		item->itemId = itemId;
		item->itemCount = itemCount;
		item->restSeconds = 0.4f;
		item->text->fontSize = 46;
	}

	if(!Game::IsOwnSeat(seatId))
		return;
	HeldGains::ReleaseFrom(node);
	Audio::PlayEffect("drop_item");
}

void TreasureTaskPanel::UpdateTime()
{
	constexpr int LAST_SECONDS = 29;
	constexpr float BEAT_SECONDS = 0.06f;

	// The hundredth makes up for calls that come slightly late: 59.995 seconds left still show as
	// 60 instead of being cut to 59. Past the end, the clock stays at 0.
	const int secondsLeft = max(int(endTick - Time::RealTime() + 0.01), 0);
	textTime->text = RoomMatch::FormatTime(secondsLeft);
	// A race without a length would divide by zero.
	pro->fillAmount = TreasureTask::leftTime ? float(secondsLeft) / float(TreasureTask::leftTime) : 0;

	// Multiplying avoids the rounding of a division. In a race of 60 seconds the bar turns red at
	// 15, since 15 * 4 <= 60, while the digits have already been red since 29.
	const bool isLastQuarter = secondsLeft * 4 <= TreasureTask::leftTime;
	if(isLastQuarter)
		pro->sprite = Asset::LoadSprite("atlas_common", "common_img_red");
	if(secondsLeft <= LAST_SECONDS) {
		textTime->color = HURRY_COLOR;
		RunAction(textTime->node, Sequence({ScaleTo(BEAT_SECONDS, 0.8f), ScaleTo(BEAT_SECONDS, 1)}));
	}
	if(!secondsLeft)
		Cancel(&TreasureTaskPanel::UpdateTime);
}

// Leaves the entry alone when it names another panel, so that an old panel that ends late does not
// take it from its successor.
void TreasureTaskPanel::ClearOpenPanel()
{
	if(openPanel == Ref<TreasureTaskPanel>(this))
		openPanel = nullptr;
}

// Books the treasure. If the player leaves before it has opened, the next scene shows it.
void TreasureTaskPanel::BookOwnReward()
{
	// Books every reward, even those for which FillPrizes has no cell left.
	for(const Text &name : result->reward.Keys())
		ownRewards.Add(MsgGiftItem::Book(Config::GetItemId(name), result->reward.At(name)));
	GameReward::ShowAfter(node, ownRewards);
}

// Turns a point in the layer of the panel's parent, which the seat positions use, into one for the
// box's localPos. An empty point is the origin of that layer.
Vec3 TreasureTaskPanel::ToBoxLayer(Vec2 onScreen) const { return box->Parent()->ToLocal(node->Parent()->ToWorld(onScreen)); }

void TreasureTaskPanel::LeaveBanner()
{
	constexpr Vec2 CHEST_IN_BANNER{0, 120};
	box->localPos = ToBoxLayer(CHEST_IN_BANNER);
	// Relies on the CanvasGroup that ShowReward has added.
	box->Get<CanvasGroup>()->alpha = 1;
}

void TreasureTaskPanel::OpenInMiddle()
{
	constexpr float READ_SECONDS = 3, PRIZES_SECONDS = 2;
	// The treasure appears in the banner after 3 seconds and opens while it moves to the middle.
	// The prizes then stay for 2 seconds before they fly. HidePanel comes last, because it starts
	// the countdown to the panel's end.
	RunAction(box,
		Sequence({
			DelayTime(READ_SECONDS),
			CallFunc(this, &TreasureTaskPanel::SlideOut),
			CallFunc(this, &TreasureTaskPanel::LeaveBanner),
			Spawn({CallFunc(this, &TreasureTaskPanel::Open), MoveTo(TO_MIDDLE_SECONDS, ToBoxLayer({}))}),
			DelayTime(PRIZES_SECONDS),
			CallFunc(this, &TreasureTaskPanel::FlyReward),
			CallFunc(this, &TreasureTaskPanel::HidePanel),
		}));
}

// The treasure shows its prizes in the middle, then goes on to the seat of the other player who has won it.
void TreasureTaskPanel::GoToWinner(int seatId)
{
	constexpr float SHOWN_SCALE = 2.4f;
	constexpr float READ_SECONDS = 2;
	constexpr float PRIZES_SECONDS = 1;
	constexpr float TO_SEAT_SECONDS = 0.5f;
	// Worked out before the sequence starts, so the treasure finds its way even if the winner
	// leaves in the meantime.
	const Vec3 seat = ToBoxLayer(Position::GetSeatPositionUI(Position::GetRelativeSeat(seatId)));

	// Another player's treasure only shows its prizes. Unlike Open, this throws nothing out, and
	// no gains are held or released.
	auto showInFront = [this] {
		node->ToLast();
		ShowPrizes();
	};

	RunAction(box,
		Sequence({
			DelayTime(READ_SECONDS),
			CallFunc(this, &TreasureTaskPanel::SlideOut),
			CallFunc(this, &TreasureTaskPanel::LeaveBanner),
			CallFunc(this, showInFront),
			Spawn({MoveTo(TO_MIDDLE_SECONDS, ToBoxLayer({})), ScaleTo(TO_MIDDLE_SECONDS, SHOWN_SCALE)}),
			DelayTime(PRIZES_SECONDS),
			Spawn({MoveTo(TO_SEAT_SECONDS, seat), ScaleTo(TO_SEAT_SECONDS, 1)}),
			GAction::Hide(),
			CallFunc(this, &TreasureTaskPanel::HidePanel),
		}));
}

void TreasureTaskPanel::FillPrizes(bool isOwn)
{
	int shown = 0;
	for(const Text &item : result->reward.Keys()) {
		// Rewards beyond the number of cells are not shown.
		if(shown == prizes.Size())
			return;
		Ref<Node> cell = prizes.At(shown++);
		cell->SetActive(true);
		cell->Find("icon")->Get<Image>()->sprite = IconOf(item);
		Ref<LabelBase> count = cell->Find("count")->Get<LabelBase>();
		count->text = Numbers::Format(result->reward.At(item));
		// Grey numbers mark the prizes of another player.
		count->grey = !isOwn;
	}
}

void TreasureTaskPanel::ShowPrizes() { prizes.At(0)->Parent()->SetActive(true); }

void TreasureTaskPanel::Open()
{
	ShowPrizes();
	const bool hasCoins = result->reward.Has(COINS_KEY);
	// With coins, the particle system throws its own sprite. Otherwise each reward gets a copy
	// with its icon, made before the original is switched off below.
	if(!hasCoins) {
		for(const Text &item : result->reward.Keys())
			Instantiate(thrown->node, thrown->node->Parent())->Get<ParticleSystem>()->sprite = IconOf(item);
	}
	thrown->node->SetActive(hasCoins);
	aniBox->SetInt("aniType", BOX_OPENS);
}

// Sends the player's own prizes to the cannon. The gains are held first, and the chosen flight
// releases them. Only one branch runs: a reward with both coins and diamonds sends the coins
// flying, while the rest has been booked without a flight.
void TreasureTaskPanel::FlyReward()
{
	constexpr Vec2 ABOVE_CHEST{0, 110};
	constexpr float ITEMS_SHOWN_SECONDS = 0.33f;

	HoldFor(node, ownRewards);
	if(result->reward.Has(COINS_KEY))
		return GoldFly(Game::seatId, ABOVE_CHEST, result->reward.At(COINS_KEY));
	if(result->reward.Has(DIAMONDS_KEY))
		return FlyDiamonds(int(result->reward.At(DIAMONDS_KEY)));
	CallIn(&TreasureTaskPanel::FlyItems, ITEMS_SHOWN_SECONDS);
}

void TreasureTaskPanel::FlyDiamonds(int count)
{
	if(Ref<TreasureDiamondFly> diamonds = Asset::LoadPrefab<TreasureDiamondFly>(node->Parent(), UI_TREASURE, "diamond_fly")) {
		diamonds->ptTo = Position::GetFirePositionUI(Position::GetOwnRelativeSeat());
		diamonds->seatId = Game::seatId;
		diamonds->count = count;
	}
	// As with the coins, the release does not depend on the prefab.
	HeldGains::ReleaseFrom(node);
	Audio::PlayEffect("drop_diamond");
}

// The items start where they were shown.
void TreasureTaskPanel::FlyItems()
{
	constexpr float COLUMN_WIDTH = 170, ITEM_HEIGHT = 102;
	// Centres the row on the middle: three items start at -170, 0 and 170, a single one at 0.
	float x = -COLUMN_WIDTH * float(result->reward.Size() - 1) / 2;
	for(const Text &item : result->reward.Keys()) {
		DropItem(Game::seatId, Config::GetItemId(item), result->reward.At(item), {x, ITEM_HEIGHT});
		x += COLUMN_WIDTH;
	}
}

// Raises a count, never lowers it. With a goal of 5 and 3 caught, a late rank that says 2 leaves
// 3, and the label shows 2 missing. From the goal on, the label is empty and the tick appears.
void TreasureTaskPanel::CountTarget(size_t index, int caught)
{
	Target &target = targets[index];
	// The server's count may be older than the last catch.
	target.caught = max(target.caught, caught);
	const int missing = target.number - target.caught;
	counts.At(int(index))->text = missing > 0 ? to_string(missing) : "";
	if(missing <= 0)
		CatchFishAnm(int(index));
}

void TreasureComing::OnStart()
{
	Audio::PlayEffect("mission_start");
	Destroy(node, BANNER_SECONDS);
}

void TreasureComing::ShowRules(int taskId)
{
	Obj<Config::TreasureTaskConfig> task = Config::GetTreasureTask(taskId);
	// Without a known task, the banner comes up with the images and numbers of its prefab.
	if(!task)
		return;
	int cell = 0;
	for(const Goal &goal : GoalsOf(*task)) {
		images.At(cell)->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(goal.kind));
		counts.At(cell++)->text = to_string(goal.number);
	}
}

void TreasureFail::OnStart() { Destroy(node, BANNER_SECONDS); }

void TreasureWin::OnStart()
{
	Audio::PlayEffect("get_treasure");
	Destroy(node, BANNER_SECONDS);
}

// The treasure comes later, and shows its contents.
void TreasureWin::Show(const Text &name, const MsgTreasureTask &task)
{
	textName->ShowPlain(name);
	// The winner may have left while the banner waited its turn. That is why the name comes
	// separately, and why this may be null.
	const PlayerInfo *winner = Winner(task);
	const bool isMe = winner && winner->IsMe();
	WebPictures::ShowPlayer(name, winner ? winner->purl : "", isMe, head);
	if(isMe)
		node->Get<Animator>()->Play("own");
}

// The medals stand on a layer where later banners cover them.
void TreasureTaskView::OnStart()
{
	// The load may fail, so every use of treasureRank checks it first.
	treasureRank = Asset::LoadPrefab<TreasureRank>(UI::EffectUpperRoot ? UI::EffectUpperRoot : node, UI_TREASURE, "treasure_rank");
}

void TreasureTaskView::OnTreasure(Args args)
{
	auto task = args.At(0).As<Obj<MsgTreasureTask>>();

	if(task->action == TreasureTask::READY)
		PrepareRace(task->taskId);
	else if(task->action == TreasureTask::START)
		StartRace(*task);
	else if(task->action == TreasureTask::RANK)
		ShowRanks(*task);
	else if(task->action == TreasureTask::FINISH) {
		// A result has come, so the timer from StartRace must not end the race a second time.
		Cancel(&TreasureTaskView::EndWithoutWinner);
		TreasureRewardFly(task);
		if(treasureRank)
			treasureRank->HideAllRank();
	}
}

void TreasureTaskView::OnWin(Args args)
{
	auto task = args.At(0).As<Obj<MsgTreasureTask>>();
	if(const PlayerInfo *winner = Winner(*task))
		Run(&TreasureTaskView::ShowWinner, winner->name, task);
}

// Medals belong to places, not players: the next one to sit down here would otherwise inherit the
// rank.
void TreasureTaskView::OnPlayerLeave(const PlayerLeft &player)
{
	if(treasureRank)
		treasureRank->HideRank(Position::GetRelativeSeat(player.seatId));
}

void TreasureTaskView::OnTableInfo(Args)
{
	// Both timers and the hold on the middle belong to the race of the table before, and would
	// otherwise reach into the new one.
	Cancel(&TreasureTaskView::CountDown);
	TableStage::EndHoldForRace();
	Cancel(&TreasureTaskView::EndWithoutWinner);
	if(treasureRank)
		treasureRank->HideAllRank();
	// The field is emptied before the node goes, so nothing finds the old panel through it.
	if(treasurePanel)
		Destroy(exchange(treasurePanel, nullptr)->node);
}

void TreasureTaskView::PrepareRace(int taskId)
{
	constexpr float ANNOUNCED_WITHIN_SECONDS = 2, COUNT_DOWN_AFTER_SECONDS = 5;
	// The race starts on time, whether it was announced or not.
	isAnnounced = false;
	// The flag has to be cleared before this, since the notice sets it once it is shown. StartRace
	// reads it to decide whether to try again.
	Announce(taskId, ANNOUNCED_WITHIN_SECONDS);
	TableStage::HoldMiddleForRace(GameRules::TREASURE_DELAY_SECONDS);
	CallIn(&TreasureTaskView::CountDown, COUNT_DOWN_AFTER_SECONDS);
}

void TreasureTaskView::StartRace(const MsgTreasureTask &task)
{
	constexpr float LATE_SECONDS = 10;
	// The first try found no room, so the announcement gets another chance during the first half:
	// up to 60 seconds in a race of 120.
	if(!isAnnounced) {
		float half = float(task.timeLong) / 2;
		Announce(task.taskId, half);
		TableStage::HoldMiddleForRace(half);
	}

	// Normally "finish" cancels this. In a race of 120 seconds without a result, the race is ended
	// here after 130.
	CallOnceIn(&TreasureTaskView::EndWithoutWinner, float(task.timeLong) + LATE_SECONDS);
	// A panel from the last race may still be showing its treasure.
	if(treasurePanel)
		Destroy(treasurePanel->node);
	if((treasurePanel = Asset::LoadPrefab<TreasureTaskPanel>(node, UI_TREASURE, "treasure_title")))
		treasurePanel->ShowTreasureTaskInfo(task.taskId);
}

// A busy player sees the announcement later, as long as there is something to win.
void TreasureTaskView::Announce(int taskId, float withinSeconds)
{
	NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::REWARD, withinSeconds,
		[view = Ref<TreasureTaskView>(this), taskId](Ref<Node> parent) -> Ref<Node> {
			// Runs when the notice gets its turn, perhaps much later. By then the view may be gone
			// or the race finished, and null means that there is nothing to show.
			Ref<TreasureComing> coming = view && TreasureTask::inTreasureTask
				? Asset::LoadPrefab<TreasureComing>(parent, UI_TREASURE, "treasure_coming")
				: nullptr;
			if(!coming)
				return nullptr;

			view->isAnnounced = true;
			// With a panel, the race has already begun and this was the late announcement, so the
			// middle need not be held any longer. Before the start, the hold runs on.
			if(view->treasurePanel)
				TableStage::EndHoldForRace();
			coming->ShowRules(taskId);
			return coming->node;
		});
}

void TreasureTaskView::CountDown()
{
	if(Ref<RoomMatchCount> count = Asset::LoadPrefab<RoomMatchCount>(node, "ui_room_match", "count_down")) {
		NoticeQueue::BlockWhileShown(count->node);
		count->ShowCountDown(3);
	}
}

// The server has sent no result in time.
void TreasureTaskView::EndWithoutWinner()
{
	// Forward clears inTreasureTask only on "finish", which has not come.
	TreasureTask::MarkOver();
	if(treasurePanel) {
		treasurePanel->SlideOut();
		treasurePanel->HidePanel();
	}
	if(treasureRank)
		treasureRank->HideAllRank();
}

// Shows the winner in the middle, like a boss's name.
Routine TreasureTaskView::ShowWinner(Text name, Obj<MsgTreasureTask> task)
{
	constexpr Vec2 BANNER_SIZE{690, 560}, BANNER_PLACE{0, -40};
	// The name and the message are parameters by value, because this wait may outlast the event
	// that brought them.
	co_await Until([] { return TableStage::IsMiddleEmpty(); });
	if(Ref<TreasureWin> banner = Asset::LoadPrefab<TreasureWin>(node, UI_TREASURE, "treasure_win")) {
		// Panels for the winner's last catch stand beside the banner.
		WinPanelPlaces::Reserve(banner->node, BANNER_SIZE, {BANNER_PLACE});
		WinPanelPlaces::ReserveMiddle(banner->node);
		WinPanelPlaces::ClearAwayFor(banner->node);
		banner->Show(name, *task);
	}
}

void TreasureTaskView::ShowRanks(const MsgTreasureTask &task)
{
	for(const auto &[rank, entry] : task.ranks) {
		// Players who have left the table may still be ranked, but have no seat for a medal.
		const PlayerInfo *player = Game::players.Find(entry.uid);
		if(player && treasureRank)
			treasureRank->SetRank(Position::GetRelativeSeat(player->seatId), rank);
		if(entry.uid == Me::userId && treasurePanel)
			treasurePanel->ShowProgress(entry);
	}
}

void TreasureTaskView::TreasureRewardFly(const Obj<MsgTreasureTask> &task)
{
	const PlayerInfo *winner = Winner(*task);
	// A winner who has left counts like none: the others see the notice of failure.
	if(task->reward.IsEmpty() || !winner) {
		constexpr float WITHIN_SECONDS = 5;
		NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::RESULT, WITHIN_SECONDS, UI_TREASURE, "treasure_fail");
		if(treasurePanel)
			treasurePanel->HidePanel();
		return;
	}
	if(treasurePanel)
		treasurePanel->ShowReward(task);
}

REFLECT(TreasureRank, Component) { FIELDS(images, textRanks); }

REFLECT(TreasureTaskPanel, Component)
{
	FIELDS(images, counts, pro, textTime, ani, aniBox, box, prizes, thrown);
	HEARS(FishCaught, OnCatch);
}

REFLECT(TreasureComing, Component) { FIELDS(images, counts); }
REFLECT(TreasureFail, Component) {}
REFLECT(TreasureWin, Component) { FIELDS(textName, head); }

REFLECT(TreasureTaskView, Component)
{
	ON_EVENT("treasure", OnTreasure);
	// Triggered by the panel's ShowReward, so it follows a "treasure" event with the action
	// "finish" and a winner at the table.
	ON_EVENT("treasure_win", OnWin);
	HEARS(PlayerLeft, OnPlayerLeave);
	ON_EVENT("table_info", OnTableInfo);
}
}
