// What each tag does; the table in tagTable.cpp gives them their names.
//
// The blocks are for those who write scripts. The program `tagReference` makes a page of them, with what the
// table says about each tag; one block may describe several.
#pragma once

#include "story/tags/tags.h"

namespace Novel::operations {

using Work = void(NovelManager& novel, AbstractComponent& tag);

// --- where the script goes on (control.cpp) ---

/*
[doc]
tag=label
group=Way
title=A place to go to
[desc]
Does nothing by itself. A line that begins with "*" is short for it.
[sample]
*start
[param]
name=how jumps, calls and events name the place
[_doc]
*/
Work goOn;

/*
[doc]
tag=jump
group=Way
title=Goes on at a label
[desc]
Without a label it begins at the first tag.
[sample]
[jump target=*start]
[jump file=12 target=*bridge]
[param]
target=the label, with or without "*"
file=the script that has it; empty for this one
index=the number of the tag before the place, where there is no label
scene="new" clears the stage and forgets all calls
next="false" goes there, but waits for a tap
[_doc]
*/
Work jump;

/*
[doc]
tag=call
group=Way
title=Runs a part of a script, and comes back
[desc]
Whatever else is written in the tag can be read there as {mp.name}.
The part ends with [return], or with its script.
[sample]
[call target=*greet who=Ann]
[param]
target=the label at which it begins
file=the script that has it; empty for this one
[_doc]
*/
Work call;

/*
[doc]
tag=return
group=Way
title=Ends a call
[desc]
Goes on after the tag that called.
[sample]
[return]
[param]
file=goes on in this script instead
target=goes on at this label instead
[_doc]
*/
Work comeBack;

/*
[doc]
tag=macro
group=Way
title=Gives a name to some tags
[desc]
From here to [endmacro] nothing runs now. Afterwards the name is a tag of its own.
[sample]
[macro name=greet]Hello {mp.who}.[p][endmacro]
[greet who=Ann]
[param]
name=of the new tag
[_doc]
*/
Work macro;

/*
[doc]
tag=endmacro
group=Way
title=Ends a macro
[desc]
Also ends whatever skips tags at the moment: a macro does not belong between [if] and [endif].
[sample]
[endmacro]
[_doc]
*/
Work endMacro;

/*
[doc]
tag=_macrostart
group=Way
title=Runs a macro
[desc]
Nobody writes this name: every tag that is not in this list runs the macro of its name.
[sample]
[greet who=Ann]
[_doc]
*/
Work callMacro;

/*
[doc]
tag=if
group=Way
title=Only under a condition
[desc]
What follows runs if it holds; otherwise the story looks at the next [elsif], [else] or [endif].
Two values are compared with ==, !=, >=, <=, > or <.
[sample]
[if exp={f.trucks}>=12]All of them.[else]Some are missing.[endif]
[param]
exp=the condition
[_doc]
*/
Work beginIf;

/*
[doc]
tag=elsif
group=Way
title=Or else under another condition
[desc]
Is looked at when nothing before it held.
[sample]
[elsif exp={f.trucks}==0]
[param]
exp=the condition
[_doc]
*/
Work elseIf;

/*
[doc]
tag=else
group=Way
title=In all other cases
[desc]
Runs when nothing before it held.
[sample]
[else]
[_doc]
*/
Work otherwise;

/*
[doc]
tag=endif
group=Way
title=Ends a condition
[desc]
From here on everything runs again.
[sample]
[endif]
[_doc]
*/
Work endIf;

// These run also while tags are skipped.
Work meetIf, meetElse, meetEndIf, meetEndMacro;

// --- variables (values.cpp) ---

/*
[doc]
tag=calc
group=Variables
title=Calculates
[desc]
One operation with two values: + - * or /.
[sample]
[calc exp=f.count={f.count|0}+1]
[param]
exp=the variable, "=", and what is calculated
[_doc]
*/
Work calc;

/*
[doc]
tag=flag
group=Variables
title=Remembers a text
[desc]
Nothing is calculated. Variables of the type "global" outlive the story.
[sample]
[flag exp=f.side=Union]
[param]
exp=the variable, "=", and its value
[_doc]
*/
Work flag;

/*
[doc]
tag=clearvar
group=Variables
title=Forgets all variables of a type
[desc]
Then waits for a tap.
[sample]
[clearvar name=f]
[param]
name=the type: what stands before the point
[_doc]
*/
Work clearVariables;

/*
[doc]
tag=emb
group=Variables
title=Says what a variable holds
[desc]
It is typed like any other text.
[sample]
[emb exp=f.side]
[param]
exp=the variable; a text without a point is said as it is
[_doc]
*/
Work embed;

/*
[doc]
tag=trace
group=Variables
title=Logs all variables of a type
[desc]
For whoever writes the script.
[sample]
[trace exp=f]
[param]
exp=the type
[_doc]
*/
Work trace;

/*
[doc]
tag=join
group=Variables
title=Joins two texts
[desc]
With nothing between them.
[sample]
[join var=f.full arg1={f.first} arg2={f.last}]
[param]
var=the variable that gets the result
arg1=the first text
arg2=the second one
[_doc]
*/
Work join;

// --- the pace of the script (flow.cpp) ---

/*
[doc]
tag=s
group=Pace
title=Stops
[desc]
Only something that can be tapped leads on from here: see [evt]. Where there is nothing, a tap ends the story.
[sample]
[s]
[_doc]
*/
Work stop;

/*
[doc]
tag=l
group=Pace
title=Waits for a tap
[desc]
The next text comes on the same page.
[sample]
Twelve trucks left.[l] None arrived.
[_doc]
*/
Work awaitTap;

/*
[doc]
tag=p
group=Pace
title=Ends a page
[desc]
Waits for a tap; then the next text begins a new page. The old one can be looked up in the log.
[sample]
Twelve trucks left.[p]
[_doc]
*/
Work endPage;

/*
[doc]
tag=r
group=Pace
title=Begins a new line
[desc]
So does the word "newline" within a text.
[sample]
One[r]Two
[_doc]
*/
Work breakLine;

/*
[doc]
tag=wait
group=Pace
title=Lets time pass
[desc]
Taps do nothing meanwhile.
[sample]
[wait time=1.5]
[param]
time=seconds
[_doc]
*/
Work wait;

/*
[doc]
tag=delay
group=Pace
title=Types the next text at another speed
[desc]
Only that one.
[sample]
[delay speed=0.1]Slowly.
[param]
speed=seconds for each letter
[_doc]
*/
Work delay;

/*
[doc]
tag=none
group=Pace
title=Does nothing
[desc]
Logs itself, and waits for a tap.
[sample]
[none]
[_doc]
*/
Work none;

/*
[doc]
tag=scene
group=Pace
title=Leaves for another scene
[desc]
What was to follow the story does not come.
[sample]
[scene file=HomeScene]
[param]
file=the name of the scene
[_doc]
*/
Work openScene;

/*
[doc]
tag=tag_default
group=Pace
title=Means one group from here on
[desc]
Every tag that could name a group, and does not, means this one.
[sample]
[tag_default tag=crowd]
[param]
tag=the group
[_doc]
*/
Work setGroup;

/*
[doc]
tag=reset_tag_default
group=Pace
title=Means no group any more
[desc]
Ends what [tag_default] began.
[sample]
[reset_tag_default]
[_doc]
*/
Work resetGroup;

/*
[doc]
tag=web
group=Pace
title=Opens a page in the browser
[desc]
Then waits for a tap.
[sample]
[web url=https://example.org]
[param]
url=its address
[_doc]
*/
Work openAddress;

// --- the message window (messages.cpp) ---

/*
[doc]
tag=story
group=Message window
title=Says something
[desc]
Is typed letter by letter; a tap shows it whole. Quotes end it, so write ’ and “ ”.
Nobody writes this tag: every text outside of brackets is one.
[sample]
It fires at everybody.
[param]
val=the text
[_doc]
*/
Work story;

/*
[doc]
tag=talk_name
group=Message window
title=Who speaks
[desc]
A line that begins with "#" is short for it. [chara_new] can give a speaker another name, and a colour.
[sample]
#Grust
[param]
val=the speaker; empty when nobody does
[_doc]
*/
Work talkName;

/*
[doc]
tag=showmessage
group=Message window
title=Opens the window
[desc]
With it come the speaker’s name, texts and buttons.
[sample]
[showmessage time=0.3]
[param]
time=seconds that it takes
[_doc]
*/
Work showMessage;

/*
[doc]
tag=hidemessage
group=Message window
title=Hides the window
[desc]
Until [showmessage].
[sample]
[hidemessage]
[param]
time=seconds that it takes
[_doc]
*/
Work hideMessage;

/*
[doc]
tag=closemessage
group=Message window
title=Closes the window
[desc]
The next tap opens it again.
[sample]
[closemessage]
[param]
time=seconds that it takes
[_doc]
*/
Work closeMessage;

/*
[doc]
tag=font
group=Message window
title=Writes in another way
[desc]
Until [fontreset].
[sample]
[font size=30 color=FF8000]
[param]
size=the height of the letters
color=red, green and blue with two digits each, from 00 to FF
[_doc]
*/
Work font;

/*
[doc]
tag=fontreset
group=Message window
title=Writes as usual
[desc]
Ends what [font] began.
[sample]
[fontreset]
[_doc]
*/
Work resetFont;

/*
[doc]
tag=cm
group=Message window
title=Begins a new page at once
[desc]
Like [p], but without a tap.
[sample]
[cm]
[_doc]
*/
Work clearMessage;

/*
[doc]
tag=skipstart
group=Message window
title=Skips the rest of the story
[desc]
What follows the story comes at once.
[sample]
[skipstart]
[_doc]
*/
Work endStory;

/*
[doc]
tag=skipstop
group=Message window
title=Ends quick reading
[desc]
Then waits for a tap.
[sample]
[skipstop]
[_doc]
*/
Work stopSkipping;

/*
[doc]
tag=autostart
group=Message window
title=Goes on by itself
[desc]
As if somebody tapped again and again, until the player does.
[sample]
[autostart time=3]
[param]
time=seconds between two pages
[_doc]
*/
Work startAuto;

/*
[doc]
tag=showlog
group=Message window
title=Shows the pages that were read
[desc]
Goes on when the player closes them.
[sample]
[showlog]
[_doc]
*/
Work showLog;

// --- what stands on the stage (images.cpp) ---

/*
[doc]
tag=image_new chara_new
group=Pictures
title=Puts a picture on the stage
[desc]
It is not seen until it is shown. A portrait of a pilot stands at the same height whatever the screen’s shape.
With [chara_new] the parameters jname and jcolor say how the speaker’s name and its colour are shown.
[sample]
[chara_new name=Grust storage=1005 path=true x=Left y=5.4 scale=0.58]
[param]
name=how all other tags name it
storage=the file of the picture, or the number of a pilot
tag=a group that it belongs to
layer=what it lies in: "background", "character", or "Default" before both
sort=its place in the layer; the highest is in front
imagePath=the folder of the file; [chara_new] has its own
x=to the right from the middle; for pilots also Left, Left_1, Left_2, Center, Right, Right_1 or Right_2
y=up from the middle
z=away from the player
scale=its size; overrides the next three
scale_x=its width
scale_y=its height
path="true" if the picture was prepared with [evt tag=initImage]
[_doc]
*/
Work newImage, newCharacter;

/*
[doc]
tag=bg_new
group=Pictures
title=Puts up what is behind everything
[desc]
It covers the screen. The picture must have been prepared with [evt tag=initImage].
[sample]
[bg_new storage=avg_road][bg_show]
[param]
storage=the name of the picture; "avg" is a part of it
name=how other tags name it; "background" if it is empty
tag=a group that it belongs to
layer=is always "background"
sort=its place among backgrounds
x=to the right from the middle
y=up from the middle
z=away from the player
scale=its size; overrides the next three
scale_x=its width
scale_y=its height
path=is always "true"
[_doc]

[doc]
tag=image_pos bg_pos chara_pos text_pos button_pos
group=Pictures
title=Puts it elsewhere at once
[desc]
What is not given stays as it is.
[sample]
[chara_pos name=Grust x=Right]
[param]
name=what is moved
x=to the right from the middle
y=up from the middle
z=away from the player
scale_x=its width
scale_y=its height
scale=its size; overrides the three before
gAnchor=measures from here instead: LowerLeft, MiddleCenter, UpperRight and so on
[_doc]
*/
Work place;

/*
[doc]
tag=show image_show bg_show chara_show text_show button_show sd_show
group=Pictures
title=Lets it appear
[desc]
A model appears at once, on the side where it was made.
[sample]
[chara_show name=Grust time=0.4 wait=false]
[param]
name=what appears; [bg_show] means the background if it is empty
tag=a group that appears as a whole
x=to the right from the middle; empty for where it is
y=up from the middle
z=away from the player
time=seconds that it takes
wait="false" goes on meanwhile
type=how it gets faster and slower, such as linear or easeOutQuad
alpha=anything but 0 only sets how bright it is, from 0 to 1, and brings it to the front
[_doc]
*/
Work show;

/*
[doc]
tag=hide image_hide bg_hide chara_hide text_hide button_hide sd_hide
group=Pictures
title=Lets it disappear
[desc]
It can be shown again.
[sample]
[chara_hide name=Grust]
[param]
name=what disappears; [bg_hide] means the background if it is empty
tag=a group that disappears as a whole
time=seconds that it takes
type=how it gets faster and slower, such as linear or easeOutQuad
wait="false" goes on meanwhile
alpha=anything but 0 only sets how bright it is, from 0 to 1, and sends it back
[_doc]
*/
Work hide;

/*
[doc]
tag=remove image_remove bg_remove chara_remove clickable_remove sd_remove
group=Pictures
title=Takes it off the stage
[desc]
With whatever a tap on it does.
[sample]
[remove name=all]
[param]
name=what goes; "all" for everything; [bg_remove] means the background if it is empty
tag=a group that goes as a whole
[_doc]
*/
Work removeImage;

/*
[doc]
tag=text_remove button_remove
group=Texts, buttons and areas
title=Takes it off the stage
[desc]
With whatever a tap on it does.
[sample]
[button_remove name=door]
[param]
name=what goes; "all" for everything on the stage
[_doc]
*/
Work removeOne;

/*
[doc]
tag=image_mod chara_mod bg_mod
group=Pictures
title=Fades to another picture
[desc]
To a file, or to a face that was named before.
[sample]
[chara_mod name=Grust face=angry]
[param]
name=what changes; [bg_mod] means the background if it is empty
face=one that [chara_face] has named; "default" is the first picture
storage=the file of a picture; then the face does not count
time=seconds that it takes
wait="false" goes on meanwhile
type=how it gets faster and slower, such as linear or easeOutQuad
[_doc]
*/
Work changeImage;

/*
[doc]
tag=image_face chara_face bg_face
group=Pictures
title=Names another picture for later
[desc]
Nothing changes on the stage: see [chara_mod].
[sample]
[chara_face name=Grust face=angry storage=grust_angry]
[param]
name=whose face it is
face=its name
storage=the file of the picture
[_doc]
*/
Work addFace, checkPicture;

/*
[doc]
tag=anim
group=Pictures
title=Moves something
[desc]
What is not given stays as it is.
[sample]
[anim name=Grust x=0 time=0.5]
[param]
name=what moves
tag=a group that moves as a whole
x=to the right from the middle; also Left, Center, Right and so on
y=up from the middle
z=away from the player
scale=is remembered, but changes nothing
time=seconds that it takes
type=how it gets faster and slower, such as linear or easeOutQuad
wait="false" goes on meanwhile
[_doc]
*/
Work move;

/*
[doc]
tag=text_new
group=Texts, buttons and areas
title=Puts a text on the stage
[desc]
It is not seen until [text_show], and comes and goes with the message window.
[sample]
[text_new name=place val=Ushara y=180 fontsize=20][text_show name=place]
[param]
name=how all other tags name it
val=the text
tag=a group that it belongs to
x=to the right from the middle
y=up from the middle; 0 leaves it where texts stand by themselves
scale=its size
anchor=the point of the text that stands there: MiddleLeft, UpperCenter and so on
color=red, green and blue with two digits each, from 00 to FF
fontsize=the height of the letters
cut=how many letters are shown at most
[_doc]
*/
Work newText;

/*
[doc]
tag=text_mod
group=Texts, buttons and areas
title=Changes a text
[desc]
It fades in anew. A tap goes on only after the next tag that waits for one.
[sample]
[text_mod name=place val=Kesh]
[param]
name=which one
val=the new text
time=seconds that it takes
type=how it gets faster and slower, such as linear or easeOutQuad
[_doc]
*/
Work changeText;

/*
[doc]
tag=button_new
group=Texts, buttons and areas
title=Puts a button on the stage
[desc]
It is not seen until [button_show]. What it does is said with [evt].
[sample]
[button_new name=door storage=door val=Open x=200 y=100][button_show name=door][evt name=door target=*open]
[param]
name=how all other tags name it
val=what is written on it
tag=a group that it belongs to
storage=the file of its picture
x=to the right from the middle
y=up from the middle; 0 leaves it where buttons stand by themselves
scale=its size; overrides the next three
scale_x=its width, in parts of the picture’s
scale_y=its height, in parts of the picture’s
width=its width; only together with a height
height=its height; only together with a width
anchor=where the writing begins: MiddleLeft, MiddleCenter and so on
color=red, green and blue with two digits each, from 00 to FF
fontsize=the height of the letters
cut=how many letters are shown at most
imagePath=the folder of the file
path="true" keeps the usual picture
[_doc]
*/
Work newButton;

/*
[doc]
tag=button_mod
group=Texts, buttons and areas
title=Changes a button
[desc]
It fades in anew. A tap goes on only after the next tag that waits for one.
[sample]
[button_mod name=door val=Close]
[param]
name=which one
val=what is written on it from now on
storage=the file of a new picture; empty for the old one
time=seconds that it takes
type=how it gets faster and slower, such as linear or easeOutQuad
[_doc]
*/
Work changeButton;

/*
[doc]
tag=clickable
group=Texts, buttons and areas
title=Puts up an area that can be tapped
[desc]
A dark, see-through rectangle. What a tap on it does is said with [evt].
[sample]
[clickable name=truck x=2 scale_x=3 scale_y=2][evt name=truck target=*look][s]
[param]
name=how all other tags name it
tag=a group that it belongs to
layer=what it lies in: "background", "character", or "Default" before both
sort=its place in the layer
a=how dark it is, from 0 to 1
x=to the right from the middle
y=up from the middle
z=away from the player
scale_x=its width
scale_y=its height
[_doc]
*/
Work newArea;

/*
[doc]
tag=sd_new
group=Models
title=Puts a model on the stage
[desc]
It is seen at once, behind the characters.
[sample]
[sd_new name=robot storage=behemoth y=-2 scale=3]
[param]
name=how all other tags name it
storage=the name of the model
tag=a group that it belongs to
x=to the right from the middle; it always appears there
y=up from the middle
z=away from the player
scale=its size
rot_x=degrees by which it nods
rot_y=degrees by which it turns; at 180 it looks at the player
rot_z=degrees by which it leans
[_doc]
*/
Work newModel;

/*
[doc]
tag=sd_anim
group=Models
title=Lets a model do something
[desc]
What it can do is up to the model. A picture plays the animation of that name.
[sample]
[sd_anim name=robot state=kneels]
[sd_anim name=robot state=kneels condition=false]
[param]
name=which one
state=what it does
tag=a group that does it together
condition="true" begins, anything else ends it
[_doc]
*/
Work animateModel;

/*
[doc]
tag=live2d_new live2d_motion live2d_pos live2d_show live2d_hide live2d_remove
group=Models
title=For models of another kind
[desc]
They need a plug-in that the client does not have. Each logs that, and the script goes on.
[sample]
[live2d_new name=a storage=b]
[_doc]
*/
Work sayNoLive2d;

// --- sounds (sounds.cpp) ---

/*
[doc]
tag=playbgm
group=Sounds
title=Plays music
[desc]
One of the game’s pieces, or a file of the story’s own.
[sample]
[playbgm storage=B07]
[param]
storage=the name of the piece
path=in its place, the path of a file; then storage must be there, but empty
vol=how loud the file gets, from 0 to 1
loop="true" plays the file again and again
wait="false" goes on at once
next="false" waits for a tap
[_doc]
*/
Work playMusic;

/*
[doc]
tag=playse
group=Sounds
title=Plays a sound
[desc]
One of the game’s, or a file of the story’s own. The story does not wait for its end.
[sample]
[playse storage=S02]
[param]
storage=the name of the sound
path=in its place, the path of a file; then storage must be there, but empty
vol=how loud the file gets, from 0 to 1
loop="true" plays the file again and again
wait="false" goes on at once
[_doc]
*/
Work playSound;

/*
[doc]
tag=stopbgm
group=Sounds
title=Ends the music
[desc]
Without a name, the game’s music.
[sample]
[stopbgm time=1]
[param]
storage=a file in the story’s folder for music
path=the path of a file
time=seconds in which it fades
wait="false" goes on meanwhile
[_doc]
*/
Work stopMusic;

/*
[doc]
tag=stopse
group=Sounds
title=Ends sounds
[desc]
Without a name, all of the story’s own; those of the game end by themselves.
[sample]
[stopse time=0.5]
[param]
storage=a file in the story’s folder for sounds
path=the path of a file
time=seconds in which it fades
wait="false" goes on meanwhile
[_doc]
*/
Work stopSound;

// --- what can be tapped (events.cpp) ---

/*
[doc]
tag=evt
group=Taps
title=Says what a tap does
[desc]
The story goes on at a label. There {evt.caller_name} is what was tapped, and {evt.caller_file} and
{evt.caller_index} lead back with [jump].
Some words in place of a group do something else:
endnovel ends the story; initImage, initBGM and initSE fetch the pictures, music or sounds that "file" lists.
[sample]
[evt name=door target=*open]
[evt tag=initImage file=avg_road,1001]
[evt tag=endnovel]
[param]
name=what is tapped
tag=a group of which each can be tapped
act=is always "click"
file=the script; empty for this one
target=the label
[_doc]
*/
Work bindEvent;

/*
[doc]
tag=evt_remove
group=Taps
title=A tap does nothing any more
[desc]
Then waits for a tap.
[sample]
[evt_remove name=door]
[param]
name=what was tapped
tag=a group
[_doc]
*/
Work removeEvent;

/*
[doc]
tag=evt_resume
group=Taps
title=Things can be tapped again
[desc]
Without a name, all of them.
[sample]
[evt_resume name=door]
[param]
name=only this one
tag=only this group
[_doc]
*/
Work resumeEvents;

/*
[doc]
tag=evt_stop
group=Taps
title=Nothing can be tapped
[desc]
Until [evt_resume]. A tap on things turns the page.
[sample]
[evt_stop]
[_doc]
*/
Work stopEvents;

// --- saves (saves.cpp) ---

/*
[doc]
tag=savesnap
group=Saves
title=Remembers how the story stands
[desc]
[save] then keeps that, whatever a menu has changed on the stage since.
[sample]
[savesnap]
[_doc]
*/
Work takeSnapshot;

/*
[doc]
tag=save
group=Saves
title=Keeps what was remembered
[desc]
See [savesnap].
[sample]
[save name=save_3]
[param]
name=of the save; "save_" and a number for those in menus
[_doc]
*/
Work save;

/*
[doc]
tag=autosave
group=Saves
title=Saves the story as it stands
[desc]
There is one such save.
[sample]
[autosave]
[_doc]
*/
Work autoSave;

/*
[doc]
tag=get_autosave
group=Saves
title=Tells what was saved by itself
[desc]
As the variables name, title, date and description.
[sample]
[get_autosave var=auto]{auto.date}
[param]
var=the type of the variables
[_doc]
*/
Work describeAutoSave;

/*
[doc]
tag=load
group=Saves
title=Takes up a save
[desc]
Without one, the story begins anew.
[sample]
[load name=save_3]
[param]
name=of the save
[_doc]
*/
Work loadSave;

/*
[doc]
tag=saveloop
group=Saves
title=For each save of a menu
[desc]
Up to [end_saveloop], once for each: {save.name}, {save.title} and {save.date} tell of it.
The last one of this page is before {save.max_index}.
[sample]
[saveloop num=5 page=0]{save.title}[r][end_saveloop]
[param]
num=how many are on a page
page=which page, from 0
[_doc]
*/
Work beginSlots;

/*
[doc]
tag=end_saveloop
group=Saves
title=The next save
[desc]
Or goes on after the last one.
[sample]
[end_saveloop]
[_doc]
*/
Work endSlots;

/*
[doc]
tag=sleepgame
group=Saves
title=Leaves for another script
[desc]
The stage is cleared. [awakegame] comes back here, with everything as it was.
[sample]
[sleepgame file=12 target=*menu]
[param]
file=the script
target=the label
[_doc]
*/
Work sleepGame;

/*
[doc]
tag=awakegame
group=Saves
title=Comes back from another script
[desc]
To where [sleepgame] left.
[sample]
[awakegame]
[_doc]
*/
Work awakeGame;

}  // namespace Novel::operations
