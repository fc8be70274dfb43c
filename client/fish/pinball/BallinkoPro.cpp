/*
 * Adds the three prizes to the board's sequence of a drop. BookPrizes books everything that the
 * answer pays and keeps the new hit counts in `outcome`, while the screen still shows the old
 * ones. During the falls OnCollision counts the visible hits up one at a time. When all balls have
 * landed, OnLanded hands over the prizes and shows the server's counts. Between drops, RestartHint
 * times a transparent ball that demonstrates a fall.
 */
#include "BallinkoPro.h"

#include "BallinkoSender.h"
#include "client/View.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"
#include "client/wallet/Wallet.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	// The prize in the middle, which releases extra balls; also its animation layer.
	constexpr int EXTRA_BALLS_PRIZE = BallinkoProGame::PRIZE_C;

	Rewards BookItems(const SharedList<Obj<MsgCommonItem>> &items)
	{
		Rewards paid;
		if(items) {
			for(const Obj<MsgCommonItem> &item : items)
				paid.Add(BookForOwnShow(item->itemId, item->itemCount));
		}
		return paid;
	}
}

void BallinkoPro::InitView()
{
	ShowState(Ballinko::pro());
	const auto &[prizeA, prizeB, prizeC] = Ballinko::pro().prizes;
	for(auto [icon, label, reward] : {tuple{reward1, labReward1, prizeA.reward}, {reward2, labReward2, prizeB.reward}}) {
		// A prize without a reward keeps the picture and text that it already has.
		if(reward) {
			icon->sprite = ItemPicture::Of(reward->itemId, Heap::LARGE);
			label->text = Readable::FormatItemCount(reward->itemId, reward->itemCount);
		}
	}
	ShowHits({prizeA.hits, prizeB.hits, prizeC.hits});
}

void BallinkoPro::OnBought() { textBall->text = to_string(Ballinko::pro().balls); }

void BallinkoPro::AutoPlayBallPath()
{
	BallTrack track;
	track.Parse(Asset::LoadByte("ball_path").value_or(""));
	const BallFall fall(track);
	// A track with no frame after frame 0 has no movement to show. No further hint is then timed
	// until RestartHint runs again.
	if(fall.LastFrame() < 1)
		return;

	hintBall = Instantiate(ball, ball->Parent());
	hintBall->GetOrAdd<CanvasGroup>()->alpha = 0.45f;
	hintBall->SetActive(true);

	auto firstFrame = [] { return 0.f; };
	// The tween outlives this method, so the function holds its own copies of the ball and the
	// fall.
	auto move = [ball = hintBall, fall](float at) { ball->localPos = fall.PositionAt(at); };
	// The animated value is the frame number itself. With a last frame of 90, frame 45 is reached
	// after 45 * FRAME_SECONDS, and linear easing keeps the recorded speed.
	Tween::Value(hintBall, firstFrame, move, fall.LastFrame(), fall.LastFrame() * BallFall::FRAME_SECONDS)
		->Ease(EaseType::Linear)
		->OnDone({this, &BallinkoPro::HintAgain});
}

int BallinkoPro::BallsLeft() const { return Ballinko::pro().balls; }
void BallinkoPro::SendRequest(int slot) { NetSender::SendBallInkoHeatPro(slot); }

vector<BallinkoBoard::Ball> BallinkoPro::BookPrizes(const MsgBallinkoReward &result)
{
	auto pro = dynamic_cast<const MsgBallinkoProReward *>(&result);
	// The answer of the normal game has no prizes and no extra balls.
	if(!pro)
		return {};

	vector<Ball> extraBalls;
	for(int i = 0; i < pro->ballCPath.Size(); ++i)
		extraBalls.push_back(BookBall(pro->ballCPath.At(i), pro->ballCStart.At(i), pro->ballCEnd.At(i), pro->ballCReward.At(i)));

	outcome = {.hits = {pro->ballAHit, pro->ballBHit, pro->ballCHit}};
	// A prize that isn't full has a null list and adds an empty entry, which pays nothing.
	for(const auto &prizes : {pro->rewardA, pro->rewardB})
		GameReward::ShowAfter(node, outcome->filledPrizes.emplace_back(BookItems(prizes)));
	return extraBalls;
}

Routine BallinkoPro::Celebrate()
{
	center->PlayBallEffect("a_ballinko_heat_sp03_finish", EXTRA_BALLS_PRIZE);
	co_await Seconds(center->animator->ClipLength("a_ballinko_heat_sp03_finish"));
	// The prize is emptied only after its clip has ended. OnCollision counts on from the shown
	// value, so later hits start from zero.
	ballinkoBall3->ShowPro(0);
	center->PlayBallEffect("a_ballinko_heat_sp03_1", EXTRA_BALLS_PRIZE);
}

void BallinkoPro::OnCollision(const CollisionEvent &collision)
{
	constexpr const char *FULL_CLIPS[] = {"a_ballinko_heat_sp01", "a_ballinko_heat_sp02", "a_ballinko_heat_sp03"};
	const int prize = int(collision.BallType) - int(EFixedBallType::RewardA);
	// A type equal to RewardA gives 0, the first prize. Lower types belong to the common board,
	// and those past the last prize are ignored.
	if(prize < 0)
		return BallinkoBoard::OnCollision(collision);
	if(prize >= BallinkoProGame::PRIZE_COUNT)
		return;
	const int count = PrizeBall(prize)->ShownHits() + 1;
	Audio::PlayEffect(prize == EXTRA_BALLS_PRIZE ? "activity_ballinkoheat_bounce_middle" : "activity_ballinkoheat_bounce_side");
	PrizeBall(prize)->ShowPro(count);
	// Testing for equality plays the clip once: with a maximum of 5, the hit from 4 to 5 starts it
	// and a sixth doesn't.
	if(count == PrizeBall(prize)->MaxHits())
		center->PlayBallEffect(FULL_CLIPS[prize], prize);
}

void BallinkoPro::OnLanded()
{
	// Taking the outcome out leaves none behind, so a second call can't hand over the same prizes
	// again.
	const optional<Outcome> landed = exchange(outcome, nullopt);
	if(!landed)
		return;
	for(const Rewards &prizes : landed->filledPrizes)
		HandTo(node, prizes);
	Wallet::ReleaseFrom(node);
	ShowHits(landed->hits);
}

void BallinkoPro::RestartHint(bool canDrop)
{
	constexpr float HINT_AFTER_SECONDS = 12;
	// Both the visible ball and a waiting call must go, or an old hint could start during a drop
	// or beside a new one.
	Destroy(hintBall);
	Cancel(&BallinkoPro::AutoPlayBallPath);
	if(canDrop)
		CallIn(&BallinkoPro::AutoPlayBallPath, HINT_AFTER_SECONDS);
}

void BallinkoPro::ShowHits(const Hits &hits)
{
	for(int i = 0; i < ssize(hits); ++i)
		PrizeBall(i)->ShowPro(hits[i]);
}

REFLECT(BallinkoPro, BallinkoBoard)
{
	FIELDS(reward1, reward2, labReward1, labReward2, center, ballinkoBall1, ballinkoBall2, ballinkoBall3);
	METHODS(AutoPlayBallPath);
	ON_EVENT("evt_ballinko_buy_result", OnBought);
}
}
