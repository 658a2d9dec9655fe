INCLUDE ../Base/Ink/Core.ink
INCLUDE ../Base/Ink/Gateway.ink
INCLUDE ../Base/Ink/Lists.ink
INCLUDE ../Base/Ink/System.ink
INCLUDE ../Base/Ink/TitleScreen.ink
INCLUDE ../Base/Ink/Globals.ink

== Yard
= Door_Use
~ note("Door_Use")
->->
= Door_Use_Bo
~ note("Door_Use_Bo")
->->
= Door_Look
~ note("Door_Look")
->->
= Door_Key
~ note("Door_Key")
$item(_Key, remove)
$hotspot(Door, Off)
$objective(_FindKey, Completed)
->->
= Well_Look
~ note("Well_Look")
->->
= Well_Pick
~ note("Well_Pick")
$item(_Key, add)
$item(_Rope, add)
$objective(_FindKey, Started)
->->
= Bench_Use
~ note("Bench_Use")
->->
= Bench_UnhandledItem
~ note("Bench_UnhandledItem")
->->
= Sign_Look
~ note("Sign_Look")
->->
= Fence_Exit
->->
= Gate_Exit
$nextScene(_Cellar)
->->
= Keeper_Talk
Keeper: {&Good evening.|You again.}
* [Ann: Who are you?]
  ~ note("Who")
+ [Ann: She said "no, never", and then she left without another word.]
  ~ note("Gossip")
+ [Ann: Goodbye.]
  ~ note("Goodbye")
-
->->
// Cy is in the cellar when the game starts.
= CyHotspot_Look
->->
= trigger_Use
~ note("Tripwire")
->->

== Cellar
= Stairs_Exit
~ note("Stairs_Exit")
$nextScene(_Yard)
->->

== Examine_Key
~ note("Examine_Key")
->->
== Combine_Key_Rope
~ note("Combine_Key_Rope")
->->
== UnhandledCombine_Card
~ note("UnhandledCombine_Card")
->->
== UnhandledHotspot_Card
~ note("UnhandledHotspot_Card")
->->
== UnhandledCharacter_Rope
~ note("UnhandledCharacter_Rope")
->->
