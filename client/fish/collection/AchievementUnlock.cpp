/*
 * Announces reached achievements on cards that appear in the notice queue. OnNews stores the news
 * and queues a notice; when its turn comes, Show takes up to two news from the front and gives
 * each a card, which runs its own timed sequence. What was shown is also kept in `told`, so that
 * OnMadeWay can queue again what was interrupted, while OnClaimed removes claimed achievements
 * from both lists.
 */
#include "AchievementUnlock.h"

#include "client/View.h"
#include "client/core/Raise.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
namespace {
	// How long one card takes of the time of its notice.
	constexpr float CARD_SECONDS = 3.5f;
}

void AchievementUnlockItem::ShowUnlockView(int cardIndex, const AchievementNews &news)
{
	constexpr float GROW_SECONDS = 0.15f, LEAST_SCALE = 0.7f;
	constexpr float READ_SECONDS = 3;
	constexpr float FADE_SECONDS = 0.1f;

	index = cardIndex;
	mainId = news.main_id;
	textPoint->text = to_string(news.achievement_point);
	icon->sprite = Asset::LoadSprite("atlas_icon", news.icon);
	desc->text = Config::Str(news.title);
	node->localScale = {LEAST_SCALE, LEAST_SCALE, 1};

	// A card is visible for 0.15 + 3 + 0.1 = 3.25 seconds. The second waits 3.5 seconds and so
	// appears 0.25 seconds after the first has gone.
	RunAction(node,
		Sequence({
			DelayTime(float(cardIndex) * CARD_SECONDS),
			GAction::Show(),
			ScaleTo(GROW_SECONDS, 1),
			DelayTime(READ_SECONDS),
			CanvasGroupAlphaFadeTo(FADE_SECONDS, 0),
			CallFunc(this, &AchievementUnlockItem::HideItem),
		}));
}

void AchievementUnlockItem::OnBtnClose()
{
	// Without this the sequence would reach HideItem as well and trigger the event a second time.
	StopAllActions(node);
	HideItem();
}

void AchievementUnlockItem::OnBtnLink() { Achievement::RequestGroup(mainId); }

void AchievementUnlockItem::HideItem()
{
	node->SetActive(false);
	EventCenter::Trigger("hide_achievement_unlock", {index});
}

void AchievementUnlock::OnNews(const AchievementNews &news)
{
	constexpr float MAX_WAIT_SECONDS = 120;
	pendingItems.push_back(news);
	// The notice may come up after this component is gone, so the reference is checked then.
	NoticeQueue::Add(NoticePlace::GOAL, NoticeQueue::NEWS, MAX_WAIT_SECONDS,
		[view = Ref<AchievementUnlock>(this)](Ref<Node> parent) { return view ? view->Show(parent) : nullptr; });
}

void AchievementUnlock::OnClaimed(const AchievementClaimed &claimed)
{
	const int64_t id = claimed.achievementId;
	auto isClaimed = [id](const AchievementNews &news) { return news.active_achievement_id == id; };
	erase_if(pendingItems, isClaimed);
	erase_if(told, isClaimed);
}

void AchievementUnlock::OnMadeWay()
{
	constexpr double READING_SECONDS = 1.5;
	// For news shown at second 100, the first counts as read from 101.5 and the second from 105.
	// If the cards give way at 103, only the second is queued again.
	double readTime = tellTime + READING_SECONDS;
	for(const AchievementNews &news : exchange(told, {})) {
		if(Time::GameTime() < readTime)
			OnNews(news);
		readTime += CARD_SECONDS;
	}
}

Ref<Node> AchievementUnlock::Show(Ref<Node> parent)
{
	// Each news queues its own notice, but one notice can take two news, so a later one may find
	// nothing left.
	if(pendingItems.empty())
		return nullptr;

	Ref<Node> cards = NewNode("cards", parent);
	// Two pending news share one notice, since another notice may take its place.
	const int count = min(int(pendingItems.size()), 2);
	// Copied before the loop below removes the news from the queue.
	told.assign(pendingItems.begin(), pendingItems.begin() + count);
	tellTime = Time::GameTime();
	Destroy(cards, float(count) * CARD_SECONDS);
	Audio::PlayEffect(count > 1 ? "get_achievement_multi" : "get_achievement_single");

	for(int i = 0; i < count; ++i) {
		Ref<Node> card = Instantiate((i ? unlock2 : unlock1)->node, cards);
		card->Get<AchievementUnlockItem>()->ShowUnlockView(i, pendingItems.front());
		pendingItems.pop_front();
	}
	return cards;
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
	HEARS(AchievementClaimed, OnClaimed);
	ON_EVENT("goal_made_way", OnMadeWay);
}
}
