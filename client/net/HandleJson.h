#pragma once

#include "MsgBase.h"

namespace Rivu {
// Lets scripts pass messages as JSON:  AddStatic("Init", &HandleJson<MsgRoomList, &RoomList::Init>);
template <class M, auto TAKE> void HandleJson(Json document)
{
	M message;
	message.Read(document);
	TAKE(message);
}
}
