#pragma once

namespace Engine {
// The project's sorting layers. Numbers do as well.
enum SortingLayer : int { DEFAULT_LAYER, SCENE_LAYER, FRONT_LAYER, EFFECT_LAYER, POPUP_LAYER, MESSAGE_BOX_LAYER, TOP_LAYER };
constexpr const char *NamesOf(SortingLayer) { return "Default Scene Front Effect Popup MessageBox Top"; }

// The drawing order: by sorting layer, by order within it, then by depth from far to near.
struct DrawOrder {
	int layer = 0;
	int order = 0;
	float depth = 0;
	bool operator==(const DrawOrder &) const = default;

	// Comes before everything with this layer and order, as the farthest is drawn first.
	static DrawOrder BeginOf(int layer, int order)
	{
		constexpr float FARTHEST = 1e9f;
		return {layer, order, FARTHEST};
	}

	bool IsBefore(const DrawOrder &other) const
	{
		if(layer != other.layer)
			return layer < other.layer;
		return order != other.order ? order < other.order : depth > other.depth;
	}
};
}
