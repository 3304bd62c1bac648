// How a push of master data is folded into the tables held.
//
// A pushed row takes the place of the first held one with its key, or joins the table at the end; no row is
// ever removed. Tables and stamps that the push names in `forceUpdatedList` are replaced whole. All goes by
// the table of the container's fields, so a new table needs a line here only if its rows are not known by
// their ID.
#pragma once

#include <set>
#include <string_view>

struct DSStuff;

namespace masterData {

using Changes = std::set<std::string_view>;  // names of the container's fields

// All but the version of the resource bundles and the list of forced fields themselves. Any table that came
// with rows counts as changed.
void merge(DSStuff& held, const DSStuff& newData, Changes& changes);

Changes allOf(const DSStuff& data);  // the stamps and every table that has rows

}  // namespace masterData
