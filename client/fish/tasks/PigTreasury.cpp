/*
 * Sets the pig's night scene and his machine on a ground line, and fits the machine to the screen.
 */
#include "PigTreasury.h"

#include "client/View.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Position.h"

namespace Rivu {
namespace {
	// Above the screen's lower edge, and the cannons there.
	constexpr float GROUND_HEIGHT = 165;
}

Ref<Node> PigTreasury::Open(Ref<Node> parent)
{
	Ref<Node> treasury = Asset::LoadPrefab(parent, "ui_golden_pig", "pig_night");
	if(!treasury)
		return nullptr;
	treasury->localPos = Ground();
	treasury->ToFirst();
	TableStage::BeginScene(treasury);
	return treasury;
}

// With a height of 720 this is y = 165 - 360 = -195.
Vec2 PigTreasury::Ground() { return {0, GROUND_HEIGHT - Position::SizeUI().y / 2}; }

float PigTreasury::MachineScale()
{
	constexpr float SIDE_MARGINS = 100;
	const Vec2 screen = Position::SizeUI();
	// On 1280 by 720 the width allows 1180 / 960 = 1.23, the height 555 / 480 = 1.16; the smaller
	// counts.
	return std::min((screen.x - SIDE_MARGINS) / MACHINE_SIZE.x, (screen.y - GROUND_HEIGHT) / MACHINE_SIZE.y);
}
}
