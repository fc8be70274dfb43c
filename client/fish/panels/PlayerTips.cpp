#include "PlayerTips.h"

#include "BossHint.h"
#include "PlayerGuide.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/WeaponEvents.h"
#include "client/models/Bag.h"
#include "client/player/Me.h"
#include "client/tables/FishTables.h"
#include "client/ui/NoticeQueue.h"
#include "client/ui/UI.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	// The level from which on a player knows all buttons.
	constexpr int LEVEL_WITHOUT_HINTS = 7;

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
	if(PlayerGuide::IsForBeginner())
		shotsToFirstHint = SHOTS_BEFORE_FIRST_HINT;
	willTipsLock = Me::level < LEVEL_WITHOUT_HINTS && Bag::Count(ItemId::LOCK) > 0;
	willTipsSummon = Me::level < LEVEL_WITHOUT_HINTS && Bag::Count(ItemId::SUMMON) > 0;
	willTipsSuperWeapon = Me::level < LEVEL_WITHOUT_HINTS && !Game::IsArena() && HasSuperWeapon();
}

void PlayerTips::OnPlayerFire(const PlayerFired &shot)
{
	if(shot.userId != Me::userId)
		return;
	if(shotsToFirstHint && !--shotsToFirstHint)
		ShowHint("tips_big");
	HintAtButtons();
}

void PlayerTips::OnWeaponUpgrade(const CannonUpgraded &upgrade)
{
	if(!Game::IsOwnSeat(upgrade.seatId))
		return;
	AnnounceBetterCannon(upgrade.weaponId);
	// A cannon that was bought with coupons brings no coins by itself.
	if(upgrade.coins < 1)
		return;

	// Upgrades in quick succession show one total.
	if(shown != COINS)
		upgradeCoins = 0;
	shown = COINS;
	upgradeCoins += upgrade.coins;
	tips->node->SetActive(false);
	unlock->SetActive(true);
	multiple->text = Numbers::Format(Config::weapons.Get(upgrade.weaponId, &Config::Weapon::multiple));
	reward->text = Numbers::Format(upgradeCoins);
	SlideThrough();
}

void PlayerTips::OnSpecialWeapon(const auto &weapon)
{
	if(!Game::IsOwnSeat(weapon.seatId))
		return;
	shown = WEAPON_HINT;
	unlock->SetActive(false);
	tips->node->SetActive(true);
	tips->text = Config::Str("tips_bomb");
	SlideThrough();
}

// Removes the hint to fire the weapon, which the player has followed.
void PlayerTips::OnStrike(const auto &weapon)
{
	if(Game::IsOwnSeat(weapon.seatId) && shown == WEAPON_HINT)
		HideBanner();
}

void PlayerTips::OnSummon(const FishSummoned &summon) { hasSummoned |= Game::IsOwnSeat(summon.seatId); }

void PlayerTips::OnFishInScreen(const FishEntered &entered)
{
	// The Sea Beast gets no hint: it is worn down, and falls to no single shot.
	if(entered.fishResId == FishKind::SEA_BEAST || !Config::IsBoss(entered.fishResId))
		return;
	bossId = entered.fishId;
	CallOnceIn(&PlayerTips::ExplainBoss, SECONDS_BETWEEN_LOOKS);
}

void PlayerTips::ExplainBoss()
{
	if(!BossHint::Find(bossId))
		return;
	if(!BossHint::IsInView(bossId))
		return CallOnceIn(&PlayerTips::ExplainBoss, SECONDS_BETWEEN_LOOKS);
	ShowHintOnce(
		"tips_boss", [id = bossId] { return BossHint::IsInView(id); }, [id = bossId](Ref<Node> box) { box->Add<BossHint>()->fishId = id; });
}

// Counts the player's shots, and shows the next hint at a button in time.
void PlayerTips::HintAtButtons()
{
	// A player who uses the lock needs no hint.
	if(Game::play.isSkillLock())
		willTipsLock = false;
	// No hints about other fish during a hunt for the Sea Beast.
	const bool hasHint = willTipsLock || willTipsSummon || willTipsSuperWeapon;
	if(TableStage::IsHuntRunning() || !hasHint)
		return;
	if(++fireCount < SHOTS_BETWEEN_HINTS)
		return;

	fireCount = 0;
	if(exchange(willTipsLock, false))
		return ShowHint("tips_lock");
	if(exchange(willTipsSummon, false) && !hasSummoned)
		return ShowHint("tips_summon", [tips = Ref<PlayerTips>(this)] { return tips && !tips->hasSummoned; });
	willTipsSuperWeapon = false;
	// The super weapon may have been fired.
	if(HasSuperWeapon())
		ShowHint("tips_super", nullptr, [](Ref<Node> box) { superWeaponHint = box; });
}

void PlayerTips::ShowHint(const char *textKey, function<bool()> isNeeded, function<void(Ref<Node>)> onShown)
{
	constexpr float WITHIN_SECONDS = 10;
	NoticeQueue::AddText(NoticeQueue::HINT, WITHIN_SECONDS, Config::Str(textKey), std::move(isNeeded), std::move(onShown));
}

void PlayerTips::ShowHintOnce(const char *textKey, function<bool()> isNeeded, function<void(Ref<Node>)> onShown)
{
	// The boss's banner comes first.
	constexpr float WITHIN_SECONDS = 30;
	if(Me::level >= LEVEL_WITHOUT_HINTS || Settings::GetInt(textKey))
		return;
	auto isStillNeeded = [=] {
		if(isNeeded && !isNeeded())
			return false;
		Settings::SetInt(textKey, 1);
		return true;
	};
	NoticeQueue::AddText(NoticeQueue::HINT, WITHIN_SECONDS, Config::Str(textKey), isStillNeeded, std::move(onShown));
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
	node->localPos = Position::GetSwingPositionUI(relativeSeat) + Position::Inward(relativeSeat) * ARROW_HEIGHT;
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

void PlayerTips::HideBanner()
{
	shown = HIDDEN;
	bg->SetActive(false);
}

REFLECT(PlayerTips, Component)
{
	FIELDS(bg, tips, unlock, multiple, reward);
	HEARS(PlayerFired, OnPlayerFire);
	HEARS(CannonUpgraded, OnWeaponUpgrade);
	HEARS(LaserReady, OnSpecialWeapon);
	HEARS(NbombReady, OnSpecialWeapon);
	HEARS(LaserFired, OnStrike);
	HEARS(NbombFired, OnStrike);
	HEARS(FishSummoned, OnSummon);
	HEARS(FishEntered, OnFishInScreen);
}
}
