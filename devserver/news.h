// The news pages: texts of the world's folder, which the client shows as they are.
#pragma once

#include <string>

namespace devserver {

class Pages;

void offerNews(Pages& pages, const std::string& folder);  // each under /news/ and its name

}  // namespace devserver
