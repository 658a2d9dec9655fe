INCLUDE ../Base/Ink/Core.ink
INCLUDE ../Base/Ink/Gateway.ink
INCLUDE ../Base/Ink/Lists.ink
INCLUDE ../Base/Ink/System.ink
INCLUDE ../Base/Ink/TitleScreen.ink
INCLUDE ../Base/Ink/Globals.ink

== Yard
= Door_Look
~ note("Door_Look")
->->
= Door_Pick
~ note("Door_Pick")
->->
= Door_Talk
~ note("Door_Talk")
->->
= Door_Key
~ note("Door_Key")
->->
= Gate_Exit
~ note("Gate_Exit")
->->
= ask
+ [Ann: One.]
  ~ note("One")
+ [Ann: Two.]
  ~ note("Two")
+ [Ann: Three.]
  ~ note("Three")
+ [Ann: Four.]
  ~ note("Four")
+ [Ann: Five.]
  ~ note("Five")
+ [Ann: Six.]
  ~ note("Six")
-
->->

== Examine_Key
~ note("Examine_Key")
->->
== Examine_Rope
~ note("Examine_Rope")
->->
== Examine_Card
~ note("Examine_Card")
->->
== Combine_Key_Rope
~ note("Combine_Key_Rope")
->->

== Cellar
->->
