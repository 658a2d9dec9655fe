INCLUDE ../Base/Ink/Core.ink
INCLUDE ../Base/Ink/Gateway.ink
INCLUDE ../Base/Ink/Lists.ink
INCLUDE ../Base/Ink/System.ink
INCLUDE ../Base/Ink/TitleScreen.ink
INCLUDE ../Base/Ink/Globals.ink

== Yard
= fourChoices
+ [Ann: One.]
+ [Ann: Two.]
+ [Ann: Three.]
+ [Ann: Four.]
- ->->
= fiveChoices
+ [Ann: One.]
+ [Ann: Two.]
+ [Ann: Three.]
+ [Ann: Four.]
+ [Ann: Five.]
- ->->

== Cellar
->->
