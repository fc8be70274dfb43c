/*
 * Runs the window of the shark hunt: its tabs, the page with the rewards and the torpedo buttons,
 * and the shark. HuntSharkMain::Fire sends the request, and a SharkHit event brings the result to
 * HuntSharkMainShark, which keeps it in hit for the whole volley. Strike copies the damage into
 * wound, so the shark suffers when it is struck and not when the message arrives. Finish empties
 * hit, shows the reward and unlocks the page. Swim clears the wound at the next update of the
 * state.
 */
#include "HuntShark.h"

#include "HuntSharkSender.h"
#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Language.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/GameNotify.h"
#include "client/rewards/GameReward.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/ViewRefresh.h"
#include "client/wallet/Wallet.h"
#include "engine/anim/Skeleton.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *UI_HUNT_SHARK = "ui_activity_hunt_shark";

	// A reward of the hunt, as the server announces it.
	struct Preview {
		// A sprite name or a URL.
		Text icon_cdn;
		Text tips_name, tips_detail, subscript;
		bool show_effects = false;
		void Read(const Json &in) { READ(in, icon_cdn, tips_name, tips_detail, subscript, show_effects); }
	};

	void ShowPreview(Ref<ActivityTipsPointer> pointer, const Preview &preview)
	{
		// These are compared with the server's Chinese subscripts, "up to 100 million" and
		// "forever", so they must match them exactly.
		constexpr const char *FORTUNE = "最高1亿";
		constexpr const char *FOREVER = "永久";
		const bool isFortune = preview.subscript == FORTUNE;

		pointer->title = Config::Str(preview.tips_name);
		// The texts mark a line break with "|".
		pointer->desc = Texts::Replace(Config::Str(preview.tips_detail), "|", "\n");
		pointer->node->Get<Image>()->sprite = isFortune
			? Asset::LoadSprite("atlas_activity_hunt_shark", "txt_1billion")
			: Asset::LoadSprite("atlas_icon", preview.icon_cdn);

		// Here the picture already shows the words, so the label stays empty to avoid saying them
		// twice.
		const bool isInPicture = isFortune || (preview.subscript == FOREVER && Language::IsEnglish());
		pointer->node->Child(0)->Get<Label>()->text = isInPicture ? "" : Config::Str(preview.subscript);
		// Init can run again on the same page, and the check by name keeps it from adding a second
		// effect.
		if(preview.show_effects && !pointer->node->Find("ui_icon_public_new"))
			Asset::LoadPrefab(pointer->node, "ui_effect", "ui_icon_public_new");
	}
}

void HuntShark::Init(const Json &info)
{
	// Kept because the page may not be loaded yet; OpenTab hands it over later. The period is
	// applied before InitPage, since the page reads the date from it.
	data = info;
	ActivityHuntShark::ApplyPeriod(info);
	InitPage();
}

void HuntShark::OnStart()
{
	ShowTorpedoes();
	NetSender::RequestSharkHunt();
	NetSender::RequestTorpedoGift();
	OpenTab(0);
}

void HuntShark::OnTorpedoes(const HuntSharkChargeInfo &info) { dot->SetActive(info.can_receive_nums > 0); }
void HuntShark::OnBtnGetTorpedo() { Popup::Show(UI_HUNT_SHARK, "get_torpedo"); }

void HuntShark::OpenTab(int index)
{
	static constexpr const char *TAB_NAMES[] = {"string_hunt_tab", "string_slots_ranking", "string_dpsranking"};
	constexpr int RANKING_TAB = 1;

	// Without this, a tap on the open tab would load its page again.
	if(current == index)
		return;
	current = index;
	// Stops at the shorter of the two, so neither a missing button nor a missing name is accessed.
	for(int i = 0; i < min(tabs.Size(), int(size(TAB_NAMES))); ++i)
		tabs.At(i)->SetData({.id = i, .name = Config::Str(TAB_NAMES[i]), .isSelected = i == index});

	Destroy(page);
	// The prefabs count from 1: index 0 loads "tab1".
	page = Asset::LoadPrefab(tab, UI_HUNT_SHARK, "tab" + to_string(index + 1));
	page->Add<ViewRefresh>();
	InitPage();
	if(index == RANKING_TAB)
		NetSender::ReportNotify("gan_nian_shou");
}

void HuntShark::InitPage()
{
	// Pages of other tabs have no HuntSharkMain and need no data.
	if(Ref<HuntSharkMain> main = page ? page->Get<HuntSharkMain>() : nullptr)
		main->Init(data);
}

void HuntSharkMain::Init(const Json &data)
{
	vector<Preview> show_rewards;
	if(data)
		READ(data, show_rewards);
	date->text = ActivityHuntShark::date();

	// Pointers without a reward are hidden: with 5 pointers and 3 rewards, the last two go.
	for(int i = 0; i < pointers.Size(); ++i) {
		const bool hasReward = i < ssize(show_rewards);
		pointers.At(i)->node->SetActive(hasReward);
		if(hasReward)
			ShowPreview(pointers.At(i), show_rewards[i]);
	}
	if(!show_rewards.empty() && show_rewards[0].icon_cdn.starts_with("http"))
		WebPictures::HttpImg(img, show_rewards[0].icon_cdn);
}

void HuntSharkMain::OnFrame()
{
	constexpr float BAR_SECONDS = 0.8f;
	// fullHp is 0 until the state has arrived, and the check avoids dividing by it. A full bar
	// takes 0.8 seconds to empty, so a hit from 1 to 0.5 slides for 0.4 seconds, and max stops it
	// at the true value.
	const float health = ActivityHuntShark::state().fullHp ? float(shark->Hp()) / float(ActivityHuntShark::state().fullHp) : 0;
	// The bar slides down with each hit; for a fresh shark it is full at once.
	slider->fillAmount = max(health, slider->fillAmount - Time::StepTime() / BAR_SECONDS);
	progress->text = Numbers::Format(shark->Hp()) + "/" + Numbers::Format(ActivityHuntShark::state().fullHp);
}

void HuntSharkMain::OnBtnMore() { Popup::Show(UI_HUNT_SHARK, "get_torpedo"); }

void HuntSharkMain::Fire(int count)
{
	// The count is marked only when the request has gone out, because PlayHit picks its clip by
	// it.
	if(ActivityHuntShark::state().torpedo < count)
		OnBtnMore();
	else if(request.Send([=] { NetSender::HuntShark(count); }))
		ActivityHuntShark::MarkFired(count);
}

// Greys the buttons for which the player has too few torpedoes. A tap then shows where to get more; the first one says so when none is
// left.
void HuntSharkMain::ShowShots()
{
	// With 4 torpedoes the button for 1 is normal and the one for 10 grey. With none, both are
	// hidden and btnMore takes their place.
	for(auto [button, shots] : {pair{btnAttack1, 1}, pair{btnAttack10, 10}}) {
		const bool isGrey = ActivityHuntShark::state().torpedo < shots;
		button->node->Get<Image>()->grey = isGrey;
		button->node->FindFirst<Label>(WITH_HIDDEN)->grey = isGrey;
		button->node->SetActive(ActivityHuntShark::state().torpedo > 0);
	}
	btnMore->node->SetActive(ActivityHuntShark::state().torpedo <= 0);
}

void HuntSharkMainShark::OnHit(const SharkHit &next)
{
	const Rewards &paid = next.rewards->value;
	// During a hit no second one can start, so this message is a repeat.
	if(hit) {
		// The rewards of a repeat are never shown, so what the wallet holds back for them is
		// released here.
		for(const MsgGiftItem &item : paid)
			Wallet::Release(item._evtId.HoldId());
		return;
	}

	// Set before the animation starts, because Strike does nothing without it. Until Finish
	// empties it, repeats are dropped and Swim waits.
	hit = next;
	HandTo(node, paid);
	txtDamage->text = "-" + Numbers::Format(next.damage);
	PlayHit();
}

// Needed because the hit has changed only wound, and ActivityHuntShark::state still has the old
// life points.
void HuntSharkMainShark::OnRewardSeen() { NetSender::RequestSharkHunt(); }

void HuntSharkMainShark::Swim()
{
	// The event also comes when the torpedo count changes, which must not heal the shark in the
	// middle of a volley.
	if(hit)
		return;
	// Taken out before IsWeak is asked, so that the old damage doesn't count against the new
	// state. The copy still tells whether a beaten shark has to come back.
	const Wound healed = exchange(wound, {});
	shark->sprite = "grey-shark";
	shark->Play(IsWeak() ? "2" : "1", Skeleton::LOOP);
	if(healed.isDeadly)
		ending->Play("back");
}

void HuntSharkMainShark::PlayHit()
{
	const bool isOne = ActivityHuntShark::hitCount() == 1;
	animator->Play(isOne ? "hunt_shark_1" : "hunt_shark_10");
	Audio::PlayEffect(isOne ? "torpedo_small" : "torpedo_big");
	// Finish triggers the matching unlock.
	EventCenter::Trigger("evt_activity_lock");
}

void HuntSharkMainShark::Strike()
{
	if(!hit)
		return;
	wound.damage = hit->damage;
	shark->sprite = "grey-shark-hurt";
	// Read after wound.damage is set: the hit is deadly if the state still has life points but
	// Hp() has none left. A state without life points, as before the first message, never counts
	// as a kill.
	wound.isDeadly = ActivityHuntShark::state().currHp && !Hp();
	if(wound.isDeadly)
		ending->Play("beaten");
}

void HuntSharkMainShark::Writhe()
{
	shark->Play(IsWeak() ? "2zhuan3" : "1zhuan3", Skeleton::ONCE);
	// Loops until Swim plays another clip.
	shark->PlayNext("3", Skeleton::LOOP);
}

// A beaten shark sinks before the reward comes.
void HuntSharkMainShark::OnVolleyOver()
{
	if(!wound.isDeadly)
		ShowReward();
}

void HuntSharkMainShark::ShowReward()
{
	animator->Play("init");
	Finish();
}

void HuntSharkMainShark::Finish()
{
	// Emptied before the reward is shown, so a second call shows nothing, and the next hit is
	// accepted. The unlock below comes even without a hit, so the page can't stay locked.
	if(const optional<SharkHit> shown = exchange(hit, nullopt))
		GameReward::ShowReward(shown->rewards->value, shown->relic ? optional(shown->relic->value) : nullopt);
	EventCenter::Trigger("evt_activity_unlock");
}

REFLECT(HuntShark, ActivityBase)
{
	FIELDS(torpedo, dot, tab, tabs);
	METHODS(OnBtnGetTorpedo);
	ON_EVENT("update_new_year_data", ShowTorpedoes);
	ON_EVENT("evt_hunt_torpedoes", OnTorpedoes);
	ON_EVENT("on_click_hunt", OpenTab);
}

REFLECT(HuntSharkMain, Component)
{
	FIELDS(img, slider, date, progress, btnAttack1, btnAttack10, btnMore, pointers, shark);
	METHODS(OnBtnHit1, OnBtnHit10, OnBtnMore);
	ON_EVENT("update_new_year_data", ShowShots);
	ON_EVENT("evt_activity_lock", OnLock);
	ON_EVENT("evt_activity_unlock", OnUnlock);
}

REFLECT(HuntSharkMainShark, Component)
{
	FIELDS(shark, animator, txtDamage, ending);
	METHODS(Strike, Writhe, OnVolleyOver, ShowReward);
	// ShowTorpedoes and ShowShots hear the same event, so the count, the buttons and the shark
	// follow one update.
	ON_EVENT("update_new_year_data", Swim);
	HEARS(SharkHit, OnHit);
	ON_EVENT("lottery_reward_ani_finish", OnRewardSeen);
}

REFLECT(HuntSharkBtn, ActivityButton) { METHODS(OnBtnHuntShark); }
}
