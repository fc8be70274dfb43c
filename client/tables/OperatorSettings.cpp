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
		void Begin() override { unpublished = Json::Object(); }
		void Read(const Text &, Text content) override { unpublished = Json::ParseObject(content); }
		void Publish() override { settings = unpublished; }

		template <class T> T Get(const Text &name, T defaultValue) const
		{
			Json value = settings.At(name);
			return value ? value.As<T>() : defaultValue;
		}

		Map<int32_t, int32_t> Rewards(const Text &name) const
		{
			Map<int32_t, int32_t> rewards;
			if(Json value = settings.At(name)) {
				for(const Json::Member &m : value.Members()) {
					int32_t id = 0;
					ReadCell(m.name, id);
					rewards.Add(id, m.value.As<int32_t>());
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
Map<int32_t, int32_t> WeekMemberReward() { return operatorSettings.Rewards("weekMemberReward"); }
Map<int32_t, int32_t> RealNameAuthReward() { return operatorSettings.Rewards("realNameAuthReward"); }
Text RealNameAuthUrl() { return operatorSettings.Get("realNameAuthUrl", Text()); }
int32_t CloudId() { return operatorSettings.Get("cloudId", 0); }
Text BIReportUrl() { return operatorSettings.Get("BIReportUrl", Text()); }
int32_t vipRecharge(int32_t vipLevel) { return operatorSettings.Get("vipRecharge" + to_string(vipLevel), 0); }
}
