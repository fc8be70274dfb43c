#include "BossBanner.h"

#include "client/View.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/OwnWins.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BANNER_SECONDS = 5;
	// The banner begins to go at the latest.
	constexpr double LONGEST_SECONDS = 4.6;

	// A window would hide the announcement, which would cover other notices.
	bool IsRoomFree()
	{
		Ref<NoticePlace> ribbon = NoticePlace::ByName(NoticePlace::RIBBON);
		if(ribbon && !ribbon->IsFree())
			return false;
		if(NoticeQueue::IsWindowOpen() || TouchEngine::IsPanelOpen())
			return false;
		return !TableStage::IsHuntRunning() && !TableStage::IsMiddleHeldForRace() && TableStage::IsMiddleEmpty();
	}

	// Its band is as wide as the table: while the banner is there, sums keep clear.
	Vec2 BandSize() { return {Position::SizeUI().x - 2 * TableEdge::COLUMN_WIDTH, 130}; }

	// The medal and the plate with the name.
	constexpr Vec2 LETTERS_SIZE{510, 140};

	// How high or low a name may stand: between the cannons at both edges.
	float Reach()
	{
		constexpr float EDGE = 170;
		return Position::SizeUI().y / 2 - EDGE;
	}

	// All over one another, those near the usual one first.
	vector<Vec2> BannerPlaces(float x = 0)
	{
		constexpr float USUAL_Y = 140, STEP = 20;
		vector<Vec2> places;
		for(float y = Reach(); y >= -Reach(); y -= STEP)
			places.push_back({x, y});
		ranges::stable_sort(places, {}, [](Vec2 at) { return abs(at.y - USUAL_Y); });
		return places;
	}

	// The place that is nearest to the wanted one, there or below the boss's picture, and clear of the player's own sums.
	Vec2 NameClearOfOwn(Vec2 wanted, Vec2 size, Ref<Node> owner)
	{
		vector<Vec2> places = BannerPlaces();
		erase_if(places, [&](Vec2 at) { return at.y > wanted.y; });
		ranges::stable_sort(places, {}, [&](Vec2 at) { return abs(at.y - wanted.y); });
		places.insert(places.begin(), wanted);
		return *ranges::min_element(places, {}, [&](Vec2 at) { return OwnWins::CoveredArea(at, size, owner); });
	}

	// Whether the name would cover what the player has just caught, or his sums.
	bool IsOnOwnWin(Vec2 at, Ref<Node> banner = nullptr)
	{
		constexpr Vec2 NAME_SIZE{500, 110};
		return FocusAreas::CoveredCatchArea(at, NAME_SIZE, Game::seatId()) + WinPanelPlaces::CoveredOwnArea(at, NAME_SIZE, banner) > 0;
	}

	// How many steps of his way the boss makes before he reaches letters there.
	ptrdiff_t StepsToBoss(const vector<TableSpot> &way, Vec2 at)
	{
		return ranges::find_if(way, [&](const TableSpot &boss) { return boss.CoveredArea(at, LETTERS_SIZE) > 0; }) - way.begin();
	}

	bool IsEveryPlaceOnOwnWin()
	{
		return ranges::all_of(BannerPlaces(), [](Vec2 at) { return IsOnOwnWin(at); });
	}
}

void GameEffectEnter::Begin(const FishBorn &fish)
{
	SetFish(fish.fishId, fish.fishResId);
	AnnounceWhenFree();
}

void GameEffectEnter::OnMenu()
{
	if(banner)
		Destroy(banner);
}

void GameEffectEnter::AnnounceWhenFree()
{
	constexpr float RETRY_SECONDS = 0.5f;
	if(!IsHeldBack() && !NoticeQueue::IsShowRunning() && IsRoomFree() && !IsEveryPlaceOnOwnWin()) {
		ShowEntry::TakeMiddle(node);
		NoticeQueue::BlockWhileShown(node);
		// The banner is drawn behind other players' wins, so that these stay readable.
		node->ToFirst();
		return _BossComingEffect();
	}
	CallIn(&GameEffectEnter::AnnounceIfDue, RETRY_SECONDS);
}

bool GameEffectEnter::IsHeldBack() const
{
	const Ref<FishNode> fish = GameView::GetFish(fishId());
	return Game::clock.IsFrozen() && !(fish && fish->isInScreen());
}

void GameEffectEnter::AnnounceIfDue()
{
	if(IsDue())
		AnnounceWhenFree();
	else
		Destroy(node);
}

bool GameEffectEnter::IsDue() const
{
	Ref<FishNode> fish = GameView::GetFish(fishId());
	return fish ? fish->IsNews() : Game::fishManager.GetByFishId(fishId()) != nullptr;
}

void GameEffectEnter::_BossComingEffect()
{
	Destroy(node, BANNER_SECONDS);
	ShowBanner();
}

Ref<Node> GameEffectEnter::PlayEntrance(const char *name, float seconds)
{
	Destroy(node, seconds);
	Ref<Node> entrance = Load(name);
	KeepNameReadable(entrance);
	return entrance;
}

void GameEffectEnter::KeepNameReadable(Ref<Node> entrance)
{
	constexpr float READING_SECONDS = 4;
	constexpr float SHOWN_SCALE = 0.83f;

	Ref<Node> name = entrance ? entrance->Find("name") : nullptr;
	if(!name)
		return;
	// The entrance hides all others' panels. Only the player's own sums stay.
	const Vec2 size = name->WholeSize() * SHOWN_SCALE;
	const Vec2 at = NameClearOfOwn(name->localPos.Flat(), size, node);
	name->localPos = WinPanelPlaces::Reserve(node, size, {at});
	PassingPanels::OutdateAt(at, size);

	TableStage::BeginScene(entrance);
	After(READING_SECONDS, [this, entrance] {
		TableStage::EndScene(entrance);
		WinPanelPlaces::Release(node);
	});
}

void GameEffectEnter::ShowBanner()
{
	const Text name = "boss_coming_" + to_string(fishResId());
	if(!UI::EffectUpperRoot() || !Asset::FindTemplate("ui_boss_coming", name))
		return;
	banner = Asset::LoadPrefab(UI::EffectUpperRoot(), "ui_boss_coming", name);
	banner->ToFirst();
	banner->localPos = ReservePlace();
	WinPresentation::LayBelowBosses(banner->Find("behind"));
	Destroy(banner, BANNER_SECONDS);
	Audio::PlayEffect("boss_coming_warning");
	Run(&GameEffectEnter::KeepBanner);
}

Routine GameEffectEnter::KeepBanner()
{
	// How long the letters take to come.
	constexpr double LETTERS_SECONDS = 0.5;
	constexpr double SHORTEST_SECONDS = 2.3, SEEN_SECONDS = 1.2;
	const double startTime = Time::GameTime();
	double wholeTime = Time::NEVER;
	while(banner) {
		const double now = Time::GameTime();
		if(!TableStage::IsFree() || (IsOnOwnWin(banner->localPos.Flat(), banner) && !MoveOffOwnWin())) {
			FadeAndRemove(banner, {.seconds = 0.3f});
			co_return;
		}
		if(wholeTime == Time::NEVER && IsWholeInScreen())
			wholeTime = now;
		const bool isSeen = !Config::IsBoss(fishResId()) || (wholeTime != Time::NEVER && now > wholeTime + SEEN_SECONDS);
		const bool isReached = now > startTime + LETTERS_SECONDS && IsBossAt(banner->localPos.Flat());
		if(isReached || now > startTime + (isSeen ? SHORTEST_SECONDS : LONGEST_SECONDS))
			break;
		co_await Frame();
	}
	if(!banner)
		co_return;
	Ref<Animator> animator = banner->Get<Animator>();
	animator->Play("go");
	Destroy(banner, animator->ClipLength("go"));
}

bool GameEffectEnter::MoveOffOwnWin()
{
	constexpr float MOVE_SECONDS = 0.2f;
	vector<Vec2> places = PlacesAwayFromBoss();
	erase_if(places, [this](Vec2 at) { return IsOnOwnWin(at, banner) || WinPanelPlaces::CoveredArea(at, BandSize(), banner) > 0; });
	if(places.empty())
		return false;
	const Vec2 place = *ranges::max_element(places, {}, [way = WayOfBoss()](Vec2 at) { return StepsToBoss(way, at); });
	WinPanelPlaces::Release(banner);
	RunAction(banner, MoveTo(MOVE_SECONDS, WinPanelPlaces::Reserve(banner, BandSize(), {place})));
	return true;
}

bool GameEffectEnter::IsWholeInScreen() const
{
	constexpr float BODY_RATIO = 0.75f;
	Ref<FishNode> fish = GameView::GetFish(fishId());
	if(!fish || !fish->isInScreen())
		return false;
	const float reach = Position::View2UI({fish->Radius(), 0}).x * BODY_RATIO;
	return abs(GameView::GetFishPosUI(fishId())->x) + reach < Position::SizeUI().x / 2;
}

vector<TableSpot> GameEffectEnter::WayOfBoss() const
{
	constexpr double STEP_SECONDS = 0.2;
	vector<TableSpot> way;
	Ref<FishNode> boss = GameView::GetFish(fishId());
	if(!boss)
		return way;
	const TableSpot now = FocusAreas::BodyOf(*boss);
	for(double seconds = 0; seconds < LONGEST_SECONDS; seconds += STEP_SECONDS) {
		if(optional<TableSpot> body = FocusAreas::BodyIn(*boss, now, seconds))
			way.push_back(*body);
	}
	return way;
}

bool GameEffectEnter::IsBossAt(Vec2 at) const
{
	// His wings, or what he holds, may touch them. The letters take some time to go.
	constexpr float MAX_COVERED_RATIO = 0.2f;
	constexpr double GO_SECONDS = 0.2;
	Ref<FishNode> boss = GameView::GetFish(fishId());
	const Vec2 toEnd{(LETTERS_SIZE.x - LETTERS_SIZE.y) / 2, 0};
	auto inTable = [](Vec2 point) { return Position::UI2View(Position::ConvertPtView(point)); };
	if(!boss)
		return false;
	const optional<TableSpot> soon = FocusAreas::BodyIn(*boss, FocusAreas::BodyOf(*boss), GO_SECONDS);
	if(soon && soon->CoveredArea(at, LETTERS_SIZE) > LETTERS_SIZE.x * LETTERS_SIZE.y * MAX_COVERED_RATIO)
		return true;
	return boss->CheckCollision(inTable(at - toEnd), inTable(at + toEnd), Position::UI2View(LETTERS_SIZE).y);
}

vector<Vec2> GameEffectEnter::PlacesAwayFromBoss() const
{
	constexpr float ASIDE = 170;
	const optional<Vec2> boss = GameView::GetFishPosUI(fishId());
	return BannerPlaces(boss ? copysign(ASIDE, -boss->x) : 0);
}

Vec2 GameEffectEnter::ReservePlace()
{
	vector<Vec2> places = PlacesAwayFromBoss();
	ranges::stable_sort(places, greater{}, [way = WayOfBoss()](Vec2 at) { return StepsToBoss(way, at); });
	// The ends of the band are only dim.
	constexpr Vec2 MIDDLE_SIZE{600, 130};
	auto coveredWins = [&](Vec2 at) {
		const float panels = WinPanelPlaces::CoveredArea(at, MIDDLE_SIZE, banner) + PassingPanels::CoveredArea(at, MIDDLE_SIZE);
		return panels + FocusAreas::CoveredCatchArea(at, MIDDLE_SIZE);
	};
	auto hidesNothing = [&](Vec2 at) { return coveredWins(at) == 0 && !FocusAreas::IsGreatFishAt(at, LETTERS_SIZE, 0.1f); };
	if(auto free = ranges::find_if(places, hidesNothing); free != places.end())
		return WinPanelPlaces::Reserve(banner, BandSize(), {*free});
	erase_if(places, [this](Vec2 at) { return IsOnOwnWin(at, banner); });
	if(places.empty())
		places = PlacesAwayFromBoss();
	return WinPanelPlaces::Reserve(banner, BandSize(), {*ranges::min_element(places, {}, coveredWins)});
}

void GameEffectEnter::PlayEnterSound() { Audio::PlayEffect("boss_" + to_string(fishResId()) + "_enter"); }

void GameEffectBossComing::OnStart()
{
	constexpr int BLINK_COUNT = 3;
	constexpr float SHOWN_SECONDS = 2.3f;
	Actions blinks;
	for(int i = 0; i < BLINK_COUNT; ++i) {
		blinks.push_back(FadeTo(0.2f, 0.5f));
		blinks.push_back(FadeTo(0.2f, 1));
	}
	blinks.push_back(DelayTime(0.5f));
	blinks.push_back(FadeTo(0.5f, 0));
	RunAction(img->node, Sequence(blinks));
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(GameEffectEnter, TableShow) { ON_EVENT("show_game_ui_menu", OnMenu); }
REFLECT(GameEffectBossComing, Component) { FIELDS(img); }
}
