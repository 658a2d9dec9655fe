INCLUDE ../Base/Ink/Gateway.ink

== Automation
= playthrough
$log(one)
$log(two)
->->
