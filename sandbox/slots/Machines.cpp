/*
 * Finds machines by their rules files and creates their logic: the registered one if there is one
 * under that name, otherwise a plain MachineLogic.
 */
#include "Machines.h"

#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	Text Folder() { return Paths::Root() + "sandbox/slots/"; }
	Text RulesFile(const Text &machine) { return Folder() + "machines/" + machine + ".json"; }
}

vector<Text> Machines::Names()
{
	vector<Text> names;
	for(const auto &file : filesystem::directory_iterator(Folder() + "machines"))
		names.push_back(file.path().stem());
	// The directory is listed in no particular order.
	ranges::sort(names);
	return names;
}

bool Machines::Has(const Text &machine) { return Files::Exists(RulesFile(machine)); }
Json Machines::ReadRules(const Text &machine) { return Json::Parse(Files::ReadBytes(RulesFile(machine))); }
Json Machines::ReadHall() { return Json::Parse(Files::ReadBytes(Folder() + "hall.json")); }

Obj<MachineLogic> Machines::Create(const Text &machine, Account &account, unsigned seed)
{
	return Create(machine, ReadRules(machine), account, seed);
}

Obj<MachineLogic> Machines::Create(const Text &machine, Json rules, Account &account, unsigned seed)
{
	auto known = Factories().find(machine);
	if(known == Factories().end())
		return New<MachineLogic>(std::move(rules), account, seed);
	return known->second(std::move(rules), account, seed);
}

map<Text, Machines::Factory> &Machines::Factories()
{
	// Registrations are global objects in other files, which may be constructed in any order. A
	// static inside the function exists as soon as the first of them asks for it.
	static map<Text, Factory> factories;
	return factories;
}
}
