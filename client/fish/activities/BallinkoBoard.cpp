/*
 * Plays the falls that the server has already decided. A tap on a slot sends a request; the answer
 * arrives as an event and becomes a Fall with its positions and touches. Play then runs as a
 * routine through aiming, falling and landing, while OnFrame moves the balls and clears isFalling
 * once the last one is gone. Later answers wait in a queue. The Pro board adds the three prizes,
 * the extra balls and a ghost that hints at a drop.
 */
#include "BallinkoBoard.h"

#include "ActivitySender.h"
#include "Ballinko.h"
#include "GameReward.h"
#include "HandlerPlayerProperty.h"
#include "Input.h"
#include "ItemId.h"
#include "Readable.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// A recorded position lasts POSITION_SECONDS: 201 positions take 2 seconds, or half a second
	// once the player has tapped.
	constexpr float POSITION_SECONDS = 0.01f, AIM_SECONDS = 0.5f, REST_SECONDS = 0.5f, BOARD_ZOOM = 1.1f;
	// Speed factor after the player has tapped.
	constexpr float HURRY_FACTOR = 4;

	// The outermost buckets hold the highest prizes.
	const char *TierOf(int bucket) { return bucket == 0 || bucket == 10 ? "high" : bucket % 2 ? "low" : "mid"; }

	Rewards Prizes(const List<Obj<MsgCommonItem>> &items)
	{
		Rewards paid;
		if(items)
			for(const Obj<MsgCommonItem> &item : items)
				paid.Add({item->itemId, item->itemCount});
		return paid;
	}
}

void BallinkoButton::PlayEffectSelect() { ani->CrossFade("a_ballinko_heat_fire", 0); }
void BallinkoButton::PlayEffectShowNum() { ani->Play("a_ballinko_heat_fire_change02"); }
void BallinkoButton::SetDefault() { ani->Play("a_ballinko_heat_fire_change01"); }

void BallinkoBoard::OnStart()
{
	// Numbers the pegs line after line, as BallIndex counts them. With 3 pegs in the first line,
	// index 5 is the third peg of the second.
	for(Ref<Node> line : lines)
		for(int i = 0; i < line->ChildCount(); ++i)
			pegs.push_back(line->Child(i));
	// The tier picks the look of each bucket: 0 and 10 are high, odd ones such as 3 low, the other
	// even ones mid.
	for(int i = 0; i < buckets.Size(); ++i)
		Asset::LoadPrefab(buckets.At(i), Ballinko::BUNDLE, Text("ui_bottom_common_") + TierOf(i));
	Audio::PlayEffect("activity_ballinkoheatt_inter");
}

void BallinkoBoard::ShowState(const List<int64_t> &prizes, int32_t balls, int64_t coins)
{
	for(int i = 0; i < bucketTexts.Size(); ++i)
		bucketTexts.At(i)->text = i < prizes.Size() ? Readable::FormatNumber(prizes.At(i)) : "";
	textBall->text = to_string(balls);
	// total is what the label shows or rolls towards. It has to change together with the label,
	// since each landing adds to it.
	textGold->Set(total = coins);
	ShowCanDrop();
}

void BallinkoBoard::ShowCanDrop()
{
	// The same three conditions guard OnBtnTab, so the arrow shows just when a tap would be
	// accepted.
	bool isOn = BallsLeft() > 0 && !isMoving && !answer.IsPending();
	arrow->SetActive(isOn);
	OnTurn(isOn);
}

void BallinkoBoard::OnBtnTab(int slot)
{
	if(!isMoving && BallsLeft() > 0 && !answer.IsPending())
		Run(&BallinkoBoard::RequestBall, slot);
}

Routine BallinkoBoard::RequestBall(int slot)
{
	answer.Send([this, slot] { SendRequest(slot); });
	// Takes the arrow away while the answer is pending. The call after the wait brings it back if
	// no fall has begun.
	ShowCanDrop();
	co_await Until([this] { return !answer.IsPending(); });
	ShowCanDrop();
}

void BallinkoBoard::OnBtnClose() { Destroy(node); }

void BallinkoBoard::OnDrop(Args args)
{
	auto won = args.At(0).As<Obj<MsgBallinkoReward>>();
	// A fall that arrives during another one waits; Play starts it when it is done.
	if(isMoving)
		next.push_back(won);
	else
		Run(&BallinkoBoard::Play, won);
}

// A record that is damaged plays as far as it goes; then the ball slips into its bucket.
BallinkoBoard::Fall BallinkoBoard::MakeFall(const Text &path, int32_t start, int32_t bucket, int64_t coins)
{
	constexpr float BUCKET_RADIUS = 40, SLIDE_STEPS = 30;
	BallTrack track;
	// The record is parsed into `track` in place, so what was read before an error is still there
	// to play.
	RunGuarded("a fall of the pinball", [&] { track.Parse(path); });
	// The copy hangs under the same parent as the original, whose local space the recorded
	// positions use. The board needs at least one bucket, as clamp requires a lower bound that is
	// not above the upper one.
	Fall fall{{}, {}, Instantiate(ball, ball->Parent()), start, clamp(bucket, 0, buckets.Size() - 1), coins, {{Money::COINS, coins}}};
	for(const Obj<CollisionEvent> &touch : track.TrackEvents)
		fall.touches.push_back(touch);
	// Move walks through the touches with a single index and stops at the first one that lies
	// ahead, so they must be in order of time.
	ranges::stable_sort(fall.touches, {}, &CollisionEvent::Frame);
	for(Vec2 at : track.TrackPositions)
		fall.way.push_back(at);
	Vec3 cup = ball->Parent()->ToLocal(buckets.At(fall.bucket)->WorldPos());
	// With no position at all the fall starts at its slot. From here on `way` has a first and a
	// last entry.
	if(fall.way.empty()) {
		Vec3 slot = ball->Parent()->ToLocal(ballinkoButtons.At(clamp(start, 0, ballinkoButtons.Size() - 1))->node->WorldPos());
		fall.way.push_back({slot.x, slot.y});
	}
	// A way that ends too far from its bucket gets 30 more positions. Sideways it moves evenly and
	// downwards ever faster: after 15 steps it has covered half of x but a quarter of y.
	if(Vec2 last = fall.way.back(), rest = Vec2{cup.x, cup.y} - last; rest.Length() > BUCKET_RADIUS)
		for(float part = 1; part <= SLIDE_STEPS; ++part)
			fall.way.push_back(last + Vec2{rest.x * part / SLIDE_STEPS, rest.y * part * part / SLIDE_STEPS / SLIDE_STEPS});
	fall.ball->localPos = fall.way.front();
	GameReward::ShowAfter(node, fall.won);
	return fall;
}

Routine BallinkoBoard::Play(Obj<MsgBallinkoReward> won)
{
	// Set before anything waits, so that taps are refused and further answers are queued from the
	// first moment.
	isMoving = true;
	isHurrying = false;
	ShowCanDrop();
	textBall->text = to_string(won->ballNum);
	falls.clear();
	falls.push_back(MakeFall(won->path, won->startPos, won->endPos, won->chipNum));
	// Built before the first ball drops, because the rewards of the extra balls must be held back
	// from the start.
	vector<Fall> more = LaterBalls(*won);
	co_await Drop();
	if(!more.empty()) {
		co_await Celebrate();
		falls = std::move(more);
		co_await Drop();
	}
	OnLanded(*won);
	// The server's total has the last word. If the landings added up to 1300 and it says 1500, the
	// label rolls on to 1500.
	if(total != won->totalChip)
		textGold->Roll(total = won->totalChip, REST_SECONDS);
	isMoving = false;
	if(!next.empty()) {
		// The next fall takes over directly. The arrow and the closing event are left to the last
		// fall in the queue.
		Run(&BallinkoBoard::Play, next.front());
		next.pop_front();
		co_return;
	}
	ShowCanDrop();
	if(won->ballNum < 1)
		EventCenter::Trigger("evt_ballinko_show_reward");
}

Routine BallinkoBoard::Drop()
{
	for(int i = 0; i < ballinkoButtons.Size(); ++i) {
		Ref<BallinkoButton> slot = ballinkoButtons.At(i);
		// Lights the slots from which a ball of this round starts; with extra balls that can be
		// several.
		ranges::find(falls, i, &Fall::start) != falls.end() ? slot->PlayEffectSelect() : slot->PlayEffectShowNum();
	}
	Tween::Scale(board, BOARD_ZOOM, AIM_SECONDS);
	co_await Pause(AIM_SECONDS);
	for(Fall &fall : falls)
		fall.ball->SetActive(true);
	// Hands over to OnFrame, which moves all balls by this one clock and ends the wait below.
	frame = 0;
	isFalling = true;
	co_await Until([this] { return !isFalling; });
	for(Ref<BallinkoButton> slot : ballinkoButtons)
		slot->SetDefault();
	Tween::Scale(board, 1, REST_SECONDS);
	co_await Pause(REST_SECONDS);
}

Routine BallinkoBoard::Pause(float seconds)
{
	// A tap ends the wait early, and as isHurrying lasts until the next Play, the later pauses of
	// this fall are skipped too.
	co_await Until([this, end = Time::GameTime() + seconds] { return isHurrying || Time::GameTime() >= end; });
}

void BallinkoBoard::OnFrame()
{
	// Taps count only during a fall, and remain in force until its end.
	isHurrying |= isMoving && Input::WasPressed();
	if(!isFalling)
		return;
	// A frame of 0.02 seconds advances two positions, or eight when hurrying.
	frame += Time::FrameTime() / POSITION_SECONDS * (isHurrying ? HURRY_FACTOR : 1);
	isFalling = false;
	for(Fall &fall : falls)
		if(fall.ball) {
			Move(fall);
			// ShowPrize destroys a landed ball at once, so its reference is empty here. The round
			// goes on while at least one ball is left.
			isFalling |= bool(fall.ball);
		}
}

void BallinkoBoard::Move(Fall &fall)
{
	constexpr float DEGREES_PER_UNIT = 4;
	auto last = float(fall.way.size() - 1);
	// One frame can pass several touches: a step from 10 to 18 plays those at 12 and 15. The limit
	// `last` leaves out touches recorded after the end of the way.
	while(fall.touched < fall.touches.size() && float(fall.touches[fall.touched]->Frame) <= min(frame, last))
		Touch(*fall.touches[fall.touched++]);
	if(frame >= last)
		return ShowPrize(fall);
	// frame is below `last` here, so from + 1 exists. At 7.25 the ball stands a quarter of the way
	// from position 7 to 8.
	auto from = size_t(frame);
	Vec2 at = fall.way[from] + (fall.way[from + 1] - fall.way[from]) * (frame - float(from));
	// Rolls with the sideways movement: 5 units to the right turn it by -20 degrees. It needs the
	// old position, so it comes before the assignment.
	fall.ball->localEuler.z -= (at.x - fall.ball->localPos.x) * DEGREES_PER_UNIT;
	fall.ball->localPos = at;
}

void BallinkoBoard::Touch(const CollisionEvent &touch)
{
	constexpr float SPARK_SECONDS = 0.8f;
	Audio::PlayEffect("activity_ballinkoheat_bounce_se");
	// A touch with an index outside the pegs makes its sound but no spark.
	if(touch.BallIndex >= 0 && touch.BallIndex < int(pegs.size()))
		if(Ref<Node> spark = Asset::LoadPrefab(pegs[size_t(touch.BallIndex)], Ballinko::BUNDLE, "ui_danzhu_hit"))
			Destroy(spark, SPARK_SECONDS);
}

void BallinkoBoard::ShowPrize(Fall &fall)
{
	constexpr float PRIZE_SECONDS = 1.6f;
	Text tier = TierOf(fall.bucket);
	Audio::PlayEffect("activity_ballinkoheat_reward_" + tier);
	if(Ref<Node> show = Asset::LoadPrefab(buckets.At(fall.bucket), Ballinko::BUNDLE, "ui_danzhu_select_" + tier)) {
		if(Ref<Label> text = show->FindFirst<Label>(true)) {
			text->text = "+" + Readable::FormatNumber(fall.coins);
			// Keeps the outermost texts on the board.
			text->align.x = fall.bucket == 0 ? 0 : fall.bucket == buckets.Size() - 1 ? 1 : 0.5f;
		}
		Destroy(show, PRIZE_SECONDS);
	}
	// Must precede the destruction of the ball, which it still refers to.
	HoldFor(fall.ball, fall.won);
	DestroyNow(fall.ball);
	Audio::PlayEffect("activity_ballinkoheat_coin_countdown");
	textGold->Roll(total += fall.coins, REST_SECONDS);
}

void BallinkoNormal::OnStart()
{
	BallinkoBoard::OnStart();
	ShowState(Ballinko::buckets, Ballinko::ballNum, Ballinko::chipNum);
}

int32_t BallinkoNormal::BallsLeft() const { return Ballinko::ballNum; }
void BallinkoNormal::SendRequest(int slot) { NetSender::SendBallInkoHeat(slot); }

int32_t BallinkoPro::BallsLeft() const { return Ballinko::ballNumPro; }
void BallinkoPro::SendRequest(int slot) { NetSender::SendBallInkoHeatPro(slot); }
void BallinkoPro::OnBought(Args) { textBall->text = to_string(Ballinko::ballNumPro); }

void BallinkoPro::InitView()
{
	ShowState(Ballinko::bucketsPro, Ballinko::ballNumPro, Ballinko::chipNumPro);
	for(auto [icon, label, prize] : {tuple{reward1, labReward1, Ballinko::rewardA}, {reward2, labReward2, Ballinko::rewardB}})
		if(prize) {
			icon->sprite = Ballinko::IconOf(prize->itemId);
			label->text = "x" + Readable::FormatNumber(prize->itemCount);
		}
	SetHits(Ballinko::ballAHit, Ballinko::ballBHit, Ballinko::ballCHit);
}

void BallinkoPro::SetHits(int32_t a, int32_t b, int32_t c)
{
	// Touch counts on from these numbers during a fall, until the server's own replace them in
	// OnLanded.
	hits = {a, b, c};
	for(int i = 0; i < 3; ++i)
		Prize(i)->ShowPro(hits[size_t(i)], 0.25f);
	tie(Ballinko::lastAHit, Ballinko::lastBHit, Ballinko::lastCHit) = tie(a, b, c);
	tie(Ballinko::ballAHit, Ballinko::ballBHit, Ballinko::ballCHit) = tie(a, b, c);
}

void BallinkoPro::Touch(const CollisionEvent &touch)
{
	constexpr const char *FULL_CLIPS[] = {"a_ballinko_heat_sp01", "a_ballinko_heat_sp02", "a_ballinko_heat_sp03"};
	// Types 1 to 3 become the prizes 0 to 2. A type below that is a peg and gets the plain spark;
	// a higher one is ignored.
	int i = int(touch.BallType) - 1;
	if(i < 0)
		return BallinkoBoard::Touch(touch);
	if(i > 2)
		return;
	int32_t count = ++hits[size_t(i)];
	Audio::PlayEffect(i < 2 ? "activity_ballinkoheat_bounce_side" : "activity_ballinkoheat_bounce_middle");
	Prize(i)->ShowPro(count, 0.25f);
	// Equality plays the effect once, with the hit that fills the prize. With Most at 5 the fifth
	// hit plays it and a sixth does not.
	if(count == Prize(i)->Most())
		center->PlayBallEffect(FULL_CLIPS[i], i);
}

// Holds back the rewards of all extra balls now, though they fall later.
vector<BallinkoBoard::Fall> BallinkoPro::LaterBalls(const MsgBallinkoReward &won)
{
	vector<Fall> more;
	auto all = dynamic_cast<const MsgBallinkoProReward *>(&won);
	if(!all)
		return more;
	// The four lists belong together by index, so each needs an entry for every path.
	for(int i = 0; i < all->ballCPath.Size(); ++i)
		more.push_back(MakeFall(all->ballCPath.At(i), all->ballCStart.At(i), all->ballCEnd.At(i), all->ballCReward.At(i)));
	// Also remembered in `filled`, because these prizes belong to no single ball; OnLanded hands
	// them over after all balls are down.
	for(const auto &prizes : {all->rewardA, all->rewardB})
		GameReward::ShowAfter(node, filled.emplace_back(Prizes(prizes)));
	return more;
}

void BallinkoPro::OnTurn(bool isOn)
{
	constexpr float HINT_AFTER_SECONDS = 12;
	// Every change starts over: a running ghost disappears, and the 12 seconds count anew only if
	// a ball can be dropped.
	Destroy(ghost);
	Cancel(&BallinkoPro::AutoPlayBallPath);
	if(isOn)
		CallIn(&BallinkoPro::AutoPlayBallPath, HINT_AFTER_SECONDS);
}

void BallinkoPro::AutoPlayBallPath()
{
	BallTrack track;
	track.Parse(Asset::LoadByte("ball_path").value_or(""));
	List<Vec2> way = track.TrackPositions;
	auto last = float(way.Size() - 1);
	ghost = Instantiate(ball, ball->Parent());
	ghost->GetOrAdd<CanvasGroup>()->alpha = 0.45f;
	ghost->SetActive(true);
	// Copies ghost and way, since the tween calls it long after this method has returned.
	auto move = [ghost = ghost, way](float at) {
		// At the very end `at` equals the last index. With 100 positions, 99 gives from = 98 and a
		// share of 1, which is the final position without reading past it.
		int from = min(int(at), way.Size() - 2);
		Vec2 here = way.At(from);
		ghost->localPos = here + (way.At(from + 1) - here) * (at - float(from));
	};
	// Runs evenly over the indices at the pace of a real fall; the recorded positions already
	// contain the changes of speed.
	Tween::Value(
		ghost, [] { return 0.f; }, move, last, last * POSITION_SECONDS)
		->Ease(EaseType::Linear)
		->OnDone({this, &BallinkoPro::Hint});
}

Routine BallinkoPro::Celebrate()
{
	center->PlayBallEffect("a_ballinko_heat_sp03_finish", 2);
	co_await Seconds(1.6f);
	// The full prize has released its balls. Its count restarts before they fall, so that their
	// hits fill it from zero.
	hits[2] = 0;
	ballinkoBall3->ShowPro(0, 0.25f);
	center->PlayBallEffect("a_ballinko_heat_sp03_1", 2);
}

// Prizes start again from zero once they have paid; the server sends their new state.
void BallinkoPro::OnLanded(const MsgBallinkoReward &won)
{
	// exchange empties the list, so the next fall cannot hand over the same prizes again.
	for(const Rewards &prizes : exchange(filled, {}))
		HoldFor(node, prizes);
	HandlerPlayerProperty::Release(node);
	if(auto all = dynamic_cast<const MsgBallinkoProReward *>(&won))
		SetHits(all->ballAHit, all->ballBHit, all->ballCHit);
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
