/*
 * Copies JSON data and puts computed values in place of strings that begin with "$". Fill walks
 * arrays and objects recursively and hands each string to FillText, which handles the feature
 * forms and sums itself and asks ValueOf for plain names. A result of kind NONE means "leave this
 * out": the array or object around it then drops the entry.
 */
#include "DataFiller.h"

#include "client/tables/Items.h"
#include "engine/core/Log.h"
#include "sandbox/calendar/Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	map<Text, DataFiller::Compute> &ComputedValues()
	{
		static map<Text, DataFiller::Compute> values;
		return values;
	}
}

bool DataFiller::Register(const char *name, Compute compute) { return AddNamed(ComputedValues(), name, compute); }

Json DataFiller::Fill(const Json &value) const
{
	if(value.IsText())
		return FillText(value.ToText());
	if(value.IsArray()) {
		Json filled = Json::Array();
		for(const Json &item : value.Items()) {
			if(Json meant = Fill(item); meant.GetKind() != Json::NONE)
				filled.Append(meant);
		}
		return filled;
	}

	if(!value.IsObject())
		return value;

	Json filled = Json::Object();
	for(const auto &[name, member] : value.Members()) {
		// "regatta?" is there only while the regatta runs.
		const bool dependsOnTimetable = name.ends_with('?');
		const Text plainName = dependsOnTimetable ? name.substr(0, name.size() - 1) : name;
		// A closed member is skipped before it is filled, so the names inside it are not looked up
		// either.
		if(dependsOnTimetable && !Timetable::IsOpen(account, now, plainName))
			continue;
		if(Json meant = Fill(member); meant.GetKind() != Json::NONE)
			filled.Set(plainName, meant);
	}
	return filled;
}

Json DataFiller::FillText(const Text &text) const
{
	if(!text.starts_with("$"))
		return text;

	// "$open:feature" tells whether that is open, "$if:feature" is its name while it is.
	if(const size_t colon = text.find(':'); text.starts_with("$open:") || text.starts_with("$if:")) {
		const Text feature = text.substr(colon + 1);
		const bool isOpen = Timetable::IsOpen(account, now, feature);
		if(text.starts_with("$open:"))
			return int(isOpen);
		return isOpen ? Json(feature) : Json();
	}

	// For "$now+3600" the sign is at 4: ValueOf gets "now", and stoll reads "+3600" with its sign.
	// Without a sign the value keeps its own type.
	const size_t sign = min(text.find_first_of("+-"), text.size());
	const Json value = ValueOf(text.substr(1, sign - 1));
	if(value.GetKind() == Json::NONE || sign == text.size())
		return value;
	return value.As<int64_t>() + stoll(text.substr(sign));
}

Json DataFiller::ValueOf(const Text &name) const
{
	if(name == "now")
		return int64_t(now);
	if(name == "user")
		return Account::USER_ID;
	if(name == "won")
		return Account::ToJson(account.Gains());
	// The order decides which value wins: a name with a colon is an item count and gets no
	// further, and a parameter of the request hides a computed or saved value of the same name.
	if(name.find(':') != Text::npos)
		return account.Count(Config::GetItemId(name));
	if(params.IsObject() && params.Has(name))
		return params.At(name);
	if(auto computed = ComputedValues().find(name); computed != ComputedValues().end())
		return computed->second(account, now);
	if(account.SavedValues().Has(name))
		return account.SavedValues().At(name);
	// An unknown name costs this member only.
	Log::Error("sandbox: nobody knows $" + name);
	return {};
}
}
