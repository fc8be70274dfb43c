/*
 * Runs the panel of a treasure race from the countdown to the reward. Catches seen here and counts
 * from the server meet in CountTarget, where a count can only rise. ShowReward keeps the message
 * in result for all later steps, hides the panel, and starts a chain of actions on the box:
 * OpenInMiddle for the player's own treasure, GoToWinner for that of another. Both chains wait
 * while the winner's banner is read, bring the chest back with LeaveBanner, and end in HidePanel.
 */
#include "TreasureTaskPanel.h"

#include "TreasureFlights.h"
#include "TreasureTask.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/ItemFlights.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/RoomMatch.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Contests.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/wallet/Wallet.h"
#include "engine/anim/ParticleSystem.h"

using namespace std;

namespace Rivu {
namespace {
	// How the server calls these rewards.
	constexpr const char *COINS_KEY = "chip";
	constexpr const char *DIAMONDS_KEY = "dmd";
	constexpr Color LAST_SECONDS_COLOR{236 / 255.f, 57 / 255.f, 57 / 255.f, 1};
}

void TreasureTaskPanel::OnStart()
{
	// A bit less than a second, so that no second is skipped.
	constexpr float PERIOD_SECONDS = 0.995f;

	ani->SetBool("isShow", true);
	CallEvery(&TreasureTaskPanel::UpdateTime, PERIOD_SECONDS);
	UpdateTime();
}

void TreasureTaskPanel::ShowTreasureTaskInfo(int taskId)
{
	Obj<Config::TreasureTaskConfig> task = Config::GetTreasureTask(taskId);
	if(!task)
		return;
	// The old targets go with their counts. Otherwise a new race would begin with the catches of
	// the last one.
	targets.clear();
	for(const auto &[kind, number] : task->Targets())
		targets.push_back({.kind = kind, .number = number});
	for(size_t i = 0; i < targets.size(); ++i) {
		images.At(int(i))->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(targets[i].kind));
		CountTarget(i, 0);
	}
}

void TreasureTaskPanel::OnCatch(const FishCaught &caught)
{
	if(!Game::IsOwnSeat(caught.seatId))
		return;
	// The kind is known only from the fish's view. A catch whose fish is no longer found is not
	// counted here, but ShowProgress can make up for it.
	Ref<FishView> fish = GameView::GetFishByFishId(caught.fishId);
	if(!fish)
		return;
	auto target = ranges::find(targets, fish->fishResId, &Target::kind);
	if(target != targets.end())
		CountTarget(size_t(target - targets.begin()), target->caught + 1);
}

void TreasureTaskPanel::ShowProgress(const MsgTreasureTask::Ranks &own)
{
	for(size_t i = 0; i < targets.size(); ++i)
		CountTarget(i, own.catchDic.Get(to_string(targets[i].kind)));
}

void TreasureTaskPanel::ShowReward(const Obj<MsgTreasureTask> &task)
{
	const PlayerInfo *winner = TreasureTask::Winner(*task);
	// The message may arrive twice.
	if(task->reward.IsEmpty() || !winner || result)
		return;

	// Must come before the steps below: BookOwnReward and FillContents read it, and it turns a
	// repeated message away.
	result = task;
	const bool isOwn = winner->userId == Me::userId();
	if(isOwn) {
		// The server may know of catches that have not been counted here.
		ShowProgress(task->ranks.at(1));
		BookOwnReward();
	}

	// Filled ahead, so that ShowContents only has to switch on the cells' parent.
	FillContents(isOwn);
	NoticeQueue::BlockWhileShown(node);
	Cancel(&TreasureTaskPanel::UpdateTime);
	// Hides the panel, and the treasure until the banner with the winner's name lets it go.
	ani->SetBool("isShow", false);
	box->GetOrAdd<CanvasGroup>()->alpha = 0;

	EventCenter::Trigger("treasure_win", {task});
	if(isOwn)
		OpenInMiddle();
	else
		GoToWinner(winner->seatId);
}

// Ends the panel without opening the treasure. The box shrinks during the slide, well within the
// seconds that HidePanel leaves.
void TreasureTaskPanel::LeaveWithTreasure()
{
	constexpr float SHRINK_SECONDS = 0.25f;
	SlideOut();
	RunAction(box, ScaleTo(SHRINK_SECONDS, 0));
	HidePanel();
}

void TreasureTaskPanel::HidePanel()
{
	// The hidden panel stays until all that the treasure has thrown out has fallen.
	constexpr float PARTICLES_SECONDS = 4;
	Destroy(node, PARTICLES_SECONDS);
}

// Marks a target as reached. This may run again for the same target, since CountTarget calls it
// whenever nothing is missing.
void TreasureTaskPanel::CatchFishAnm(int index)
{
	aniBox->SetInt("aniType", BOX_JUMPS);
	images.At(index)->sprite = Asset::LoadSprite("atlas_common", "common_select");
	images.At(index)->keepAspect = true;
}

void TreasureTaskPanel::GoldFly(int seatId, Vec2 fromPos, int64_t count)
{
	if(Ref<TreasureGoldFly> coins = Asset::LoadPrefab<TreasureGoldFly>(node->Parent(), "ui_treasure", "gold_fly"))
		coins->Fly(seatId, fromPos, count);
	// Stands outside the check of the prefab: the release must not depend on whether the coins
	// could be shown.
	if(Game::IsOwnSeat(seatId))
		Wallet::ReleaseFrom(node);
}

void TreasureTaskPanel::DropItem(int seatId, int itemId, int64_t itemCount, Vec2 fromPos)
{
	if(Ref<GameEffectCrystalFly> item = Asset::LoadPrefab<GameEffectCrystalFly>(node->Parent(), "effect", "crystal_fly")) {
		const Vec2 seat = Position::GetFirePositionUI(Position::GetRelativeSeat(seatId));
		item->text->fontSize = 46;
		item->Play({.from = fromPos, .to = seat, .seatId = seatId}, {.itemId = itemId, .itemCount = itemCount, .restSeconds = 0.4f});
	}

	if(!Game::IsOwnSeat(seatId))
		return;
	Wallet::ReleaseFrom(node);
	Audio::PlayEffect("drop_item");
}

void TreasureTaskPanel::UpdateTime()
{
	constexpr int LAST_SECONDS = 29;
	constexpr float BEAT_SECONDS = 0.06f;

	const auto secondsLeft = int(TreasureTask::untilEnd());
	textTime->text = RoomMatch::FormatTime(secondsLeft);
	// Before any start the length is 0. The bar is then empty, which avoids a division by zero.
	pro->fillAmount = TreasureTask::leftTime() ? float(secondsLeft) / float(TreasureTask::leftTime()) : 0;

	// A quarter is rounded down: in a race of 90 seconds, the bar turns red at 22. The text
	// follows its own limit of 29 seconds, whatever the length.
	const bool isLastQuarter = secondsLeft <= TreasureTask::leftTime() / 4;
	if(isLastQuarter)
		pro->sprite = Asset::LoadSprite("atlas_common", "common_img_red");
	if(secondsLeft <= LAST_SECONDS) {
		textTime->color = LAST_SECONDS_COLOR;
		RunAction(textTime->node, Sequence({ScaleTo(BEAT_SECONDS, 0.8f), ScaleTo(BEAT_SECONDS, 1)}));
	}
	// The end has been shown by now, so the clock can stop.
	if(!secondsLeft)
		Cancel(&TreasureTaskPanel::UpdateTime);
}

void TreasureTaskPanel::SlideOut()
{
	ani->SetBool("isShow", false);
	ClearOpenPanel();
}

void TreasureTaskPanel::ClearOpenPanel()
{
	// Another panel may have taken the place in the meantime, and must keep it.
	if(openPanel == Ref<TreasureTaskPanel>(this))
		openPanel = nullptr;
}

// Books the treasure. If the player leaves before it has opened, the next scene shows it.
void TreasureTaskPanel::BookOwnReward()
{
	// The booked parts are collected, because FlyReward needs them later to hand them to the node.
	for(const Text &name : result->reward.Keys())
		ownRewards.Add(BookForOwnShow(Config::GetItemId(name), result->reward.At(name)));
	GameReward::ShowAfter(node, ownRewards);
}

// The point is meant in the space of the panel's parent, but the box moves in that of its own
// parent. The way through world coordinates joins the two.
Vec3 TreasureTaskPanel::ToBoxLayer(Vec2 onScreen) const { return box->Parent()->ToLocal(node->Parent()->ToWorld(onScreen)); }

void TreasureTaskPanel::LeaveBanner()
{
	constexpr Vec2 CHEST_IN_BANNER{0, 120};
	box->localPos = ToBoxLayer(CHEST_IN_BANNER);
	// Get is enough here, since ShowReward has already added the group when it hid the box.
	box->Get<CanvasGroup>()->alpha = 1;
}

void TreasureTaskPanel::OpenInMiddle()
{
	constexpr float READ_SECONDS = 3, CONTENTS_SECONDS = 2;
	// The goal of the move is worked out now, while the chain is built, not when the move begins.
	// HidePanel follows FlyReward at once, but its delay leaves time for FlyItems, which starts a
	// third of a second later.
	RunAction(box,
		Sequence({
			DelayTime(READ_SECONDS),
			CallFunc(this, &TreasureTaskPanel::SlideOut),
			CallFunc(this, &TreasureTaskPanel::LeaveBanner),
			Spawn({CallFunc(this, &TreasureTaskPanel::Open), MoveTo(TO_MIDDLE_SECONDS, ToBoxLayer({}))}),
			DelayTime(CONTENTS_SECONDS),
			CallFunc(this, &TreasureTaskPanel::FlyReward),
			CallFunc(this, &TreasureTaskPanel::HidePanel),
		}));
}

// The treasure shows its contents in the middle, then goes on to the seat of the other player who has won it.
void TreasureTaskPanel::GoToWinner(int seatId)
{
	constexpr float SHOWN_SCALE = 2.4f;
	constexpr float READ_SECONDS = 2;
	constexpr float CONTENTS_SECONDS = 1;
	constexpr float TO_SEAT_SECONDS = 0.5f;
	const Vec3 seat = ToBoxLayer(Position::GetSeatPositionUI(Position::GetRelativeSeat(seatId)));

	// Used instead of Open: another player's treasure shows its contents, but throws nothing out
	// and leaves the box animation alone. There is nothing to release either, as only own rewards
	// are booked.
	auto showInFront = [this] {
		node->ToLast();
		ShowContents();
	};

	// The chest grows on its way to the middle and is back at its normal size when it reaches the
	// seat. There only the box is hidden, while the node lives on until HidePanel's delay is over.
	RunAction(box,
		Sequence({
			DelayTime(READ_SECONDS),
			CallFunc(this, &TreasureTaskPanel::SlideOut),
			CallFunc(this, &TreasureTaskPanel::LeaveBanner),
			CallFunc(this, showInFront),
			Spawn({MoveTo(TO_MIDDLE_SECONDS, ToBoxLayer({})), ScaleTo(TO_MIDDLE_SECONDS, SHOWN_SCALE)}),
			DelayTime(CONTENTS_SECONDS),
			Spawn({MoveTo(TO_SEAT_SECONDS, seat), ScaleTo(TO_SEAT_SECONDS, 1)}),
			GAction::Hide(),
			CallFunc(this, &TreasureTaskPanel::HidePanel),
		}));
}

void TreasureTaskPanel::FillContents(bool isOwn)
{
	int shown = 0;
	for(const Text &item : result->reward.Keys()) {
		// With more rewards than cells, the rest is not shown here. An own reward is booked in
		// full all the same, as BookOwnReward goes through all keys.
		if(shown == contents.Size())
			return;
		Ref<Node> cell = contents.At(shown++);
		cell->SetActive(true);
		cell->Find("icon")->Get<Image>()->sprite = ItemPicture::Of(Config::GetItemId(item));
		Ref<LabelBase> count = cell->Find("count")->Get<LabelBase>();
		count->text = Numbers::Format(result->reward.At(item));
		count->grey = !isOwn;
	}
}

void TreasureTaskPanel::ShowContents() { contents.At(0)->Parent()->SetActive(true); }

void TreasureTaskPanel::Open()
{
	ShowContents();
	const bool hasCoins = result->reward.Has(COINS_KEY);
	// Without coins, each reward gets its own copy of the particles with its picture. The copies
	// are made before the template is switched off below. With coins, the template itself is used
	// as it is.
	if(!hasCoins) {
		for(const Text &item : result->reward.Keys())
			Instantiate(thrown->node, thrown->node->Parent())->Get<ParticleSystem>()->sprite = ItemPicture::Of(Config::GetItemId(item));
	}
	thrown->node->SetActive(hasCoins);
	aniBox->SetInt("aniType", BOX_OPENS);
}

void TreasureTaskPanel::FlyReward()
{
	constexpr Vec2 ABOVE_CHEST{0, 110};
	constexpr float ITEMS_SHOWN_SECONDS = 0.33f;

	// Comes before the flights, because they release the rewards from this node.
	HandTo(node, ownRewards);
	// One kind of flight is chosen, and coins go first: 500 coins with 3 diamonds fly as coins
	// alone. Single items fly only if there are neither coins nor diamonds.
	if(result->reward.Has(COINS_KEY))
		return GoldFly(Game::seatId(), ABOVE_CHEST, result->reward.At(COINS_KEY));
	if(result->reward.Has(DIAMONDS_KEY))
		return FlyDiamonds(int(result->reward.At(DIAMONDS_KEY)));
	CallIn(&TreasureTaskPanel::FlyItems, ITEMS_SHOWN_SECONDS);
}

void TreasureTaskPanel::FlyDiamonds(int count)
{
	if(Ref<TreasureDiamondFly> diamonds = Asset::LoadPrefab<TreasureDiamondFly>(node->Parent(), "ui_treasure", "diamond_fly"))
		diamonds->Fly(count);
	Wallet::ReleaseFrom(node);
	Audio::PlayEffect("drop_diamond");
}

// The items start where they were shown.
void TreasureTaskPanel::FlyItems()
{
	constexpr float COLUMN_WIDTH = 170, ITEM_HEIGHT = 102;
	// Centres the row: three items start at -170, 0 and 170, a single one at 0.
	float x = -COLUMN_WIDTH * float(result->reward.Size() - 1) / 2;
	for(const Text &item : result->reward.Keys()) {
		DropItem(Game::seatId(), Config::GetItemId(item), result->reward.At(item), {x, ITEM_HEIGHT});
		x += COLUMN_WIDTH;
	}
}

void TreasureTaskPanel::CountTarget(size_t index, int caught)
{
	Target &target = targets[index];
	// The server's count may be older than the last catch.
	target.caught = max(target.caught, caught);
	// With 3 of 5 caught, the label says 2. Once nothing is missing it is emptied, also when more
	// than enough were caught.
	const int missing = target.number - target.caught;
	counts.At(int(index))->text = missing > 0 ? to_string(missing) : "";
	if(missing <= 0)
		CatchFishAnm(int(index));
}

REFLECT(TreasureTaskPanel, Component)
{
	FIELDS(images, counts, pro, textTime, ani, aniBox, box, contents, thrown);
	HEARS(FishCaught, OnCatch);
}
}
