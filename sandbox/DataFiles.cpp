/*
 * Reads answers and messages from JSON files, anew at each call. Which message answers which
 * request is gathered from the "answers" members of the message files on first use and then kept.
 * A request can thus be looked up by its own file name or through that map.
 */
#include "DataFiles.h"

#include "engine/core/RunGuarded.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	const Text ANSWERS_FOLDER = Paths::Root() + "sandbox/answers/";
	const Text MESSAGES_FOLDER = Paths::Root() + "sandbox/messages/";

	Json ReadFile(const Text &path)
	{
		ifstream in(path);
		// A missing file gives an empty Json, while a broken one throws from Parse.
		return in ? Json::Parse(Text(istreambuf_iterator<char>(in), {})) : Json();
	}

	// The names of messages by the requests that they answer.
	map<Text, Text> ReadAnsweringMessages()
	{
		map<Text, Text> names;
		error_code error;
		// With `error` given, a missing folder yields no names instead of an exception.
		for(const auto &file : filesystem::directory_iterator(MESSAGES_FOLDER, error)) {
			// Guarded one by one, so that a broken file does not hide the others.
			RunGuarded(file.path().c_str(), [&] {
				const Json requests = ReadFile(file.path()).At("answers");
				for(const Json &request : requests.ItemsOrSelf())
					names[request.ToText()] = file.path().stem();
			});
		}

		return names;
	}

	const map<Text, Text> &AnsweringMessages()
	{
		// Read once, so a changed "answers" member counts from the next start on.
		static const map<Text, Text> names = ReadAnsweringMessages();
		return names;
	}
}

bool DataFiles::HasAnswer(const Text &request) { return filesystem::exists(ANSWERS_FOLDER + request + ".json"); }
Json DataFiles::ReadAnswer(const Text &request) { return ReadFile(ANSWERS_FOLDER + request + ".json"); }
Json DataFiles::ReadMessage(const Text &name) { return ReadFile(MESSAGES_FOLDER + name + ".json"); }

optional<Text> DataFiles::FindMessageFor(const Text &request)
{
	const map<Text, Text> &names = AnsweringMessages();
	auto found = names.find(request);
	return found == names.end() ? nullopt : optional(found->second);
}

set<Text> DataFiles::KnownRequests()
{
	// A set, as a request may have both an answer file and a message.
	set<Text> requests;
	for(const auto &[request, message] : AnsweringMessages())
		requests.insert(request);
	for(const auto &file : filesystem::directory_iterator(ANSWERS_FOLDER)) {
		if(file.path().extension() == ".json")
			requests.insert(file.path().stem());
	}
	return requests;
}
}
