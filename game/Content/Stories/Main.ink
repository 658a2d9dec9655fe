// The Lamp at Low Tide. This file declares what the game and the story share; the story itself is in the files below.
//
// The game runs one section at a time and finds it by its name, such as Quay.Rope_Pick. Every section is a tunnel and ends
// with "->->", so that sections can also call each other. A line that starts with "$" is a command, one that starts with "<<"
// a pause, and any other is spoken. Spoken lines and choices end in an id, which selects their row in Translations.csv.
// After any change, run ./stories.
//
// A refusal first says only what is in the way. Who or what could help is named when the player tries again ("stopping").

INCLUDE Gateway.ink
INCLUDE System.ink
INCLUDE TitleScreen.ink
INCLUDE Quay.ink
INCLUDE Office.ink
INCLUDE Lighthouse.ink
INCLUDE LampRoom.ink
INCLUDE Items.ink
INCLUDE Friends.ink
INCLUDE Hints.ink

// The game passes players, places and items as their position in these lists. Players stand in the order of their ids.
LIST _player = _Nobody, _Parlo, _Grumm, _Tovia
LIST _scene = _Quay, _Office, _Lighthouse, _LampRoom
LIST _item = _Ledger, _Key, _Card, _Rope, _Can, _Oil, _Wick, _OiledWick
LIST _objective = _AskKeeper, _FetchLedger, _WinKey, _OpenTower, _FetchOil, _LightLamp, _PlaitWick, _HailFerry

// Who may carry an item, where that is not everybody, and whose journal lists an objective.
// @owners _Ledger: Parlo, Tovia
// @owners _AskKeeper: Parlo
// @owners _FetchLedger: Tovia
// @owners _WinKey: Parlo
// @owners _OpenTower: Grumm
// @owners _FetchOil: Grumm
// @owners _LightLamp: Tovia
// @owners _PlaitWick: Grumm
// @owners _HailFerry: Parlo

// Who speaks besides the players.
// @speakers Ottla, Miren

// Variables that the game reads or writes.
VAR DEV = false
VAR PRE_RELEASE = false
VAR _act = 1
VAR _isSituation = false
VAR _isGameHidden = false
VAR _isGameCompleted = false
VAR _isInHintSystem = false
VAR _isTitleScreenInteractive = false
VAR _shouldDelayBeforeNextNarration = false
VAR _skipNextStitch = false

// Who is being played, and where. A line that any friend can say is spoken by {me}.
VAR current = _Nobody
VAR me = "Parlo"
VAR here = _Quay
VAR joined = (_Parlo)
VAR toviaIsUpstairs = false

// What has been done. What one friend learns, all know.
LIST deeds = askedKeeper, fetchedLedger, readLedger, wonKey, unlockedDoor, readCard, tookRope, tookCan, raisedCask, drewOil, plaitedWick, soakedWick, fittedWick, filledLamp, litLamp

EXTERNAL playerHasItem(item, player)
EXTERNAL getPlayerSceneId(player)
EXTERNAL getPlayerPosXByPlayerId(player)
EXTERNAL getPlayerPosYByPlayerId(player)
EXTERNAL filterObjectives(objectives)
EXTERNAL getObjectiveDescription(objective)
EXTERNAL hasInGameSaves()
EXTERNAL boxModeEnabled()

=== function did(deed) ===
~ return deeds ? deed

=== function nameOf(player) ===
{ player:
- _Grumm:
    ~ return "Grumm"
- _Tovia:
    ~ return "Tovia"
- else:
    ~ return "Parlo"
}

=== function placeOf(player) ===
{ player == current:
    ~ return here
}
~ return _scene(getPlayerSceneId(LIST_VALUE(player)))

=== function isHere(player) ===
~ return placeOf(player) == here

=== function xOf(player) ===
~ return getPlayerPosXByPlayerId(LIST_VALUE(player))

=== function yOf(player) ===
~ return getPlayerPosYByPlayerId(LIST_VALUE(player))

// Whether one of the two hides much of the other.
=== function isInTheWay(friend, other) ===
{ not isHere(friend) or not isHere(other):
    ~ return false
}
~ temp gap = xOf(friend) - xOf(other)
~ temp depth = yOf(friend) - yOf(other)
~ return gap > -1.4 and gap < 1.4 and depth > -2 and depth < 2

// The game asks these.

=== function _checkPlayerEnabled(player) ===
~ return joined ? _player(player)

=== function _checkPlayerItemTransferEnabled(player) ===
~ return joined ? _player(player) and not (_player(player) == _Tovia and toviaIsUpstairs)

=== function _checkPlayerAnimsLocked(player) ===
~ return false

=== function getGrummClothing() ===
~ return "apron"
