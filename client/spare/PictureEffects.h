// Small effects that templates put on pictures and models.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Touch.h"

namespace Rivu {
// A band of light that runs over a picture again and again.
class ImageGlow : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	Text glowImage;
	Color color;
	float glowTime = 1, intervalTime = 1;

private:
	void RepeatGlow() { timer = 0; }

	// Seconds since the last run of the light began.
	float timer = 0;
	Obj<Material> material;
};

// Turns its node by a fixed angle in every frame.
class EffectRotate : public Component {
public:
	void OnFrame() override;
	void Pause() { isPause = true; }
	void Resume() { isPause = false; }

	Vec3 rotate;
	bool isPause = false;
};

// Turns its node to any angle, so that no two hits look the same.
class BulletRandomRotate : public Component {
public:
	void OnStart() override;
};

// Resets the number that has started a clip.
class AnimatorSetStateZero : public StateBehaviour {
public:
	void OnLeave(Ref<Animator> animator) override { animator->SetInt("state", 0); }
};

// Shrinks a little while a finger is on it.
class ButtonEffect : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override { ScaleTo(0.95f); }
	void OnPointerUp(const Pointer &) override { ScaleTo(1); }
	void OnPointerExit(const Pointer &) override { ScaleTo(1); }

private:
	void ScaleTo(float scale);
};

// A dark mask that leaves light around a bone of an effect model.
class OutLightFishMaks : public Component {
public:
	void OnStart() override;
	void OnFrame() override { CalculatePos(); }
	void OnDisable() override { FishDeadAnimator(); }
	void CalculatePos();
	void FishDeadAnimator();

	Ref<Node> HammerBone;

private:
	Ref<Node> Mask;
	Ref<SpriteRenderer> MaskMaterial;
};
}

// A picture with movable corners.
class UISkewImage : public Image {
public:
	UISkewImage() { drawingRole = DrawingRole::DECORATES; }
	void OnMesh(std::vector<Corner> &corners) override;
	Vec3 GetOffsetVector(int i) const;

	Vec3 offsetLeftButtom, offsetRightButtom, offsetLeftTop, offsetRightTop;
};
