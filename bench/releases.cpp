// Tries releases with installed games: changes each bundle in turn, and tells where an installed game then differs from a fresh
// installation.
//
//     releases [ui_shop ...]        these bundles, or all
//     releases 0/2                  every second one; beside it, releases 1/2 tries the others
#include "client/session/ContentLoader.h"
#include "tests/stage/Stage.h"
#include "tests/trials/ReleaseTrial.h"

using namespace std;
using namespace Rivu;

int main(int argc, char **argv)
{
	Stage stage;
	ReleaseTrial trial(Paths::Root() + "build/content/");
	vector<Text> bundles(argv + 1, argv + argc);
	size_t part = 0, parts = 1;
	if(argc == 2 && sscanf(argv[1], "%zu/%zu", &part, &parts) == 2) {
		if(part >= parts) {
			fprintf(stderr, "releases [bundle .. | PART/PARTS]    parts count from 0\n");
			return 1;
		}
		bundles.clear();
	}
	if(bundles.empty())
		bundles = trial.BundleNames();

	int tried = 0, wrong = 0;
	for(size_t i = part; i < bundles.size(); i += parts) {
		Text found = trial.Try(bundles[i]);
		printf("%s", found.c_str());
		fflush(stdout);
		++tried;
		if(!found.empty())
			++wrong;
	}
	printf("%d bundles released five times each, %d of them with a difference\n", tried, wrong);
	return wrong > 0;
}
