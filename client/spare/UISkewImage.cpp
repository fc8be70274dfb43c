/*
 * Distorts a picture by adding an offset to each corner of its mesh before it is drawn.
 */
#include "UISkewImage.h"

#include "engine/render/DrawList.h"

using namespace std;

void UISkewImage::OnMesh(vector<Corner> &corners)
{
	for(size_t i = 0; i < corners.size(); ++i) {
		corners[i].x += GetOffsetVector(int(i)).x;
		corners[i].y += GetOffsetVector(int(i)).y;
	}
}

Vec3 UISkewImage::GetOffsetVector(int i) const
{
	// The corners are expected in the order lower left, upper left, upper right, lower right.
	// Every index above 2 gets the last offset.
	switch(i) {
		case 0: return offsetLeftButtom;
		case 1: return offsetLeftTop;
		case 2: return offsetRightTop;
		default: return offsetRightButtom;
	}
}

REFLECT(UISkewImage, Image) { FIELDS(offsetLeftButtom, offsetRightButtom, offsetLeftTop, offsetRightTop); }
