/*
 * Keeps the list of which dock classes stand on which screen, and makes, moves and destroys the
 * button of a dock. Show() and Hide() only mark the change for DockManager, which then calls
 * Show(parent) with a slot.
 */
#include "Dock.h"

#include "Asset.h"
#include "DockManager.h"

using namespace std;

namespace Rivu {
namespace {
	multimap<Text, const Class *> &Places()
	{
		// Made on first use, as DockPlace objects in other sources fill it during static
		// initialization, in no fixed order.
		static auto &places = *new multimap<Text, const Class *>;
		return places;
	}
}

DockPlace::DockPlace(const Class &dock, initializer_list<const char *> screens)
{
	for(const char *screen : screens)
		Places().emplace(screen, &dock);
}

vector<const Class *> DockPlace::On(const Text &screen)
{
	vector<const Class *> docks;
	for(auto [it, end] = Places().equal_range(screen); it != end; ++it)
		docks.push_back(it->second);
	// In the same order whatever the program was linked from.
	ranges::sort(docks, {}, &Class::Name);
	return docks;
}

void Dock::Show(Ref<Node> parent)
{
	if(!go) {
		go = Asset::LoadPrefab(parent, bundleName, templateName);
		return;
	}
	go->SetActive(true);
	if(go->Parent() != parent)
		go->SetParent(parent, false);
}

void Dock::Show()
{
	visible = true;
	if(DockManager::inst)
		DockManager::inst->refresh = true;
}

void Dock::Hide()
{
	visible = false;
	// The next Show(parent) loads a new button.
	Destroy(exchange(go, nullptr));
	if(DockManager::inst)
		DockManager::inst->refresh = true;
}

REFLECT(Dock, Component) { FIELDS(bundleName, templateName, pos, order, visible); METHODS(Hide); }
}
