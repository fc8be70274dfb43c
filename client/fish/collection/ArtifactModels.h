// The three relics on their stage. The front one sways; a swipe or a tap brings one of the others to the front.
#pragma once

#include "ArtifactData.h"
#include "engine/ui/Touch.h"

namespace Rivu {
// A relic.
class ArtifactItem : public Component {
public:
	// The picture is loaded here, once the relic is known.
	void Init(int relicId);
	void OnFrame() override;
	// Sways by itself, with its effect.
	void AutoSpin();
	// Stays as it is, for the player to turn it.
	void StopSpin() { spin = false; }
	// Shows its front, without the effect.
	void Rest();
	void ManualSpin(float x);

	// How fast the relic sways.
	float speed = 25;

private:
	void SetEffectActive(bool on);
	void Turn();

	int itemId = 0;
	Ref<Node> model, effect;
	// Whether it sways by itself.
	bool spin = false;
	// In degrees.
	float angle = 0;
	// In degrees of a whole sway.
	float phase = 0;
};

// The stage with the three relics.
class ArtifactModels : public Component, public PressHooks, public DragHooks {
public:
	void OnCreate() override;
	// Puts the named relic in front, else the first that can be upgraded.
	void BringToFront(const Text &relicName);
	void OnPointerUp(const Pointer &pointer) override;
	bool Follows(Vec2 offset) const override { return std::abs(offset.x) > std::abs(offset.y); }
	void OnDrag(const Pointer &pointer) override;
	void OnEndDrag(const Pointer &pointer) override;

	// Stop and turn the relic in front.
	void StopSpin();
	void ManualSpin(float x);

	// Lets the relic spin again soon after the player has turned it.
	void ReadySpin()
	{
		constexpr float REST_SECONDS = 1;
		CallIn(&ArtifactModels::AutoSpin, REST_SECONDS);
	}

	int FrontIndex() const { return currItem; }

	// Called when another relic has come to the front.
	Callbacks<> onSelect;
	SharedList<Ref<ArtifactItem>> items;

private:
	struct Place {
		Vec3 pos;
		float scale;
	};

	// An item that moves from one place to another.
	struct Shift {
		size_t from, to;
		// How far it has moved, from 0 to 1.
		float fraction;
	};

	void AutoSpin();
	// Moves by `delta` places; a remainder below half a place snaps back.
	void Move(float delta);

	Shift ShiftOf(int item, float delta) const;
	void HandleDrag(float delta);

	// The front place is the first.
	std::vector<Place> places;
	int currItem = 0;
};

// The area around the front relic, where a drag turns it.
class ArtifactModelsCenter : public Component, public PressHooks, public DragHooks {
public:
	void OnPointerDown(const Pointer &pointer) override;
	void OnPointerUp(const Pointer &) override { models->ReadySpin(); }
	void OnDrag(const Pointer &pointer) override;
	void OnEndDrag(const Pointer &) override { models->ReadySpin(); }

	Ref<ArtifactModels> models;

private:
	float prevX = 0;
};
}
