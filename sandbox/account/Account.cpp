#include "Account.h"

#include "FormerNames.h"
#include "client/tables/Items.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	// Files without a form are older than all forms.
	int FormOf(const Json &saved)
	{
		int form = 0;
		ReadMember(saved, "form", form);
		return form;
	}

	// The text of a player's file, which an older version may have written.
	Json ParseFile(const Text &text)
	{
		Json saved = Json::Parse(text);
		saved.Set("notes", FormerNames::Replace(saved.At("notes"), FormOf(saved)));
		return saved;
	}
}

int Account::ItemIdOf(const Text &itemName) { return itemName.starts_with("item:") ? Config::GetItemId(itemName) : 0; }

Account::Account(Text keptIn) : file(std::move(keptIn))
{
	if(file.empty()) {
		LoadBeginning("player.json");
		return;
	}
	if(IsFromNewerVersion(file))
		throw Error("a newer version has written " + file);
	ResetToFirstVisit();
	Files::ReadWithBackup(file, [this](const Text &text) { Load(ParseFile(text)); });
}

bool Account::IsFromNewerVersion(const Text &file)
{
	int form = 0;
	if(Files::Exists(file))
		RunGuarded("account", [&] { form = FormOf(Json::ParseObject(Files::ReadBytes(file))); });
	return form > FORMAT_VERSION;
}

bool Account::IsReadable(const Text &file)
{
	return Files::Exists(file) && RunGuarded("account", [&] { Account().Load(ParseFile(Files::ReadBytes(file))); });
}

void Account::ResetToFirstVisit()
{
	itemCounts.clear();
	totalGains.clear();
	savedValues = Json::Object();
	LoadBeginning("newcomer.json");
}

int64_t Account::Count(const Text &itemName) const
{
	auto found = itemCounts.find(itemName);
	return found == itemCounts.end() ? 0 : found->second;
}

void Account::Set(const Text &itemName, int64_t count) { itemCounts[itemName] = max<int64_t>(count, 0); }

void Account::Add(const Text &itemName, int64_t count)
{
	Set(itemName, Count(itemName) + count);
	if(count > 0)
		CountAsGain(itemName, count);
}

bool Account::Spend(const Text &itemName, int64_t count)
{
	if(count < 0 || Count(itemName) < count)
		return false;
	Add(itemName, -count);
	return true;
}

void Account::AddRewards(const Json &rewards)
{
	for(const Json &reward : rewards.Items())
		Add(reward.At("name").ToText(), reward.At("count").As<int64_t>());
}

Json Account::ToJson(const map<Text, int64_t> &counts)
{
	Json listed = Json::Object();
	for(const auto &[itemName, count] : counts)
		listed.Set(itemName, count);
	return listed;
}

void Account::CountAsGain(const Text &itemName, int64_t count)
{
	totalGains[itemName] += count;
	if(onGain)
		onGain(itemName, count);
}

Text Account::ToText() const
{
	return Json{{"form", FORMAT_VERSION}, {"things", ToJson(itemCounts)}, {"won", ToJson(totalGains)}, {"notes", savedValues}}
		.DumpIndented();
}

bool Account::Save()
{
	if(file.empty())
		return true;
	Text text = ToText();
	if(text == savedText)
		return true;
	if(!RunGuarded("account", [&] { Files::WriteWithBackup(file, text); }))
		return false;
	savedText = std::move(text);
	return true;
}

// Reads all of it or changes nothing.
void Account::Load(const Json &saved)
{
	map<Text, int64_t> counts = itemCounts, gains = totalGains;
	for(const auto &[itemName, count] : saved.At("things").Members())
		counts[itemName] = count.As<int64_t>();
	if(Json won = saved.At("won")) {
		for(const auto &[itemName, count] : won.Members())
			gains[itemName] = count.As<int64_t>();
	}

	for(auto [name, loaded] : saved.At("notes").Members()) {
		// Adds members that newcomer.json has and an older version did not write.
		if(const Json *beginning = savedValues.Find(name); beginning && beginning->IsObject() && loaded.IsObject()) {
			for(const auto &[part, value] : beginning->Members()) {
				if(!loaded.Has(part))
					loaded.Set(part, value);
			}
		}
		savedValues.Set(name, loaded);
	}

	itemCounts = std::move(counts);
	totalGains = std::move(gains);
}

void Account::LoadBeginning(const char *fileName)
{
	RunGuarded("account", [&] { Load(Json::Parse(Files::ReadBytes(Paths::Root() + "sandbox/" + fileName))); });
}
}
