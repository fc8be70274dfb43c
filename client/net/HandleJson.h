#pragma once

#include "MsgBase.h"

namespace Rivu {
// For scripts, which have messages as documents:  AddStatic("Init", &HandleJson<MsgRoomList, &RoomList::Init>);
template <class M, auto TAKE> void HandleJson(Json document)
{
	M message;
	message.Read(document);
	TAKE(message);
}
}
