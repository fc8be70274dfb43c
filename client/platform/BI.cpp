/*
 * Reports events to a server as JSON records that carry the current state of the player, the
 * client and the device. ReportBi turns a flat list of names and values into properties and hands
 * them to Report, which builds the record and posts it; ReportBiJustOnce lets each event through a
 * single time. The address is looked up when the first report needs it and kept from then on. The
 * answer is only logged, so a report that fails isn't sent again.
 */
#include "BI.h"

#include "SDKInterface.h"
#include "client/assets/Asset.h"
#include "client/core/Global.h"
#include "client/core/SignedRequests.h"
#include "client/player/Me.h"
#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Device.h"

using namespace std;

namespace Rivu {
namespace {
	// A kind of network as the reports name it, and its code for scripts.
	struct NetworkType {
		const char *name, *code;
	};

	NetworkType CurrentNetwork()
	{
		switch(Device::GetReachability()) {
			case Device::NONE: return {.name = "NotReachable", .code = "0"};
			case Device::CARRIER: return {.name = "MOBILE", .code = "4"};
			// Leaves the switch instead of returning, so that a value outside these cases also
			// counts as WIFI.
			case Device::LOCAL_NETWORK: break;
		}
		return {.name = "WIFI", .code = "1"};
	}

	Json WithDeviceProperties(int eventId, const Json &own)
	{
		Json properties{
			{"phone_number", ""},
			{"phone_model", Device::Model()},
			{"phone_maker", Device::Model()},
			{"network", CurrentNetwork().name},
			{"os_name", Device::OsText()},
			{"os_version", Device::OsText()},
		};

		// Only this event carries the AppsFlyer id; for others the SDK isn't asked.
		if(eventId == AF_REPORT)
			properties.Add("proj_af_device_id", SDKInterface::Inst().getAppsFlyerDevId());
		for(const auto &[name, value] : own.Members())
			properties.Add(name, value);
		return properties;
	}
}

void BI::Report(int eventId, const Json &properties)
{
	Log::Info("ReportBI:: " + to_string(eventId));
	// While sending is off, the address isn't looked up either, so no bundle is read for it. The
	// event is logged in both cases.
	Text url = isSending ? Inst().ReportUrl() : "";
	if(url.empty())
		return;

	RunGuarded("report", [&] {
		// AF_REPORT goes out under a name, other events as their number in text. The user id and
		// the levels are turned into text as well, while the amounts and the time are passed as
		// they come.
		const Json record{
			{"project_id", Global::sdkGameID},
			{"client_id", Global::clientId()},
			{"event_time", Clock::UnixMillis()},
			{"event", eventId == AF_REPORT ? "af_report" : to_string(eventId)},
			{"type", "track"},
			{"device_id", SDKInterface::Inst().deviceInfo.uuid},
			{"user_id", to_string(Me::userId())},
			{"level", to_string(Me::level())},
			{"vip_level", to_string(Me::vip().level)},
			{"latest_coin_amount", Me::gold()},
			{"latest_diamond_amount", Me::diamond()},
			{"latest_voucher_amount", Me::conch()},
			{"version_code", Global::displayVersion()},
			{"channel", Global::channelType()},
			{"ip", Global::IPV4Address()},
			{"lib", Json::Object()},
			{"game_language", Global::lang()},
			{"device_language", Global::SystemLanguage()},
			{"properties", WithDeviceProperties(eventId, properties)},
		};

		constexpr int TIMEOUT_SECONDS = 10;
		SignedRequests::HttpPost(url, record.Dump(), TIMEOUT_SECONDS, {&Inst(), &BI::SendCallback});
	});
}

void BI::ReportBi(int eventId, const Args &args)
{
	RunGuarded("report", [&] {
		Json properties = Json::Object();
		// The arguments alternate between name and value: ("stage", 3, "win", true) gives two
		// properties. With an odd count none are added, but the event is still reported.
		const bool isPaired = args.Size() % 2 == 0;
		for(int i = 0; isPaired && i < args.Size(); i += 2)
			properties.Add(args.At(i).As<Text>(), Json::FromValue(args.At(i + 1)));
		Report(eventId, properties);
	});
}

void BI::ReportBiJustOnce(int eventId, const Args &args)
{
	// The id is remembered before anything is sent, so a first report that fails or finds sending
	// off also uses up the one time.
	if(Inst().hasSentEventIds.insert(eventId).second)
		ReportBi(eventId, args);
}

Text BI::GetNetType() { return CurrentNetwork().code; }

// Reads the address from the bundle: the first report is sent before the tables are read. An address without a host belongs to the game
// server; without any address no reports are sent.
Text BI::ReportUrl()
{
	// An address that was found is kept; as long as there is none, each report looks again.
	if(sendUrl.empty()) {
		if(optional<Text> settings = Asset::LoadText("cj_public", "config"))
			sendUrl = Json::ParseObject(*settings).At("BIReportUrl").ToText();
	}
	// "/report" is appended to the game server's address, which is read anew each time, while an
	// address with "://" is used as it stands.
	return sendUrl.empty() || Texts::Contains(sendUrl, "://") ? sendUrl : SignedRequests::AdjustUrl(Global::srvUrl()) + sendUrl;
}

void BI::SendCallback(int code, Text body) { Log::Info("bi report send callback:" + to_string(code) + "," + body); }

REFLECT(BI, Shared) { STATICS(ReportBi, ReportBiJustOnce, GetNetType); }
}
