/*
 * Holds a player's item counts, total gains and saved values, and moves them between memory and a
 * JSON file. Loading lays the file over the values of a first visit, so whatever the file lacks
 * keeps its beginning value. Changes stay in memory until Save, which the destructor also calls.
 * Gains are counted apart from the items, so spending lowers a count but not the gain.
 */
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
		// The names are replaced according to the form that the file was written in, before Load
		// sees them.
		saved.Set("notes", FormerNames::Replace(saved.At("notes"), FormOf(saved)));
		return saved;
	}
}

Text Account::NameOf(int itemId)
{
	if(itemId == ItemId::GANGZHU)
		return "gangzhu";
	const Text name = Config::ServerName(itemId);
	return Texts::Contains(name, ":") ? name : "user:" + name;
}

Account::Account(Text keptIn) : file(std::move(keptIn))
{
	if(file.empty()) {
		LoadBeginning("player.json");
		return;
	}
	// Throwing here means that the destructor never runs, so Save cannot overwrite the newer file.
	if(IsFromNewerVersion(file))
		throw Error("a newer version has written " + file);
	// This must come before the file is loaded, since Load fills gaps from what the account
	// already holds.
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
	// Tries the load on a temporary account. That one has no file, so its destructor writes
	// nothing.
	return Files::Exists(file) && RunGuarded("account", [&] { Account().Load(ParseFile(Files::ReadBytes(file))); });
}

void Account::ResetToFirstVisit()
{
	// Load keeps entries that it does not find in its file, so old ones must go first.
	itemCounts.clear();
	totalGains.clear();
	savedValues = Json::Object();
	LoadBeginning("newcomer.json");
}

int64_t Account::Count(int itemId) const
{
	auto found = itemCounts.find(itemId);
	return found == itemCounts.end() ? 0 : found->second;
}

// A count below 0 is stored as 0.
void Account::Set(int itemId, int64_t count) { itemCounts[itemId] = max<int64_t>(count, 0); }

void Account::Add(int itemId, int64_t count)
{
	// Such as a skill's number in the place of its card's.
	if(count > 0 && !Config::GetItem(itemId))
		throw KeyError("content/config/ct_item has no row " + to_string(itemId));
	Set(itemId, Count(itemId) + count);
	if(count > 0)
		CountAsGain(itemId, count);
}

bool Account::Spend(int itemId, int64_t count)
{
	// A negative count has to be refused, because Add would get it with its sign turned and hand
	// out items.
	if(count < 0 || Count(itemId) < count)
		return false;
	Add(itemId, -count);
	return true;
}

void Account::AddRewards(const Json &rewards)
{
	for(const Json &reward : rewards.ItemsOrSelf())
		Add(Config::GetItemId(reward.At("name").ToText()), reward.At("count").As<int64_t>());
}

Json Account::ToJson(const Counts &counts)
{
	Json listed = Json::Object();
	for(const auto &[itemId, count] : counts)
		listed.Set(NameOf(itemId), count);
	return listed;
}

Account::Counts Account::ReadCounts(const Json &listed)
{
	Counts counts;
	for(const auto &[name, count] : listed.Members()) {
		// Names that no item has are skipped. Two names for the same item have their counts added
		// up.
		if(const int itemId = Config::GetItemId(name))
			counts[itemId] += count.As<int64_t>();
	}
	return counts;
}

void Account::CountAsGain(int itemId, int64_t count)
{
	totalGains[itemId] += count;
	if(onGain)
		onGain(itemId, count);
}

void Account::Restore(const State &state)
{
	// Assigns the counts directly, so onGain is not called for what comes back.
	itemCounts = state.itemCounts;
	totalGains = state.totalGains;
	savedValues = state.savedValues;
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
	// Remembered only after the write has succeeded; otherwise the next call would take the text
	// for saved and skip it.
	savedText = std::move(text);
	return true;
}

// Reads all of it or changes nothing.
void Account::Load(const Json &saved)
{
	// Counts are read into local maps first, so an error while reading them leaves the account as
	// it was.
	Counts counts = ReadCounts(saved.At("things")), gains;
	if(Json won = saved.At("won"))
		gains = ReadCounts(won);
	// insert does not replace existing keys, so the file's counts win: with 50 coins in the file
	// and 1000 in the account, 50 remain.
	counts.insert(itemCounts.begin(), itemCounts.end());
	gains.insert(totalGains.begin(), totalGains.end());

	for(auto [name, loaded] : saved.At("notes").Members()) {
		// Adds members that newcomer.json has and an older version did not write.
		if(const Json *beginning = savedValues.Find(name); beginning && beginning->IsObject() && loaded.IsObject()) {
			// Fills in only the direct members of an object; objects nested deeper are taken as
			// the file has them.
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
