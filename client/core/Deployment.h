// What an installation brings along: the addresses of its servers, and what it signs with. It stands in a file that
// people write, see deployment.yaml; nothing of it is in the source.
#pragma once

#include "Texts.h"

namespace Rivu {
class Deployment {
public:
	// What the file does not name stays as it is. Addresses on other machines are https. A mistake in it is an error that tells
	// its line and what was expected: nobody is to play against other servers than those that he has named.
	static void Read(const Text &path);
	// The one that this installation came with, which has every address.
	static void ReadOwn();
	// Where srvUrl leads as the file comes: the game starts a sandbox of its own then.
	static constexpr const char *SANDBOX = "http://127.0.0.1:8028/";
	// All servers behind one address, as the sandbox's are.
	static void UseServer(const Text &root);

	static inline Text desKey;
	static inline Text signPrefix;
	static inline Text signSuffix;
	static inline Text signText;

	// The customer service that the platform brings along.
	static inline Text elvaKey, elvaDomain, elvaPlatform;
	// What a platform that wants no groups outside leaves out of the hall's contact text.
	static inline Text contactLines;
	// Pages where real money is paid; one shop has its own.
	static inline Text payUrl, payUrlXiaomi;

private:
	// Where each setting goes.
	static const std::map<Text, Text *> &Places();
};
}
