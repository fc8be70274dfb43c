#pragma once

namespace Rivu {
// Slot machines by their numbers in sandbox/slots/hall.json. Messages call them `gameId`.
struct MachineNumber {
	static constexpr int LION_GOLD = 308;
	static constexpr int DRAGON_DRUM = 310;
	static constexpr int DRAGON_DANCE = 311;
	static constexpr int CANDY_SNOW = 312;
	static constexpr int PIGGY_VAULT = 316;
};
}
