// The actions that change one property of their node.
#include "GAction.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Renderer.h"

using namespace std;

namespace Rivu {
namespace {
	// Moves relative to the current position: other code may move the node as well.
	class GActionMoveBy : public GActionInterval {
	public:
		GActionMoveBy(float duration, Vec3 delta) : GActionInterval(duration), deltaPosition(delta) {}
		// The copy gets the parameters, not the progress: the start position is read when the copy
		// itself starts.
		Obj<GAction> Copy() const override { return New<GActionMoveBy>(duration, deltaPosition); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			startPosition = previousPosition = node->localPos;
		}

		void Update(float t) override
		{
			if(Node *node = target.Get()) {
				// The difference between where the node is and where this action left it was made
				// by other code, so it is added to the start. In a move by 100, the node stands at
				// 50 at t = 0.5; if other code pushes it to 60, the start becomes 10, and an even
				// move goes on to 70 at t = 0.6. Two such moves can therefore run on one node and
				// add up.
				startPosition = startPosition + (node->localPos - previousPosition);
				node->localPos = previousPosition = startPosition + deltaPosition * ApplyEase(ease, t);
			}
		}

	protected:
		Vec3 deltaPosition, startPosition, previousPosition;
	};

	// Ends exactly at its target.
	class GActionMoveTo : public GActionMoveBy {
	public:
		// The distance isn't known yet, as it depends on where the node stands at the start.
		GActionMoveTo(float duration, Vec3 end) : GActionMoveBy(duration, {}), endPosition(end) {}
		Obj<GAction> Copy() const override { return New<GActionMoveTo>(duration, endPosition); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionMoveBy::StartWithTarget(node);
			// Needs the start position that the base class has just read.
			deltaPosition = endPosition - startPosition;
		}

		void Update(float t) override
		{
			GActionMoveBy::Update(t);
			// Sets the end itself, as the sum of start and distance may miss it by rounding, and
			// pushes by other code have shifted it. The last step must therefore come with a t of
			// exactly 1.
			if(t == 1 && target)
				target->localPos = previousPosition = endPosition;
		}

	private:
		Vec3 endPosition;
	};

	// Follows a cubic curve between fixed points. It doesn't read the node's position: a node that
	// isn't at the first point jumps there, and moves by other code are overwritten.
	class GActionBezierTo : public GActionInterval {
	public:
		GActionBezierTo(float duration, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3)
			: GActionInterval(duration), startPosition(p0), control1(p1), control2(p2), endPosition(p3)
		{}
		Obj<GAction> Copy() const override { return New<GActionBezierTo>(duration, startPosition, control1, control2, endPosition); }

		void Update(float t) override
		{
			if(Node *node = target.Get())
				node->localPos = Bezier(startPosition, control1, control2, endPosition, ApplyEase(ease, t));
		}

	private:
		static Vec3 Bezier(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t)
		{
			// Mixes neighbouring points until one is left: four points give a, b and c, these give
			// two, and those the result. For x values of 0, 0, 100, 100 and t = 0.5, the steps are
			// 0, 50, 100, then 25, 75, then 50.
			float u = 1 - t;
			Vec3 a = p0 * u + p1 * t, b = p1 * u + p2 * t, c = p2 * u + p3 * t;
			return (a * u + b * t) * u + (b * u + c * t) * t;
		}

		Vec3 startPosition, control1, control2, endPosition;
	};

	// Turns around the z axis. The angle is computed from the start, so turns by other code in the
	// meantime are lost, unlike with GActionMoveBy.
	class GActionRotateBy : public GActionInterval {
	public:
		GActionRotateBy(float duration, float delta) : GActionInterval(duration), deltaAngle(delta) {}
		Obj<GAction> Copy() const override { return New<GActionRotateBy>(duration, deltaAngle); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			startAngle = node->localEuler.z;
		}

		void Update(float t) override
		{
			// Sets the x and y angles to 0, whatever they were.
			if(Node *node = target.Get())
				node->localEuler = {0, 0, startAngle + deltaAngle * ApplyEase(ease, t)};
		}

	protected:
		float startAngle = 0, deltaAngle;
	};

	// Turns the shorter way to an angle. The end should lie between 0 and 360, as the difference
	// is corrected by one full turn at most.
	class GActionRotateTo : public GActionRotateBy {
	public:
		GActionRotateTo(float duration, float end) : GActionRotateBy(duration, 0), endAngle(end) {}
		Obj<GAction> Copy() const override { return New<GActionRotateTo>(duration, endAngle); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionRotateBy::StartWithTarget(node);
			// Brings the start into 0 to 360. fmod keeps the sign, so -390 becomes -30 and needs
			// another 360 to be 330.
			startAngle = fmod(startAngle, 360.f);
			if(startAngle < 0)
				startAngle += 360;
			// From 350 to 10 the difference is -340, which becomes 20: the node turns on to 370,
			// the same direction as 10. A difference of exactly 180 or -180 keeps its sign.
			deltaAngle = endAngle - startAngle;
			if(deltaAngle > 180)
				deltaAngle -= 360;
			if(deltaAngle < -180)
				deltaAngle += 360;
		}

	private:
		float endAngle;
	};

	class GActionScaleTo : public GActionInterval {
	public:
		GActionScaleTo(float duration, Vec3 end) : GActionInterval(duration), endScale(end) {}
		Obj<GAction> Copy() const override { return New<GActionScaleTo>(duration, endScale); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			startScale = node->localScale;
			// Stored once at the start, so Update replaces scale changes that other code makes
			// during the action.
			deltaScale = endScale - startScale;
		}

		void Update(float t) override
		{
			if(Node *node = target.Get())
				node->localScale = startScale + deltaScale * ApplyEase(ease, t);
		}

	protected:
		Vec3 endScale, startScale, deltaScale;
	};

	// Reuses the steps of GActionScaleTo with another distance; the end scale given to the base
	// class is a mere filler.
	class GActionScaleBy : public GActionScaleTo {
	public:
		GActionScaleBy(float duration, Vec3 factor) : GActionScaleTo(duration, {}), factor(factor) {}
		Obj<GAction> Copy() const override { return New<GActionScaleBy>(duration, factor); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionScaleTo::StartWithTarget(node);
			// Must follow the base class, which reads the start scale and sets a distance to the
			// filler. A scale of 2 and a factor of 1.5 give 3 - 2 = 1.
			deltaScale = Vec3{startScale.x * factor.x, startScale.y * factor.y, startScale.z * factor.z} - startScale;
		}

	private:
		Vec3 factor;
	};

	// On a node without a picture, only the time passes.
	class GActionFadeTo : public GActionInterval {
	public:
		// The opacity is an end value, not a change; the start is read from the node.
		GActionFadeTo(float duration, float alpha) : GActionInterval(duration), endOpacity(alpha) {}
		Obj<GAction> Copy() const override { return New<GActionFadeTo>(duration, endOpacity); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			// A node with several graphics fades its sprite.
			graphic = node->Get<SpriteRenderer>();
			if(!graphic)
				graphic = node->Get<Graphic>();
			startOpacity = graphic ? graphic->color.a : 0;
		}

		void Update(float t) override
		{
			// Changes the alpha alone, so the picture keeps its red, green and blue.
			if(Graphic *picture = graphic.Get())
				picture->color.a = OpacityAt(t);
		}

	protected:
		// Shared with the canvas group's fade, which replaces the start value but not the
		// calculation.
		float OpacityAt(float t) const { return startOpacity + (endOpacity - startOpacity) * ApplyEase(ease, t); }

		float startOpacity = 0, endOpacity;
		Ref<Graphic> graphic;
	};

	// Fades a canvas group if the node has one, and otherwise the node's own picture as
	// GActionFadeTo does.
	class GActionCanvasGroupAlphaFadeTo : public GActionFadeTo {
	public:
		using GActionFadeTo::GActionFadeTo;
		Obj<GAction> Copy() const override { return New<GActionCanvasGroupAlphaFadeTo>(duration, endOpacity); }

		void StartWithTarget(Ref<Node> node) override
		{
			// The base class goes first: it sets the start opacity from the picture, which the
			// group's alpha then replaces.
			GActionFadeTo::StartWithTarget(node);
			group = node->Get<CanvasGroup>();
			if(group)
				startOpacity = group->alpha;
		}

		void Update(float t) override
		{
			// With a group, the picture's own alpha stays untouched, or both fades would multiply
			// on the screen.
			if(group)
				group->alpha = OpacityAt(t);
			else
				GActionFadeTo::Update(t);
		}

	private:
		Ref<CanvasGroup> group;
	};

	// A tint always changes evenly, whatever easing was set.
	class GActionTintTo : public GActionInterval {
	public:
		GActionTintTo(float duration, Color end) : GActionInterval(duration), endColor(end) {}
		Obj<GAction> Copy() const override { return New<GActionTintTo>(duration, endColor); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			// Looks for a sprite renderer alone: on a node with another kind of graphic, only the
			// time passes.
			sprite = node->Get<SpriteRenderer>();
			if(sprite)
				startColor = sprite->color;
		}

		void Update(float t) override
		{
			// Writes the whole colour with its alpha, so a fade on the same sprite at the same
			// time is overwritten by whichever updates last.
			if(SpriteRenderer *picture = sprite.Get())
				picture->color = Color::Mix(startColor, endColor, t);
		}

	private:
		Color startColor, endColor;
		Ref<SpriteRenderer> sprite;
	};

	class GActionShow : public GActionInstant {
	public:
		Obj<GAction> Copy() const override { return New<GActionShow>(); }
		// An instant action has no use for the progress. The target is used without a check, so
		// the node must still exist.
		void Update(float) override { target->SetActive(true); }
	};

	class GActionHide : public GActionInstant {
	public:
		Obj<GAction> Copy() const override { return New<GActionHide>(); }
		void Update(float) override { target->SetActive(false); }
	};

	// Belongs at the end of a sequence, as later actions would have no node to work on.
	class GActionRemoveSelf : public GActionInstant {
	public:
		Obj<GAction> Copy() const override { return New<GActionRemoveSelf>(); }
		void Update(float) override { Destroy(target); }
	};

	class GActionFlipX : public GActionInstant {
	public:
		Obj<GAction> Copy() const override { return New<GActionFlipX>(); }

		void Update(float) override
		{
			// Reverses the current state, so a second run restores the picture. A node without a
			// sprite renderer stays as it is.
			if(Ref<SpriteRenderer> sprite = target->Get<SpriteRenderer>())
				sprite->flipX = !sprite->flipX;
		}
	};

	class GActionFlipY : public GActionInstant {
	public:
		Obj<GAction> Copy() const override { return New<GActionFlipY>(); }

		void Update(float) override
		{
			if(Ref<SpriteRenderer> sprite = target->Get<SpriteRenderer>())
				sprite->flipY = !sprite->flipY;
		}
	};
}

Obj<GAction> GAction::MoveBy(float duration, Vec2 deltaPosition) { return New<GActionMoveBy>(duration, deltaPosition); }
// Takes a Vec3, so the node's z is set as well and must be given even for a move in the plane.
Obj<GAction> GAction::MoveTo(float duration, Vec3 endPosition) { return New<GActionMoveTo>(duration, endPosition); }

// The first point is where the path begins, so callers usually pass the node's current position to
// avoid a jump.
Obj<GAction> GAction::BezierTo(float duration, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3)
{
	return New<GActionBezierTo>(duration, p0, p1, p2, p3);
}

Obj<GAction> GAction::RotateBy(float duration, float deltaAngle) { return New<GActionRotateBy>(duration, deltaAngle); }
Obj<GAction> GAction::RotateTo(float duration, float angle) { return New<GActionRotateTo>(duration, angle); }
Obj<GAction> GAction::ScaleTo(float duration, float sx, float sy, float sz) { return New<GActionScaleTo>(duration, Vec3{sx, sy, sz}); }
// The factors multiply the scale at the start of the action, not at its creation: 1 leaves an axis
// unchanged, and 0 flattens it.
Obj<GAction> GAction::ScaleBy(float duration, float sx, float sy, float sz) { return New<GActionScaleBy>(duration, Vec3{sx, sy, sz}); }
Obj<GAction> GAction::FadeTo(float duration, float alpha) { return New<GActionFadeTo>(duration, alpha); }

Obj<GAction> GAction::CanvasGroupAlphaFadeTo(float duration, float alpha) { return New<GActionCanvasGroupAlphaFadeTo>(duration, alpha); }

// The end colour has full alpha, whatever the sprite's alpha is at the start.
Obj<GAction> GAction::TintTo(float duration, float r, float g, float b) { return New<GActionTintTo>(duration, Color{r, g, b, 1}); }
Obj<GAction> GAction::Show() { return New<GActionShow>(); }
Obj<GAction> GAction::Hide() { return New<GActionHide>(); }
Obj<GAction> GAction::RemoveSelf() { return New<GActionRemoveSelf>(); }
Obj<GAction> GAction::FlipX() { return New<GActionFlipX>(); }
Obj<GAction> GAction::FlipY() { return New<GActionFlipY>(); }
}
