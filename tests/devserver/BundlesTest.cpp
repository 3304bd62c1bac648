// What the development server offers for download.
#include "assets/ResourceLink.h"
#include "devserver/Sockets.h"
#include "engine/bundles/Bundle.h"
#include "tests/devserver/fixture.h"
#include "wire/master/pilots.h"

namespace devserver {
namespace {

// The members depend on their order: the list of links is fetched from the server's pages while
// the fixture is being made, so the server has to be there before it.
struct BundlesTest : testing::Test {
  Server server{{.world = worldFolder}};
  Sockets sockets{server};
  const Ptr<ResourceLink> list = ResourceLink::parse(fetch("/AssetLink.xml"));

  // Calls the page's handler directly, without a connection. A page the server doesn't know throws
  // here and fails the test.
  std::string fetch(const std::string& page) const { return server.pages.byPath.at(page)({page, "", ""}); }
  // Where the asset lies in the bundle that its link names; empty when either is missing.
  std::string place(const std::string& category, const std::string& name, const std::string& kind) const {
    const ResourceLink::Link* link = list->find(category, name);
    if (!link) return {};
    const auto bundle = engine::Bundle::open(fetch(link->url.substr(link->url.find('/', 7))));
    return bundle->pathOf(kind, name);
  }
};

TEST_F(BundlesTest, EveryPictureThatClientsAskForIsThere) {
  // The names come from the server's own tables, so a pilot added there is checked without a
  // change here. Each needs an icon and a large picture in two sizes.
  for (const auto& pilot : server.world.tables().PilotDSDataList) {
    const std::string name = pilot->PinName;
    EXPECT_NE(place("piloticon", name + "_icon", "pictures"), "") << name;
    for (const char* size : {"_cg_1024", "_cg_2048"})
      EXPECT_NE(place("pilotimage", name + size, "pictures"), "") << name;
  }
  const std::pair<const char*, const char*> standIns[] = {{"roboticon", "r0000"},
                                                          {"weaponicon", "weapon00"},
                                                          {"piloticon", "000_unknow_icon"},
                                                          {"itemicon", "I000"}};
  for (const auto& [category, name] : standIns) EXPECT_NE(place(category, name, "pictures"), "") << name;
}

TEST_F(BundlesTest, TheAdjutantComesWithHerPicturesAndMotions) {
  const ResourceLink::Link* link = list->find("Adjutant", "adjutant_0001");
  ASSERT_TRUE(link);
  // Opened by its path and not through the link, since the pictures and motions in it have no
  // links to be found by.
  const auto bundle = engine::Bundle::open(fetch("/bundles/Adjutant"));
  EXPECT_EQ(bundle->pathOf("templates", "adjutant_0001"), "Adjutant/adjutant_0001");
  EXPECT_TRUE(bundle->holds("pictures", "Adjutant/vave/head"));
  EXPECT_TRUE(bundle->holds("clips", "Adjutant/vave/greet"));
  EXPECT_EQ(list->group("Adjutant")->links.size(), 1u);  // the rest is no asset of its own
}

}  // namespace
}  // namespace devserver
