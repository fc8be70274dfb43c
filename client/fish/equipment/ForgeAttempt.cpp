// An attempt at the forge: from the server's answer to the new cannon, or to what the failure has cost.
#include "ForgeView.h"
#include "WeaponBase.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/messages/ProfileMessages.h"
#include "client/models/Bag.h"
#include "client/player/Me.h"
#include "client/store/SlotsStore.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// Cannons that are followed by the offer of a better one.
	constexpr int GIFT_MULTIPLE = 15000, LAST_GIFT_MULTIPLE = 50000;

	int CannonMultiple(int weaponId) { return Config::weapons.Get(weaponId, &Config::Weapon::multiple); }
}

// FORGED and FAILED start the animation, which shows the outcome at its end. The other reasons are
// refusals: they are told at once, without an animation.
void ForgeView::OnEvtWeaponForge(const Obj<MsgWeaponForge> &msg)
{
	const Text reason = msg->errorInfo();
	const Text info = reason.empty() ? Config::Str("string_duanzaoshibai") : reason;

	switch(msg->reason) {
		case MsgWeaponForge::FORGED:
			// Turns the option off after a success, so that the next attempt takes raw crystals
			// only if the player chooses them again.
			SetRawCrystal(false);
			PrepareNewCannon(msg->level);
			Run(&ForgeView::Play, Attempt{.weaponId = msg->level});
			break;

		case MsgWeaponForge::FAILED: Run(&ForgeView::Play, Attempt{.info = info}); break;

		case MsgWeaponForge::NO_DIAMONDS:
			InitData();
			NS_SLOTS::SlotsStore::AskForDiamonds();
			break;

		case MsgWeaponForge::NO_CRYSTALS:
			SetRawCrystal(false);
			MessageTip::ShowText("string_shuijingbuzu");
			OnForgeFail();
			break;

		default:
			MessageTip::ShowPlain(info);
			OnForgeFail();
			break;
	}

	EventCenter::Trigger("weapon_upgrade_gift_update");
}

void ForgeView::OnForgeSuccess()
{
	constexpr float ABILITIES_AFTER_SECONDS = 0.4f, GIFT_AFTER_SECONDS = 0.8f;
	Log::Info("OnForgeSuccess");
	// Takes the attempt out, which also lets OnFrame free the button. If a tap has skipped the
	// clip and this runs once more, no attempt is left and no second gift is scheduled.
	const optional<Attempt> shown = exchange(attempt, nullopt);
	ani->SetInt("aniType", IDLE);
	InitData();
	CallIn(&ForgeView::RefreshPrivilege, ABILITIES_AFTER_SECONDS);
	if(!shown || !shown->weaponId)
		return;
	// Compares for equality, not for a range: a cannon with a multiple of 20000 brings no offer.
	if(const int multiple = CannonMultiple(*shown->weaponId); multiple == GIFT_MULTIPLE || multiple == LAST_GIFT_MULTIPLE)
		CallIn(&ForgeView::ShowGift, GIFT_AFTER_SECONDS);
}

// Runs before the animation, so that the number is in place when the cannon appears and the
// privileges have time to arrive before OnForgeSuccess schedules their refresh.
void ForgeView::PrepareNewCannon(int weaponId)
{
	newMultiple->text = Numbers::Format(CannonMultiple(weaponId));
	privilege->SendRequest();
	if(CannonMultiple(weaponId) == LAST_GIFT_MULTIPLE)
		NetSender::RequestWeaponLevelUpGift();
}

// Setting the attempt first locks the button and holds back redraws of the page. The outcome
// appears after 0.1 + 0.43 + 1.47 = 2 seconds, and the glow goes half a second later.
Routine ForgeView::Play(Attempt decided)
{
	constexpr float REST_SECONDS = 0.1f, GATHERING_SECONDS = 0.43f, STRIKE_SECONDS = 1.47f, GLOW_SECONDS = 0.5f;
	attempt = decided;
	co_await Seconds(REST_SECONDS);

	// Collects five effects, one on the anvil and one at each crystal's place, to remove them
	// together once they have gathered.
	vector<Ref<Node>> gathering{Asset::LoadPrefab(bg, "ui_effect", "paotai_juli_eff_fly")};
	for(const Crystal &crystal : CRYSTALS)
		gathering.push_back(Asset::LoadPrefab(this->*crystal.source, "ui_effect", crystal.flight));
	co_await Seconds(GATHERING_SECONDS);

	for(Ref<Node> gathered : gathering)
		Destroy(gathered);
	Ref<Node> glow = Asset::LoadPrefab(bg, "ui_effect", "paotai_juli_eff_main");
	ShakeCannon();
	co_await Seconds(STRIKE_SECONDS);

	ShowOutcome();
	co_await Seconds(GLOW_SECONDS);
	Destroy(glow);
}

void ForgeView::ShakeCannon()
{
	constexpr float SHAKE_SECONDS = 0.04f, REST_SECONDS = 0.03f;
	constexpr int JOLT_COUNT = 9;
	if(!weapon)
		return;
	const float side = Random::Range(0, 2) ? 1 : -1;
	auto jolt = [](Vec2 offset) { return MoveBy(SHAKE_SECONDS, offset)->Ease(EaseType::BounceIn); };
	// One round does not end where it began: the x steps add up to -1 + 2 - 1 - 1 = -1 side and
	// the y steps to 1 - 2 = -1. Nine rounds thus drift by nine sides on both axes, and the final
	// move leads back to the position read before the shaking starts.
	Obj<GAction> shake = Sequence({jolt({-side, side}), jolt({2 * side, 0}), jolt({-side, -2 * side}), jolt({-side, 0})});
	// Four jolts of 0.04 seconds, nine times over, and 0.03 for the way back make 1.47 seconds, as
	// long as the STRIKE_SECONDS that Play waits. Change them together.
	RunAction(weapon->node,
		Sequence({GAction::Repeat(shake, JOLT_COUNT), MoveTo(REST_SECONDS, weapon->node->localPos)->Ease(EaseType::BackInOut)}));
}

void ForgeView::ShowOutcome()
{
	const bool hasSucceeded = attempt && attempt->weaponId;
	Log::Info(Text("OnForgeEffect:") + (hasSucceeded ? "true" : "false"));
	if(!hasSucceeded) {
		ShowFailure(attempt ? attempt->info : "");
		return OnForgeFail();
	}
	// A success keeps the attempt, so the button stays locked until OnForgeSuccess; a failure ends
	// it at once.
	ani->SetInt("aniType", SHOWS_CANNON);
	Audio::PlayEffect("weapon_upgrade");
}

void ForgeView::OnForgeFail()
{
	Log::Info("OnForgeFail");
	attempt.reset();
	InitData();
}

void ForgeView::ShowFailure(const Text &info)
{
	// A failure leaves the player's cannon as it was, so this is the step just tried, and its
	// costs are those of the attempt.
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId());
	if(!step)
		return MessageTip::ShowPlain(info);

	lostCrystals->text = "-" + to_string(step->redcrystal);
	lostDiamonds->text = "-" + Numbers::Format(step->diamond);
	left->text = info;

	// With 10 raw crystals needed and 7 in the bag, 3 are missing, and the text names the chance
	// and the 3. With 10 or more in the bag, the text set first stays.
	const int64_t missing = step->eldstone - Bag::Count(ItemId::CRYSTAL_RAW);
	const int chance = Config::weaponForges.Get(step->weapon_unlock, &Config::WeaponForge::rate);
	nextTime->text = Config::Str("string_forge_next_safe");
	if(missing > 0)
		nextTime->text = Texts::Format(Config::Str("string_forge_next"), {chance, missing});
	failed->SetActive(true);
}

void ForgeView::ShowGift() { WeaponLevelUpOffer::ShowIfNew(); }
}
