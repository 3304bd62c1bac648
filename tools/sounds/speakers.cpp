#include "Speaker.h"

const std::vector<Speaker> pilots = {
    {"ilsa_brandt", 205, 1.17f, 6.5f, "aioea"},
    {"brother_ash", 112, 0.98f, 4.6f, "oaeuo"},
    {"corin_vale", 138, 1.02f, 6.2f, "oiaea"},
    {"dara_okonjo", 190, 1.15f, 5.6f, "aaoio"},
    {"grust", 98, 0.95f, 4.5f, "ouoa"},
    {"guidance_core", 147, 1.08f, 7.5f, "iaeo"},
    {"ironjaw_officer", 108, 0.96f, 5.8f, "aoauo"},
    {"noor", 222, 1.2f, 6, "ouaie"},
    {"old_marrek", 104, 0.97f, 4.2f, "aeoau"},
    {"raider", 124, 0.99f, 6.6f, "aieao"},
    {"seliane", 215, 1.19f, 5.2f, "eiaeo"},
    {"tomas_reyne", 130, 1, 5.5f, "oaeie"},
    {"warlord_kesh", 92, 0.93f, 4.4f, "eaouo"},
    {"wren", 240, 1.22f, 7, "eieai"},
    {"yve_tannis", 198, 1.16f, 5.9f, "ieaio"},
};

const std::vector<Speaker::Line> pilotLines = {
    {"_001", 6, -2},  // a slogan
    {"_002", 5, 3},   // joins
    {"_003", 4, 1},   // is put into a team
    {"_004", 2, 4},   // attacks
    {"_005", 5, 5},   // leads
    {"_006", 6, 4},   // was the best
    {"_007", 4, 7},   // strikes with all he has
    {"_008", 3, -6},  // retreats
    {"_009", 4, 5},   // has become stronger
    {"_010", 6, -1},  // about himself
};

const Speaker adjutant = {"A001_Vave", 210, 1.18f, 6.1f, "eaioa"};

const std::vector<Speaker::Line> adjutantLines = {
    {"_001", 5, 3}, {"_002", 5, 1}, {"_003", 5, -3}, {"_004", 4, -2},  // the times of the day
    {"_005", 2, 5}, {"_006", 6, 2},                                    // touched; kept waiting
    {"_017", 4, 4}, {"_018", 5, 5},                                    // an expedition is back; a gift
    {"_024", 6, 3}, {"_025", 3, 4}, {"_026", 4, 2},  {"_029", 5, -1},  // nations and the log-in
};
