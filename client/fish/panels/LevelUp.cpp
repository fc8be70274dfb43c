/*
 * Shows what new levels have brought in a panel at the player's seat, and lets it fly to balance
 * and cannon on collecting. LevelUpView loads the panel and passes further levels to the same one
 * until it is taken. Each Init books one level and adds it to the totals. Collect is reached by
 * the button, a timer, OnFrame or the unfolding weapons, and takes effect once.
 */
#include "LevelUp.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/tables/ItemPicture.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"
#include "client/wallet/Wallet.h"
#include "engine/anim/ClipPlayer.h"

using namespace std;

namespace Rivu {
void LevelUp::Init(const LevelReached &reached)
{
	Rewards paid;
	if(reached.diamonds > 0)
		paid.Add(BookForOwnShow(CurrencyId::DIAMONDS, reached.diamonds));
	for(int itemId : {ItemId::LOCK, ItemId::FREEZE}) {
		int count = 0;
		ReadMember(reached.items, to_string(itemId).c_str(), count);
		if(count > 0)
			paid.Add(BookForOwnShow(itemId, count));
	}
	// paid holds this level alone and goes to ShowAfter below, while rewards gathers all levels
	// for the counts and for collecting.
	for(const MsgGiftItem &item : paid)
		rewards.Add(item);

	textLevel->text = to_string(reached.level);
	ShowCount(count1, icon1, CurrencyId::DIAMONDS);
	ShowCount(count2, icon2, ItemId::LOCK);
	ShowCount(count3, icon3, ItemId::FREEZE);

	// If the player leaves before collecting, the next scene shows the reward.
	GameReward::ShowAfter(node, paid);
}

void LevelUp::OnStart()
{
	constexpr float FOLD_AFTER_SECONDS = 2, COLLECT_AFTER_SECONDS = 8;
	anim->Play("level_up_show");
	anim->Queue("level_up_loop");
	Audio::PlayEffect("level_up");
	CallIn(&LevelUp::Fold, FOLD_AFTER_SECONDS);
	// For a player who does not collect the reward.
	CallIn(&LevelUp::Collect, COLLECT_AFTER_SECONDS);
}

// Makes room for a win notice, a wheel, the Sea Beast, or a boss.
void LevelUp::OnFrame()
{
	if(NoticeQueue::IsShowRunning() || !TableStage::HasRoomForCard() || TableStage::IsHuntRunning() || FocusAreas::IsBossHere())
		Collect();
}

void LevelUp::ShowCount(Ref<LabelBase> label, Ref<Image> icon, int itemId)
{
	int64_t count = 0;
	// Each level has entries of its own: 1 lock from one and 2 from the next show as 3.
	for(const MsgGiftItem &item : rewards)
		count += item._id == itemId ? item._count : 0;
	label->text = Numbers::Format(count);
	// Hides the icon along with a count of zero.
	label->node->Parent()->SetActive(count > 0);
	icon->sprite = ItemPicture::Of(itemId);
}

void LevelUp::Collect()
{
	// The node lives on until its hiding clip is over, and OnFrame may call this again in each
	// frame until then.
	if(exchange(isTaken, true))
		return;

	Cancel(&LevelUp::Fold);
	Cancel(&LevelUp::Collect);
	anim->PlayOnly("level_up_hide");
	Destroy(node, anim->Length("level_up_hide"));
	EventCenter::Trigger("hide_level_up");
	HandTo(node, rewards);
	Wallet::ReleaseFrom(node);
	// Away from the table there is no seat for the icons to fly to.
	if(!Game::playing())
		return;

	constexpr Vec2 OVER_BALANCE{0, 100};
	const Position::RelativeSeat relativeSeat = Position::GetOwnRelativeSeat();
	const Vec2 cannon = Position::GetCannonPositionUI(relativeSeat);
	// Diamonds go to a point 100 above the purse, the two items to the cannon.
	FlyTo(Position::GetPropertyPositionUI(relativeSeat) + OVER_BALANCE, count1);
	FlyTo(cannon, count2);
	FlyTo(cannon, count3);
}

void LevelUp::FlyTo(Vec2 target, Ref<LabelBase> count)
{
	Ref<Node> group = count->node->Parent();
	// One icon would cover the number of another.
	count->node->SetActive(false);
	// Out of the row, which would hold it.
	group->SetParent(node);
	// The group is now a child of this node, so the target has to be in the node's coordinates.
	const Vec3 localTarget = node->ToLocal(UI::canvas()->ToWorld(target));
	RunAction(group, Spawn({MoveTo(recoveryTime, localTarget)->Ease(EaseType::QuadOut), ScaleTo(recoveryTime, 0.1f)}));
}

void LevelUpView::OnLevelUp(const LevelReached &reached)
{
	// A panel that is taken is only playing its end, and can take no further level.
	const bool isNew = !panel || panel->IsTaken();
	if(isNew)
		panel = Asset::LoadPrefab<LevelUp>(node, "ui_game", "level_up");
	if(!panel)
		return;
	panel->Init(reached);
	// A panel in use has been queued already when it was loaded.
	if(isNew)
		NoticeQueue::AddNode(NoticePlace::OWN_SEAT, NoticeQueue::LEVEL_UP, panel->node);
}

REFLECT(LevelUp, Component)
{
	FIELDS(anim, textLevel, count1, count2, count3, icon1, icon2, icon3, recoveryTime);
	METHODS(OnBtnGet);
	// Makes room for the weapons.
	ON_EVENT("evt_weapons_unfold", Collect);
}

REFLECT(LevelUpView, Component) { HEARS(LevelReached, OnLevelUp); }
}
