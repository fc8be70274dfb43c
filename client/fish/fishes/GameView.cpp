#include "GameView.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/GameRules.h"
#include "client/fish/table/EndTimeout.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/SeaDusk.h"
#include "client/fish/table/TableEdge.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Wing.h"
#include "client/fish/table/WingTip.h"
#include "client/platform/BI.h"
#include "client/tables/FishTables.h"
#include "client/tables/Weapons.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int MAX_BIRTHS_PER_FRAME = 20;
	constexpr float BULLET_WIDTH = 0.1f;
	// The box round a fish has empty corners.
	constexpr float FILLED_RATIO = 0.85f;
	// So far from the sides, fish are clear of the buttons; so far from the upper and lower edge, of the seats.
	constexpr float COLUMN_GAP = TableEdge::COLUMN_WIDTH + 46, SEATS_GAP = 90;

	// A fish that can be hit. Positions in one array make the search through thousands of pairs fast.
	struct Target {
		Vec2 at;
		float reach;
		const FishNode *fish;
	};

	// The id of the first fish that the bullet's last step has led through.
	optional<int> FishOnTheWay(const BulletNode &bullet, const vector<Target> &targets)
	{
		const Vec2 from = bullet.PreviousPos();
		const Vec2 to = bullet.Pos();
		const Vec2 middle = (from + to) * 0.5f;
		const float step = (to - from).Length() / 2;
		for(const Target &target : targets) {
			const float x = target.at.x - middle.x;
			const float y = target.at.y - middle.y;
			const float reach = target.reach + step + BULLET_WIDTH;
			if(x * x + y * y <= reach * reach && target.fish->CheckCollision(from, to, BULLET_WIDTH))
				return int(target.fish->fishId());
		}
		return nullopt;
	}

	// Fish look so far ahead before they hide or come back, so that they do neither for a moment only.
	constexpr double FORESIGHT_SECONDS = 0.8;

	Vec2 StepAhead(const FishNode &fish) { return fish.PosIn(FORESIGHT_SECONDS).value_or(fish.Pos()) - fish.Pos(); }

	// Whether the fish touches what a great one fills, `step` further on. Once it has hidden, it keeps away until the great one is clear
	// of it.
	bool Touches(const FishNode &fish, const FishShape::Bounds &great, Vec2 step)
	{
		constexpr float DISTANCE = 0.35f, CLEAR_DISTANCE = 0.6f;
		const float distance = fish.view->IsHidden() ? CLEAR_DISTANCE : DISTANCE;
		const auto [least, most] = fish.Bounds();
		auto meets = [&](float Vec2::*axis) {
			return (least + step).*axis < great.most.*axis + distance && (most + step).*axis > great.least.*axis - distance;
		};
		return meets(&Vec2::x) && meets(&Vec2::y);
	}

	Config::Fish::Type TypeOf(const FishNode &fish)
	{
		return Config::Fish::Type(Config::fishes.Get(fish.fishResId(), &Config::Fish::fishType));
	}

	// A fish that others may lie behind.
	struct Body {
		Vec2 middle, reach;
		// How far it swims in FORESIGHT_SECONDS.
		Vec2 step;
		// How near others may come to it.
		float distance;
		bool isHidden;
	};

	Body BodyOf(const FishNode &fish)
	{
		// Special fish hold their weapons over their heads.
		constexpr float WEAPON_HEIGHT = 0.3f;
		// A summoned fish is larger for a moment. The face of the dragon plate has a rim around it.
		constexpr float RIM_WIDTH = 0.25f;
		// Fish of middling size may touch.
		constexpr float FROM_GREAT = 0.2f, FROM_OTHERS = 0;
		auto [least, most] = fish.Bounds();
		if(TypeOf(fish) == Config::Fish::SPECIAL)
			(Position::IsTurned() ? least.y : most.y) += Position::ConvertPtView({0, WEAPON_HEIGHT}).y;
		const float rim = fish.fishResId() == FishKind::DRAGON_PLATE ? RIM_WIDTH : 0;
		return {
			.middle = (least + most) * 0.5f,
			.reach = (most - least) * (0.5f * max(fish.view->node->localScale.x, 1.f)) + Vec2{rim, rim},
			.step = StepAhead(fish),
			.distance = Config::IsSmallFish(fish.fishResId()) ? FROM_OTHERS : FROM_GREAT,
			.isHidden = fish.view->IsHidden(),
		};
	}

	// Whether a fish would stick out behind that one. The corners of their boxes are empty: 2 would stand for ellipses.
	bool IsBehind(const Body &body, const Body &front, bool isLater)
	{
		constexpr float CLEAR_DISTANCE = 0.2f, ROUNDNESS = 3;
		const float distance = front.distance + (body.isHidden ? CLEAR_DISTANCE : 0);
		const Vec2 step = isLater ? body.step - front.step : Vec2{};
		const Vec2 way = body.middle - front.middle + step, reach = body.reach + front.reach + Vec2{distance, distance};
		return pow(abs(way.x) / reach.x, ROUNDNESS) + pow(abs(way.y) / reach.y, ROUNDNESS) < 1;
	}

	// Whether the fish reaches into that part of the screen, `step` further on.
	bool IsBelow(const FishNode &fish, Vec2 at, Vec2 size, Vec2 step = {})
	{
		const auto [least, most] = fish.Bounds();
		const Vec2 middle = Position::View2UI(Position::ConvertPtView((least + most) * 0.5f + step));
		// Great fish are seen to touch it before they reach below it.
		constexpr float GREAT_RATIO = 1.06f, CLEAR_DISTANCE = 12;
		const float ratio = Config::IsSmallFish(fish.fishResId()) ? FILLED_RATIO : GREAT_RATIO;
		const float distance = fish.view->IsHidden() ? CLEAR_DISTANCE : 0;
		const Vec2 reach = (Position::View2UI(most - least) * ratio + size) * 0.5f + Vec2{distance, distance};
		return abs(middle.x - at.x) < reach.x && abs(middle.y - at.y) < reach.y;
	}

	// How far a fish at that place keeps from the edges of the screen.
	struct Gaps {
		float left, right, top, bottom;
	};

	Gaps GapsOf(const FishNode &fish, Vec2 place)
	{
		const Sides margins = Screen::Margins();
		const auto [least, most] = fish.Bounds();
		const Vec2 middle = Position::View2UI(Position::ConvertPtView((least + most) * 0.5f + place - fish.Pos()));
		const Vec2 reach = Position::View2UI(most - least) * (FILLED_RATIO / 2);
		const Vec2 half = Position::SizeUI() * 0.5f;
		return {
			.left = half.x + middle.x - reach.x - margins.left,
			.right = half.x - middle.x - reach.x - margins.right,
			.top = half.y - middle.y - reach.y,
			.bottom = half.y + middle.y - reach.y,
		};
	}
}

void GameView::OnCreate()
{
	inst = this;
	fishRoot = NewNode("fishRoot", node);
	bulletRoot = NewNode("bulletRoot", node);
}

void GameView::OnDestroy()
{
	if(inst == Ref<GameView>(this))
		inst = nullptr;
}

void GameView::OnFrame()
{
	if(!Game::playing())
		return;

	node->localEuler.z = Position::IsTurned() ? 180 : 0;

	Freeze();
	MoveFish();
	for(auto &[key, bullet] : bullets)
		bullet->Step(Time::StepTime());
	bulletRoot->GetOrAdd<CanvasGroup>()->alpha = SeaDusk::IsCovered() ? 0 : 1;

	// All hits are found before the first is applied, since each removes things from the table.
	for(const Hit &hit : FindHits())
		BulletHit(hit);

	for(int i = 0; i < MAX_BIRTHS_PER_FRAME; ++i) {
		if(optional<FishWave> arrival = Game::fishManager.Fetch(Game::clock.FishTime()))
			AddFish(*arrival);
	}
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
		const PlayerInfo *shooter = Game::players.Get(seatId);
		if(optional<BulletInfo> shot = shooter ? Game::bulletManager.Seat(seatId).Fetch() : nullopt)
			AddBullet(*shooter, *shot);
	}
}

void GameView::Clear()
{
	if(!inst)
		return;
	for(const auto &[id, fish] : exchange(inst->fishes, {}))
		Destroy(fish->node);
	for(const auto &[key, bullet] : exchange(inst->bullets, {}))
		bullet->Die(BulletNode::WITHOUT_EFFECT);
	inst->leavingFish.clear();
	inst->greatCatches.clear();
	inst->smallCatches.clear();
	inst->isFrozen = false;
	inst->showLockMark = false;
	inst->showMatchMark.clear();
	inst->showTargetMark.clear();
}

void GameView::FishDie(int fishId, DieReason::Type reason, int seatId, Vec2 dir)
{
	Game::fishManager.DeleteByFishId(fishId);
	Ref<FishNode> fish = GetFish(fishId);
	if(!fish)
		return;
	Raise(FishGone{.fishId = fishId, .fishResId = fish->fishResId(), .reason = reason});
	inst->fishes.erase(fishId);
	inst->FreeBulletsOf(fish);
	if(fish->Die(reason, seatId))
		inst->leavingFish.push_back(fish);
	else if(reason == DieReason::CATCH && !fish->view->isInShow()) {
		// The hit pushes small fish, but not onto their neighbours.
		constexpr float PUSH = 0.15f, PUSH_SECONDS = 0.25f, DRIFT_SECONDS = 0.6f;
		if(Config::IsSmallFish(fish->fishResId())) {
			// Who swims out behind the buttons stays there: drawn forward, it would lie on those who follow.
			const bool isInTheOpen = ClearPlace(*fish, fish->Pos()) == fish->Pos();
			if(isInTheOpen)
				fish->DriftTo(ClearPlace(*fish, fish->Pos() + Position::Design2View(dir).Unit() * PUSH), PUSH_SECONDS);
			inst->smallCatches.push_back(fish);
			return;
		}
		const Vec2 place = inst->CatchPlace(*fish, seatId);
		fish->DriftTo(place, DRIFT_SECONDS);
		inst->greatCatches.push_back({fish, place, fish->view->size, seatId});
	}
}

void GameView::SyncFish(const FishSync &msg)
{
	Text ids;
	for(const TableInfo::Group &group : msg.groups) {
		for(int id : group.died) {
			if(GetFish(id)) {
				ids += (ids.empty() ? "" : ",") + to_string(id);
				FishDie(id, DieReason::EXIT);
			}
		}
	}

	if(ids.empty())
		return;
	Log::Warning("Sync Rivu Diff:" + ids);
	BI::Report(SYNC_FISH_DIFF, {{"diff", ids}});
}

void GameView::BulletDie(int seatId, int bulletId)
{
	if(Ref<BulletNode> bullet = TakeBullet({seatId, bulletId}))
		bullet->Die(BulletNode::WITH_EFFECT);
}

void GameView::ClearBullets(int seatId)
{
	Game::bulletManager.Reset(seatId);
	if(!inst)
		return;
	for(const auto &[key, bullet] : inst->bullets) {
		if(key.seatId == seatId)
			bullet->Die(BulletNode::WITHOUT_EFFECT);
	}
	erase_if(inst->bullets, [&](const auto &entry) { return entry.first.seatId == seatId; });
}

vector<GameView::Hit> GameView::FindHits() const
{
	// Who hides behind a boss or a sum is no target: the shot would burst in empty water.
	vector<Target> targets;
	for(const auto &[id, fish] : fishes) {
		if(fish->isInScreen() && !fish->view->IsHidden())
			targets.push_back({fish->Pos(), fish->Radius(), fish.Get()});
	}

	vector<Hit> hits;
	for(const auto &[key, bullet] : bullets) {
		optional<int> fishId;
		if(!bullet->fishId())
			fishId = FishOnTheWay(*bullet, targets);
		else if(bullet->HasArrived())
			fishId = bullet->fishId();
		if(fishId)
			hits.push_back({.seatId = bullet->seatId(), .bulletId = bullet->bulletId(), .fishId = *fishId, .dir = bullet->Dir()});
	}
	return hits;
}

void GameView::AddBullet(const PlayerInfo &shooter, BulletInfo shot)
{
	// Without a target, a speed or a picture there is no shot, and nobody hears of one.
	Ref<Node> made = Aim(shooter, shot) && Config::GetWeaponSpeed(shot.weapon.weaponId) ? LoadBullet(shooter) : nullptr;
	if(!made)
		return Game::bulletManager.Seat(shot.seatId).RemoveFired(shot.bulletId);
	ReportShot(shooter, shot);

	Ref<BulletNode> bullet = made->GetOrAdd<BulletNode>();
	bullet->Init(shot, Position::UI2View(Position::ConvertPtUI(shot.ptUI)), GetFish(shot.fishId));
	if(auto oldBullet = bullets.extract(KeyOf(*bullet)))
		oldBullet.mapped()->Die(BulletNode::WITHOUT_EFFECT);
	bullets[KeyOf(*bullet)] = bullet;

	if(Game::IsOwnSeat(shot.seatId) && Game::isFirstBullet()) {
		Game::MarkFirstBullet();
		if(Wing::speedUp())
			WingTip::Show(WingTip::speedUp);
	}
}

void GameView::AddFish(const FishWave &arrival)
{
	const Path *path = Path::Get(arrival.pathId);
	if(fishes.contains(arrival.fishId) || !path || !path->SpotAt(Game::clock.FishTime() - arrival.enterTime))
		return;

	// A kind without a picture of its own looks like a common fish.
	const Text kind = to_string(arrival.fishResId);
	Ref<Node> made = Asset::LoadPrefab(fishRoot, "fish", Asset::FindTemplate("fish", kind) ? kind : to_string(FishKind::BLUEFIN));
	Ref<FishNode> fish = made ? made->Get<FishNode>() : nullptr;
	if(!fish)
		return;

	fish->Init(arrival);
	fishes[arrival.fishId] = fish;
	// Covers a show, too, that removes the fish without a report of the catch.
	fish->onGone = [id = arrival.fishId, fish] {
		if(!inst || GetFish(id) != fish)
			return;
		inst->FreeBulletsOf(fish);
		inst->fishes.erase(id);
	};

	if(showLockMark && !Config::IsSmallFish(arrival.fishResId))
		fish->SetMark(FishAnchor::LOCK);
	if(showMatchMark.contains(arrival.fishResId))
		fish->SetMark(FishAnchor::MATCH);
	if(IsTarget(arrival.fishResId))
		fish->SetMark(FishAnchor::TARGET);

	Raise(FishBorn{.fishId = arrival.fishId, .fishResId = arrival.fishResId, .isLastWave = arrival.isLastWave, .pathId = arrival.pathId});
}

void GameView::MoveFish()
{
	// Events follow after the loop, since their listeners may remove fish from the table.
	vector<int> ended, crossed;
	for(auto &[id, fish] : fishes) {
		if(!fish->Step())
			ended.push_back(id);
		else if(fish->UpdateInScreen())
			crossed.push_back(id);
	}

	for(int id : crossed) {
		if(Ref<FishNode> fish = GetFish(id)) {
			if(fish->isInScreen())
				Raise(FishEntered{.fishId = id, .fishResId = fish->fishResId()});
			else {
				FreeBulletsOf(fish);
				Raise(FishLeft{.fishId = id, .fishResId = fish->fishResId()});
			}
		}
	}

	for(int id : ended)
		FishDie(id, DieReason::EXIT);
	erase_if(leavingFish, [](Ref<FishNode> fish) { return !fish || !fish->Step(); });
	HideBehindGreatFish();
}

void GameView::HideBelow(Ref<Node> front, Vec2 sizeUI, const Text &hero)
{
	if(inst)
		inst->fronts.push_back({front, sizeUI, hero});
}

Vec2 GameView::ClearPlace(const FishNode &fish, Vec2 place)
{
	const Gaps gaps = GapsOf(fish, place);
	const Vec2 inward{max(COLUMN_GAP - gaps.left, 0.f) - max(COLUMN_GAP - gaps.right, 0.f),
		max(SEATS_GAP - gaps.bottom, 0.f) - max(SEATS_GAP - gaps.top, 0.f)};
	return place + Position::ConvertPtView(Position::UI2View(inward));
}

void GameView::HideBehindGreatFish()
{
	constexpr float BIG_SIZE = 1.5f, LARGE_SIZE = 0.9f;
	erase_if(greatCatches, [](const GreatCatch &caught) { return !caught.fish || !caught.fish->view || caught.fish->view->IsFading(); });
	erase_if(smallCatches, [](Ref<FishNode> fish) { return !fish || !fish->view || fish->view->IsFading(); });
	erase_if(fronts, [](const Front &front) { return !front.node; });
	auto isBelow = [](const FishNode &fish, const Front &front, Vec2 step = {}) {
		return front.node->IsLive() && IsBelow(fish, Position::GetNodePositionUI(*front.node), front.sizeUI, step);
	};
	vector<FishShape::Bounds> great;
	vector<FishNode *> others;
	for(const GreatCatch &caught : greatCatches) {
		great.push_back(caught.fish->WholeBounds());
		// The hero of a weapon does not stand on who was caught before.
		auto isBelowHero = [&](const Front &front) { return !front.hero.empty() && isBelow(*caught.fish, front); };
		if(ranges::any_of(fronts, isBelowHero))
			caught.fish->view->AlphaDisappare({.seconds = 0.2f});
	}
	const vector<Sign> signs = findSigns ? findSigns() : vector<Sign>();
	for(Ref<FishNode> fish : smallCatches) {
		auto isBelowPanel = [&](const Sign &sign) { return !sign.isPassing && IsBelow(*fish, sign.at, sign.size); };
		if(ranges::any_of(fronts, [&](const Front &front) { return isBelow(*fish, front); }) || ranges::any_of(signs, isBelowPanel))
			fish->view->AlphaDisappare({.seconds = 0.2f});
	}
	for(auto &[id, fish] : fishes) {
		if(!fish->isInScreen())
			continue;
		if(Config::IsBoss(fish->fishResId()) && fish->view->size >= BIG_SIZE)
			great.push_back(fish->WholeBounds());
		else
			others.push_back(fish.Get());
	}

	// Whales and sharks are too large to go, and special fish too precious. Of all others, the one in front stays.
	ranges::sort(others, {}, [](const FishNode *fish) {
		return pair(Config::IsSmallFish(fish->fishResId()), fish->node->localPos.z + fish->view->node->localPos.z);
	});
	vector<Body> seen;
	for(FishNode *fish : others) {
		// A summoned fish, which has come forward to greet the player, stays in sight.
		const bool isInFront = fish->view->node->localPos.z < 0;
		const Body body = BodyOf(*fish);
		// What hides is gone: half of a fish would look like a part of the one before it.
		auto isBehindHero = [&](bool isLater) {
			const Vec2 step = isLater ? body.step : Vec2{};
			auto covers = [&](const FishShape::Bounds &front) { return Touches(*fish, front, step); };
			auto lies = [&](const Front &front) {
				const bool isTwin = !front.hero.empty() && fish->view->sprite == front.hero;
				return (isTwin && front.node->IsLive()) || isBelow(*fish, front, step);
			};
			return ranges::any_of(great, covers) || ranges::any_of(fronts, lies);
		};
		auto isBehindOthers = [&](bool isLater) {
			// Sums soon go: below them hides only who would stay there for long.
			constexpr float FORESIGHT_BELOW_SUMS = 2;
			auto isBelowSign = [&](const Sign &sign) {
				const Vec2 step = isLater ? body.step * (sign.isPassing ? FORESIGHT_BELOW_SUMS : 1) : Vec2{};
				return (!sign.isPassing || Config::IsSmallFish(fish->fishResId())) && IsBelow(*fish, sign.at, sign.size, step);
			};
			auto isBehind = [&](const Body &front) { return IsBehind(body, front, isLater); };
			return ranges::any_of(signs, isBelowSign) || ranges::any_of(seen, isBehind);
		};
		// Nobody goes for a moment, or comes back for one.
		auto hidesFor = [&](auto isCovered) {
			const bool isCoveredNow = isCovered(false);
			return isCoveredNow == fish->view->IsHidden() ? isCoveredNow : isCovered(true);
		};
		// Players look for special fish.
		const bool isSpecial = TypeOf(*fish) == Config::Fish::SPECIAL;
		const bool hidesBehindHero = !isInFront && hidesFor(isBehindHero);
		const bool hides = hidesBehindHero || (!isInFront && !isSpecial && hidesFor(isBehindOthers));
		// Whoever was before it may burst or begin his show.
		fish->view->Hide(hides, hidesBehindHero ? 1.5f : 0.8f);
		if(!hides && fish->view->size >= LARGE_SIZE)
			seen.push_back(body);
	}
}

void GameView::Freeze()
{
	constexpr double MAX_FREEZE_SECONDS = 25;
	const optional<double> freezeStart = Game::clock.FreezeStart();
	if(isFrozen == freezeStart.has_value())
		return;
	isFrozen = freezeStart.has_value();
	if(freezeStart) {
		const double releaseTime = Game::clock.ToServer(*freezeStart + GameRules::FREEZE_SECONDS);
		EndTimeout::ExpectMessage(node, float(*freezeStart + MAX_FREEZE_SECONDS - Game::clock.Now()),
			{{"cmd", "freeze_release"}, {"result", {{"releaseTime", releaseTime}}}});
	}

	for(auto &[id, fish] : fishes) {
		if(isFrozen)
			fish->view->Freeze();
		else
			fish->view->Unfreeze();
	}
}

Ref<BulletNode> GameView::TakeBullet(BulletKey key)
{
	if(!Game::playing())
		return nullptr;
	Game::bulletManager.Seat(key.seatId).RemoveFired(key.bulletId);
	if(!inst)
		return nullptr;
	auto flying = inst->bullets.extract(key);
	return flying ? flying.mapped() : nullptr;
}

void GameView::BulletHit(const Hit &hit)
{
	Raise(hit);
	Ref<FishNode> fish = GetFish(hit.fishId);
	if(Ref<BulletNode> bullet = TakeBullet({hit.seatId, hit.bulletId}))
		bullet->Strike(fish);
	if(fish && Game::IsOwnSeat(hit.seatId))
		fish->view->OnBulletHit();
}

// Releases the bullets locked on the fish.
void GameView::FreeBulletsOf(Ref<FishNode> fish)
{
	for(auto &[key, bullet] : bullets) {
		if(bullet->target() == fish)
			bullet->MoveFreely();
	}
}

// The local player's shots are aimed at the moment of firing. False if the locked fish is gone.
bool GameView::Aim(const PlayerInfo &shooter, BulletInfo &shot)
{
	if(shot.isLocal && shot.fishId > 0)
		shot.fishId = shooter.lockFishId();
	if(shot.fishId > 0) {
		optional<Vec2> at = GetFishPosUI(shot.fishId);
		if(!at)
			return false;
		shot.ptUI = *at;
	}
	else if(Game::IsOwnSeat(shot.seatId))
		shot.ptUI = Game::play.lastFirePtUI().value_or(Position::GetCannonPositionUI(Position::GetRelativeSeat(shot.seatId)));

	if(Game::IsOwnSeat(shot.seatId))
		Game::play.AimAt(shot.ptUI);
	return true;
}

Ref<Node> GameView::LoadBullet(const PlayerInfo &shooter) const
{
	return Asset::LoadPrefab(bulletRoot, "ui_fire",
		shooter.CannonTemplate(&Config::Paotai::fire_bullet, &Config::Paotai::fury_bullet, "bullet_default"));
}

// Tells the server of shots from here, and everybody of all.
void GameView::ReportShot(const PlayerInfo &shooter, const BulletInfo &shot)
{
	if(shot.isLocal) {
		NetSender::FireVerify({
			.seatId = shot.seatId,
			.weaponId = shot.weapon.weaponId,
			.aim = Position::Value2PercentUI(shot.ptUI),
			.bulletId = shot.bulletId,
		});
	}

	const int64_t userId = shooter.userId;
	Raise(CannonTurned{.userId = userId, .aim = shot.ptUI});
	EventCenter::Trigger("fire_battery", {userId});
	Raise(PlayerFired{.userId = userId});
}

REFLECT(GameView, Component) {}
}
