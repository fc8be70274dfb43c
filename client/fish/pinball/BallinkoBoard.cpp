/*
 * Plays the server's results as falling balls. A tap on a slot only sends a request; the result
 * arrives as an event and joins a queue, which a single routine works off. That routine and
 * OnFrame take turns through the phase: the routine sets FALLING and waits, OnFrame moves the
 * balls and sets PAUSED when the last one has landed. Winnings are booked before the fall and
 * handed over on landing, so the displayed sums follow the balls.
 */
#include "BallinkoBoard.h"

#include "Ballinko.h"
#include "BallinkoSender.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Readable.h"
#include "client/wallet/Wallet.h"
#include "engine/anim/Tween.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float AIM_SECONDS = 0.5f, REST_SECONDS = 0.5f;
	constexpr float BOARD_ZOOM = 1.06f;
	// Speed factor after the player has tapped.
	constexpr float SPEED_UP = 4;

	// The outermost buckets hold the highest prizes.
	const char *TierOf(int bucket)
	{
		constexpr int LAST_BUCKET = 10;
		if(bucket == 0 || bucket == LAST_BUCKET)
			return "high";
		// From 0 to 10 this gives high, low, mid, low, mid, low, mid, low, mid, low, high.
		return bucket % 2 ? "low" : "mid";
	}
}

void BallinkoButton::PlayEffectSelect() { ani->CrossFade("a_ballinko_heat_fire", 0); }
void BallinkoButton::PlayEffectShowNum() { ani->Play("a_ballinko_heat_fire_change02"); }
void BallinkoButton::SetDefault() { ani->Play("a_ballinko_heat_fire_change01"); }

void BallinkoBoard::OnStart()
{
	// Collisions name a peg by its index in this list, so the order of the lines and their
	// children in the scene matters.
	for(Ref<Node> line : lines) {
		for(Ref<Node> child : line->Children())
			pegs.push_back(child);
	}
	for(int i = 0; i < buckets.Size(); ++i)
		Asset::LoadPrefab(buckets.At(i), Ballinko::BUNDLE, Text("ui_bottom_common_") + TierOf(i));
	Audio::PlayEffect("activity_ballinkoheatt_inter");
}

void BallinkoBoard::OnFrame()
{
	// Taps count only while a result plays, and the speed then lasts until PlayResult resets it.
	isSpedUp |= phase != READY && Input::WasPressed();
	if(phase != FALLING)
		return;

	// A frame lasts 0.01 seconds here, so a step of 0.02 seconds advances 2 frames, or 8 after a
	// tap.
	frame += Time::StepTime() / BallFall::FRAME_SECONDS * (isSpedUp ? SPEED_UP : 1);
	for(Ball &ball : balls) {
		if(ball.node)
			Move(ball);
	}
	// This ends the wait in DropBalls. Land has removed the nodes of the balls that are down.
	if(ranges::none_of(balls, [](const Ball &ball) { return bool(ball.node); }))
		phase = PAUSED;
}

void BallinkoBoard::OnBtnTab(int slot)
{
	if(CanDrop())
		Run(&BallinkoBoard::RequestBall, slot);
}

void BallinkoBoard::OnBtnClose() { Destroy(node); }

void BallinkoBoard::OnDrop(const Obj<MsgBallinkoReward> &reward)
{
	waitingResults.push_back(reward);
	// In any other phase PlayResults is already running and finds the new result in the queue. A
	// second routine would play over the first.
	if(phase == READY)
		Run(&BallinkoBoard::PlayResults);
}

void BallinkoBoard::OnCollision(const CollisionEvent &collision)
{
	constexpr float SPARK_SECONDS = 0.8f;
	Audio::PlayEffect("activity_ballinkoheat_bounce_se");
	// The index comes from the record, so it may lie outside the board. The sound plays even then.
	if(collision.BallIndex >= 0 && collision.BallIndex < ssize(pegs)) {
		if(Ref<Node> spark = Asset::LoadPrefab(pegs[collision.BallIndex], Ballinko::BUNDLE, "ui_danzhu_hit"))
			Destroy(spark, SPARK_SECONDS);
	}
}

void BallinkoBoard::ShowState(const BallinkoGame &game)
{
	for(int i = 0; i < bucketTexts.Size(); ++i)
		bucketTexts.At(i)->text = i < game.buckets.Size() ? Readable::FormatNumber(game.buckets.At(i)) : "";
	textBall->text = to_string(game.balls);
	textGold->Set(game.coins);
	Ballinko::BeginVisit();
	InviteToDrop();
}

BallinkoBoard::Ball BallinkoBoard::BookBall(const Text &path, int slot, int bucket, int64_t coins)
{
	BallTrack track;
	// A damaged record plays as far as it goes; then the ball slides into its bucket.
	RunGuarded("a fall of the pinball", [&] { track.Parse(path); });

	// With 11 buckets, 12 becomes 10 and -1 becomes 0, so a ball always has a bucket to land in.
	bucket = max(min(bucket, buckets.Size() - 1), 0);
	const Ref<Node> button = ballinkoButtons.At(max(min(slot, ballinkoButtons.Size() - 1), 0))->node;
	Ball made{
		.node = Instantiate(ball, ball->Parent()),
		.slot = slot,
		.bucket = bucket,
		.fall = BallFall(track, PositionOf(button), PositionOf(buckets.At(bucket))),
		.rewards = {BookForOwnShow(CurrencyId::COINS, coins)},
	};
	// The fall has a position at frame 0 even if the record is empty, as its constructor adds the
	// slot.
	made.node->localPos = made.fall.PositionAt(0);
	GameReward::ShowAfter(node, made.rewards);
	return made;
}

// The position of a part in the space of the balls.
Vec2 BallinkoBoard::PositionOf(Ref<Node> part) const { return ball->Parent()->ToLocal(part->WorldPos()).Flat(); }

void BallinkoBoard::InviteToDrop()
{
	arrow->SetActive(CanDrop());
	RestartHint(CanDrop());
}

Routine BallinkoBoard::RequestBall(int slot)
{
	// The routine follows only the request. The invitation is updated twice, as CanDrop may change
	// when the request starts and when it ends.
	request.Send([this, slot] { SendRequest(slot); });
	InviteToDrop();
	co_await Until([this] { return !request.IsPending(); });
	InviteToDrop();
}

Routine BallinkoBoard::PlayResults()
{
	while(!waitingResults.empty()) {
		const Obj<MsgBallinkoReward> result = waitingResults.front();
		waitingResults.pop_front();
		co_await PlayResult(result);
	}
	// Only an empty queue makes the board ready, so results that arrive during a fall are played
	// first.
	phase = READY;
	InviteToDrop();
	if(BallsLeft() < 1)
		EventCenter::Trigger("evt_ballinko_show_reward");
}

Routine BallinkoBoard::PlayResult(Obj<MsgBallinkoReward> result)
{
	phase = PAUSED;
	isSpedUp = false;
	InviteToDrop();
	textBall->text = to_string(result->ballNum);

	balls.clear();
	balls.push_back(BookBall(result->path, result->startPos, result->endPos, result->chipNum));
	// The extra balls and prizes are booked before the first ball drops, not when their own show
	// begins.
	vector<Ball> extraBalls = BookPrizes(*result);
	co_await DropBalls();

	if(!extraBalls.empty()) {
		co_await Celebrate();
		// OnFrame and DropBalls know only this list, so the extra balls must replace the landed
		// ones before the second drop.
		balls = std::move(extraBalls);
		co_await DropBalls();
	}
	OnLanded();
	// Each landing has added its own coins. If that sum differs from the server's total, the total
	// wins.
	if(textGold->Amount() != result->totalChip)
		RollCoins(result->totalChip);
}

Routine BallinkoBoard::DropBalls()
{
	for(int i = 0; i < ballinkoButtons.Size(); ++i) {
		Ref<BallinkoButton> slot = ballinkoButtons.At(i);
		// Several balls may share a slot; it lights up if at least one starts there.
		if(ranges::find(balls, i, &Ball::slot) != balls.end())
			slot->PlayEffectSelect();
		else
			slot->PlayEffectShowNum();
	}

	Tween::Scale(board, BOARD_ZOOM, AIM_SECONDS);
	co_await Pause(AIM_SECONDS);

	for(Ball &dropped : balls)
		dropped.node->SetActive(true);
	// All balls of a drop share this clock, so it starts again before OnFrame may move them.
	frame = 0;
	phase = FALLING;
	co_await Until([this] { return phase != FALLING; });

	for(Ref<BallinkoButton> slot : ballinkoButtons)
		slot->SetDefault();
	Tween::Scale(board, 1, REST_SECONDS);
	co_await Pause(REST_SECONDS);
}

Routine BallinkoBoard::Pause(float seconds)
{
	// A tap ends the pause at once. As the flag stays set, later pauses of the same result pass
	// without waiting, too.
	co_await Until([this, end = Time::GameTime() + seconds] { return isSpedUp || Time::GameTime() >= end; });
}

void BallinkoBoard::Move(Ball &ball)
{
	constexpr float DEGREES_PER_UNIT = 4;
	// Collisions come before the landing, so that those of the last frame are still heard.
	for(const Obj<CollisionEvent> &collision : ball.fall.TakeCollisions(frame))
		OnCollision(*collision);
	if(frame >= ball.fall.LastFrame())
		return Land(ball);

	const Vec2 at = ball.fall.PositionAt(frame);
	// The ball rolls with its way: 10 units to the right turn it by -40 degrees. This needs the
	// old position, so it comes before the move.
	ball.node->localEuler.z -= (at.x - ball.node->localPos.x) * DEGREES_PER_UNIT;
	ball.node->localPos = at;
}

void BallinkoBoard::Land(Ball &ball)
{
	constexpr float PRIZE_SECONDS = 1.6f;
	Text tier = TierOf(ball.bucket);
	Audio::PlayEffect("activity_ballinkoheat_reward_" + tier);

	if(Ref<Node> show = Asset::LoadPrefab(buckets.At(ball.bucket), Ballinko::BUNDLE, "ui_danzhu_select_" + tier)) {
		if(Ref<Label> text = show->FindFirst<Label>(WITH_HIDDEN)) {
			text->text = "+" + Readable::FormatNumber(ball.Coins());
			// Keeps the outermost texts on the board.
			if(ball.bucket == 0)
				text->align.x = 0;
			else
				text->align.x = ball.bucket == buckets.Size() - 1 ? 1 : 0.5f;
		}
		Destroy(show, PRIZE_SECONDS);
	}

	// The rewards start from the ball, so its node must still exist here. Its removal then tells
	// OnFrame that this ball is done.
	HandTo(ball.node, ball.rewards);
	DestroyNow(ball.node);
	Audio::PlayEffect("activity_ballinkoheat_coin_countdown");
	RollCoins(textGold->Amount() + ball.Coins());
}

void BallinkoBoard::RollCoins(int64_t coins) { textGold->Roll(coins, REST_SECONDS); }

void BallinkoNormal::OnStart()
{
	// The base collects the pegs and dresses the buckets before the state is shown.
	BallinkoBoard::OnStart();
	ShowState(Ballinko::normal());
}

int BallinkoNormal::BallsLeft() const { return Ballinko::normal().balls; }
void BallinkoNormal::SendRequest(int slot) { NetSender::SendBallInkoHeat(slot); }

REFLECT(BallinkoButton, Component) { FIELDS(ani); }

REFLECT(BallinkoBoard, Component)
{
	FIELDS(ball, arrow, ballinkoButtons, lines, buckets, bucketTexts, textGold, textBall, board);
	METHODS(OnBtnTab, OnBtnClose);
	ON_EVENT("evt_ballinko_start", OnDrop);
}

REFLECT(BallinkoNormal, BallinkoBoard) {}
}
