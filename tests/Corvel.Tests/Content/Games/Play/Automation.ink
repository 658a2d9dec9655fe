INCLUDE ../Base/Ink/Gateway.ink
EXTERNAL nextScriptLine()

== Automation
// Plays the lines that the test supplies, up to an empty one.
= script
~ temp line = nextScriptLine()
{line == "": ->->}
{line}
-> script
