INCLUDE ../Base/Ink/Core.ink
INCLUDE ../Base/Ink/Gateway.ink
INCLUDE ../Base/Ink/Lists.ink
INCLUDE ../Base/Ink/System.ink
INCLUDE ../Base/Ink/TitleScreen.ink
INCLUDE ../Base/Ink/Globals.ink

== Yard
= Door_Look
->->

= Door_Use
->->

= Well_Look
->->

= CyHotspot_Talk
->->

== Cellar
->->

== Attic
->->

== Bare
->->

== Shed
->->
