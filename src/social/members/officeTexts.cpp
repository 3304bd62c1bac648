/*
 * Finds the key of a text for an answer of the server, by the kind of the answer and its code.
 * There are two tables, and applicationText tries its own before it falls back to officeText. The
 * result is still a key, not yet words.
 */
#include "social/members/officeTexts.h"

#include <map>
#include <vector>

namespace {

using Kind = CBHandleGuildDataSync::RequestType;
using Texts = std::map<Kind, std::vector<const char*>>;  // from code 0 on

// A code is the position in its list, so a text put in the middle would shift the codes after it.
const Texts offices{
    {Kind::DestroyGuild, {"[20358]", "[20359]", "[20360]", "[20361]", "[20361A]"}},
    {Kind::Resign, {"[20362]", "[20363]", "[20364]", "[20365]", "[20366]", "[20367]", "[20367A]"}},
    {Kind::RemoveMember, {"[20368]", "[20369]", "[20370]", "[20371]", "[20372]", "[20372A]"}},
    {Kind::MembershipApproval, {"", "[20437]"}},
    {Kind::AssignNewPost, {"[20420]", "[20421]", "[20422]"}},
    {Kind::ChangeAnnoncement, {"[20432A]", "[20433]", "[20432]"}},
    {Kind::ChangeDesciption, {"[20434A]", "[20435]", "[20434]"}},
    {Kind::OpenRecruitmentOn, {"", "[20436]"}},
    {Kind::OpenRecruitmentOff, {"", "[20436]"}},
};
const Texts applications{
    {Kind::ApproveMembership,
     {"[20382]", "[20383]", "[20384]", "[20385]", "[20386]", "[20386B]", "[20386A]"}},
    {Kind::RemoveMember, {"[20377]", "[20378]", "[20379]", "[20380]", "[20381]", "[20381A]"}},
};

// AssignNewPost has three texts: codes 0 to 2 find one, while 3, -1 or an unlisted kind give an
// empty string.
std::string find(const Texts& texts, int64_t kind, int64_t code) {
  const auto found = texts.find(static_cast<Kind>(kind));
  if (found == texts.end() || code < 0 || code >= static_cast<int64_t>(found->second.size())) return "";
  return found->second[static_cast<size_t>(code)];
}

}  // namespace

std::string officeText(int64_t kind, int64_t code) { return find(offices, kind, code); }

// RemoveMember with code 1 gives [20378] here but [20369] from officeText.
std::string applicationText(int64_t kind, int64_t code) {
  const std::string text = find(applications, kind, code);
  return text.empty() ? officeText(kind, code) : text;
}
