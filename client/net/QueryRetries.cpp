#include "QueryRetries.h"

#include "client/core/Listen.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
namespace {
	// Seconds until an unanswered query is repeated; they double with each retry.
	constexpr double RETRY_SECONDS = 6;
	// After such a silence of the server, queries may be lost. They are repeated GRACE_SECONDS after its next message, as answers may be on
	// their way.
	constexpr double SILENCE_SECONDS = 3, GRACE_SECONDS = 1;

	struct OpenQuery {
		Text name;
		Json request;
		Time::Moment askTime;
		int retries = 0, refusals = 0;
		// A message of its name has come since it was sent.
		bool mayBeAnswered = false;
	};
	vector<OpenQuery> openQueries;

	Time::Moment lastMessageTime = 0;

	// The server's last silence.
	struct Silence {
		Time::Moment startTime = 0, endTime = 0;
	};
	Silence silence;

	bool IsDue(const OpenQuery &query)
	{
		// Limits the retries after a silence, as the answers of some queries have another name.
		constexpr int MAX_QUICK_RETRIES = 4;
		const bool wasAskedInSilence = query.askTime > silence.startTime && query.askTime < silence.endTime - Time::Micros(SILENCE_SECONDS);
		const bool isLost = wasAskedInSilence && query.retries < MAX_QUICK_RETRIES && Time::IsOlder(silence.endTime, GRACE_SECONDS);
		return isLost || Time::IsOlder(query.askTime, ldexp(RETRY_SECONDS, query.retries));
	}
}

void QueryRetries::Keep(const Text &name, const Json &request)
{
	const Text text = request.Dump();
	auto isSame = [&](const OpenQuery &other) { return other.name == name && other.request.Dump() == text; };
	auto same = ranges::find_if(openQueries, isSame);
	if(same == openQueries.end())
		same = openQueries.insert(same, OpenQuery());
	*same = {.name = name, .request = request, .askTime = Time::Now()};
}

bool QueryRetries::IsKept(const Text &name) { return ranges::find(openQueries, name, &OpenQuery::name) != openQueries.end(); }

void QueryRetries::Drop(const Text &name)
{
	erase_if(openQueries, [&](const OpenQuery &query) { return query.name == name && query.mayBeAnswered; });
}

void QueryRetries::DropAll() { openQueries.clear(); }

int QueryRetries::OnRefusal(const Text &name)
{
	auto query = ranges::find(openQueries, name, &OpenQuery::name);
	if(query == openQueries.end())
		return 0;
	if(!query->refusals)
		query->askTime = 0;
	return ++query->refusals;
}

void QueryRetries::OnMessage(const Text &name)
{
	for(OpenQuery &query : openQueries)
		query.mayBeAnswered |= query.name == name;
	const Time::Moment previous = exchange(lastMessageTime, Time::Now());
	if(Time::IsOlder(previous, SILENCE_SECONDS))
		silence = {.startTime = previous, .endTime = lastMessageTime};
}

void QueryRetries::Run(void (*send)(const Json &request))
{
	vector<Json> due;
	for(OpenQuery &query : openQueries) {
		if(IsDue(query)) {
			++query.retries;
			query.askTime = Time::Now();
			due.push_back(query.request);
		}
	}
	ranges::for_each(due, send);
}

void QueryRetries::RetryAllNow()
{
	for(OpenQuery &query : openQueries)
		query.askTime = query.retries = query.refusals = 0;
}

// The table's scene has ended, so the table answers no more queries.
LISTEN("evt_enter_scene")
{
	erase_if(openQueries, [](const OpenQuery &query) { return query.request.At("cmd").ToText().starts_with("table_call"); });
}
}
