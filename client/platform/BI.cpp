#include "BI.h"

#include "Asset.h"
#include "Clock.h"
#include "Device.h"
#include "Global.h"
#include "Json.h"
#include "Me.h"
#include "Reflect.h"
#include "SDKInterface.h"
#include "SignedRequests.h"

using namespace std;

namespace Rivu {
namespace {
	const char *NetworkName()
	{
		switch(Device::GetReachability()) {
			case Device::NONE: return "NotReachable";
			case Device::CARRIER: return "MOBILE";
			case Device::LOCAL_NETWORK: break;
		}
		return "WIFI";
	}

	// `args`: name, value, name, value.
	Json PropertiesOf(int32_t eventId, const Args &args)
	{
		Json properties{
			{"phone_number", ""},
			{"phone_model", Device::Model()},
			{"phone_maker", Device::Model()},
			{"network", NetworkName()},
			{"os_name", Device::OsText()},
			{"os_version", Device::OsText()},
		};

		if(eventId == AF_REPORT)
			properties.Add("proj_af_device_id", SDKInterface::Inst().getAppsFlyerDevId());
		for(int i = 0; args.Size() % 2 == 0 && i < args.Size(); i += 2)
			properties.Add(args.At(i).As<Text>(), Json::FromValue(args.At(i + 1)));
		return properties;
	}
}

void BI::ReportBi(int32_t eventId, const Args &args)
{
	Log::Info("ReportBI:: " + to_string(eventId));
	Text url = isSending ? Inst().SendUrl() : "";
	if(url.empty())
		return;

	RunGuarded("report", [&] {
		const Json record{
			{"project_id", Global::sdkGameID},
			{"client_id", Global::clientId},
			{"event_time", Clock::UnixMillis()},
			{"event", eventId == AF_REPORT ? "af_report" : to_string(eventId)},
			{"type", "track"},
			{"device_id", SDKInterface::Inst().deviceInfo.uuid},
			{"user_id", to_string(Me::userId)},
			{"level", to_string(Me::level)},
			{"vip_level", to_string(Me::vipLevel)},
			{"latest_coin_amount", Me::gold},
			{"latest_diamond_amount", Me::diamond},
			{"latest_voucher_amount", Me::conch},
			{"version_code", Global::displayVersion},
			{"channel", Global::channelType()},
			{"ip", Global::IPV4Address()},
			{"lib", Json::Object()},
			{"game_language", Global::lang},
			{"device_language", Global::SystemLanguage},
			{"properties", PropertiesOf(eventId, args)},
		};

		constexpr int TIMEOUT_SECONDS = 10;
		SignedRequests::HttpPost(url, record.Dump(), TIMEOUT_SECONDS, {&Inst(), &BI::SendCallback});
	});
}

void BI::ReportBiJustOnce(int32_t eventId, const Args &args)
{
	if(Inst().hasSentEventIds.insert(eventId).second)
		ReportBi(eventId, args);
}

Text BI::GetNetType()
{
	switch(Device::GetReachability()) {
		case Device::NONE: return "0";
		case Device::CARRIER: return "4";
		case Device::LOCAL_NETWORK: break;
	}
	return "1";
}

// Reads the address from the bundle: the first report is sent before the tables are read. An address without a host belongs to the game
// server; without any address no reports are sent.
Text BI::SendUrl()
{
	if(sendUrl.empty()) {
		if(optional<Text> settings = Asset::LoadText("cj_public", "config"))
			sendUrl = Json::ParseObject(*settings).At("BIReportUrl").ToText();
	}
	return sendUrl.empty() || Texts::Contains(sendUrl, "://") ? sendUrl : SignedRequests::AdjustUrl(Global::srvUrl) + sendUrl;
}

void BI::SendCallback(int code, Text body) { Log::Info("bi report send callback:" + to_string(code) + "," + body); }

REFLECT(BI, Shared) { STATICS(ReportBi, ReportBiJustOnce, GetNetType); }
}
