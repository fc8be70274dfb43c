/*
 * Records who called a throw and later names the source line in front of the logged error. Once
 * Keep has run, the throw hook stores the callers' addresses in an Engine::Error's trace. AddTo
 * cuts them from the logged text and has addr2line resolve them against the running program's own
 * file.
 */
#include "ThrowPlaces.h"

#include "Files.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <regex>

using namespace std;

namespace Rivu {
namespace {
	const Text TRACE = "\nstacktrace: ";
	atomic<bool> areKept = false;

	// The addresses of the callers, as the program's file counts them.
	Text CallerAddresses()
	{
		constexpr int MAX_CALLERS = 40;
		constexpr ptrdiff_t MAX_FRAME_BYTES = 1 << 20;
		Dl_info program{};
		dladdr(reinterpret_cast<void *>(&CallerAddresses), &program);
		ostringstream addresses;
		auto *frame = static_cast<char **>(__builtin_frame_address(0));
		for(int i = 0; i < MAX_CALLERS; ++i) {
			Dl_info place{};
			// The call stands before the place to which it returns.
			char *const caller = frame[1] - 1;
			// Callers in other libraries are skipped. Loaded at 0x5000, a caller at 0x5123 becomes
			// " 0x123".
			if(dladdr(caller, &place) && place.dli_fbase == program.dli_fbase)
				addresses << " 0x" << hex << caller - static_cast<char *>(program.dli_fbase);
			auto *const next = reinterpret_cast<char **>(*frame);
			// Callers' frames lie higher on the stack, so a null, lower or far-off pointer ends
			// the walk before it is read.
			if(next <= frame || reinterpret_cast<char *>(next) - reinterpret_cast<char *>(frame) > MAX_FRAME_BYTES)
				break;
			frame = next;
		}
		return addresses.str();
	}

	// "client/store/Gift.cpp:12" for each address, from the innermost call outwards.
	vector<Text> LinesAt(const Text &addresses)
	{
		vector<Text> places;
		// With -i one address can give several lines, one for each inlined call.
		FILE *lines = popen(("addr2line -i -e /proc/" + to_string(getpid()) + "/exe" + addresses + " 2> /dev/null").c_str(), "r");
		if(!lines)
			return places;
		static const regex OWN("/((?:client|sandbox)/\\S+:\\d+)");
		for(char line[4096]; fgets(line, sizeof line, lines);) {
			if(cmatch own; regex_search(line, own, OWN))
				places.push_back(own.str(1));
		}
		pclose(lines);
		return places;
	}
}

void ThrowPlaces::Keep() { areKept = true; }

Text ThrowPlaces::AddTo(const Text &loggedError)
{
	static const regex ADDRESSES("(?: 0x[0-9a-f]+)+");
	const size_t trace = loggedError.find(TRACE);
	const Text addresses = trace == Text::npos ? "" : loggedError.substr(trace + TRACE.size());
	// The addresses enter a shell command, so only hex numbers pass. Without a trace the text is
	// empty, fails to match and returns unchanged.
	if(!regex_match(addresses, ADDRESSES))
		return loggedError;
	const vector<Text> places = LinesAt(addresses);
	// What all features use is seldom to blame.
	static const regex SHARED("client/(core|net|ui|script)/.*|sandbox/\\w+\\.\\w+:.*");
	auto place = ranges::find_if(places, [](const Text &line) { return !regex_match(line, SHARED); });
	// If all places are shared, the innermost is named.
	if(place == places.end())
		place = places.begin();
	return (place == places.end() ? "" : *place + ": ") + loggedError.substr(0, trace);
}
}

#if !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)
// Every throw comes by here.
extern "C" void __cxa_throw(void *thrown, std::type_info *type, void (*destroy)(void *))
{
	void *error = thrown;
	// __do_catch may move `error` to the base class part, while `thrown` must reach the runtime
	// unchanged.
	if(Rivu::areKept && typeid(Engine::Error).__do_catch(type, &error, 1))
		static_cast<Engine::Error *>(error)->trace = Rivu::CallerAddresses();
	static const auto next = reinterpret_cast<decltype(&__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
	next(thrown, type, destroy);
	__builtin_unreachable();
}
#endif
