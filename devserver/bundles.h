// The bundles that clients download: pictures, music and tables, packed out of the client's own content when
// they are first asked for.
#pragma once

#include "devserver/Pages.h"

#include <string>

namespace devserver {

// Also the list that names them, "/AssetLink.xml". `port` is that of the pages.
void offerBundles(Pages& pages, const std::string& content, int port);

}  // namespace devserver
