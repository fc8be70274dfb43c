/*
 * Lets a script add a side button and follow its life. AddDock puts the component on the manager's
 * node, and Init runs the Lua file, whose result names the table that Call uses for each later
 * step.
 */
#include "DockLua.h"

#include "AddStatic.h"
#include "LuaUtils.h"
#include "engine/core/DateTime.h"

using namespace std;

namespace Rivu {
namespace {
	// Scripts give a position by its name or by its number.
	Dock::Position ReadPosition(const Variant &pos)
	{
		if(!pos.Is<Text>())
			return pos.As<Dock::Position>();
		// A name's place in the list is taken as its number, so the third name gives 2. This needs
		// positions that count up from 0 without gaps.
		istringstream names(NamesOf(Dock::Left));
		int number = 0;
		for(Text name; names >> name; ++number) {
			if(name == pos.As<Text>())
				return Dock::Position(number);
		}
		Log::Warning("there is no column " + pos.As<Text>() + " for side buttons");
		return Dock::Left;
	}
}

// DockManager does not depend on scripts, so its function for them is added here.
AT_START { AddStatic<DockManager>("AddDock", &DockLua::AddDock); }

void DockLua::AddDock(const Text &bundleName, const Text &templateName, const Variant &pos, int order, bool visible, const Text &file)
{
	Ref<DockLua> dock = DockManager::inst->node->Add<DockLua>();
	dock->bundleName = bundleName;
	dock->templateName = templateName;
	dock->order = order;
	dock->visible = visible;
	dock->pos = ReadPosition(pos);
	// Comes last, as it calls Awake, which gets the dock and may read the fields set above.
	dock->Init(file);
}

void DockLua::Init(const Text &luafile)
{
	className = LuaUtils::DoFile(luafile, node);
	Call("Awake");
}

void DockLua::Show(Ref<Node> parent)
{
	// Read before Dock::Show, which may create the button. When Show runs again with the button
	// still there, OnShow is not called.
	const bool isNew = !go;
	Dock::Show(parent);
	if(isNew && go)
		Call("OnShow");
}

void DockLua::SetSecondsLeft(int64_t seconds)
{
	// A year is about 31.6 million seconds, while a Unix time is above a billion, so a moment
	// passed by mistake is noticed.
	constexpr int64_t YEAR_SECONDS = 366 * DateTime::DAY_SECONDS;
	if(seconds > YEAR_SECONDS)
		throw Error("SetSecondsLeft takes how many seconds are left, and not the time of the end");
	left = TimeLeft(seconds);
	SetVisible(visible);
}

void DockLua::OnDestroy()
{
	// Called before the table is removed, as the function is found through it.
	Call("OnDestroy");
	LuaUtils::RemoveTable(node, className);
}

void DockLua::Call(const char *step)
{
	// The name is empty until Init has run the file; steps before that are dropped.
	if(!className.empty())
		LuaUtils::Call(className + "." + step, Ref<DockLua>(this));
}

REFLECT(DockLua, Dock)
{
	FIELDS(className);
	METHODS(Init, SetSecondsLeft);
}
}
