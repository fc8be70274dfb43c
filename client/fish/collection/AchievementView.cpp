#include "AchievementView.h"

#include "client/View.h"
#include "client/core/Raise.h"
#include "client/core/WrappedValue.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	// How long one card takes of the time of its notice.
	constexpr float CARD_SECONDS = 3.5f;
}

void AchievementBtn::OnBtnAchievement()
{
	Achievement::Open();
	MessageTip::ShowWhenSlow("game_get_achievement_info");
}

void AchievementView::OnStart()
{
	if(Where::IsAtTable())
		Asset::LoadPrefab(node, "ui_achievement", "achievement_unlock_view");
}

void AchievementView::OnShow(Args)
{
	if(!view)
		view = Popup::Show("ui_achievement", "achievement_main");
}

void AchievementView::OnHide(Args) { Destroy(exchange(view, nullptr)); }

void AchievementView::OnOpened(Args)
{
	if(Where::IsAtTable())
		NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::RESULT, NoticeQueue::ALWAYS, "ui_achievement", "achievement_unlock");
}

void AchievementUnlockItem::ShowUnlockView(int cardIndex, const AchievementNews &news)
{
	constexpr float GROW_SECONDS = 0.3f;
	constexpr float READ_SECONDS = 3;
	constexpr float SHRINK_SECONDS = 0.1f;

	index = cardIndex;
	mainId = news.main_id;
	textPoint->text = to_string(news.achievement_point);
	icon->sprite = Asset::LoadSprite("atlas_icon", news.icon);
	desc->text = Config::Str(news.title);
	node->localScale = {0.5f, 0.5f, 1};

	RunAction(node,
		Sequence({
			DelayTime(float(cardIndex) * CARD_SECONDS),
			GAction::Show(),
			ScaleTo(GROW_SECONDS, 1),
			DelayTime(READ_SECONDS),
			ScaleTo(SHRINK_SECONDS, 0.2f),
			CallFunc(this, &AchievementUnlockItem::HideItem),
		}));
}

void AchievementUnlockItem::OnBtnClose()
{
	StopAllActions(node);
	HideItem();
}

void AchievementUnlockItem::OnBtnLink() { Achievement::RequestGroup(mainId); }

void AchievementUnlockItem::HideItem()
{
	node->SetActive(false);
	EventCenter::Trigger("hide_achievement_unlock", {index});
}

void AchievementUnlock::OnNews(Args args)
{
	constexpr float MAX_WAIT_SECONDS = 120;
	pendingItems.push_back(Unwrap<AchievementNews>(args.At(0)));
	NoticeQueue::Add(NoticePlace::GOAL, NoticeQueue::NEWS, MAX_WAIT_SECONDS,
		[view = Ref<AchievementUnlock>(this)](Ref<Node> parent) { return view ? view->Show(parent) : nullptr; });
}

void AchievementUnlock::OnCollected(const AchievementCollected &collected)
{
	const int64_t id = collected.achievementId;
	erase_if(pendingItems, [id](const AchievementNews &news) { return news.active_achievement_id == id; });
}

Ref<Node> AchievementUnlock::Show(Ref<Node> parent)
{
	if(pendingItems.empty())
		return nullptr;

	Ref<Node> cards = NewNode("cards", parent);
	// Two pending news share one notice, since another notice may take its place.
	const int count = min(int(pendingItems.size()), 2);
	Destroy(cards, float(count) * CARD_SECONDS);
	Audio::PlayEffect(count > 1 ? "get_achievement_multi" : "get_achievement_single");

	for(int i = 0; i < count; ++i) {
		Ref<Node> card = Instantiate((i ? unlock2 : unlock1)->node, cards);
		card->Get<AchievementUnlockItem>()->ShowUnlockView(i, pendingItems.front());
		pendingItems.pop_front();
	}
	return cards;
}

Routine AchievementStart::Play()
{
	constexpr float READ_SECONDS = 3, FLY_SECONDS = 0.5f;
	constexpr Vec2 BUTTON_FROM_CORNER{-40, 140};
	WinPanelPlaces::ReserveMiddle(node);
	co_await Seconds(READ_SECONDS);
	for(Ref<Node> part : {saoguang, bg, title})
		part->SetActive(false);

	// Flies to the place of a button near the lower right corner, which appears only afterwards.
	const Vec2 corner{Position::SizeUI().x / 2, -Position::SizeUI().y / 2};
	const Vec3 target = node->ToLocal(UI::canvas()->ToWorld(corner + BUTTON_FROM_CORNER));
	RunAction(go, Spawn({MoveTo(FLY_SECONDS, target)->Ease(EaseType::SineOut), ScaleTo(FLY_SECONDS, 0.5f)}));
	co_await Seconds(FLY_SECONDS);
	EventCenter::Trigger("show_achievement_btn");
	Destroy(node);
}

HANDLE("game_get_achievement_reward", const MsgAchievementReward &msg)
{
	constexpr int ALREADY_COLLECTED = 3;
	if(!msg.code) {
		Achievement::MarkCollected(msg.curAchievementId);
		return Raise(AchievementCollected{
			.rewards = New<WrappedValue<Rewards>>(BookRewards(msg.rewards)),
			.next = msg.achieveDetail,
			.achievementId = msg.curAchievementId,
			.points = msg.addAchievementPoint,
		});
	}
	EventCenter::Trigger("evt_achievement_refused");
	if(msg.code == ALREADY_COLLECTED)
		return;

	MessageTip::ShowText("string_fail_received");
	Achievement::Refresh();
}

REFLECT(AchievementBtn, Component) { METHODS(OnBtnAchievement); }

REFLECT(AchievementView, Component)
{
	ON_EVENT("show_achievement_main", OnShow);
	ON_EVENT("hide_achievement_main", OnHide);
	ON_EVENT("show_achievement_open", OnOpened);
	ON_EVENT("show_achievement_start", OnOpened);
}

REFLECT(AchievementUnlockItem, Component)
{
	FIELDS(textPoint, desc, icon);
	METHODS(OnBtnClose, OnBtnLink);
}

REFLECT(AchievementUnlock, Component)
{
	FIELDS(unlock1, unlock2);
	ON_EVENT("show_achievement_unlock", OnNews);
	HEARS(AchievementCollected, OnCollected);
}

REFLECT(AchievementStart, Component) { FIELDS(go, title, bg, saoguang); }
}
