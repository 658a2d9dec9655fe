// The top-level sections. Each only notes its name and its arguments.
== _onGameLoaded
~ note("_onGameLoaded")
->->
== _onSituationEnd
~ note("_onSituationEnd")
->->
== _onPreHotspotIcon(icon)
~ note("_onPreHotspotIcon {icon}")
->->
== _onPreExamine
~ note("_onPreExamine")
->->
== _onPreItemCombine
~ note("_onPreItemCombine")
->->
== _onPreItemOnHotspot
~ note("_onPreItemOnHotspot")
->->
