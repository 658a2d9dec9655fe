// A small story with everything a game asks of one: sections entered through a gateway, functions of the game,
// options with ids, lists, and functions the game calls.
EXTERNAL hour()
EXTERNAL ring(times)

LIST _item = _Old_Lamp, _Rope, _Sea_Chart
LIST _player = _Ada, _Ben
VAR carried = ()
VAR _isSituation = false

-> DONE

== Shared
= tunnel_gateway
-> frame ->
-> DONE
= frame
Ready.
-> DONE

== Harbour
= arrive(who, things)
~ _isSituation = true
~ carried = things
{hour() < 12: The fog has not lifted yet.|The sun stands over the boats.} # id 1
{who} carries {describe(carried)}. # id 2
- (quay)
* Ask for a boat. # id 3
  "At this time?" The keeper of the boats looks {&up|at the sky|at you}. # id 4
  -> lighthouse(who) ->
  -> quay
* {carried ? _Old_Lamp} [Light the lamp. # id 5]
  It takes {~two|three} matches. # id 6
  -> quay
+ [Ring the bell. # id 7]
  ~ ring(TURNS_SINCE(-> Harbour.arrive) + 1)
  The bell is heard as far as the lighthouse. # id 8
- ~ _isSituation = false
{who} goes home.
->->

== lighthouse(who)
~ carried += _Sea_Chart
"Take this, {who}," <>
he says, and hands you a chart. # id 9
->->

== function describe(things)
{LIST_COUNT(things):
- 0: ~ return "nothing"
- 1: ~ return "only {things}"
- else: ~ return "{things}"
}

== function _checkPlayerEnabled(index)
~ return not _isSituation && _player(index) != ()

== function hour
~ return 9

== function ring(times)
~ return
