/*
 * Declares an image whose corners can each be shifted by an offset of its own.
 */
#pragma once

#include "engine/ui/Image.h"

// A picture with movable corners.
class UISkewImage : public Image {
public:
	UISkewImage() { drawingRole = DrawingRole::DECORATES; }
	void OnMesh(std::vector<Corner> &corners) override;
	Vec3 GetOffsetVector(int i) const;

	// Only x and y reach the mesh.
	Vec3 offsetLeftButtom, offsetRightButtom, offsetLeftTop, offsetRightTop;
};
