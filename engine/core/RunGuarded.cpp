/*
 * Runs a step and turns its exception into a logged error and the result false; what is neither an
 * Engine::Error nor a standard exception passes through.
 */
#include "RunGuarded.h"

#include "Error.h"
#include "Log.h"

using namespace std;

namespace Engine {
bool RunGuarded(const char *what, FunctionRef step)
{
	try {
		step();
		return true;
	}
	catch(const Engine::Error &e) {
		Log::Error(Text(what) + " exception: " + e.message + "\nstacktrace: " + e.trace);
	}
	catch(const exception &e) {
		Log::Error(Text(what) + " exception: " + e.what() + "\nstacktrace: " + (Log::findThrower ? Log::findThrower() : ""));
	}
	return false;
}
}
