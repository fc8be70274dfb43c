#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// How a kind of fish turns on its path.
struct FishType {
	enum MoveType { TurnAndRotate, TurnNotRotate, NotTurnNotRotate, NotTurnAndRotate };

	static void Init(const Text &table);
	static MoveType GetMoveType(int fishResId);
};
}
