/*
 * Runs the shark hunt: its tabs, the attack, the rankings and the window for torpedoes. The views
 * send requests and redraw themselves from ActivityHuntShark when an event arrives. An attack goes
 * from Fire to the server and comes back as "run_beast_action" to OnHit, which plays the volley;
 * after a delay ShowReward shows what was won and asks for the state again. The buttons stay
 * disabled and the activity locked in the meantime.
 */
#include "HuntShark.h"

#include "ActivityUtils.h"
#include "Audio.h"
#include "Carried.h"
#include "GameReward.h"
#include "Me.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Numbers.h"
#include "Popup.h"
#include "SlotsStore.h"
#include "View.h"

using namespace std;

namespace Rivu {
using Hunt = ActivityHuntShark;

namespace {
	constexpr const char *BUNDLE = "ui_activity_hunt_shark";
}

void HuntShark::OnStart()
{
	// Shows the torpedoes known so far; the answer to the request below brings the new number.
	OnState({});
	Hunt::AskForState();
	// `current` starts at -1, so this first call gets past the check for an unchanged tab.
	Open(0);
}

void HuntShark::Open(int index)
{
	static constexpr const char *NAMES[] = {"狩猎大白鲨", "string_slots_ranking", "string_dpsranking"};
	// Stores the new index and compares the old one in a single step. A click on the open tab ends
	// here and keeps its page.
	if(index == exchange(current, index))
		return;
	for(int i = 0; i < tabs.Size(); ++i)
		tabs.At(i)->SetData(i, Config::Str(NAMES[i]), i == index, false);
	Destroy(page);
	// The prefabs count from 1: index 0 loads "tab1".
	page = Asset::LoadPrefab(tab, BUNDLE, "tab" + to_string(index + 1));
}

void HuntShark::OnBtnGetTorpedo() { Popup::Show(BUNDLE, "get_torpedo"); }

void HuntSharkMain::OnState(Args)
{
	// Without a known total the bar is empty, which also avoids a division by zero. 7500 of 10000
	// fills it to 0.75.
	slider->fillAmount = Hunt::fullHp ? float(Hunt::currHp) / float(Hunt::fullHp) : 0;
	progress->text = Numbers::Grouped(Hunt::currHp) + "/" + Numbers::Grouped(Hunt::fullHp);
}

void HuntSharkMain::Fire(int count)
{
	// With 4 torpedoes a volley of 10 is not sent; the window for getting more opens in its place.
	if(Hunt::torpedo < count) {
		Popup::Show(BUNDLE, "get_torpedo");
		return;
	}
	// OnHit needs this to choose between the small and the big volley.
	Hunt::hitCount = count;
	btnAttack1->interactable = btnAttack10->interactable = false;
	// A refused one must not block the buttons for good.
	CallIn(&HuntSharkMain::Free, 3);
	NetSender::HuntShark(count);
}

void HuntSharkMain::Free() { btnAttack1->interactable = btnAttack10->interactable = true; }

void HuntSharkMain::OnHit(Args args)
{
	// The answer is here, so the timer from Fire must not free the buttons in the middle of the
	// volley. ShowReward frees them.
	Cancel(&HuntSharkMain::Free);
	// The event carries the rewards, the damage and, if there is one, what a relic adds.
	won = Carried<Rewards>(args.At(0));
	bonus = args.At(2).IsNone() ? nullopt : optional(Carried<MsgArtifactAddition>(args.At(2)));
	HoldFor(node, won);
	txtDamage->text = "-" + Numbers::Grouped(args.At(1).As<int64_t>());
	bool isOne = Hunt::hitCount == 1;
	animator->Play(isOne ? "hunt_shark_1" : "hunt_shark_10");
	Audio::PlayEffect(isOne ? "torpedo_small" : "torpedo_big");
	// ShowReward lifts this lock, or OnDisable if the page goes away first.
	EventCenter::Trigger("evt_activity_lock");
	// A single reward appears after 2.2 seconds, any other number after 2.7.
	CallIn(&HuntSharkMain::ShowReward, won.Size() == 1 ? 2.2f : 2.7f);
}

void HuntSharkMain::ShowReward()
{
	animator->Play("init");
	GameReward::ShowReward(won, bonus);
	Free();
	EventCenter::Trigger("evt_activity_unlock");
	Hunt::AskForState();
}

void HuntSharkMain::OnDisable() { EventCenter::Trigger("evt_activity_unlock"); }

void HuntSharkRankHero::OnStart() { NetSender::SendFishMsg("game", "getCNYRank"); }

void HuntSharkRankHero::OnList(Args)
{
	rows->Fill(Hunt::Heroes(), {this, &HuntSharkRankHero::ShowRow});
	// The player's own row is built from Me and the own rank, so it does not depend on being in
	// the list.
	own->Show({.rank = Hunt::myRank, .name = Me::name, .headUrl = Me::headUrl, .vip = Me::vipLevel, .value = Hunt::myScore, .isMe = true});
}

void HuntSharkRankHero::ShowRow(int i, Ref<Node> row)
{
	const auto &hero = Hunt::heros.at(size_t(i));
	row->Get<RankRow>()->Show({.rank = hero.rank, .name = hero.detail.name, .headUrl = hero.detail.headUrl, .vip = hero.detail.vip, .value = hero.detail.rankValue, .isMe = hero.userId == Me::userId});
}

void HuntSharkRankHurt::OnStart() { NetSender::SendFishMsg("game", "getCNYSingleDamageRank"); }

void HuntSharkRankHurt::OnList(Args)
{
	constexpr int MOST = 6;
	maxHurt->text = Numbers::Grouped(Hunt::maxHurt);
	rank->text = Hunt::rank > 0 ? to_string(Hunt::rank) : "-";
	// `today` is visible while yesterday's list is open, and `before` while today's is.
	today->SetActive(isYesterday);
	before->SetActive(!isYesterday);
	// Ten entries fill six rows, four fill four.
	rows->Fill(min(int((isYesterday ? Hunt::yesterday : Hunt::hurtItems).size()), MOST), {this, &HuntSharkRankHurt::ShowRow});
	rows->Refresh();
}

void HuntSharkRankHurt::OnBtnYesterday()
{
	isYesterday = !isYesterday;
	// Both lists are already here, so a switch only redraws and sends nothing.
	OnList({});
}

void HuntSharkRankHurt::ShowRow(int i, Ref<Node> row)
{
	// Must choose the same list as OnList, which counted the rows: in the other one `at` could
	// throw for an index past its end.
	const Hunt::HurtItem &hit = (isYesterday ? Hunt::yesterday : Hunt::hurtItems).at(size_t(i));
	row->Get<RankRow>()->Show({.rank = hit.rank, .name = hit.userName, .headUrl = "", .value = hit.score});
	row->Find("prize/icon")->Get<Image>()->sprite = Asset::LoadSprite("atlas_icon", hit.itemIcon);
	row->Find("prize/count")->Get<Label>()->text = "x" + Numbers::Grouped(hit.itemCount);
}

void HuntSharkGetTorpedo::Ask(Args) { NetSender::SendFishMsg("game", "dbs_get_info_by_charge"); }

void HuntSharkGetTorpedo::OnInfo(Args args)
{
	const HuntSharkChargeInfo &info = Carried<HuntSharkChargeInfo>(args.At(0));
	isWaiting = info.can_receive_nums > 0;
	// What can be claimed now, out of that plus what was already received: 2 ready and 3 received
	// show "2/5".
	fishCoins->text = to_string(info.can_receive_nums) + "/" + to_string(info.received_nums + info.can_receive_nums);
	btnClaim->text = Config::Str(isWaiting ? "string_lingqu" : "string_charge");
}

void HuntSharkGetTorpedo::OnBtnGet()
{
	// The last OnInfo decides what the button does: claim, or open the store when nothing is
	// ready.
	if(isWaiting)
		NetSender::SendFishMsg("game", "dbs_get_reward_by_charge");
	else
		NS_SLOTS::SlotsStore::ShowWindow("conch", false);
}

void HuntSharkDropTorpedo::OnBtnOK()
{
	CloseWindow();
	ActivityUtils::PopActivity("狩猎大白鲨");
}

HANDLE("game_dbs_get_info_by_charge", const MsgHuntSharkChargeInfo &msg) { EventCenter::Trigger("evt_hunt_torpedoes", {Carry<HuntSharkChargeInfo>(msg)}); }
HANDLE("game_dbs_get_reward_by_charge", const MsgHuntSharkChargeReward &msg)
{
	// A refusal shows only this message, with no reward and no new requests.
	if(msg.code)
		return MessageBox::Tell("string_lingqushibai");
	GameReward::ShowReward(msg.rewards);
	// Both the hunt and the claimable torpedoes are asked for again after a claim.
	ActivityHuntShark::AskForState();
	NetSender::SendFishMsg("game", "dbs_get_info_by_charge");
}

REFLECT(HuntShark, ActivityBase)
{
	FIELDS(torpedo, tab, tabs);
	METHODS(OnBtnGetTorpedo);
	HEARS("update_new_year_data", OnState);
	HEARS("on_click_hunt", OnTab);
}
REFLECT(HuntSharkMain, Component)
{
	FIELDS(slider, progress, txtDamage, btnAttack1, btnAttack10, animator);
	METHODS(OnBtnHit1, OnBtnHit10);
	HEARS("update_new_year_data", OnState);
	HEARS("run_beast_action", OnHit);
}
REFLECT(HuntSharkRankHero, Component)
{
	FIELDS(rows, own);
	HEARS("update_ranking_data", OnList);
}
REFLECT(HuntSharkRankHurt, Component)
{
	FIELDS(rows, maxHurt, rank, today, before);
	METHODS(OnBtnYesterday);
	HEARS("activity_cnysingdamagerank", OnList);
}
REFLECT(HuntSharkGetTorpedo, WindowBase)
{
	FIELDS(fishCoins, btnClaim);
	METHODS(OnBtnGet);
	HEARS("evt_hunt_torpedoes", OnInfo);
	// A change of the VIP data asks for the numbers again, so an open window follows it.
	HEARS("evt_vip_info_change", Ask);
}
REFLECT(HuntSharkDropTorpedo, WindowBase) { METHODS(OnBtnOK); }
}
