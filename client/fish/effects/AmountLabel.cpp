#include "AmountLabel.h"

#include "WinPresentation.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/OwnWins.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/OwnRim.h"
#include "client/fish/table/Position.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	// The text size of the player's own amounts beside a greater one.
	constexpr float BESIDE_SIZE = 26;
	// How far from his cannon they stand at most.
	Vec2 MaxDistance() { return {300, Position::SizeUI().y * 0.56f}; }
}

bool AmountLabel::IsOwnSumShown()
{
	return ranges::any_of(ownSums.All(), [](Ref<AmountLabel> sum) {
		// Until it has reached the balance.
		const bool isSeen = sum->IsNew() || sum->gold_text->node->localScale.x > 0;
		return sum->shown && (sum->IsAreaCatch() || isSeen);
	});
}

void AmountLabel::OnFrame()
{
	// The sum of a weapon that still strikes stays for so long after each catch, even when a show begins.
	constexpr double UNTIL_NEXT_CATCH_SECONDS = 0.7;
	if(!shown) {
		// What was fading when an entrance came does not fade over it.
		if(gold_text && TableStage::IsSceneShown())
			gold_text->node->SetActive(false);
		return;
	}
	ShrinkBesideWheel();
	const bool isStriking = IsAreaCatch() && Time::GameTime() < shown->appearTime + UNTIL_NEXT_CATCH_SECONDS;
	const optional<PassingPanels::Panel> panel = PassingPanels::Find(node);
	// The player's sum moves with the next catch. If it went before, that one would begin a new sum.
	const bool canMove = Game::IsOwnSeat(caught.seatId) && IsAreaCatch() && IsGrowingSum();
	const bool isOvertaken = !canMove && !IsWholeWin() && (PassingPlaces::IsOvertaken(node) || (panel && IsOnGreatCatch(panel->spot)));
	if(IsCountedOverBalance() || IsBesideNeighboursBoss() || isOvertaken || (!isStriking && PassingPanels::IsOutdated(node)))
		GiveWay();
}

void AmountLabel::GiveWay()
{
	shown.reset();
	PassingPanels::Remove(node);
	Hide();
}

void AmountLabel::FlyToBalance()
{
	constexpr float FLIGHT_SECONDS = 0.35f;
	if(!Game::IsOwnSeat(caught.seatId) || !caught.isRecovery)
		return;
	const Vec2 balance = Position::GetPropertyPositionUI(Position::GetOwnRelativeSeat());
	RunAction(gold_text->node, MoveTo(FLIGHT_SECONDS, balance)->Ease(EaseType::QuadIn));
}

Vec2 AmountLabel::PlaceAtSeat() const
{
	// On the side of his balance, clear of the button there, and of the barrel wherever it aims.
	constexpr Vec2 SIZE{146, 34};
	constexpr float HEIGHT = 131;
	const Position::RelativeSeat seat = Position::GetRelativeSeat(caught.seatId);
	const float beside = Position::BarrelReachAt(HEIGHT - SIZE.y / 2) + SIZE.x / 2;
	return Position::GetSeatPositionUI(seat) + Vec2{Position::IsAtLeft(seat) ? -beside : beside, Position::Inward(seat).y * HEIGHT};
}

// Above the fish, where it will have drifted or been pushed by then, or below one that is too far up.
float AmountLabel::HeightBesideCatch(float height) const
{
	constexpr float GROWTH = 1.25f, GAP = 40;
	const Ref<FishNode> fish = GameView::GetFish(caught.fishId);
	if(!fish || caught.isFishAlive)
		return height;
	const TableSpot body = FocusAreas::BodyOf(*fish);
	const float seat = Position::GetSeatPositionUI(Position::GetOwnRelativeSeat()).y;
	const float push = Config::IsSmallFish(caught.fishResId) ? Position::View2UI({0, 1}).y : 0;
	const float rest = body.at.y + copysign(push, body.at.y - seat), distance = body.size.y * GROWTH / 2 + GAP;
	return abs(rest + distance - seat) < MaxDistance().y ? rest + distance : rest - distance;
}

void AmountLabel::ShowAmount(Vec2 at, bool isValuable)
{
	constexpr float OTHERS_SPEED = 1.5f, WHOLE_WIN_SPEED = 0.75f, TOWARDS_SEAT = 0.7f;
	const bool isOwn = Game::IsOwnSeat(caught.seatId);
	const int64_t amount = caught.gold;

	if(amount <= 0 || caught.amountPlace == AmountPlace::IN_TOTAL || IsCountedOverBalance() || IsBesideNeighboursBoss())
		return;
	// Beside a boss nothing else is large: the balance tells it.
	if(isOwn && !IsAreaCatch() && FocusAreas::IsBossHere())
		return;
	if(StaysAtSeat())
		at = PlaceAtSeat();
	isLarge = isValuable || IsAreaCatch();
	// Over a neighbour's cannon, or in his half of the table, the player's amount would look like his.
	const Vec2 ownSeat = Position::GetSeatPositionUI(Position::GetOwnRelativeSeat());
	if(isOwn) {
		if(isLarge)
			at.x = lerp(at.x, ownSeat.x, TOWARDS_SEAT);
		if(isLarge && !IsAreaCatch())
			at.y = HeightBesideCatch(at.y);
		const Vec2 reach = MaxDistance();
		at.x = clamp(at.x, ownSeat.x - reach.x, ownSeat.x + reach.x);
		at.y = clamp(at.y, ownSeat.y - reach.y, ownSeat.y + reach.y);
	}
	if(!IsAreaCatch()) {
		Ref<AmountLabel> other = FindOther([](const AmountLabel &label) { return !label.IsAreaCatch() && label.IsNew(); });
		if(other && other->AddToNewAmount(amount, at, isLarge))
			return;
	}

	if(Ref<AmountLabel> last = FindOther([](const AmountLabel &label) { return label.MakesWayForNext(); }))
		last->GiveWay();

	if(isOwn)
		ownSums.Add(this);
	StyleText();
	const bool hasRoomNearby = !IsAreaCatch() && PlaceText(amount, at, NEARBY);
	if(!hasRoomNearby) {
		if(!caught.isRecovery)
			return;
		if(Ref<AmountLabel> sum = FindOther([](const AmountLabel &label) { return label.IsGrowingSum(); }))
			return sum->AddToSum(amount);
		constexpr Vec2 OVER_CANNON{0, 190};
		if(!PlaceText(amount, isOwn && isLarge ? ownSeat + OVER_CANNON : at))
			return;
	}

	if(shown) {
		shown->appearTime = Time::GameTime();
		shown->isSum = !hasRoomNearby;
	}
	Ref<Animator> animator = node->Get<Animator>();
	animator->Play(isOwn && isLarge ? "high" : "low");
	animator->speed = isOwn ? 1 : IsWholeWin() ? WHOLE_WIN_SPEED : OTHERS_SPEED;
}

template <class F> Ref<AmountLabel> AmountLabel::FindOther(F canGrow) const
{
	for(Ref<AmountLabel> other : node->Parent()->FindAll<AmountLabel>()) {
		if(other->caught.seatId == caught.seatId && other->caught.isRecovery == caught.isRecovery && canGrow(*other))
			return other;
	}
	return nullptr;
}

bool AmountLabel::StaysAtSeat() const { return Game::IsOthersSeat(caught.seatId) && caught.isRecovery; }

bool AmountLabel::IsBesideNeighboursBoss() const { return Game::IsOthersSeat(caught.seatId) && TableStage::IsNeighboursBossTold(); }

bool AmountLabel::IsOnGreatCatch(const TableSpot &text) const
{
	constexpr float MAX_COVERED_RATIO = 0.2f;
	return !isLarge && FocusAreas::CoveredCatchArea(text.at, text.size) > text.size.x * text.size.y * MAX_COVERED_RATIO;
}

bool AmountLabel::IsCountedOverBalance() const
{
	if(TableStage::IsTaken())
		return true;
	if(!Game::IsOwnSeat(caught.seatId))
		return WinPanelPlaces::NeighboursShown().contains(Position::GetRelativeSeat(caught.seatId));
	const bool isBesideGreater = TableStage::IsOwnPrizeShown() || !WinPanelPlaces::NeighboursShown().empty();
	return TableStage::IsFightRunning() || TableStage::IsHuntRunning() || (isBesideGreater && !IsAreaCatch());
}

void AmountLabel::Hide()
{
	constexpr float FADE_SECONDS = 0.1f;
	// An entrance comes at one stroke.
	if(TableStage::IsSceneShown())
		return gold_text->node->SetActive(false);
	// Figures without their plate would lie gold on gold, and a plate without figures says nothing.
	for(Ref<Node> part : {gold_text->node, gold_text->node->Find("plate")})
		RunAction(part, FadeTo(FADE_SECONDS, 0));
}

// A wheel has come after the amount: only the wheel's sum stays large.
void AmountLabel::ShrinkBesideWheel()
{
	constexpr float SIZE_PER_SECOND = 150;
	if(gold_text->fontSize > BESIDE_SIZE && Game::IsOwnSeat(caught.seatId) && TableStage::IsOwnPrizeShown())
		gold_text->fontSize = max(gold_text->fontSize - SIZE_PER_SECOND * Time::StepTime(), BESIDE_SIZE);
}

// Another player's amounts are small and silver. Coins of a boss's round stay gold, but pale.
void AmountLabel::StyleText()
{
	constexpr float SUM_SIZE = 60, LARGE_SIZE = 42, PLAIN_SIZE = 32;
	constexpr float AT_SEAT_SIZE = 26;
	constexpr float COUNTED_SIZE = 22;
	constexpr float COUNTED_ALPHA = 0.7f;
	const Ref<Node> plate = gold_text->node->Find("plate");

	if(Game::IsOwnSeat(caught.seatId)) {
		// Only one sum at a time is large. Others are small beside it.
		const bool isBeside = TableStage::IsOwnPrizeShown() || !TableStage::IsMiddleEmpty();
		const float aloneSize = IsAreaCatch() ? SUM_SIZE : isLarge ? LARGE_SIZE : PLAIN_SIZE;
		gold_text->fontSize = isBeside ? BESIDE_SIZE : aloneSize;
		gold_text->color.a = 1;
		OwnRim::AddTo(gold_text);
		plate->Get<Image>()->sprite = "toast";
		plate->SetActive(true);
	}
	else if(caught.isRecovery) {
		gold_text->fontSize = AT_SEAT_SIZE;
		WinPresentation::MakeSilver(gold_text);
		plate->SetActive(true);
	}
	else {
		gold_text->fontSize = COUNTED_SIZE;
		gold_text->color.a = COUNTED_ALPHA;
	}
}

bool AmountLabel::IsNew() const
{
	// After further shots it still stays long enough to be read.
	constexpr double NEW_SECONDS = 1.6;
	return shown && Time::GameTime() <= shown->appearTime + NEW_SECONDS;
}

bool AmountLabel::MakesWayForNext() const
{
	if(!shown || StaysAtSeat())
		return bool(shown);
	return Game::IsOwnSeat(caught.seatId) && !isLarge && !IsNew() && !IsGrowingSum();
}

bool AmountLabel::IsGrowingSum() const
{
	constexpr double GROWTH_SECONDS = 1.5;
	return shown && shown->isSum && Time::GameTime() <= shown->appearTime + GROWTH_SECONDS;
}

bool AmountLabel::AddToNewAmount(int64_t amount, Vec2 at, bool isValuable)
{
	// The sum goes on at a greater catch.
	const bool isGreater = isValuable && !isLarge;
	if(isGreater) {
		isLarge = true;
		StyleText();
	}
	if(!PlaceText(shown->coins + amount, isGreater ? at : shown->wantedPoint))
		return false;
	// The new sum stays long enough to be read, too.
	node->Get<Animator>()->Play("more");
	return true;
}

void AmountLabel::AddToSum(int64_t amount)
{
	constexpr float COINS_SECONDS = 5;
	// The sum stays as long as the weapon strikes.
	if(IsAreaCatch()) {
		shown->appearTime = Time::GameTime();
		CallOnceIn(&AmountLabel::DestroySelf, COINS_SECONDS);
	}
	PlaceText(shown->coins + amount, gold_text->node->localPos.Flat());
	node->Get<Animator>()->Play("more");
}

optional<Vec2> AmountLabel::TakeFixedPlace(const TableSpot &wanted, float seconds)
{
	PassingPanels::Remove(node);
	if(OwnWins::CoveredArea(wanted.at, wanted.size) > 0 || WinPanelPlaces::CoveredArea(wanted.at, wanted.size) > 0)
		return nullopt;
	PassingPanels::Add(wanted, seconds, false);
	if(!PassingPlaces::IsOvertaken(node))
		return wanted.at;
	PassingPanels::Remove(node);
	return nullopt;
}

bool AmountLabel::PlaceText(int64_t amount, Vec2 at, Reach reach)
{
	constexpr float MAX_SCALE = 1.2f;
	constexpr Vec2 GAP{16, 8}, GAP_TO_WHEEL{70, 80};
	constexpr Vec2 PLATE_RIM{30, 14};
	constexpr float READING_SECONDS = 2.4f;
	Text before = exchange(gold_text->text, (caught.isRecovery ? "+" : "") + Numbers::Format(amount));
	const bool isOwn = Game::IsOwnSeat(caught.seatId);
	const Vec2 gap = isOwn && TableStage::IsOwnPrizeShown() ? GAP_TO_WHEEL : GAP;
	const Vec2 size = Vec2{gold_text->PreferredWidth(), gold_text->fontSize} * MAX_SCALE + gap;

	optional<Vec2> point;
	if(IsWholeWin()) {
		point = at;
		PassingPanels::Remove(node);
		PassingPanels::Add({.owner = node, .at = at, .size = size}, READING_SECONDS, isOwn);
	}
	else if(StaysAtSeat())
		point = TakeFixedPlace({.owner = node, .at = at, .size = size}, READING_SECONDS);
	else if(reach == NEARBY)
		point = PassingPlaces::TakeNear({.owner = node, .at = at, .size = size}, READING_SECONDS, isOwn);
	else
		point = PassingPlaces::Take({.owner = node, .at = at, .size = size}, READING_SECONDS, isOwn);

	if(point && !IsWholeWin() && IsOnGreatCatch({.at = *point, .size = size})) {
		// What stands there already hides in the next frame.
		if(!shown)
			PassingPanels::Remove(node);
		gold_text->text = before;
		return false;
	}

	if(!point) {
		gold_text->text = before;
		if(shown)
			GiveWay();
		return false;
	}

	if(isOwn && isLarge && !IsAreaCatch())
		TableStage::BeginReading(READING_SECONDS);
	if(!shown)
		shown = ShownAmount();
	shown->coins = amount;
	shown->wantedPoint = at;
	gold_text->node->localPos = *point;
	gold_text->node->Find("plate")->size = Vec2{gold_text->PreferredWidth(), gold_text->fontSize} + PLATE_RIM;
	return true;
}

REFLECT(AmountLabel, Component)
{
	FIELDS(gold_text);
	METHODS(FlyToBalance);
}
}
