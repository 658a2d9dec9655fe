INCLUDE ../Base/Ink/Core.ink
INCLUDE ../Base/Ink/Gateway.ink
INCLUDE ../Base/Ink/Lists.ink
INCLUDE ../Base/Ink/System.ink
INCLUDE ../Base/Ink/TitleScreen.ink
INCLUDE ../Base/Ink/Globals.ink

VAR zero = 0
VAR someObjectives = (_FindKey, _OpenDoor)

== Yard
= first
$log(first)
->->
= second
$log(second)
->->
= skipping
~ _skipNextStitch = true
->->
= ask
- (again)
+ [Ann: Yes. #id 2]
  $log(yes)
+ [Ann: Once more.]
  -> again
-
->->
= badChoice
+ [Yes. #lang en]
  ->->
= failingFunction
$log(before)
~ note("once")
{hasItem("_Nothing")}
$log(after)
->->
= blankLine
$log(before)
{" "}
$log(after)
->->
= twoTags
Ann: Good night. #id 2 #id 1
->->
= dividing
$log({1 / zero})
->->
= items
$log({hasItem(_Oil_Can)} {hasItem(_Key)} {playerHasItem(_Key, "Bo")} {playerHasItem(_Key, _Ann)} {anyoneHasItem(_Key)} {anyoneHasItem(_Rope)})
->->
= objectives
~ temp started = hasStartedObjective(_OpenDoor)
~ temp working = workingOnObjective(_OpenDoor)
~ temp completed = hasCompletedObjective(_OpenDoor)
~ temp active = filterObjectives(someObjectives)
~ temp plain = getObjectiveDescription(_FindKey)
~ temp loud = getObjectiveDescription(_OpenDoor)
~ note("{started} {working} {completed} {active} {someObjectives} {plain} {loud}")
->->
= places
$log({getPlayerSceneId(4)} {getGameObjectPosX("Door")} {getGameObjectPosY("Door")} {getGameObjectPosX("p")})
$log({getPlayerPosXByPlayerId(2)} {getPlayerPosYByPlayerId(2)} {getPlayerSpeechPosXByPlayerId(2)} {getPlayerSpeechPosYByPlayerId(2)})
->->
= facts
~ resetActionCounter()
~ startTimer()
$log({getActionCounter()} {stopTimer() < 60} {getAutomationSpeed()} {isEditor()} {isEnglishLang()} {getHasStartedNewGame()})
$log({isRunningAutomation()} {isGameClientInitialized()} {isLinkingEnabled()} {getIsSkipActsUIVisible()} {hasInGameSaves()})
->->
= Door_Use
->->
= Door_Use_Ann
->->
= Door_Use_Bo
->->
= Door_Key
->->

== Examine_Key
->->
== Examine_Key_Ann
->->

== Cellar
->->
