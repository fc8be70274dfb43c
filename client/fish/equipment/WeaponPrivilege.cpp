/*
 * Shows the privileges of cannons either as an unfolded list or as one line that cycles through
 * texts, next to a timed promotion. OnStart sends a request, and the answer arrives as an event
 * that stores the message. The first answer fills the panel folded; later ones replace only the
 * data and the sale time until Refresh fills it again. Fill, the loop and the countdown all read
 * the stored message, so none of them may start before it is there.
 */
#include "WeaponPrivilege.h"

#include "ForgeSender.h"
#include "WeaponPromotion.h"
#include "client/View.h"
#include "client/core/CannonLevel.h"
#include "client/fish/table/Weapon.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/widgets/UIScrollView.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	const Color UNLOCKED_COLOR{0.988f, 0.855f, 0.239f, 1}, LOCKED_COLOR{0.624f, 0.741f, 0.945f, 1};
	constexpr float LINE_SECONDS = 3, FADE_SECONDS = 0.2f;
	// The first value stands for a second longer than the others.
	constexpr int COUNTDOWN_AFTER_SECONDS = 1;
}

void WeaponPrivilege::OnStart()
{
	btnMore->SetActive(Config::maxWeaponId() > CannonLevel::LAST);
	SendRequest();
}

void WeaponPrivilege::SendRequest() { NetSender::RequestCannonPrivileges(); }

void WeaponPrivilege::OnWeaponPrivilege(const Obj<MsgWeaponPrivilege> &news)
{
	const bool isFirst = !exchange(msg, news);
	// Widened before the addition, so that the largest int cannot overflow.
	saleTimeLeft = TimeLeft(int64_t(msg->countdown) + COUNTDOWN_AFTER_SECONDS);
	if(isFirst)
		Fill(false);
}

void WeaponPrivilege::Refresh()
{
	if(msg)
		Fill(!msg->privilegeUnlocked.empty());
}

void WeaponPrivilege::Fill(bool isUnfolded)
{
	// Both timers are started again below if needed. Left running, the loop would go on behind an
	// unfolded list.
	Cancel(&WeaponPrivilege::LoopStep);
	Cancel(&WeaponPrivilege::Tick);

	// The list finds the original of its rows when it is first seen, so it is open while it is filled.
	SetPanelVisible(true);
	content->Clear(false);

	// Counts on across both lists: with 2 unlocked and 3 locked privileges, the locked ones get
	// rows 2 to 4.
	int row = 0;
	for(const auto &[textKeys, isUnlocked] : {pair(msg->privilegeUnlocked, true), pair(msg->privilegelocked, false)}) {
		for(const Text &textKey : textKeys)
			AddRow(row++, textKey, isUnlocked);
	}

	SetPanelVisible(isUnfolded);
	SetLoopText();
	if(!isUnfolded)
		StartLoop();

	btnPromotion->SetActive(SecondsLeft() > 0);
	countdown->text = Readable::FormatCountdown(SecondsLeft());
	if(SecondsLeft() > 0)
		CallEvery(&WeaponPrivilege::Tick, 1);
}

void WeaponPrivilege::OnBtnMore()
{
	if(!msg)
		return;
	SetPanelVisible(!IsUnfolded());
	// Asks for the state after the toggle: an open list stops the loop, a folded one starts it
	// again at the current line.
	if(IsUnfolded())
		return Cancel(&WeaponPrivilege::LoopStep);
	SetLoopText();
	StartLoop();
}

void WeaponPrivilege::OnBtnPromotion()
{
	if(!msg)
		return;
	if(Ref<WeaponPromotion> window = Popup::Show<WeaponPromotion>("ui_lobby", "weapon_promotion"))
		window->SetData(*msg, TimeLeft(SecondsLeft()));
}

void WeaponPrivilege::AddRow(int row, const Text &textKey, bool isUnlocked)
{
	Ref<Node> line = content->Copy(row);
	if(!line)
		return;
	line->FindFirst<Image>()->sprite = Asset::LoadSprite("atlas_gun", isUnlocked ? "gun_icon_select" : "gun_icon_locked");
	Ref<LabelBase> text = line->FindFirst<LabelBase>();
	text->text = Config::Str(textKey);
	text->color = isUnlocked ? UNLOCKED_COLOR : LOCKED_COLOR;
}

void WeaponPrivilege::SetPanelVisible(bool isOpen)
{
	scrollView->SetActive(isOpen);
	loopText->node->SetActive(!isOpen);
	arrow->localScale = {1, isOpen ? 1.f : -1.f, 1};
}

void WeaponPrivilege::SetLoopText()
{
	const vector<Text> &loop = msg->privilegeLoop;
	if(loop.empty()) {
		// Without loop texts one ability stands still: the first unlocked one, else the first
		// locked one, else an empty line.
		const vector<Text> &abilities = msg->privilegeUnlocked.empty() ? msg->privilegelocked : msg->privilegeUnlocked;
		loopText->text = abilities.empty() ? "" : Config::Str(abilities[0]);
		loopText->color = LOCKED_COLOR;
		return;
	}
	// The index may stem from a longer list: 4 becomes 1 when the new list has two lines.
	loopIndex = min(loopIndex, int(loop.size()) - 1);
	loopText->text = Config::Str(loop[loopIndex]);
	loopText->color = UNLOCKED_COLOR;
}

void WeaponPrivilege::StartLoop()
{
	// A single line has nothing to alternate with, so it never fades.
	if(msg->privilegeLoop.size() > 1)
		CallIn(&WeaponPrivilege::LoopStep, LINE_SECONDS);
}

// One line fades, and the next comes in its place.
void WeaponPrivilege::LoopStep()
{
	Tween::Alpha(loopText->node, 0, FADE_SECONDS)->OnDone({this, &WeaponPrivilege::NextText});
	// Schedules itself again, until Fill or OnBtnMore cancels it.
	CallIn(&WeaponPrivilege::LoopStep, LINE_SECONDS);
}

void WeaponPrivilege::NextText()
{
	// A new message may have emptied the list during the fade; max then avoids a division by zero.
	// Otherwise the last line wraps to the first.
	loopIndex = (loopIndex + 1) % max(int(msg->privilegeLoop.size()), 1);
	SetLoopText();
	Tween::Alpha(loopText->node, 1, FADE_SECONDS);
}

// The countdown caps the added second: from 10, both 11 and 10 seconds left give 10, and then 9
// follows. The upper bound must not fall below 0, as clamp requires.
int64_t WeaponPrivilege::SecondsLeft() const { return clamp<int64_t>(msg->countdown, 0, saleTimeLeft); }

void WeaponPrivilege::Tick()
{
	countdown->text = Readable::FormatCountdown(SecondsLeft());
	if(!SecondsLeft())
		EndPromotion();
}

void WeaponPrivilege::EndPromotion()
{
	Cancel(&WeaponPrivilege::Tick);
	// Otherwise the next Fill would bring the button back after a purchase while sale time
	// remains.
	saleTimeLeft = {};
	btnPromotion->SetActive(false);
}

REFLECT(WeaponPrivilege, Component)
{
	FIELDS(btnMore, arrow, scrollView, content, loopText, btnPromotion, countdown);
	METHODS(OnBtnMore, OnBtnPromotion);
	ON_EVENT("weapon_privilege", OnWeaponPrivilege);
	ON_EVENT("weapon_gift_buy", EndPromotion);
}
}
