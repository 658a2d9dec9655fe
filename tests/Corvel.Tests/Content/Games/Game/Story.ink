// The story of the game layer's tests. The real game service is installed, so lines are played through the variable "command".
INCLUDE ../Base/Ink/Core.ink
INCLUDE ../Base/Ink/Gateway.ink
INCLUDE ../Base/Ink/System.ink
INCLUDE ../Base/Ink/TitleScreen.ink
INCLUDE ../Base/Ink/Globals.ink

LIST _player = _Nobody, _Ann, _Grumm, _Cy
LIST _scene = _TitleScreen, _Yard, _Cellar
LIST _item = _Key, _Rope, _Oil_Can, _Card
LIST _objective = _FindKey, _OpenDoor

VAR command = ""
VAR outfit = "nude"

EXTERNAL boxModeEnabled()

== function getGrummClothing()
~ return outfit

== playCommand
{command}
->->

== _customBoxMode
~ boxModeEnabled()
~ note("box")
->->

== endOfAct
$automationEvent(EndOfAct1_Start)
+ [Go on]
- $automationEvent(EndOfAct2_End)
$automationEvent(EndOfAct1_End)
->->

== Cellar
->->

== Yard
->->
