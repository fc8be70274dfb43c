// The three artifacts on their stage. The front one turns; the others stand behind it, and come when they are drawn or tapped.
#pragma once

#include "ArtifactData.h"
#include "Touch.h"

namespace Rivu {
class ArtifactItem : public Component {
public:
	// Its picture is there only once it is known which one it is.
	void Init(int32_t artifact);
	void OnFrame() override;
	void AutoSpin();
	void StopSpin(bool hide);
	// By hand.
	void ManualSpin(float x);
	void ShowEffect() { Light(true); }
	void HideEffect() { Light(false); }

	Ref<Node> model, effect;
	bool spin = false;
	// Degrees, and how many in a second.
	float angle = 0, speed = 25;

private:
	void Light(bool on);
	void Turn();

	int32_t itemId = 0;
};

class ArtifactModels : public Component, public PressHooks, public DragHooks {
public:
	// The one that a thing of the bag has asked for stands in front, else the first that can be raised.
	void Begin(const Text &asked);
	void OnPointerUp(const Pointer &pointer) override;
	bool Follows(Vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
	void OnDrag(const Pointer &pointer) override;
	void OnEndDrag(const Pointer &pointer) override;

	void AutoSpin();
	void StopSpin(bool hide);
	// After somebody has turned it.
	void ReadySpin() { CallIn(&ArtifactModels::AutoSpin, 1); }
	void ManualSpin(float x);
	// So many places on; what stops short of half a place goes back.
	void Move(float delta);

	// Another one has come to the front.
	Callbacks<int> onSelect;
	List<Ref<ArtifactItem>> items;
	int currItem = 0;

private:
	// The place that an item is bound for, and the one that it leaves.
	struct Way { size_t from, to; float part; };
	Way WayOf(int item, float delta) const;
	void HandleDrag(float delta);

	struct Place { Vec3 pos; float scale; };
	// The front is the first.
	std::vector<Place> places;
};

// The ground before the front one: a finger turns it there.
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
