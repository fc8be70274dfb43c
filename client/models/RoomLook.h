#pragma once

#include "client/core/RoomKind.h"
#include "engine/core/Texts.h"

namespace Rivu {
// The appearance of each kind of room. The server tells who may enter: see RoomList.
struct RoomLook {
	int roomId;
	// The number of the last group of assets that the room needs: 3 stands for "game2" and "game3".
	int lastAssetGroup;
	// The number of the background's template: "scene_bg_1".
	int background;

	// Arenas look like the deepest room, and unknown rooms like the first.
	static const RoomLook &Of(int roomId)
	{
		static constexpr RoomLook ROOMS[] = {
			{.roomId = RoomKind::SHALLOW_BAY, .lastAssetGroup = 1, .background = 1},
			{.roomId = RoomKind::CORAL_GARDEN, .lastAssetGroup = 2, .background = 2},
			{.roomId = RoomKind::SUNKEN_CITY, .lastAssetGroup = 3, .background = 3},
			{.roomId = RoomKind::DRAGON_GORGE, .lastAssetGroup = 4, .background = 3},
			{.roomId = RoomKind::STORM_OCEAN, .lastAssetGroup = 4, .background = 4},
			{.roomId = RoomKind::ABYSS, .lastAssetGroup = 5, .background = 5},
		};

		const RoomLook *look = ROOMS;
		for(const RoomLook &room : ROOMS) {
			if(room.roomId <= roomId)
				look = &room;
		}
		return *look;
	}

	// The groups of files that the room needs besides "game", the assets of every table.
	std::vector<Text> ExtraAssetGroups() const
	{
		std::vector<Text> groups;
		for(int group = 2; group <= lastAssetGroup; ++group)
			groups.push_back("game" + std::to_string(group));
		return groups;
	}
};
}
