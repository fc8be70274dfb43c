/*
 * Fills the achievements window from the group on display and claims its rewards. ShowMainView
 * rebuilds the tabs, the progress and the rows from that shared group each time an answer arrives.
 * A claim leaves through OnBtnReward or OnBtnAll and comes back as OnReward or OnRefused; both
 * lead to ClaimNext, which asks for the next entry of `toClaim` or, when none is left, lets go of
 * `gatheredRewards`. The start positions of the flights are noted at the press, before the answer
 * is there.
 */
#include "AchievementMain.h"

#include "CollectionSender.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/models/GameNotify.h"
#include "client/rewards/GameReward.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/Wallet.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	using enum AchievementInfo::AchieveSub::AchieveDetail::State;

	// The achievements whose rewards can be claimed.
	AchievementInfo::Rows Reached(const AchievementInfo::Rows &rows)
	{
		AchievementInfo::Rows reached;
		for(const auto &row : rows) {
			if(row->state == READY)
				reached.Add(row);
		}
		return reached;
	}
}

void AchievementDetail::SetData(AchievementInfo::Row row)
{
	// OnClickDetail passes the row that is already held, so its toggle survives. A different row
	// starts folded, with the short description.
	if(data != row)
		isSelected = false;
	data = row;

	textAchieveName->text = Config::Str(row->title);
	textAchieveDetail->text = Config::Str(isSelected ? row->longDesc : row->desc);
	if(isSelected && !row->completions_date.empty())
		textAchieveDetail->text += " " + row->completions_date;

	textAchieveProcess->text = Numbers::Format(row->process) + "/" + Numbers::Format(row->total);
	// A total of 0 gives an empty bar instead of a division by zero. The conversion matters too:
	// 30 of 120 fills 0.25, where whole numbers would give 0.
	processImg->fillAmount = row->total > 0 ? float(row->process) / float(row->total) : 0;
	achievePoint->text = to_string(row->achievement_point);
	textReward->text = Readable::FormatNumber(row->count);
	rewardImg->sprite = Asset::LoadSprite("atlas_icon", row->icon);

	btn->SetActive(row->state == READY);
	unfinished->SetActive(row->state == CLOSED);
	receivedImg->SetActive(row->state == CLAIMED);
	tips->DescribeItem(row->itemId);
}

void AchievementDetail::OnClickDetail()
{
	isSelected = !isSelected;
	SetData(data);
}

void AchievementDetail::OnBtnReward()
{
	// MarkClaimed changes the state in the shared row, so a tap after the payment sends nothing,
	// even if the list has not been filled anew yet.
	if(data->state != READY)
		return;

	NetSender::SendGetAchievementReward(data->achievement_id, Achievement::group().main_id);
	// Positions are taken at the press, because the flights start only with the answer, when the
	// list may have scrolled.
	Raise(RewardPressed{
		.rewardPos = rewardImg->node->WorldPos(),
		.pointsPos = achievePoint->node->WorldPos(),
		.icon = data->icon,
		.count = data->count,
		.row = node->SiblingIndex(),
	});
}

// A tap on the open group folds or unfolds it; a tap on another group requests that one.
void AchievementMain::OnGroupTap(int id)
{
	const bool isSame = id == Achievement::group().main_id;
	Achievement::SelectPart(Achievement::WHOLE_GROUP);
	// Tapping the open group turns the flag from false to true and back. Another group always
	// starts unfolded, whatever the flag was.
	arePartsHidden = isSame && !arePartsHidden;
	if(isSame)
		ShowMainView();
	else
		Achievement::SelectGroup(id);
}

// A tap on the open subgroup shows the whole group again.
void AchievementMain::OnPartTap(int id, bool isOpening)
{
	Achievement::SelectPart(isOpening ? id : Achievement::WHOLE_GROUP);
	ShowMainView();
}

void AchievementMain::OnClickReward(const RewardPressed &pressed)
{
	// Kept until OnReward starts the flights from these places.
	rewardPos = pressed.rewardPos;
	particleStartPos = pressed.pointsPos;
	rewardIcon->sprite = Asset::LoadSprite("atlas_icon", pressed.icon);
	rewardCount->text = "+" + Numbers::Format(pressed.count);
	// The player goes on by hand.
	toClaim.clear();
}

// A single reward flies to the wallet, the points to the bar. Larger rewards, and the total of several, open the reward window.
void AchievementMain::OnReward(const AchievementClaimed &claimed)
{
	constexpr float NEXT_REQUEST_SECONDS = 0.1f;
	const Rewards &rewards = claimed.rewards->value;

	Audio::PlayEffect("achievement_reward");
	// Erased by the id in the answer, not by position. A claim made from a single row has no
	// entry, and erasing it changes nothing.
	toClaim.erase(claimed.achievementId);

	// The last reward of a batch still finds `gatheredRewards` set, since ClaimNext lets go of it
	// only after the delay below.
	if(gatheredRewards)
		GameReward::ShowAfter(gatheredRewards, rewards);
	else if(rewards.Size() > 1)
		GameReward::ShowReward(rewards);
	else
		FlyReward(rewards);

	FlyPoints();
	CallOnceIn(&AchievementMain::ClaimNext, NEXT_REQUEST_SECONDS);
	// The window takes the successor of the claimed achievement and the new progress from this
	// answer, not from `claimed.next`. It must follow FlyPoints, whose active effect keeps the bar
	// from jumping ahead.
	Achievement::Refresh();
}

// The other achievements are claimed all the same.
void AchievementMain::OnRefused()
{
	// The event names no achievement. The first entry is the one ClaimNext asked for, as the map
	// is ordered by id; left in place, it would be requested again and again.
	if(!toClaim.empty())
		toClaim.erase(toClaim.begin());
	ClaimNext();
}

void AchievementMain::OnBtnClose()
{
	Audio::PlayEffect("window_hide");
	EventCenter::Trigger("hide_achievement_main");
}

void AchievementMain::OnBtnRules() { Popup::Show("ui_achievement", "achievement_rules"); }

void AchievementMain::OnBtnAll()
{
	particleStartPos = btnAll->WorldPos();
	// Takes the listed rows only, so with a part selected the rest of the group is left alone. The
	// group's id is stored with each entry, because the player may switch groups while the claims
	// run.
	for(const AchievementInfo::Row &row : Reached(achieveDetails))
		toClaim.emplace(row->achievement_id, Achievement::group().main_id);
	if(!gatheredRewards)
		gatheredRewards = NewNode("gathered", node);
	ClaimNext();
}

// Runs on every answer: the first one, a change of group, and the update after a reward.
void AchievementMain::ShowMainView()
{
	// The member is emptied as its old content is destroyed, so that AddTab collects only new
	// tabs.
	for(Ref<Node> tab : exchange(tabs, {}))
		DestroyNow(tab);
	const AchievementInfo &group = Achievement::group();
	for(const Achievement::AchieveMain &main : group.achieveMains) {
		const bool isOpen = main.main_id == group.main_id && !arePartsHidden;
		AddTab(groupTab,
			{
				.id = main.main_id,
				.name = Config::Str(main.name),
				.isSelected = isOpen,
				.hasRedDot = GameNotify::has("achievement_system_" + to_string(main.main_id)),
			});
		if(!isOpen)
			continue;

		// The parts follow directly after their group: with group 2 of 3 open and parts 5 and 6,
		// the tabs are created in the order 1, 2, 5, 6, 3.
		for(const auto &sub : group.achieveSubs) {
			AddTab(partTab,
				{
					.id = sub.sub_id,
					.name = Config::Str(sub.name),
					.isSelected = sub.sub_id == group.sub_id,
					.hasRedDot = Reached(Achievement::RowsOf(sub.sub_id)).Size() > 0,
				});
		}
	}

	SetMainProgress();
	InitDetail();
}

void AchievementMain::SetMainProgress()
{
	const auto &legend = Achievement::group().legend;
	// Without a grand reward the bar, its text and the picture stay as they are.
	if(!legend)
		return;
	// Points on their way fill the bar when they land.
	if(!obEffect->IsActive())
		proObj->fillAmount = legend->total > 0 ? float(legend->process) / float(legend->total) : 0;
	achievePro->text = Texts::Format("{0}/{1}", {legend->process, legend->total});
	if(const Text picture = ItemPicture::Of(legend->itemId); !picture.empty())
		bigReward->sprite = picture;
	mainRewardTips->DescribeItem(legend->itemId);
}

void AchievementMain::FlyReward(const Rewards &rewards)
{
	constexpr float POP_SECONDS = 0.2f;
	constexpr float READ_SECONDS = 0.5f;
	constexpr float FALL_SECONDS = 1;
	constexpr float POP_SCALE = 1.5f;
	constexpr Vec3 WALLET_PLACE{0, -331, 0};

	for(const MsgGiftItem &reward : rewards) {
		Wallet::Release(reward._evtId.HoldId());
		// Replaces the count from the press with the one paid. OnReward passes at most one reward
		// here, so no entry hides another.
		rewardCount->text = "+" + Numbers::Format(reward._count);
	}

	// An earlier flight ends at the wallet with scale 0, so place and scale are reset. One that is
	// still running is stopped, or both would move the node.
	achievementReward->SetWorldPos(rewardPos);
	achievementReward->localScale = {1, 1, 1};
	achievementReward->SetActive(true);
	Tween::Kill(achievementReward);
	// Pop, pause and fall follow each other and take 0.2 + 0.5 + 1 = 1.7 seconds. The reward
	// shrinks to nothing during the fall, which is why no step hides it.
	TweenSequence()
		.Append(Tween::Scale(achievementReward, POP_SCALE, POP_SECONDS)->Ease(EaseType::SineIn))
		.Wait(READ_SECONDS)
		.Append(Tween::Move(achievementReward, WALLET_PLACE, FALL_SECONDS)->Ease(EaseType::SineOut))
		.Join(Tween::Scale(achievementReward, 0, FALL_SECONDS)->Ease(EaseType::Linear));
}

void AchievementMain::FlyPoints()
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	obEffect->SetWorldPos(particleStartPos);
	// Being active also tells SetMainProgress that points are on their way, until OnPointLanded
	// hides the effect.
	obEffect->SetActive(true);
	// The move runs in the parent's space, so the world position of the target is converted first.
	const Vec3 bar = obEffect->Parent()->ToLocal(particlePoint->node->WorldPos());
	Tween::Move(obEffect, bar, FLIGHT_SECONDS)->Ease(EaseType::SineOut)->OnDone({this, &AchievementMain::OnPointLanded});
}

void AchievementMain::OnPointLanded()
{
	constexpr float FILL_SECONDS = 0.6f;
	obEffect->SetActive(false);
	particlePoint->node->SetActive(true);
	particlePoint->Play();
	// Reads the group at the landing: if the refreshed one has arrived by then, the bar fills to
	// the new progress. If not, SetMainProgress sets it later.
	if(const auto &legend = Achievement::group().legend; legend && legend->total > 0)
		Tween::Fill(proObj->node, float(legend->process) / float(legend->total), FILL_SECONDS);
}

// "Collect all" asks for one reached achievement after the other, and one window shows the total.
void AchievementMain::ClaimNext()
{
	// Clearing the member as the node is destroyed makes the next single claim show its reward by
	// itself again.
	if(toClaim.empty())
		return Destroy(exchange(gatheredRewards, nullptr));
	// The entry stays in the map until OnReward or OnRefused removes it, so one request is under
	// way at a time.
	const auto &[id, group] = *toClaim.begin();
	NetSender::SendGetAchievementReward(id, group);
}

void AchievementMain::AddTab(Ref<SideTab> prefab, const SideTab::Content &content)
{
	Ref<Node> tab = Instantiate(prefab->node, prefab->node->Parent());
	tab->SetActive(true);
	tab->Get<SideTab>()->SetData(content);
	tabs.push_back(tab);
}

void AchievementMain::InitDetail()
{
	// Must be set before the list is filled, because ShowRow looks up its rows here by index.
	achieveDetails = Achievement::RowsOf(Achievement::group().sub_id);
	detailScrollView->Fill(achieveDetails.Size(), {this, &AchievementMain::ShowRow});
	// Offered from two claimable rows on; a single one has its own button.
	btnAll->SetActive(Reached(achieveDetails).Size() > 1);
	const Group group{Achievement::group().main_id, Achievement::group().sub_id};
	// The list scrolls back only when the group or part changes, for example from (2, 0) to (2,
	// 5). The update after a reward keeps the same pair, and the player keeps the place in the
	// list.
	if(listedGroup == group)
		return;
	listedGroup = group;
	Ref<ScrollView> view = detailScrollView->node->FindAbove<ScrollView>();
	view->Stop();
	view->SetPosition({0, 1});
}

void AchievementMain::ShowRow(int i, Ref<Node> row) { row->Get<AchievementDetail>()->SetData(achieveDetails.At(i)); }

REFLECT(AchievementDetail, Component)
{
	FIELDS(textAchieveName, textAchieveDetail, textAchieveProcess, achievePoint, textReward, rewardImg, processImg, btn, unfinished,
		receivedImg, tips);
	METHODS(OnClickDetail, OnBtnReward);
}

REFLECT(AchievementMain, WindowBase)
{
	FIELDS(groupTab, partTab, detailScrollView, proObj, bigReward, achievePro, mainRewardTips, achievementReward, rewardIcon, rewardCount,
		obEffect, particlePoint, btnAll);
	METHODS(OnBtnClose, OnBtnRules, OnBtnAll);
	ON_EVENT("show_achievement_main", ShowMainView);
	ON_EVENT("on_click_main_achievement_item", OnGroupTap);
	ON_EVENT("on_click_sub_achievement_item", OnPartTap);
	HEARS(RewardPressed, OnClickReward);
	HEARS(AchievementClaimed, OnReward);
	ON_EVENT("evt_achievement_refused", OnRefused);
}
}
