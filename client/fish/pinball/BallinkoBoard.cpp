#include "BallinkoBoard.h"

#include "Ballinko.h"
#include "BallinkoSender.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Readable.h"
#include "client/wallet/HeldGains.h"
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
		return bucket % 2 ? "low" : "mid";
	}

	// Leads a record that ends elsewhere into the bucket.
	void SlideInto(vector<Vec2> &positions, Vec2 bucket)
	{
		constexpr float BUCKET_RADIUS = 40;
		constexpr float SLIDE_FRAMES = 30;
		const Vec2 last = positions.back();
		const Vec2 rest = bucket - last;
		if(rest.Length() <= BUCKET_RADIUS)
			return;
		for(float frame = 1; frame <= SLIDE_FRAMES; ++frame) {
			const float fraction = frame / SLIDE_FRAMES;
			positions.push_back(last + Vec2{rest.x * fraction, rest.y * fraction * fraction});
		}
	}
}

void BallinkoButton::PlayEffectSelect() { ani->CrossFade("a_ballinko_heat_fire", 0); }
void BallinkoButton::PlayEffectShowNum() { ani->Play("a_ballinko_heat_fire_change02"); }
void BallinkoButton::SetDefault() { ani->Play("a_ballinko_heat_fire_change01"); }

void BallinkoBoard::OnStart()
{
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
	isSpedUp |= phase != READY && Input::WasPressed();
	if(phase != FALLING)
		return;

	frame += Time::StepTime() / FRAME_SECONDS * (isSpedUp ? SPEED_UP : 1);
	phase = PAUSED;
	for(Fall &fall : falls) {
		if(fall.ball) {
			MoveBall(fall);
			if(fall.ball)
				phase = FALLING;
		}
	}
}

void BallinkoBoard::OnBtnTab(int slot)
{
	if(CanDrop())
		Run(&BallinkoBoard::RequestBall, slot);
}

void BallinkoBoard::OnBtnClose() { Destroy(node); }

void BallinkoBoard::OnDrop(Args args)
{
	auto result = args.At(0).As<Obj<MsgBallinkoReward>>();
	if(phase != READY)
		waitingResults.push_back(result);
	else
		Run(&BallinkoBoard::PlayResult, result);
}

void BallinkoBoard::OnCollision(const CollisionEvent &collision)
{
	constexpr float SPARK_SECONDS = 0.8f;
	Audio::PlayEffect("activity_ballinkoheat_bounce_se");
	if(collision.BallIndex >= 0 && collision.BallIndex < ssize(pegs)) {
		if(Ref<Node> spark = Asset::LoadPrefab(pegs[collision.BallIndex], Ballinko::BUNDLE, "ui_danzhu_hit"))
			Destroy(spark, SPARK_SECONDS);
	}
}

vector<Vec2> BallinkoBoard::PositionsOf(const BallTrack &track)
{
	vector<Vec2> positions;
	for(Vec2 at : track.TrackPositions)
		positions.push_back(at);
	return positions;
}

Vec2 BallinkoBoard::PositionAt(const vector<Vec2> &positions, float frame)
{
	const size_t before = min(size_t(frame), positions.size() - 2);
	return positions[before] + (positions[before + 1] - positions[before]) * (frame - float(before));
}

void BallinkoBoard::ShowState(const BallinkoGame &game)
{
	for(int i = 0; i < bucketTexts.Size(); ++i)
		bucketTexts.At(i)->text = i < game.buckets.Size() ? Readable::FormatNumber(game.buckets.At(i)) : "";
	textBall->text = to_string(game.balls);
	textGold->Set(game.coins);
	InviteToDrop();
}

BallinkoBoard::Fall BallinkoBoard::BookFall(const Text &path, int32_t slot, int32_t bucket, int64_t coins)
{
	Fall fall = MakeFall(path, slot, bucket);
	fall.rewards = {BookForOwnShow(CurrencyId::COINS, coins)};
	GameReward::ShowAfter(node, fall.rewards);
	return fall;
}

BallinkoBoard::Fall BallinkoBoard::MakeFall(const Text &path, int32_t slot, int32_t bucket) const
{
	BallTrack track;
	// A damaged record plays as far as it goes; then the ball slides into its bucket.
	RunGuarded("a fall of the pinball", [&] { track.Parse(path); });

	Fall fall{
		.ball = Instantiate(ball, ball->Parent()),
		.slot = slot,
		.bucket = clamp(bucket, 0, buckets.Size() - 1),
		.positions = PositionsOf(track),
	};

	for(const Obj<CollisionEvent> &collision : track.TrackEvents)
		fall.collisions.push_back(collision);
	ranges::stable_sort(fall.collisions, {}, &CollisionEvent::Frame);

	if(fall.positions.empty())
		fall.positions.push_back(PositionOf(ballinkoButtons.At(clamp(slot, 0, ballinkoButtons.Size() - 1))->node));
	SlideInto(fall.positions, PositionOf(buckets.At(fall.bucket)));
	fall.ball->localPos = fall.positions.front();
	return fall;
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
	request.Send([this, slot] { SendRequest(slot); });
	InviteToDrop();
	co_await Until([this] { return !request.IsPending(); });
	InviteToDrop();
}

Routine BallinkoBoard::PlayResult(Obj<MsgBallinkoReward> result)
{
	phase = PAUSED;
	isSpedUp = false;
	InviteToDrop();
	textBall->text = to_string(result->ballNum);

	falls.clear();
	falls.push_back(BookFall(result->path, result->startPos, result->endPos, result->chipNum));
	vector<Fall> extraFalls = BookPrizes(*result);

	co_await DropBalls();
	if(!extraFalls.empty()) {
		co_await Celebrate();
		falls = std::move(extraFalls);
		co_await DropBalls();
	}

	OnLanded();
	if(textGold->Amount() != result->totalChip)
		RollCoins(result->totalChip);
	phase = READY;

	if(!waitingResults.empty()) {
		Run(&BallinkoBoard::PlayResult, waitingResults.front());
		waitingResults.pop_front();
		co_return;
	}

	InviteToDrop();
	if(result->ballNum < 1)
		EventCenter::Trigger("evt_ballinko_show_reward");
}

Routine BallinkoBoard::DropBalls()
{
	for(int i = 0; i < ballinkoButtons.Size(); ++i) {
		Ref<BallinkoButton> slot = ballinkoButtons.At(i);
		if(ranges::find(falls, i, &Fall::slot) != falls.end())
			slot->PlayEffectSelect();
		else
			slot->PlayEffectShowNum();
	}

	Tween::Scale(board, BOARD_ZOOM, AIM_SECONDS);
	co_await Pause(AIM_SECONDS);

	for(Fall &fall : falls)
		fall.ball->SetActive(true);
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
	co_await Until([this, end = Time::GameTime() + seconds] { return isSpedUp || Time::GameTime() >= end; });
}

void BallinkoBoard::MoveBall(Fall &fall)
{
	constexpr float DEGREES_PER_UNIT = 4;
	const auto last = float(fall.positions.size() - 1);
	auto isDue = [&](const auto &collision) { return float(collision->Frame) <= min(frame, last); };
	while(fall.nextCollision < fall.collisions.size() && isDue(fall.collisions[fall.nextCollision]))
		OnCollision(*fall.collisions[fall.nextCollision++]);

	if(frame >= last)
		return ShowPrize(fall);
	const Vec2 at = PositionAt(fall.positions, frame);
	fall.ball->localEuler.z -= (at.x - fall.ball->localPos.x) * DEGREES_PER_UNIT;
	fall.ball->localPos = at;
}

void BallinkoBoard::ShowPrize(Fall &fall)
{
	constexpr float PRIZE_SECONDS = 1.6f;
	Text tier = TierOf(fall.bucket);
	Audio::PlayEffect("activity_ballinkoheat_reward_" + tier);

	if(Ref<Node> show = Asset::LoadPrefab(buckets.At(fall.bucket), Ballinko::BUNDLE, "ui_danzhu_select_" + tier)) {
		if(Ref<Label> text = show->FindFirst<Label>(WITH_HIDDEN)) {
			text->text = "+" + Readable::FormatNumber(fall.Coins());
			// Keeps the outermost texts on the board.
			if(fall.bucket == 0)
				text->align.x = 0;
			else
				text->align.x = fall.bucket == buckets.Size() - 1 ? 1 : 0.5f;
		}
		Destroy(show, PRIZE_SECONDS);
	}

	HandTo(fall.ball, fall.rewards);
	DestroyNow(fall.ball);
	Audio::PlayEffect("activity_ballinkoheat_coin_countdown");
	RollCoins(textGold->Amount() + fall.Coins());
}

void BallinkoBoard::RollCoins(int64_t coins) { textGold->Roll(coins, REST_SECONDS); }

void BallinkoNormal::OnStart()
{
	BallinkoBoard::OnStart();
	ShowState(Ballinko::normal());
}

int32_t BallinkoNormal::BallsLeft() const { return Ballinko::normal().balls; }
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
