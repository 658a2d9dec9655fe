// Starting, loading, switching between the friends and going from place to place.

=== Common ===

= goTo(place)
~ temp from = here
$leavingScene()
$fadeCam(out, 0.3)
$nextScene({place})
~ here = place
~ toviaIsUpstairs = place == _LampRoom or (toviaIsUpstairs and current != _Tovia)
-> arrive ->
// Each friend has a marker of their own at each entrance, such as From_Office_Tovia, so that nobody stands inside another.
$move(From{from}{current})
->->

// Only the open scene can be changed, so each place catches up with the story when it is entered, behind a fade: the one
// before the door has stayed in the other scene.
= arrive
$fadeCam(out, 0)
$loadingScene(false)
{ here:
- _Quay:
    -> Quay.dress ->
- _Office:
    -> Office.dress ->
- _Lighthouse:
    -> Lighthouse.dress ->
- _LampRoom:
    -> LampRoom.dress ->
}
$fadeCam(in, 0.3, async)
->->

= become(player)
~ temp place = placeOf(player)
~ temp isElsewhere = place != here
{ isElsewhere:
    $fadeCam(out, 0.25)
}
$nextPlayer({player}, {isElsewhere})
~ current = player
~ me = nameOf(player)
~ here = place
{ isElsewhere:
    -> arrive ->
}
->->

// The journal lists only the current friend's objectives, so a new one flashes its owner's portrait.
= startObjective(objective, owner)
$objective({objective}, Started)
{ LIST_COUNT(joined) > 1:
    $playerButton({owner}, attention)
}
->->

= completeObjective(objective)
$objective({objective}, Completed)
$oneshotSound(Chime, true, async)
$autosave()
->->

// Title cards and narration stand on the backdrop, which covers the scene.
= raiseBackdrop
$fadeCam(out, 0.8)
$inGameMenu(hide)
$menu(Show, Backdrop, false)
$fadeCam(in, 0.3)
~ _shouldDelayBeforeNextNarration = true
->->

=== System ===

= _onNewGameStarted(wasDevStart, seed, defaultPlayer, scene, saveId)
~ SEED_RANDOM(seed)
~ here = _scene(scene)
{ wasDevStart:
    -> startHere
}
$fadeCam(out, 0)
$menu(Show, Backdrop, false)
$nextPlayer(_Parlo, {here != _Quay})
$fadeCam(out, 0)
~ current = _Parlo
~ here = _Quay
$loadingScene(false)
$act(1)
$fadeCam(in, 0.3)
$menu(Unlock, Pause)
~ _shouldDelayBeforeNextNarration = true
Narration: From the harbour ledger. Wind light. Tide ebbing. Ferry due at midnight. #id 1001
$nextTitleData(MorraAndVondo1)
Title: Act One[@line-break]Ebb #id 1002
-> Quay.opening

// For authors: the game begins in whatever place stands first in game.json, without the opening and with all friends awake.
= startHere
~ joined = (_Parlo, _Grumm, _Tovia)
$updatePlayerButtons()
~ current = _Parlo
{ here == _LampRoom:
    ~ current = _Tovia
    ~ toviaIsUpstairs = true
}
~ me = nameOf(current)
// Until now the invisible Nobody is played. At the same depth, the friend would step aside for her.
$posZ(p, 100)
$teleportPlayerStart({current}, [CurrentScenePlayerStart])
$nextPlayer({current}, false)
$act(1)
-> Common.arrive ->
$inGameMenu(show)
->->

= _onSeedRandom(seed)
~ SEED_RANDOM(seed)
->->

= _onLoadGameClicked(saveId)
$fadeCam(out, 0.3)
$load({saveId})
->->

= _onSwitchPlayer(player)
-> Common.become(_player(player)) ->
-> Friends.firstTurn

// Every choice starts a situation, and the game queues this to end it.
= _onAutomaticSituationEnd
{ _isSituation and not _isGameCompleted:
    $sitEnd()
}
->->

= _onHintMenuShow
-> Hints.ask

= _onPlayersTalk(speaker, listener)
-> Friends.talk(_player(listener))

= _onItemGive(item, giver, receiver)
-> Friends.give(_item(item), _player(receiver))

= _onItemTransfer(item, giver, receiver)
{ isHere(_player(receiver)):
    -> Friends.give(_item(item), _player(receiver))
}
-> Friends.sendByGull(_item(item), _player(receiver))

= _onDisabledItemTransfer(item, giver, receiver, giverMay, receiverMay)
{ giverMay:
    {me}: Tovia is behind all that glass. She'll have to come down for it. #id 1003
- else:
    Tovia: No gull gets through this glass. They've tried. I'll go down first. #id 1004
}
->->

// Ottla is the only character to give things to, and she has an answer for everything.
= _onUnhandledItemGive(item, giver, receiver)
->->

=== _onGameLoaded ===
$fadeCam(out, 0)
$loadingScene(false)
{ here == _LampRoom:
    -> LampRoom.dress ->
}
$fadeCam(in, 0.5, async)
->->

=== _onSituationEnd ===
$inGameMenu(show)
->->

// These four run before each interaction's own section.

// Talks make room themselves, and whoever leaves needs none. Those are the icons 3 and 4.
=== _onPreHotspotIcon(icon) ===
{ icon < 3:
    -> Friends.makeRoomAtThing
}
->->

=== _onPreExamine ===
->->

=== _onPreItemCombine ===
->->

=== _onPreItemOnHotspot ===
-> Friends.makeRoomAtThing

// The hidden key: whoever is being played counts the boxes in sight.

=== _customBoxMode ===
~ boxModeEnabled()
{ here:
- _Quay:
    {me}: Three boxes. Four, if you count the office. #id 1005
- _Office:
    {me}: Nine hundred and twelve boxes, all of them on forms, all of them ticked. #id 1006
- _Lighthouse:
    {me}: No boxes. Only a barrel, which is a box that has let itself go. #id 1007
- _LampRoom:
    Tovia: One box. It's made of glass and I'm in it. #id 1008
}
$achievement(BoxMode)
->->
