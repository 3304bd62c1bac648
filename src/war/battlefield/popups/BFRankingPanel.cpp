#include "war/battlefield/popups/BFRankingPanel.h"

COMPONENT(BFRankingPanel)

void BFRankingPanel::Show(bool) {}
void BFRankingPanel::Hide() {}
