// Makes all models: `models CONTENT [LINE-UP.png [CLIP TIME]]` writes their meshes, textures, templates,
// clips and icons, and the places behind screens.
//
// The line-up shows every series as battles do, a hundred pixels high, and one robot from near; with a clip,
// as they stand at that time of it.
#include "Studio.h"
#include "engine/math/angles.h"
#include "engine/system/files.h"
#include "grounds.h"
#include "motions.h"
#include "robots.h"
#include "templates.h"
#include "things.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <functional>
#include <mutex>
#include <stdexcept>
#include <thread>

using Detail = Solid::Detail;

namespace {

// Writes below one folder. It holds nothing else and its methods are const, so the threads of
// run() share one object; no two jobs may write the same path.
class Content {
 public:
  explicit Content(std::string folder) : folder_(std::move(folder)) {}

  void write(const std::string& path, const std::string& bytes) const {
    const std::string file = folder_ + "/" + path;
    if (engine::readFile(file) == bytes) return;  // who builds on it need not look again
    if (const auto problem = engine::writeFile(file, bytes, 0644, engine::Flush::later))
      throw std::runtime_error(file + ": " + problem.message());
  }
  // In fewer shades than there could be: nobody sees it, and the files are half as large.
  void picture(const std::string& path, engine::Image image) const {
    // To the nearest multiple of 4, but no more than 255: 5 becomes 4, 6 becomes 8, and 254 would
    // become 256.
    for (uint8_t& part : image.pixels) part = static_cast<uint8_t>(std::min(255, (part + 2) / 4 * 4));
    // Every fourth byte is alpha. Values from 250 to 253 were rounded to 252 and would leave solid
    // places slightly clear, so they become 255.
    for (size_t i = 3; i < image.pixels.size(); i += 4)
      if (image.pixels[i] >= 252) image.pixels[i] = 255;
    write("pictures/" + path + ".png", engine::encodePng(image));
  }
  void object(const std::string& path, const std::string& json) const {
    write("templates/" + path + ".json", json);
  }

  const std::string& folder() const { return folder_; }

 private:
  const std::string folder_;
};

using Work = std::vector<std::function<void()>>;

// On all cores; what fails first is thrown.
void run(const Work& work) {
  std::atomic<size_t> next = 0;
  std::exception_ptr failure;
  std::mutex lock;
  std::vector<std::jthread> threads;
  // hardware_concurrency() may be 0 where it is not known.
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
    threads.emplace_back([&] {
      // Each index goes to one thread only. The try stands inside the loop, so a job that fails
      // does not keep the thread from the rest.
      for (size_t at = next++; at < work.size(); at = next++) try {
          work[at]();
        } catch (...) {
          // Several jobs can fail at once, and an exception_ptr may not be assigned from two
          // threads at the same time.
          const std::lock_guard held(lock);
          failure = std::current_exception();
        }
    });
  // Destroying a jthread joins it: from here on all jobs have ended and `failure` can be read
  // without the lock.
  threads.clear();
  if (failure) std::rethrow_exception(failure);
}

void addSeries(Work& work, const Content& content, const Series& series) {
  // Models are built at once, because the line printed below needs their triangles; textures,
  // meshes and files are left to the jobs.
  const auto parts = robotParts(series);
  size_t triangles[2] = {};
  for (size_t i = 0; i < parts.size(); ++i) {
    std::vector<Shape> near;
    for (size_t other = 0; other < parts.size(); ++other)
      if (other != i) near.insert(near.end(), parts[other].begin(), parts[other].end());
    constexpr std::array placeholders{"upperbody", "lowerbody", "arms", "back"};
    // partsOf() has to give the same names, or Studio would look for parts that were not written.
    const std::string name = series.name + "_" + (series.name == "r0000" ? placeholders : partNames)[i];
    const Model model(name, parts[i], near);
    triangles[0] += model.triangleCount(Detail::full);
    triangles[1] += model.triangleCount(Detail::battle);
    // Copies the model and the name, which end with this turn of the loop; `content` is only
    // referred to and has to live until run() is done.
    work.push_back([=, &content] {
      const std::string path = "FBX/RobotPart/" + name;
      content.picture(path, model.texture());
      // Both details share the one picture, so only meshes and templates have the suffix.
      for (const auto& [detail, suffix] : {std::pair(Detail::full, "_hp"), {Detail::battle, "_lp"}}) {
        content.write("meshes/" + path + suffix + ".mesh", model.mesh(detail, robotSkeleton(), path));
        content.object(path + suffix, partTemplate(name, path + suffix, detail, i == 3));
      }
    });
  }
  std::printf("%-12s %5zu triangles, %4zu in battle\n", series.name.c_str(), triangles[0], triangles[1]);
}

void addDevice(Work& work, const Content& content, const Device& device) {
  // Refers to the device instead of copying it, so the list from allDevices() has to last until
  // run() is done.
  work.push_back([&] {
    const std::string path = "FBX/RobotPart/" + device.name;
    const Model model(device.name, device.shapes);
    content.picture(path, model.texture());
    // A device with a skeleton of its own gets one mesh without a suffix; others take the robot's
    // skeleton and come in two details, like parts of a robot.
    if (!device.skeleton.empty()) {
      content.write("meshes/" + path + ".mesh", model.mesh(Detail::full, device.skeleton, path));
      return content.object(path, deviceTemplate(device, path));
    }
    for (const auto& [detail, suffix] : {std::pair(Detail::full, "_hp"), {Detail::battle, "_lp"}}) {
      content.write("meshes/" + path + suffix + ".mesh", model.mesh(detail, robotSkeleton(), path));
      content.object(path + suffix, partTemplate(device.name, path + suffix, detail, false));
    }
  });
}

void addWeapon(Work& work, const Content& content, const WeaponModel& weapon) {
  work.push_back([&] {
    const std::string path = "FBX/Weapon/" + weapon.name;
    const Model model = Model::held(weapon.name, weapon.shapes);
    content.picture(path, model.texture());
    content.write("meshes/" + path + ".mesh", model.mesh(Detail::full, {}, path));
    content.object(path, weaponTemplate(weapon, path));
  });
}

void addTurntable(Work& work, const Content& content) {
  work.push_back([&] {
    const std::string path = "FBX/garage_turntable";
    const auto shapes = turntable();
    const Model model("garage_turntable", {shapes.begin(), shapes.end()});
    content.picture(path, model.texture());
    content.write("meshes/" + path + ".mesh", model.mesh(Detail::full, {}, path));
  });
}

// White, and clear towards the rim: what shows it gives it a colour.
engine::Image softDisc(int side, Color color, float strength) {
  engine::Image image(side, side);
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      const float half = static_cast<float>(side) / 2;
      // From the pixel's centre, so that the disc is symmetric: 0 in the middle, 1 at the rim,
      // more in the corners, which the clamp below makes clear.
      const float away =
          std::hypot(static_cast<float>(x) + 0.5f - half, static_cast<float>(y) + 0.5f - half) / half;
      const float part = std::clamp(1.0f - away, 0.0f, 1.0f);
      // Flat at both ends, so no edge shows; halfway out, part 0.5 gives 0.25 * 2 = 0.5 of the
      // strength.
      image.set(x, y, {color.r, color.g, color.b, strength * part * part * (3 - 2 * part)});
    }
  return image;
}

Studio::Parts partsOf(const Series& series) {
  if (series.name == "r0000") return {"r0000_upperbody", "r0000_lowerbody", "r0000_arms", "r0000_back"};
  Studio::Parts parts;
  for (size_t i = 0; i < parts.size(); ++i) parts[i] = series.name + "_" + partNames[i];
  return parts;
}

// What the robots of each series hold where a picture stands for them. Others hold nothing.
constexpr std::pair<std::string_view, const char*> arms[] = {
    {"kestrel", "field_rifle"},  {"kestrel_ii", "storm_carbine"}, {"jackal", "line_saber"},
    {"bulwark", "warden_sword"}, {"harrier", "storm_carbine"},    {"wayfarer", "field_rifle"},
    {"citadel", "siege_cannon"}, {"behemoth", "siege_cannon"},    {"dromedar", "halberd"},
    {"manta", "longwatch"}};

engine::Ref<engine::Object> armed(Studio& studio, const Series& series) {
  const auto held = std::ranges::find(arms, series.name, &std::pair<std::string_view, const char*>::first);
  if (held == std::end(arms)) return studio.robot(partsOf(series));
  const auto robot = studio.robot(partsOf(series), "_hp", "robotanim/garage0003_L", 0.2f);
  studio.weapon(held->second, *robot, false);
  return robot;
}

void drawIcons(const Content& content) {
  constexpr float still = 0, before = 205;  // degrees
  Studio studio(content.folder(), 460, 320);
  // Everything standing in the studio gets into a picture, so the objects have to go before the
  // next ones are made. One picture can serve several files.
  const auto take = [&](std::initializer_list<engine::Ref<engine::Object>> shown,
                        const std::vector<std::string>& files, float pitch, float yaw) {
    const engine::Image image = studio.picture(pitch, yaw);
    for (const std::string& file : files) content.picture("Textures/" + file, image);
    for (const auto& object : shown) object->destroyNow();
  };
  for (const Series& series : allSeries()) {
    const Studio::Parts parts = partsOf(series);
    std::vector<std::string> files{"roboticon/" + series.name};
    if (series.name == "r0000") files.insert(files.end(), {"UnknownIcon/r0000", "robotparticon/r0000"});
    take({armed(studio, series)}, files, 8, before);
    if (series.name == "r0000") continue;
    // The back is taken from the other side: yaw 35 against 205, and from a little higher.
    for (size_t i = 0; i < parts.size(); ++i)
      take({studio.part(parts[i], "_hp", "robotanim/garage0001_L", still)}, {"robotparticon/" + parts[i]},
           i == 3 ? 16 : 8, i == 3 ? 35 : before);
  }
  for (const Device& device : allDevices()) {
    std::vector<std::string> files{"roboticon/" + device.name, "robotparticon/" + device.name};
    if (device.name == "core")
      for (const char* part : partNames) files.push_back("robotparticon/core_" + std::string(part));
    const bool isPart = device.skeleton.empty();
    take({studio.mesh("FBX/RobotPart/" + device.name + (isPart ? "_hp" : ""))}, files, 20, 215);
  }
  // The muzzle up on the right; shields show their outer side.
  const auto laid = [&](const std::string& weapon, engine::Vec3 at) {
    const auto object = engine::Engine::get().templates.instantiate("FBX/Weapon/" + weapon);
    // The columns say where the axes go: x to -z, y to -x, z to y. They form a proper rotation,
    // which quat_cast() needs.
    const engine::Quat onItsSide = quat_cast(glm::mat3(Vec3(0, 0, -1), Vec3(-1, 0, 0), Vec3(0, 1, 0)));
    object->setPosition(at);
    // The right factor acts first: the weapon is laid on its side and then raised by 24 degrees.
    object->setLocalRotation(weapon.ends_with("shield") ? engine::fromAngles({0, -90, -8})
                                                        : engine::fromAngles({0, 0, 24}) * onItsSide);
    return object;
  };
  for (const WeaponModel& weapon : allWeapons())
    take({laid(weapon.name, {})}, {"weaponicon/" + weapon.name}, 14, -20);
  for (const WeaponSet& set : weaponSets())
    take({laid(set.right, {}), laid(set.left, {0.08f, -0.16f, -0.1f})}, {"weaponicon/" + set.icon}, 14, -20);
  // Stands for weapons that are not known.
  take({laid("field_rifle", {})}, {"weaponicon/weapon00"}, 14, -20);
}

void drawGrounds(const Content& content) {
  // Through write(), not picture(), so these keep all their shades. The names in the loop are
  // bound by the order of Ground's members.
  for (const auto& grounds : {storyGrounds(), guildGrounds(), nationGrounds()})
    for (const auto& [picture, place, width, height] : grounds)
      content.write("pictures/" + picture + ".png", engine::encodePng(draw(place, width, height)));
}

// Loads what an earlier run of makeAll() has left in the content folder.
void drawLineUp(const Content& content, const std::string& file, const std::string& clip, float time) {
  constexpr int width = 1400, height = 900;
  const char* const held[] = {"field_rifle",  "line_saber", "storm_carbine",
                              "warden_sword", "halberd",    "siege_cannon"};
  engine::Image sheet(width, height, {0.29f, 0.35f, 0.3f, 1});
  Studio studio(content.folder(), width, height);
  float x = 0;
  std::vector<engine::Ref<engine::Object>> row;
  const auto stand = [&](const engine::Ref<engine::Object>& object, float apart) {
    object->setPosition({x, 0, 0});
    object->setLocalAngles({0, 150, 0});
    x += apart;
    row.push_back(object);
  };
  const auto add = [&](size_t i, const char* suffix, float apart) {
    const auto robot = studio.robot(partsOf(allSeries()[i]), suffix, clip, time);
    // Weapons repeat after six: robot 9 gets held[3], the sword, and with it the shield.
    studio.weapon(held[i % std::size(held)], *robot, false);
    if (i % std::size(held) == 3) studio.weapon("warden_shield", *robot, true);
    stand(robot, apart);
  };
  const auto draw = [&](float pitch, float scale, float below) {
    // `x` is the place of the last object here, so x / 2 is the middle of the row.
    const engine::Image seen = studio.picture(pitch, 0, scale, {x / 2, below, 0});
    for (int py = 0; py < height; ++py)
      for (int px = 0; px < width; ++px) {
        // The studio's ground is clear: mixing by alpha lays this row over what the sheet already
        // has.
        const Color front = seen.at(px, py);
        const Color mixed = mix(sheet.at(px, py), front, front.a);
        sheet.set(px, py, {mixed.r, mixed.g, mixed.b, 1});
      }
    for (const auto& object : row) object->destroyNow();
    row.clear();
    x = 0;
  };
  // Needs at least ten series.
  for (const size_t i : {0, 1, 2, 3, 6, 9}) add(i, "_hp", 1.35f);
  // Takes back the gap after the last: six robots 1.35 apart stand from 0 to 6.75.
  x -= 1.35f;
  // The feet come about 92 pixels above the sheet's middle, 0.55 * cos(14 degrees) * 172, and
  // those of the second row about 292 below it.
  draw(14, 172, -0.55f);
  for (size_t i = 0; i < allSeries().size(); ++i) add(i, "_lp", 1.25f);
  for (const Device& device : allDevices())
    if (!device.skeleton.empty()) stand(studio.mesh("FBX/RobotPart/" + device.name), 1.25f);
  x -= 1.25f;
  draw(50, 84, 5.4f);
  // writeFile() gives an error that counts as true. The path is used as it stands, not below the
  // content folder.
  if (engine::writeFile(file, engine::encodePng(sheet))) throw std::runtime_error("no picture: " + file);
}

void makeAll(const Content& content) {
  Work work;
  for (const Series& series : allSeries()) addSeries(work, content, series);
  for (const Device& device : allDevices()) addDevice(work, content, device);
  for (const WeaponModel& weapon : allWeapons()) addWeapon(work, content, weapon);
  addTurntable(work, content);
  run(work);
  for (const File& file : motionFiles()) content.write(file.path, file.text);
  content.object("FBX/Biped/Robot_Template", robotTemplate());
  constexpr std::pair<const char*, const char*> actors[] = {
      {"behemoth", "siege_cannon"}, {"colossus", "siege_cannon"}, {"dromedar", "field_rifle"}};
  for (const auto& [series, weapon] : actors)
    content.object(std::string("novel/data/sd/fbx/") + series, actorTemplate(series, weapon));
  content.object("Effects/contents/Effect_motion0001_A/Effect_motion0001_A", dustTemplate());
  content.picture("FBX/dust", softDisc(32, {1, 1, 1, 1}, 1));
  content.picture("FBX/blob_shadow", softDisc(64, {0, 0, 0, 1}, 0.8f));
  // Only after run(): the studio loads the meshes, pictures and templates from the folder they
  // were written to.
  drawIcons(content);
  drawGrounds(content);
}

}  // namespace

int main(int count, char** words) try {
  if (count < 2) {
    std::fputs("models CONTENT [LINE-UP.png [CLIP TIME]]\n", stderr);
    return 2;
  }
  const Content content(words[1]);
  // A clip counts only together with its time; with a clip alone the robots stand as by default.
  if (count > 4)
    drawLineUp(content, words[2], words[3], std::stof(words[4]));
  else if (count > 2)
    drawLineUp(content, words[2], "robotanim/garage0001_L", 0);
  else
    makeAll(content);
  return 0;
} catch (const std::exception& problem) {
  // Failed jobs end here too, since run() throws again an exception that its threads caught; so
  // does a TIME that std::stof() cannot read.
  std::fprintf(stderr, "%s\n", problem.what());
  return 1;
}
