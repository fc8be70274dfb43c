/*
 * Finds the sprite for an item: the public methods choose the icon's name, and Load chooses the
 * atlas by the item's id.
 */
#include "ItemPicture.h"

#include "Items.h"
#include "client/assets/Asset.h"
#include "client/player/Me.h"

using namespace std;

namespace Rivu {
namespace {
	Text Load(int itemId, const Text &icon)
	{
		// The slots hall's items have pictures in an atlas of their own.
		constexpr int FIRST_ITEM_OF_HALL = 5001;
		// Item 5000 is looked up in atlas_icon, 5001 in atlas_slots_icon; without an icon's name
		// nothing is loaded.
		return icon.empty() ? "" : Asset::LoadSprite(itemId >= FIRST_ITEM_OF_HALL ? "atlas_slots_icon" : "atlas_icon", icon);
	}
}

Text ItemPicture::Of(int itemId, Heap heap)
{
	const bool isHeap = heap != Heap::NONE && (itemId == CurrencyId::COINS || itemId == CurrencyId::DIAMONDS);
	// The heap's number is appended to the icon's name, so only coins and diamonds need numbered
	// pictures.
	return Load(itemId, Config::GetItemIcon(itemId) + (isHeap ? to_string(int(heap)) : ""));
}

Text ItemPicture::InPack(int itemId, Heap heap) { return Of(ItemId::IsCrystal(itemId) ? ItemId::CRYSTALS : itemId, heap); }

Text ItemPicture::Owned(int itemId)
{
	// At fury level 3 the icon is "icon_fury3"; other items use bigIcon from the table.
	return Load(itemId,
		itemId == ItemId::FURY ? "icon_fury" + to_string(Me::furyLevel()) : Config::items.Get(itemId, &Config::Item::bigIcon));
}
}
