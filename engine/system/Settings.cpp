/*
 * Keeps the settings as one JSON object in memory, loaded at the first access and written back
 * only by Save. The getters go through FindOfKind, which turns a value of another kind into a
 * missing one. Changes go through Set or Remove, which mark the object as changed for the next
 * Save.
 */
#include "Settings.h"

#include "Encryption.h"
#include "Files.h"
#include "Paths.h"
#include "engine/core/CpuBudget.h"
#include "engine/core/Limits.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"

using namespace std;

namespace Engine {
namespace {
	// None until the settings are loaded.
	Json values;
	bool isChanged = false;

	Text Path() { return Paths::PersistentFile("settings.json"); }

	Json &Values()
	{
		// Load puts an empty object in place before it reads, so a missing file does not cause a
		// new read at each access.
		if(!values)
			Settings::Load();
		return values;
	}

	// None when the value is of another kind.
	Json FindOfKind(const Text &key, Json::Kind kind)
	{
		const Json value = Values().At(key);
		return value.GetKind() == kind ? value : Json();
	}

	// The file is written anew with each change, so a script must not fill it.
	bool HasRoomFor(const Text &key, const Json &value)
	{
		// The limits hold only while a CPU budget is running; at other times a setting of any size
		// is accepted.
		if(!CpuBudget::IsRunning())
			return true;
		const bool isShort = key.size() + (value.IsText() ? value.ToText().size() : 0) <= Limits::SETTING_BYTES;
		// When the store is full, existing keys can still be changed; only new ones are refused.
		return isShort && (Values().Size() < Limits::SETTINGS || Values().Has(key));
	}
}

int64_t Settings::GetInt(const Text &key, int64_t defaultValue)
{
	const Json value = FindOfKind(key, Json::INT);
	return value ? value.As<int64_t>() : defaultValue;
}

float Settings::GetFloat(const Text &key, float defaultValue)
{
	const Json value = FindOfKind(key, Json::REAL);
	return value ? value.As<float>() : defaultValue;
}

Text Settings::GetText(const Text &key, const Text &defaultValue)
{
	const Json value = FindOfKind(key, Json::TEXT);
	return value ? value.ToText() : defaultValue;
}

Text Settings::GetSecret(const Text &key)
{
	// A secret is an object with a "sealed" text. One that is still plain text is read as it is.
	const Json encrypted = FindOfKind(key, Json::OBJECT);
	return encrypted ? Encryption::Decrypt(encrypted.At("sealed").ToText(), key) : GetText(key);
}

void Settings::SetSecret(const Text &key, const Text &value)
{
	RunGuarded("settings", [&] { Set(key, Json{{"sealed", Encryption::Encrypt(value, key)}}); });
}

void Settings::EncryptOldSecret(const Text &key)
{
	// A sealed secret is an object and not text, so a second call changes nothing.
	if(const Json plain = FindOfKind(key, Json::TEXT))
		SetSecret(key, plain.ToText());
}

bool Settings::Has(const Text &key) { return Values().Has(key); }

void Settings::Remove(const Text &key)
{
	if(Values().Remove(key))
		isChanged = true;
}

void Settings::Save()
{
	if(isChanged && RunGuarded("settings", [] { Files::WriteWithBackup(Path(), values.DumpIndented()); }))
		isChanged = false;
}

void Settings::Load()
{
	// Changes that were not saved are lost here.
	isChanged = false;
	values = Json::Object();
	// Without a readable file the game goes on with default values.
	Files::ReadWithBackup(Path(), [](const Text &text) { values = Json::ParseObject(text); });
}

void Settings::Set(const Text &key, Json value)
{
	if(!HasRoomFor(key, value))
		return Log::Warning("no room for the setting " + key.substr(0, 40));
	Values().Set(key, std::move(value));
	isChanged = true;
}
}
