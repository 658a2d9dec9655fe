INCLUDE ../Base/Ink/Gateway.ink

== Automation
= playthrough
$_choice("Go on", 1)
$log(not cancelled)
->->
= box
$_boxMode()
->->
