/*
 * Holds independent components that adjust effects and models, some in every frame, some once at
 * the start or on call. They share no state; only the two screen adapters have a helper in common.
 */
#include "Presentation.h"

#include "Renderer.h"
#include "Screen.h"
#include "Skeleton.h"
#include "View.h"

using namespace std;

namespace Rivu {
void FishMask::OnStart() { render = node->Get<Renderer>(); }

void FishMask::OnLateFrame()
{
	if(!target1 || !target2 || !render || render->Materials().empty())
		return;
	auto place = [this](Ref<Node> target) {
		Vec3 at = target->WorldPos();
		// The x is divided by the node's own scale: 6 at a scale of 2 becomes 3. A scale of 0
		// leaves it undivided.
		return Vec4{node->localScale.x ? at.x / node->localScale.x : at.x, at.y, at.z, 0};
	};
	Obj<Material> material = render->Materials().front();
	material->SetVector("_Position", place(target1));
	material->SetVector("_Position2", place(target2));
}

float SwimAnimation::CurveAt(double rounds) const
{
	// Half is the curve's middle, which OnFrame turns into no sway at all.
	if(!swimCurve.Size())
		return 0.5f;
	// Only the fraction of the rounds counts. For the curve 0, 1, 0 and 1.125 rounds, `at` is
	// 0.25, and easing gives about 0.16 instead of 0.25.
	double at = (rounds - floor(rounds)) * (swimCurve.Size() - 1);
	int before = int(at);
	float part = float(at - before), from = swimCurve.At(before), to = swimCurve.At(min(before + 1, swimCurve.Size() - 1));
	return from + (to - from) * part * part * (3 - 2 * part);
}

void SwimAnimation::OnFrame()
{
	double now = Time::GameTime();
	auto sway = [&](float angle, float speed) { return (2 * CurveAt(now * speed) - 1) * angle; };
	// The turn around z is kept, while x and y are replaced.
	node->SetWorldEuler({sway(swimAngle.x, swimSpeed.x), sway(swimAngle.y, swimSpeed.y), node->WorldEuler().z});
}

void UIWing::Loop()
{
	for(Ref<Skeleton> wing : node->All<Skeleton>(true)) {
		wing->Set(0, "start", true);
		wing->Add(0, "standby", true);
	}
	if(Ref<Animator> show = node->First<Animator>(true))
		show->Play("Show2");
}

namespace {
	// Above 1 on screens that are wider than the design's.
	float Width()
	{
		Vec2 pixels = Screen::Pixels();
		return pixels.x / 1136 / (pixels.y / 640);
	}
}

void ParticleScreenAdapter::OnStart()
{
	float width = Width();
	// One axis grows and none shrinks: 1280 by 640 widens x by about 1.13, 1024 by 768 raises y by
	// about 1.33.
	width >= 1 ? node->localScale.x *= width : node->localScale.y /= width;
}

void PlaneScreenAdapter::OnStart()
{
	float width = Width();
	width >= 1 ? node->localScale.x *= width : node->localScale.z /= width;
}

REFLECT(FishMask, Component) { FIELDS(target1, target2); }
REFLECT(SwimAnimation, Component) { FIELDS(swimAngle, swimSpeed, swimCurve); }
REFLECT(UIWing, Component) { METHODS(Loop); }
REFLECT(ParticleScreenAdapter, Component) {}
REFLECT(PlaneScreenAdapter, Component) {}
}
