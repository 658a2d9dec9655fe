// What the three say to each other, and how things pass between them.

=== Friends ===

= firstTurn
{
- current == _Grumm and not grummReports:
    -> grummReports
- current == _Tovia and not toviaReports:
    -> toviaReports
}
->->

= grummReports
Grumm: Deputised, am I. If it's heavy, or stuck, or string, call me. #id 1801
->->

= toviaReports
Tovia: Down the hill, along the quay, into the office, up the shelf. #id 1802
->->

// Parlo reads with the book in his hands. Reading is drawn from the side only.
= openLedger
$face(Parlo, Right)
$standardAnim(Parlo, Idle, read)
$standardAnim(Parlo, Talk, recite)
->->

// Tovia may have it.
= sendForLedger
{ playerHasItem(_Ledger, "Parlo") == 0:
    Parlo: Miren! The ledger, if you please! #id 1834
    $oneshotSound(GullCry)
    $item(_Ledger, remove, Tovia)
    $item(_Ledger, add)
}
->->

= shutLedger
$standardAnim(Parlo, Idle, idle)
$standardAnim(Parlo, Talk, talk)
->->

= meet(friend)
$moveToPlayer({friend})
$faceObject(p, {friend})
$faceObject({friend}, p)
// At their usual height Tovia's lines would cover a taller friend's face.
{ isHere(_Tovia):
    $speakPosY(Tovia, 3.9)
}
-> makeRoom(LIST_ALL(_Nobody) - _Nobody - current - friend, current, xOf(current) < xOf(friend))

// Whoever hides a friend or is hidden by one steps aside, to that friend's left or right.
= makeRoom(bystander, friend, isLeft)
{ isInTheWay(bystander, friend):
    { isLeft:
        $move({nameOf(bystander)}, prefab:{nameOf(friend)}:Stand left)
    - else:
        $move({nameOf(bystander)}, prefab:{nameOf(friend)}:Stand right)
    }
}
->->

= makeRoomAtThing
~ temp others = LIST_ALL(_Nobody) - _Nobody - current
~ temp one = LIST_MIN(others)
~ temp two = LIST_MAX(others)
{ not isHere(one) and not isHere(two):
    -> lowerLines
}
{ current == _Tovia:
    $speakPosY(Tovia, 3.9)
}
{
- here == _Quay and xOf(current) > 11 and yOf(current) < -4:
    -> Quay.leaveEdge(one) ->
    -> Quay.leaveEdge(two)
- here == _Quay and xOf(current) > 3 and yOf(current) < -4:
    -> Quay.leaveHailer(one) ->
    -> Quay.leaveHailer(two) ->
- here == _Lighthouse and yOf(current) > -1:
    -> Lighthouse.leavePath(one) ->
    -> Lighthouse.leavePath(two)
- here == _Lighthouse and xOf(current) > 1.5:
    -> lineUp(one, two)
}
// Both may be at the thing that the player has just walked to, so each leaves on the other's far side.
-> stepAside(one, two) ->
-> stepAside(two, one) ->
// The player may have pushed them together on the way here.
{ isInTheWay(one, two):
    -> makeRoom(one, two, xOf(one) < xOf(two))
}
->->

= stepAside(bystander, third)
// Towards the middle of the place there is usually ground to stand on.
~ temp isLeft = xOf(current) > 0
{ isHere(third):
    ~ temp gap = xOf(third) - xOf(current)
    { gap > -3.4 and gap < 3.4:
        ~ isLeft = gap > 0
    }
}
-> makeRoom(bystander, current, isLeft)

// Where the ground ends on the player's right, both friends have to stand on the left.
= lineUp(one, two)
{ isHere(one) and isHere(two):
    { xOf(one) < xOf(two):
        -> lineUp(two, one)
    }
}
-> makeRoom(one, current, true) ->
-> makeRoom(two, current, true) ->
-> makeRoom(two, one, true)

// Each friend says what is on their mind, which is usually the next thing they could do.
= talk(friend)
-> meet(friend) ->
{ current:
- _Parlo:
    Parlo: Anything to report? #id 1803
- _Grumm:
    Grumm: All right? #id 1804
- _Tovia:
    Tovia: What are you thinking? #id 1805
}
{ friend:
- _Parlo:
    -> parloAnswers ->
- _Grumm:
    -> grummAnswers ->
- else:
    -> toviaAnswers ->
}
-> lowerLines

= lowerLines
{ isHere(_Tovia):
    $speakPosY(Tovia, 3.02)
}
->->

= parloAnswers
{
- not did(fetchedLedger):
    Parlo: I am supervising the ledger's descent. From here. #id 1806
- not did(readLedger) and playerHasItem(_Ledger, "Parlo"):
    Parlo: I have the ledger. I am working up to opening it. #id 1829
- not did(readLedger):
    Parlo: Once that ledger is in my hands, I shall examine it closely. #id 1807
- not did(wonKey):
    Parlo: I know what to tell Ottla. I am only waiting for my knees to agree. #id 1808
- _act == 1:
    Parlo: I have dealt with the keeper. The door is a different department. #id 1809
- not did(litLamp):
    Parlo: I am drafting an apology to the oil. #id 1810
- else:
    Parlo: I am to shout, I gather. At the jetty. In public. #id 1811
}
->->

= grummAnswers
{
- not did(askedKeeper):
    Grumm: Still dark. Ottla's up the path, past the signpost. #id 1812
- not did(wonKey):
    Grumm: Words aren't my end of the rope. Shout when something's stuck. #id 1813
- did(unlockedDoor) and _act == 1:
    Grumm: Stuck, is it? Now we're talking. #id 1830
- _act == 1:
    Grumm: Once that door's unlocked, I'll have a word with it. #id 1814
- not Quay.lowWater:
    Grumm: Whatever the tide's left us, it isn't going anywhere. #id 1831
- not did(raisedCask) and playerHasItem(_Rope, "Grumm"):
    Grumm: I've got the rope. The mud's got the cask. We'll see who lets go first. #id 1832
- not did(raisedCask):
    Grumm: Give me a rope and I'll have that cask out of the mud. #id 1815
- did(readCard) and not did(plaitedWick):
    Grumm: A wick, is it? I'll need my nets. #id 1816
- else:
    Grumm: Good night for it. Whatever it is. #id 1817
}
->->

= toviaAnswers
{
- not did(askedKeeper):
    Tovia: It wasn't me! For once. You'd better talk to Ottla. #id 1818
- not did(fetchedLedger):
    Tovia: I've wanted to climb that shelf since I was six. #id 1819
- _act == 1:
    Tovia: She isn't angry, you know. Angry is much quieter. #id 1820
- not did(readCard):
    Tovia: I ought to go up and see what the lamp needs. #id 1821
- not did(soakedWick):
    Tovia: A soaked wick and a can of oil, and I'll do the rest. #id 1822
- not did(litLamp):
    Tovia: All the parts are there. For once I'm putting something together. #id 1833
- else:
    Tovia: Look up! Go on. Look up. #id 1823
}
->->

= give(item, friend)
{ joined !? friend:
    {me}: I had better keep it until I know what is going on. #id 1824
    ->->
}
-> meet(friend) ->
$interact(PickUp, {item})
$item({item}, add, {friend})
{ friend:
- _Parlo:
    Parlo: Received in good order. #id 1825
- _Grumm:
    Grumm: Ta. #id 1826
- _Tovia:
    Tovia: Ooh. Does it come apart? #id 1827
}
-> lowerLines

= sendByGull(item, friend)
{ sendByGull == 1:
    {me}: Miren! Parcel! Good gull. #id 1828
}
$interact(GullCry, {item})
$item({item}, add, {friend})
$playerButton({friend}, attention)
->->
