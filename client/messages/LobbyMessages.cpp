/*
 * Reads those lobby messages that need more than a plain copy of their members: paid rewards, the
 * text of a laser, and mails.
 */
#include "LobbyMessages.h"

#include "Config.h"
#include "Regex.h"
#include "Texts.h"

namespace Rivu {
void PaidMessage::ReadPaid(const Json &in, const char *member)
{
	READ(in, code);
	// A refusal leaves the items and the bonus as they were.
	if(code)
		return;
	items = BookRewards(in.At(member));
	artifactAddition = MsgArtifactAddition::FromJson(in);
}

// The text of a laser contains its strength and its number, whose places depend on the language.
void NianReward::Read(const Json &in)
{
	ReadMember(in, "icon", pic);
	READ(in, desc, coins);
	desc = Config::Str(desc);
	static const Regex laser("激光(.*)\\*(\\d+)");
	// "激光5*2" gives "5" and "2", which fill {0} and {1} of the translated pattern. Without a match
	// the text stays as it is.
	if(auto found = laser.First(desc))
		desc = Texts::Format(Config::Str("激光{0}*{1}"), {found.groups.At(1), found.groups.At(2)});
}

void MailAttachment::Read(const Json &in)
{
	ReadMember(in, "typeid", typeid_);
	READ(in, eventid, eventparam, create_time, is_present, assets);
}

void Mails::Msgs::Read(const Json &in)
{
	READ(in, time, text, from, gameid, isRead, id, isReceived, from_uid);
	// A mail without an attachment object keeps the optional empty.
	if(Json content = in.At("attachment"); content.IsObject())
		attachment.emplace().Read(content);
}

void Mails::Read(const Json &in)
{
	ReadMember(in, "typeid", typeId);
	READ(in, action, recvCnt, msgCnt, readid, code);
	READ_REQUIRED(in, msgs);
}
}
