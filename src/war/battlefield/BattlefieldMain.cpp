#include "war/battlefield/BattlefieldMain.h"

#include "engine/view/Camera.h"
#include "war/battlefield/bar/BFControlPanel.h"
#include "war/battlefield/bar/BFInfoPanel.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFHUDManager.h"
#include "war/battlefield/map/Battlefield.h"

COMPONENT(BattlefieldMain, camControl, hudManager, mainCam, uiCam, bfControlPanel, bfInfoPanel)
