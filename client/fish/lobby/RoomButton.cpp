/*
 * A tap passes the reflected field roomId to Logic, so a button's room is data, not code.
 */
#include "client/fish/play/Logic.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Enters one fixed room.
class RoomButton : public Component {
public:
	void OnClick() { Logic::EnterRoom(roomId); }

	int roomId = 0;
};

REFLECT(RoomButton, Component)
{
	FIELDS(roomId);
	METHODS(OnClick);
}
}
