/*
 * Carries a window from its first frame to its removal. On creation it takes the back key, darkens
 * its mask and pops in from its anchor. Closing either leaves a fading picture while the real node
 * goes at once, or plays a clip and removes the window when that ends.
 */
#include "WindowBase.h"

#include "BackKey.h"
#include "UI.h"
#include "client/View.h"
#include "client/rendering/SortingNode.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Color MASK_COLOR{0, 0, 0, 240 / 255.f};
}

void WindowBase::OnCreate()
{
	BackKey::RegisterBackKey({this, &WindowBase::OnBack});
	if(Ref<Node> mask = node->Find("mask")) {
		if(Ref<Image> image = mask->Get<Image>())
			image->color = MASK_COLOR;
	}

	// An anchor that is already set wins over the search by name. Without either, nothing scales
	// and OnShown is not called from here.
	if(!anchor)
		anchor = node->Find("anchor");
	if(anchor)
		PopIn();

	if(!node->Get<SortingNode>())
		node->Add<SortingNode>()->needTouch = true;
	Audio::PlayEffect("window_show");
	OnOpened();
}

void WindowBase::OnDestroy()
{
	BackKey::DelBackKey({this, &WindowBase::OnBack});
	// Either handler may be registered, depending on whether DelBackKey has run, so both are
	// removed.
	BackKey::DelBackKey({this, &WindowBase::StayOpen});
	OnHide();
}

void WindowBase::CloseWindow()
{
	// The picture must be taken while the node is still live, hence before Destroy.
	FadeAway();
	Destroy(node);
	Audio::PlayEffect("window_hide");
}

void WindowBase::CloseWindowWithAni(Ref<Animator> animator, const Text &clipName)
{
	animator->Play(clipName);
	Audio::PlayEffect("window_hide");
	CallIn(&WindowBase::DelSelf, GetClipLength(animator, clipName));
}

void WindowBase::DelBackKey()
{
	BackKey::DelBackKey({this, &WindowBase::OnBack});
	BackKey::RegisterBackKey({this, &WindowBase::StayOpen});
}

void WindowBase::PopIn()
{
	// The two steps take 0.3 seconds together: from 0.2 up to 1.1, then back to 1.
	constexpr float GROW_SECONDS = 4 / 30.f, SETTLE_SECONDS = 5 / 30.f;
	constexpr float FIRST_SCALE = 0.2f, LARGEST_SCALE = 1.1f;
	anchor->localScale = {FIRST_SCALE, FIRST_SCALE, FIRST_SCALE};
	RunAction(anchor,
		Sequence({
			ScaleTo(GROW_SECONDS, LARGEST_SCALE)->Ease(EaseType::QuadOut),
			ScaleTo(SETTLE_SECONDS, 1)->Ease(EaseType::QuadIn),
			CallFunc(this, &WindowBase::OnShown),
		}));
}

// Fades a snapshot out. The window itself is destroyed at once.
void WindowBase::FadeAway()
{
	constexpr float FADE_SECONDS = 0.12f;
	constexpr float END_SCALE = 0.85f;
	if(!node->IsLive() || !UI::canvas())
		return;
	Ref<Node> picture = SnapshotOf(node, node->Parent());
	picture->SetParent(UI::canvas());
	// The picture outlives the window for 0.12 seconds and must not catch touches meant for what
	// lies below.
	picture->GetOrAdd<CanvasGroup>()->blocksTouches = false;
	RunAction(picture, Spawn({CanvasGroupAlphaFadeTo(FADE_SECONDS, 0), ScaleTo(FADE_SECONDS, END_SCALE)}));
	Destroy(picture, FADE_SECONDS);
}

float WindowBase::GetClipLength(Ref<Animator> animator, const Text &clipName) const { return animator->ClipLength(Texts::Trim(clipName)); }

REFLECT(WindowBase, Component)
{
	FIELDS(anchor);
	METHODS(CloseWindow);
}
}
