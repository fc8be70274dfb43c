#include "JsonFields.h"

#include "Limits.h"
#include "Log.h"
#include "Texts.h"

using namespace std;

namespace Engine {
namespace {
	// 0 for "5,000", which is a mistake of whoever wrote it. Some servers write "" for 0.
	double NumberIn(const Text &text)
	{
		const optional<double> number = Texts::ParseDouble(text);
		if(!number && !text.empty())
			Log::Warning("\"" + text + "\" is no number");
		return number.value_or(0);
	}
}

void ReadValue(const Json &value, double &field) { field = value.IsText() ? NumberIn(value.ToText()) : value.As<double>(); }

void ReadValue(const Json &value, float &field)
{
	double wide = 0;
	ReadValue(value, wide);
	field = float(wide);
}

void ReadValue(const Json &value, int64_t &field)
{
	if(!value.IsText())
		field = value.As<int64_t>();
	else if(const optional<int64_t> whole = Texts::ParseInt64(value.ToText()))
		field = *whole;
	else {
		// A fraction is rounded, as it is outside of a text.
		const Json real = NumberIn(value.ToText());
		field = real.As<int64_t>();
	}
	Limits::RequireInRange(field);
}

void ReadValue(const Json &value, int32_t &field)
{
	int64_t whole;
	ReadValue(value, whole);
	field = int32_t(Limits::RequireInRange(whole, Limits::INT32_FROM_OUTSIDE));
}

void ReadValue(const Json &value, bool &field)
{
	if(value.IsText()) {
		Text text = value.ToText();
		field = text == "true" || text == "True" || text == "1";
	}
	else if(value.GetKind() == Json::REAL)
		field = value.As<double>() != 0;
	else
		field = value.As<bool>();
}

void ReadValue(const Json &value, Text &field) { field = value.ToText(); }
}
