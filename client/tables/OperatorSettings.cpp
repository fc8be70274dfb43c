/*
 * Holds one JSON object of settings and looks up values in it by name. Loading takes two stages:
 * Begin and Read work on `unpublished`, and Publish copies it to `settings`, the only object that
 * the getters see. Until then they answer with the old values.
 */
#include "OperatorSettings.h"

#include "ConfigSource.h"
#include "RawTable.h"
#include "engine/core/Json.h"

using namespace std;

namespace Rivu::Config {
namespace {
	class OperatorSettings : public ConfigSource {
	public:
		OperatorSettings() : ConfigSource({"cj_public"}) { isNeeded = false; }
		// Starts from nothing, so settings of an earlier load don't linger: if no Read follows,
		// Publish leaves an empty object.
		void Begin() override { unpublished = Json::Object(); }
		void Read(const Text &, Text content) override { unpublished = Json::ParseObject(content); }
		void Publish() override { settings = unpublished; }

		template <class T> T Get(const Text &name, T defaultValue) const
		{
			Json value = settings.At(name);
			return value ? value.As<T>() : defaultValue;
		}

		Map<int, int> Rewards(const Text &name) const
		{
			Map<int, int> rewards;
			if(Json value = settings.At(name)) {
				for(const Json::Member &m : value.Members()) {
					int id = 0;
					// JSON has item ids as member names, thus as text. "3101" becomes 3101, and a
					// name that is no number throws.
					ReadCell(m.name, id);
					rewards.Add(id, m.value.As<int>());
				}
			}
			return rewards;
		}

		Json settings = Json::Object();

	private:
		Json unpublished = Json::Object();
	};
	OperatorSettings operatorSettings;
}

bool IsUseFishMedal() { return operatorSettings.Get("isUseFishMedal", true); }
Map<int, int> WeekMemberReward() { return operatorSettings.Rewards("weekMemberReward"); }
Map<int, int> RealNameAuthReward() { return operatorSettings.Rewards("realNameAuthReward"); }
Text RealNameAuthUrl() { return operatorSettings.Get("realNameAuthUrl", Text()); }
int CloudId() { return operatorSettings.Get("cloudId", 0); }
Text BIReportUrl() { return operatorSettings.Get("BIReportUrl", Text()); }
// Each level has its own setting: level 3 asks for "vipRecharge3", and a level without one gives
// 0.
int vipRecharge(int vipLevel) { return operatorSettings.Get("vipRecharge" + to_string(vipLevel), 0); }
}
