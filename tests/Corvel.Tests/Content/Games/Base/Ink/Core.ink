// What every test story needs: the variables and functions that the game expects, and the section behind StoryRun.Play.
VAR DEV = false
VAR PRE_RELEASE = false
VAR _act = 1
VAR _isSituation = false
VAR _isGameHidden = false
VAR _isGameCompleted = false
VAR _isInHintSystem = false
VAR _isTitleScreenInteractive = true
VAR _shouldDelayBeforeNextNarration = false
VAR _skipNextStitch = false

// Tests set these to choose what the three checks answer.
VAR playersEnabled = true
VAR animsLocked = false
VAR transferEnabled = true

// What note() has been told, for StoryRun.Notes.
VAR notes = ""

EXTERNAL isEditor()
EXTERNAL isEnglishLang()
EXTERNAL hasItem(item)
EXTERNAL playerHasItem(item, player)
EXTERNAL anyoneHasItem(item)
EXTERNAL hasStartedObjective(objective)
EXTERNAL workingOnObjective(objective)
EXTERNAL hasCompletedObjective(objective)
EXTERNAL getPlayerSceneId(player)
EXTERNAL filterObjectives(objectives)
EXTERNAL getObjectiveDescription(objective)
EXTERNAL getGameObjectPosX(name)
EXTERNAL getGameObjectPosY(name)
EXTERNAL getPlayerPosXByPlayerId(player)
EXTERNAL getPlayerPosYByPlayerId(player)
EXTERNAL getPlayerSpeechPosXByPlayerId(player)
EXTERNAL getPlayerSpeechPosYByPlayerId(player)
EXTERNAL getHasStartedNewGame()
EXTERNAL resetActionCounter()
EXTERNAL getActionCounter()
EXTERNAL isRunningAutomation()
EXTERNAL isGameClientInitialized()
EXTERNAL isLinkingEnabled()
EXTERNAL getIsSkipActsUIVisible()
EXTERNAL getAutomationSpeed()
EXTERNAL startTimer()
EXTERNAL stopTimer()
EXTERNAL hasInGameSaves()
EXTERNAL nextTestLine()
EXTERNAL testLineTag()

== function note(text)
~ notes += "{text};"

== function _checkPlayerEnabled(player)
~ return playersEnabled

== function _checkPlayerAnimsLocked(player)
~ return animsLocked

== function _checkPlayerItemTransferEnabled(player)
~ return transferEnabled

== playTestLines
~ temp line = nextTestLine()
~ temp tag = testLineTag()
{
- line == "": ->->
- tag == "": {line}
- else: {line} #{tag}
}
-> playTestLines
