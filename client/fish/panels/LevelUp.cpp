#include "LevelUp.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableMessages.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "client/wallet/HeldGains.h"
#include "engine/anim/ClipPlayer.h"

using namespace std;

namespace Rivu {
void LevelUp::Init(const LevelReached &reached)
{
	auto countOf = [&reached](int itemId) {
		int32_t count = 0;
		ReadMember(reached.items, to_string(itemId).c_str(), count);
		return count;
	};

	const int32_t locks = countOf(ItemId::LOCK);
	const int32_t freezes = countOf(ItemId::FREEZE);
	Rewards paid;
	for(auto [itemId, count] : {pair(int(CurrencyId::DIAMONDS), reached.diamonds), {ItemId::LOCK, locks}, {ItemId::FREEZE, freezes}}) {
		if(count > 0)
			paid.Add(BookForOwnShow(itemId, count));
	}
	for(const MsgGiftItem &item : paid)
		rewards.Add(item);

	textLevel->text = to_string(reached.level);
	ShowCount(count1, icon1, "icon_diamond", CurrencyId::DIAMONDS);
	ShowCount(count2, icon2, "icon_lock", ItemId::LOCK);
	ShowCount(count3, icon3, "icon_frozen", ItemId::FREEZE);

	// If the player leaves before collecting, the next scene shows the reward.
	GameReward::ShowAfter(node, paid);
}

void LevelUp::OnStart()
{
	constexpr float COLLECT_AFTER_SECONDS = 8;
	anim->Play("level_up_show");
	anim->Queue("level_up_loop");
	Audio::PlayEffect("level_up");
	// For a player who does not collect the reward.
	CallIn(&LevelUp::Collect, COLLECT_AFTER_SECONDS);
}

// Makes room for a win notice or the Sea Beast.
void LevelUp::OnFrame()
{
	if(NoticeQueue::IsShowRunning() || TableStage::IsHuntRunning())
		Collect();
}

void LevelUp::ShowCount(Ref<LabelBase> label, Ref<Image> icon, const Text &sprite, int itemId)
{
	int64_t count = 0;
	for(const MsgGiftItem &item : rewards)
		count += item._id == itemId ? item._count : 0;
	label->text = Numbers::Format(count);
	label->node->Parent()->SetActive(count > 0);
	icon->sprite = Asset::LoadSprite("atlas_icon", sprite);
}

void LevelUp::Collect()
{
	if(exchange(isTaken, true))
		return;

	Cancel(&LevelUp::Collect);
	anim->PlayOnly("level_up_hide");
	Destroy(node, anim->Length("level_up_hide"));
	EventCenter::Trigger("hide_level_up");
	HandTo(node, rewards);
	HeldGains::ReleaseFrom(node);
	if(!Game::playing)
		return;

	constexpr Vec2 OVER_BALANCE{0, 100};
	const Position::RelativeSeat relativeSeat = Position::GetOwnRelativeSeat();
	const Vec2 cannon = Position::GetCannonPositionUI(relativeSeat);
	FlyTo(Position::GetPropertyPositionUI(relativeSeat) + OVER_BALANCE, count1);
	FlyTo(cannon, count2);
	FlyTo(cannon, count3);
}

void LevelUp::FlyTo(Vec2 target, Ref<LabelBase> count)
{
	Ref<Node> group = count->node->Parent();
	const Vec3 localTarget = group->Parent()->ToLocal(UI::canvas()->ToWorld(target));
	RunAction(group, Spawn({MoveTo(recoveryTime, localTarget)->Ease(EaseType::QuadOut), ScaleTo(recoveryTime, 0.1f)}));
}

void LevelUpView::OnLevelUp(const LevelReached &reached)
{
	const bool isNew = !panel || panel->IsTaken();
	if(isNew)
		panel = Asset::LoadPrefab<LevelUp>(node, "ui_game", "level_up");
	if(!panel)
		return;
	panel->Init(reached);
	if(isNew)
		NoticeQueue::AddNode(NoticePlace::OWN_SEAT, NoticeQueue::LEVEL_UP, panel->node);
}

HANDLE("lvup", const MsgLevelUp &msg)
{
	if(msg.userId != Me::userId || (msg.gain.dmd < 1 && msg.gain.items.empty()))
		return;

	// The player has just left the table, and gets the reward outside.
	if(!Game::playing) {
		Rewards paid;
		if(msg.gain.dmd > 0)
			paid.Add(BookForOwnShow(CurrencyId::DIAMONDS, msg.gain.dmd));
		for(const auto &[id, count] : msg.gain.items)
			paid.Add(BookForOwnShow(id, count));
		return GameReward::ShowAfter(Where::IsInTableScene() ? Popup::Root() : nullptr, paid);
	}

	Json items = Json::Object();
	for(const auto &[id, count] : msg.gain.items)
		items.Set(to_string(id), count);
	Raise(LevelReached{
		.level = int32_t(msg.uLv),
		.coins = int32_t(msg.gain.chip),
		.diamonds = int32_t(msg.gain.dmd),
		.items = items,
	});
}

REFLECT(LevelUp, Component)
{
	FIELDS(anim, textLevel, count1, count2, count3, icon1, icon2, icon3, recoveryTime);
	METHODS(OnBtnGet);
	ON_EVENT("weapons_unfold", OnWeaponsUnfold);
}

REFLECT(LevelUpView, Component) { HEARS(LevelReached, OnLevelUp); }
}
