#include "BallinkoBoard.h"

#include "Ballinko.h"
#include "BallinkoSender.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/messages/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Readable.h"
#include "client/wallet/HeldGains.h"
#include "engine/anim/Tween.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
namespace {
	// Records play at twice the speed.
	constexpr float FRAME_SECONDS = BallTrack::FRAME_SECONDS / 2;
	constexpr float AIM_SECONDS = 0.5f, REST_SECONDS = 0.5f;
	constexpr float BOARD_ZOOM = 1.06f;
	// Speed factor after the player has tapped.
	constexpr float HURRY_FACTOR = 4;
	// The prize in the middle, which releases extra balls; also its animation layer.
	constexpr int EXTRA_BALLS_PRIZE = BallinkoProGame::PRIZE_C;

	// The outermost buckets hold the highest prizes.
	const char *TierOf(int bucket)
	{
		constexpr int LAST_BUCKET = 10;
		if(bucket == 0 || bucket == LAST_BUCKET)
			return "high";
		return bucket % 2 ? "low" : "mid";
	}

	Rewards BookItems(const List<Obj<MsgCommonItem>> &items)
	{
		Rewards paid;
		if(items) {
			for(const Obj<MsgCommonItem> &item : items)
				paid.Add(BookForShow(item->itemId, item->itemCount));
		}
		return paid;
	}

	vector<Vec2> PositionsOf(const BallTrack &track)
	{
		vector<Vec2> positions;
		for(Vec2 at : track.TrackPositions)
			positions.push_back(at);
		return positions;
	}

	// The ball's position at a moment of the record: between two frames the ball moves straight.
	Vec2 PositionAt(const vector<Vec2> &positions, float frame)
	{
		const size_t before = min(size_t(frame), positions.size() - 2);
		return positions[before] + (positions[before + 1] - positions[before]) * (frame - float(before));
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
	isHurrying |= phase != READY && Input::WasPressed();
	if(phase != FALLING)
		return;

	frame += Time::FrameTime() / FRAME_SECONDS * (isHurrying ? HURRY_FACTOR : 1);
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
	fall.coins = coins;
	fall.rewards = {BookForShow(Money::COINS, coins)};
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
Vec2 BallinkoBoard::PositionOf(Ref<Node> part) const
{
	const Vec3 at = ball->Parent()->ToLocal(part->WorldPos());
	return {at.x, at.y};
}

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
	isHurrying = false;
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
	co_await Until([this, end = Time::GameTime() + seconds] { return isHurrying || Time::GameTime() >= end; });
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
			text->text = "+" + Readable::FormatNumber(fall.coins);
			// Keeps the outermost texts on the board.
			if(fall.bucket == 0)
				text->align.x = 0;
			else
				text->align.x = fall.bucket == buckets.Size() - 1 ? 1 : 0.5f;
		}
		Destroy(show, PRIZE_SECONDS);
	}

	HoldFor(fall.ball, fall.rewards);
	DestroyNow(fall.ball);
	Audio::PlayEffect("activity_ballinkoheat_coin_countdown");
	RollCoins(textGold->Amount() + fall.coins);
}

void BallinkoBoard::RollCoins(int64_t coins) { textGold->Roll(coins, REST_SECONDS); }

void BallinkoNormal::OnStart()
{
	BallinkoBoard::OnStart();
	ShowState(Ballinko::plain());
}

int32_t BallinkoNormal::BallsLeft() const { return Ballinko::plain().balls; }
void BallinkoNormal::SendRequest(int slot) { NetSender::SendBallInkoHeat(slot); }

void BallinkoPro::InitView()
{
	ShowState(Ballinko::pro());
	const auto &[prizeA, prizeB, prizeC] = Ballinko::pro().prizes;
	for(auto [icon, label, reward] : {tuple{reward1, labReward1, prizeA.reward}, {reward2, labReward2, prizeB.reward}}) {
		if(reward) {
			icon->sprite = Ballinko::IconOf(reward->itemId);
			label->text = Readable::CountOf(reward->itemId, reward->itemCount);
		}
	}
	ShowHits({prizeA.hits, prizeB.hits, prizeC.hits});
}

void BallinkoPro::OnBought(Args) { textBall->text = to_string(Ballinko::pro().balls); }

void BallinkoPro::AutoPlayBallPath()
{
	BallTrack track;
	track.Parse(Asset::LoadByte("ball_path").value_or(""));
	const vector<Vec2> positions = PositionsOf(track);
	if(positions.size() < 2)
		return;

	hintBall = Instantiate(ball, ball->Parent());
	hintBall->GetOrAdd<CanvasGroup>()->alpha = 0.45f;
	hintBall->SetActive(true);

	auto firstFrame = [] { return 0.f; };
	auto move = [ball = hintBall, positions](float at) { ball->localPos = PositionAt(positions, at); };
	auto last = float(positions.size() - 1);
	auto fall = Tween::Value(hintBall, firstFrame, move, last, last * FRAME_SECONDS);
	fall->Ease(EaseType::Linear)->OnDone({this, &BallinkoPro::HintAgain});
}

int32_t BallinkoPro::BallsLeft() const { return Ballinko::pro().balls; }
void BallinkoPro::SendRequest(int slot) { NetSender::SendBallInkoHeatPro(slot); }

vector<BallinkoBoard::Fall> BallinkoPro::BookPrizes(const MsgBallinkoReward &result)
{
	auto pro = dynamic_cast<const MsgBallinkoProReward *>(&result);
	if(!pro)
		return {};

	vector<Fall> extraFalls;
	for(int i = 0; i < pro->ballCPath.Size(); ++i)
		extraFalls.push_back(BookFall(pro->ballCPath.At(i), pro->ballCStart.At(i), pro->ballCEnd.At(i), pro->ballCReward.At(i)));

	outcome = {.hits = {pro->ballAHit, pro->ballBHit, pro->ballCHit}};
	for(const auto &prizes : {pro->rewardA, pro->rewardB})
		GameReward::ShowAfter(node, outcome->filledPrizes.emplace_back(BookItems(prizes)));
	return extraFalls;
}

Routine BallinkoPro::Celebrate()
{
	constexpr float BURST_SECONDS = 1.6f;
	center->PlayBallEffect("a_ballinko_heat_sp03_finish", EXTRA_BALLS_PRIZE);
	co_await Seconds(BURST_SECONDS);
	ballinkoBall3->ShowPro(0);
	center->PlayBallEffect("a_ballinko_heat_sp03_1", EXTRA_BALLS_PRIZE);
}

void BallinkoPro::OnCollision(const CollisionEvent &collision)
{
	constexpr const char *FULL_CLIPS[] = {"a_ballinko_heat_sp01", "a_ballinko_heat_sp02", "a_ballinko_heat_sp03"};
	const int prize = int(collision.BallType) - int(EFixedBallType::RewardA);
	if(prize < 0)
		return BallinkoBoard::OnCollision(collision);
	if(prize >= BallinkoProGame::PRIZE_COUNT)
		return;
	const int count = PrizeBall(prize)->ShownHits() + 1;
	Audio::PlayEffect(prize == EXTRA_BALLS_PRIZE ? "activity_ballinkoheat_bounce_middle" : "activity_ballinkoheat_bounce_side");
	PrizeBall(prize)->ShowPro(count);
	if(count == PrizeBall(prize)->MaxHits())
		center->PlayBallEffect(FULL_CLIPS[prize], prize);
}

void BallinkoPro::OnLanded()
{
	const optional<Outcome> landed = exchange(outcome, nullopt);
	if(!landed)
		return;
	for(const Rewards &prizes : landed->filledPrizes)
		HoldFor(node, prizes);
	HeldGains::ReleaseFrom(node);
	ShowHits(landed->hits);
}

void BallinkoPro::RestartHint(bool canDrop)
{
	constexpr float HINT_AFTER_SECONDS = 12;
	Destroy(hintBall);
	Cancel(&BallinkoPro::AutoPlayBallPath);
	if(canDrop)
		CallIn(&BallinkoPro::AutoPlayBallPath, HINT_AFTER_SECONDS);
}

void BallinkoPro::ShowHits(const Hits &hits)
{
	ballinkoBall1->ShowPro(hits.a);
	ballinkoBall2->ShowPro(hits.b);
	ballinkoBall3->ShowPro(hits.c);
}

REFLECT(BallinkoButton, Component) { FIELDS(ani); }

REFLECT(BallinkoBoard, Component)
{
	FIELDS(ball, arrow, ballinkoButtons, lines, buckets, bucketTexts, textGold, textBall, board);
	METHODS(OnBtnTab, OnBtnClose);
	ON_EVENT("evt_ballinko_start", OnDrop);
}

REFLECT(BallinkoNormal, BallinkoBoard) {}

REFLECT(BallinkoPro, BallinkoBoard)
{
	FIELDS(reward1, reward2, labReward1, labReward2, center, ballinkoBall1, ballinkoBall2, ballinkoBall3);
	METHODS(AutoPlayBallPath);
	ON_EVENT("evt_ballinko_buy_result", OnBought);
}
}
