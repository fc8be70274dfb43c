#include "PlayerTips.h"

#include "TableHints.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/models/Bag.h"
#include "client/player/Me.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	bool HasSuperWeapon()
	{
		constexpr int SUPER_WEAPONS[] = {
			ItemId::LASER1, ItemId::LASER2, ItemId::LASER3, ItemId::LASER4, ItemId::LASER5, ItemId::NBOMB, ItemId::SUPER_NBOMB};
		return ranges::any_of(SUPER_WEAPONS, [](int id) { return Bag::Count(id) > 0; });
	}
}

void PlayerTips::OnStart()
{
	bg->SetActive(false);
	if(TableHints::IsNewcomer())
		shotsToFirstHint = SHOTS_BEFORE_FIRST_HINT;
	const bool isNew = TableHints::AreForPlayer();
	willTipsLock = isNew && Bag::Count(ItemId::LOCK) > 0;
	if(isNew && Bag::Count(ItemId::SUMMON) > 0)
		summonHint = SummonHint::TO_COME;
	willTipsSuperWeapon = isNew && !Game::IsArena() && HasSuperWeapon();
}

void PlayerTips::OnPlayerFire(const PlayerFired &shot)
{
	if(shot.userId != Me::userId())
		return;
	if(shotsToFirstHint && !--shotsToFirstHint)
		TableHints::Show("tips_big");
	HintAtButtons();
}

void PlayerTips::OnCannonUpgraded(const CannonUpgraded &upgrade)
{
	if(!Game::IsOwnSeat(upgrade.seatId))
		return;
	AnnounceBetterCannon(upgrade.weaponId);
	// A cannon that was bought with coupons brings no coins by itself.
	if(upgrade.coins < 1)
		return;

	// Upgrades in quick succession show one total.
	if(!bg->IsActive())
		upgradeCoins = 0;
	upgradeCoins += upgrade.coins;
	multiple->text = Numbers::Format(Config::weapons.Get(upgrade.weaponId, &Config::Weapon::multiple));
	reward->text = Numbers::Format(upgradeCoins);
	SlideThrough();
}

void PlayerTips::OnSummon(const FishSummoned &summon)
{
	if(Game::IsOwnSeat(summon.seatId))
		summonHint = SummonHint::NOT_NEEDED;
}

// Counts the player's shots, and shows the next hint at a button in time.
void PlayerTips::HintAtButtons()
{
	// A player who uses the lock needs no hint.
	if(Game::play.isSkillLock())
		willTipsLock = false;
	// No hints about other fish during a hunt for the Sea Beast, or while a target is locked.
	const bool hasHint = willTipsLock || summonHint == SummonHint::TO_COME || willTipsSuperWeapon;
	if(TableStage::IsHuntRunning() || Game::play.isSkillLock() || !hasHint)
		return;
	if(++fireCount < SHOTS_BETWEEN_HINTS)
		return;

	fireCount = 0;
	if(exchange(willTipsLock, false))
		return HintAtSkill("tips_lock", ItemId::LOCK);
	if(summonHint == SummonHint::TO_COME) {
		summonHint = SummonHint::SHOWN;
		return HintAtSkill("tips_summon", ItemId::SUMMON,
			[tips = Ref<PlayerTips>(this)] { return tips && tips->summonHint == SummonHint::SHOWN; });
	}
	willTipsSuperWeapon = false;
	// The super weapon may have been fired.
	if(HasSuperWeapon())
		TableHints::Show("tips_super");
}

void PlayerTips::HintAtSkill(const char *textKey, int itemId, function<bool()> isNeeded)
{
	TableHints::Show(textKey, std::move(isNeeded), [itemId](Ref<Node> box) {
		skillHint = box;
		hintedItemId = itemId;
	});
}

// Tells a player who goes on with a weaker cannon that the new one is ready.
void PlayerTips::AnnounceBetterCannon(int weaponId)
{
	constexpr float WITHIN_SECONDS = 60;
	auto isWaiting = [weaponId] {
		const PlayerInfo *me = Game::players.Me();
		return me && me->curWeapon().weaponId < weaponId && me->maxWeapon().weaponId == weaponId;
	};
	NoticeQueue::AddText(NoticeQueue::RESULT, WITHIN_SECONDS,
		Texts::Format(Config::Str("string_table_ready"), {Numbers::Format(Config::weapons.Get(weaponId, &Config::Weapon::multiple))}),
		isWaiting);
}

// The banner slides in, rests, and slides out at the other side.
void PlayerTips::SlideThrough()
{
	// The height of the arrow that points at the player's cannon: the banner slides in above it.
	constexpr float ARROW_HEIGHT = 36;
	constexpr float SLIDE_SECONDS = 0.3f, REST_SECONDS = 2;
	constexpr Vec2 LEFT{-200, 0}, RIGHT{200, 0};

	const Position::RelativeSeat relativeSeat = Position::GetOwnRelativeSeat();
	node->localPos = PlaceBesideFish(Position::GetSwingPositionUI(relativeSeat) + Position::Inward(relativeSeat) * ARROW_HEIGHT);
	StopAllActions(bg);
	bg->SetActive(true);
	NoticeQueue::BlockWhileShown(bg);
	bg->localPos = LEFT;
	RunAction(bg,
		Sequence({
			MoveTo(SLIDE_SECONDS, Vec2{}),
			DelayTime(REST_SECONDS),
			MoveTo(SLIDE_SECONDS, RIGHT),
			CallFunc(this, &PlayerTips::HideBanner),
		}));
}

// The card of a better cannon is as large as a boss: it keeps off great fish, and other panels off the card.
Vec2 PlayerTips::PlaceBesideFish(Vec2 wanted)
{
	constexpr Vec2 CARD_SIZE{470, 350}, TO_MIDDLE{0, 108};
	constexpr float SEARCH_STEP = 60;
	const float half = Position::SizeUI().x / 2 - CARD_SIZE.x / 2;
	// The button that the player holds is at the right.
	const float left = TableEdge::BOTH_COLUMNS_WIDTH - half, right = half - TableEdge::UPGRADE_SIZE.x;

	vector<Vec2> places;
	for(float x = left; x <= right; x += SEARCH_STEP)
		places.push_back(Vec2{x, wanted.y} + TO_MIDDLE);
	ranges::stable_sort(places, {}, [&](Vec2 at) { return abs(at.x - wanted.x); });
	vector<Vec2> free;
	ranges::copy_if(places, back_inserter(free), [&](Vec2 at) { return !FocusAreas::IsGreatFishAt(at, CARD_SIZE); });
	return WinPanelPlaces::Reserve(bg, CARD_SIZE, free.empty() ? places : free) - TO_MIDDLE;
}

void PlayerTips::HideBanner()
{
	WinPanelPlaces::Release(bg);
	bg->SetActive(false);
}

REFLECT(PlayerTips, Component)
{
	FIELDS(bg, multiple, reward);
	HEARS(PlayerFired, OnPlayerFire);
	HEARS(CannonUpgraded, OnCannonUpgraded);
	HEARS(FishSummoned, OnSummon);
}
}
