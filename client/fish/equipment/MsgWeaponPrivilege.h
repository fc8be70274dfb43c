#pragma once

#include "client/net/MsgBase.h"

namespace Rivu {
// Privileges of better cannons, and a pack with one. Passed on unchanged to the window that shows it.
struct MsgWeaponPrivilege : Shared {
	struct Item {
		// The server's name of the item, such as "item:13101".
		Text name;
		int64_t itemCount = 0;

		void Read(const Json &in)
		{
			ReadMember(in, "itemId", name);
			ReadMember(in, "count", itemCount);
		}
	};

	std::vector<Text> privilegeUnlocked, privilegelocked, privilegeLoop;
	std::vector<Item> items;
	Text value, prodId;
	int countdown = 0, price = 0;
	void Read(const Json &in);
};
}
