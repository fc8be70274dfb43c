// Requests and downloads for scripts.
#include "AddStatic.h"
#include "LuaUtils.h"
#include "client/downloads/Res.h"
#include "client/net/NetCenter.h"
#include "client/net/NetSender.h"
#include "client/platform/Utils.h"

using namespace std;

namespace Rivu {
namespace {
	// The frame of a request, for Start.lua. `from` is "Hall", "Fish", "Table" for the player's seat, or empty.
	Json Envelope(Text from, Text cmd, Variant action)
	{
		if(from.empty()) {
			Json params = Json::Object();
			if(!action.IsNone())
				params.Set("action", action.ToText());
			return {{"cmd", cmd}, {"params", params}};
		}
		NetSender::ScriptAction given(action);
		if(from == "Table")
			return NetSender::WrapTableMsg(cmd, given).jobj;
		if(from == "Hall")
			return NetSender::WrapHallMsg(cmd, given).jobj;
		if(from == "Fish")
			return NetSender::WrapFishMsg(cmd, given).jobj;
		throw KeyError("no requests come from " + from);
	}

	void SendDocument(Json request, bool isOnceOnly)
	{
		NetCenter::Send(request, NetSender::KindForScript(request, isOnceOnly ? RequestKind::ONCE_ONLY : RequestKind::QUERY));
	}

	vector<Text> ToVector(const SharedList<Text> &names)
	{
		vector<Text> copied;
		for(const Text &name : names)
			copied.push_back(name);
		return copied;
	}

	// Passes the arguments of a callback to a Lua function.
	template <class... A> Callback<void(A...)> PassTo(Obj<LuaRef> function)
	{
		if(!function)
			return nullptr;
		return {LuaUtils::inst().Get(), [call = LuaUtils::BoundCall(function)](A... a) { call({a...}); }};
	}

	// Rivu.Res.SyncGroups({ "activity" }, function(success) ... end); the others work alike. All but SyncManifest return the number of
	// bytes to download.
	void SyncManifest(Obj<LuaRef> done) { Res::SyncManifest(PassTo<bool>(done)); }
	int64_t SyncGroups(SharedList<Text> names, Obj<LuaRef> done) { return Res::SyncGroups(nullptr, PassTo<bool>(done), ToVector(names)); }

	int64_t SyncAssetBundle(SharedList<Text> names, Obj<LuaRef> done)
	{
		return Res::SyncAssetBundle(nullptr, PassTo<bool>(done), ToVector(names));
	}

	int64_t CheckGroups(SharedList<Text> names) { return Res::CheckGroups(ToVector(names)); }

	// Rivu.Utils.HttpGet(url, 5, function(code, text) ... end)
	void HttpGet(Text url, int timeout, Obj<LuaRef> done) { Utils::HttpGet(url, timeout, PassTo<int, Text>(done)); }
	void HttpGet2(Text url, int timeout, Obj<LuaRef> done) { Utils::HttpGet2(url, timeout, PassTo<int, Text>(done)); }
	void HttpPost(Text url, Text data, int timeout, Obj<LuaRef> done) { Utils::HttpPost(url, data, timeout, PassTo<int, Text>(done)); }
}

AT_START
{
	AddStatic<LuaUtils>("Envelope", &Envelope);
	AddStatic<LuaUtils>("SendDocument", &SendDocument);

	AddStatic<Res>("SyncManifest", &SyncManifest);
	AddStatic<Res>("SyncGroups", &SyncGroups);
	AddStatic<Res>("SyncAssetBundle", &SyncAssetBundle);
	AddStatic<Res>("CheckGroups", &CheckGroups);

	AddStatic<Utils>("HttpGet", &HttpGet);
	AddStatic<Utils>("HttpGet2", &HttpGet2);
	AddStatic<Utils>("HttpPost", &HttpPost);
}
}
