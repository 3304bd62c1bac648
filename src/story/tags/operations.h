// What each tag does; the table in tagTable.cpp gives them their names.
#pragma once

#include "story/tags/tags.h"

namespace Novel::operations {

using Work = void(NovelManager& novel, AbstractComponent& tag);

Work goOn;  // nothing, but the script goes on

// Where the script goes on (control.cpp).
Work jump, call, comeBack, macro, endMacro, callMacro, beginIf, elseIf, otherwise, endIf;
Work meetIf, meetElse, meetEndIf, meetEndMacro;

// Variables (values.cpp).
Work calc, flag, clearVariables, embed, trace, join;

// The pace of the script (flow.cpp).
Work stop, awaitTap, endPage, breakLine, wait, delay, none, openScene, setGroup, resetGroup, openAddress;

// The message window (messages.cpp).
Work story, talkName, showMessage, hideMessage, closeMessage, font, resetFont, clearMessage;
Work endStory, stopSkipping, startAuto, showLog;

// What stands on the stage (images.cpp).
Work newImage, newCharacter, newText, newButton, newArea, newModel;
Work place, show, hide, removeImage, removeOne, changeImage, changeText, changeButton, addFace, move;
Work checkPicture, animateModel, sayNoLive2d;

// Sounds (sounds.cpp).
Work playMusic, playSound, stopMusic, stopSound;

// What can be tapped (events.cpp).
Work bindEvent, removeEvent, resumeEvents, stopEvents;

// Saves (saves.cpp).
Work takeSnapshot, save, autoSave, describeAutoSave, loadSave, beginSlots, endSlots, sleepGame, awakeGame;

}  // namespace Novel::operations
