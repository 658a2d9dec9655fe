// The system sections. Each only notes its name and its arguments.
== System
= _onNewGameStarted(wasDevStart, seed, player, scene, saveId)
~ note("_onNewGameStarted {wasDevStart} {seed} {player} {scene} {saveId}")
->->
= _onLoadGameClicked(saveId)
~ note("_onLoadGameClicked {saveId}")
->->
= _onSwitchPlayer(player)
~ note("_onSwitchPlayer {player}")
->->
= _onSeedRandom(seed)
~ note("_onSeedRandom {seed}")
->->
= _onHintMenuShow
~ note("_onHintMenuShow")
->->
= _onItemGive(item, giver, receiver)
~ note("_onItemGive {item} {giver} {receiver}")
->->
= _onPlayersTalk(player, other)
~ note("_onPlayersTalk {player} {other}")
->->
= _onUnhandledItemGive(item, giver, receiver)
~ note("_onUnhandledItemGive {item} {giver} {receiver}")
->->
= _onItemTransfer(item, giver, receiver)
~ note("_onItemTransfer {item} {giver} {receiver}")
->->
= _onDisabledItemTransfer(item, giver, receiver, giverAllowed, receiverAllowed)
~ note("_onDisabledItemTransfer {item} {giver} {receiver} {giverAllowed} {receiverAllowed}")
->->
= _onAutomaticSituationEnd
~ note("_onAutomaticSituationEnd")
->->
