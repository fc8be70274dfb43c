/*
 * Connects the achievements window and its announcements to the events of the game. The button
 * merely sends a request; the window is created when the answer triggers its event, and OnHide
 * removes it. AchievementStart plays an introduction that shrinks towards the place of the button
 * and then triggers the event for it.
 */
#include "AchievementView.h"

#include "Achievement.h"
#include "client/View.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/table/Position.h"
#include "client/player/Where.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
void AchievementBtn::OnBtnAchievement()
{
	Achievement::Open();
	MessageTip::ShowWhenSlow("game_get_achievement_info");
}

void AchievementView::OnStart()
{
	// The view that shows cards for reached achievements is loaded at a table only.
	if(Where::IsAtTable())
		Asset::LoadPrefab(node, "ui_achievement", "achievement_unlock_view");
}

void AchievementView::OnShow()
{
	// The event comes with every list shown, also while the window is open. The window then
	// updates itself, and a second one must not be created.
	if(!view)
		view = Popup::Show("ui_achievement", "achievement_main");
}

void AchievementView::OnHide() { Destroy(exchange(view, nullptr)); }

void AchievementView::OnOpened()
{
	if(Where::IsAtTable())
		NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::RESULT, NoticeQueue::ALWAYS, "ui_achievement", "achievement_unlock");
}

Routine AchievementStart::Play()
{
	constexpr float READ_SECONDS = 3, FLY_SECONDS = 0.5f;
	constexpr Vec2 BUTTON_FROM_CORNER{-40, 140};
	ShowEntry::TakeMiddle(node);
	co_await Seconds(READ_SECONDS);
	for(Ref<Node> part : {saoguang, bg, title})
		part->SetActive(false);

	// Flies to the place of a button near the lower right corner, which appears only afterwards.
	const Vec2 corner{Position::SizeUI().x / 2, -Position::SizeUI().y / 2};
	// With a UI of 1000 by 600 the corner is (500, -300) and the target (460, -160), converted
	// from the canvas to this node's space.
	const Vec3 target = node->ToLocal(UI::canvas()->ToWorld(corner + BUTTON_FROM_CORNER));
	RunAction(go, Spawn({MoveTo(FLY_SECONDS, target)->Ease(EaseType::SineOut), ScaleTo(FLY_SECONDS, 0.5f)}));
	co_await Seconds(FLY_SECONDS);
	// Triggered after the flight, so the button appears where the picture has just arrived.
	EventCenter::Trigger("show_achievement_btn");
	Destroy(node);
}

REFLECT(AchievementBtn, Component) { METHODS(OnBtnAchievement); }

REFLECT(AchievementView, Component)
{
	ON_EVENT("show_achievement_main", OnShow);
	ON_EVENT("hide_achievement_main", OnHide);
	ON_EVENT("show_achievement_open", OnOpened);
	ON_EVENT("show_achievement_start", OnOpened);
}

REFLECT(AchievementStart, Component) { FIELDS(go, title, bg, saoguang); }
}
