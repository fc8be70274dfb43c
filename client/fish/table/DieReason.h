#pragma once

namespace Rivu {
// Why a fish disappears. Run: it flees before the eyes of the player. EXIT: it is gone at once, as at the end of its path. CATCH and LASER
// are catches. The game does not use those after LASER.
struct DieReason {
	enum Type : int { NONE, Run, EXIT, CATCH, LASER, NBOMB, ELECTRIC, BOMB, EAT, ESCAPE };
};
}
