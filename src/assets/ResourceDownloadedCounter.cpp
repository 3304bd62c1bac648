/*
 * Adds up the bytes of downloads and lists bundles and banners by name. Bundles are measured by
 * asking the server for their length, while banners come with theirs. onStep turns the sums into
 * KB and MB and reads Reset, PrintList and PrintABList as switches.
 */
#include "assets/ResourceDownloadedCounter.h"

#include "core/Debug.h"
#include "engine/http/Http.h"

#include <algorithm>

COMPONENT(ResourceDownloadedCounter, Reset, PrintList, PrintABList)

namespace {

constexpr float kilo = 1024;

std::string listed(const char* title, ResourceDownloadedCounter::Sizes& sizes) {
  // Sorts the caller's list itself, largest first, so a later PrintABList follows that order, too.
  std::ranges::stable_sort(sizes, std::greater(), &Pair<std::string, int64_t>::Value);
  std::string text = title;
  for (const auto& [name, size] : sizes) text += name + "," + std::to_string(size) + "\n";
  return text;
}

}  // namespace

void ResourceDownloadedCounter::addAssetBundle(const std::string& cat, const std::string& name,
                                               const std::string& url) {
  engine::httpHead(url, [self = Ref<ResourceDownloadedCounter>(this), cat, name](engine::Transfer& answer) {
    // A failed request or a negative length leaves the bundle out of both list and sum.
    if (!self || !answer.error().empty() || answer.length() < 0) return;
    self->ABList.push_back({cat + "," + name, answer.length()});
    self->AssetBundleCnt += static_cast<float>(answer.length());
  });
}

void ResourceDownloadedCounter::addEventBanner(const std::string& name, int64_t size) {
  EventBannerList.push_back({name, size});
  EventBannerCnt += static_cast<float>(size);
}

void ResourceDownloadedCounter::onStep() {
  // For example, 3145728 bytes make 3072 KB and 3 MB.
  AssetBundleCntMB = (AssetBundleCntKB = AssetBundleCnt / kilo) / kilo;
  EventBannerCntMB = (EventBannerCntKB = EventBannerCnt / kilo) / kilo;
  DSCntMB = (DSCntKB = DSCnt / kilo) / kilo;
  // Switched off as it is read, so that one request prints once.
  if (std::exchange(PrintList, false)) {
    Debug::LogWarning(listed("AB:\n", ABList));
    Debug::LogWarning(listed("EB:\n", EventBannerList));
  }
  if (std::exchange(PrintABList, false)) {
    std::string names;
    for (const auto& bundle : ABList) names += bundle.Key + "\n";
    Debug::Log(names);
  }
  // The lists stay, and the KB and MB figures, worked out above, follow only at the next step.
  if (Reset) AssetBundleCnt = EventBannerCnt = DSCnt = 0;
}
