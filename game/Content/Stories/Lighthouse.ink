// The yard below the lighthouse, where Ottla sits on her bench.

=== Lighthouse ===

= dress
{ _act == 2:
    $hide(Dusk)
    $show(LowWater)
}
{ did(litLamp):
    $show(TowerLamp)
}
->->

= entered
{ entered == 1 and not hasInGameSaves():
    $document(QuickTravel, Pausing)
}
->->

// A logic trigger runs this.
= nearBench
$trigger(BenchTrigger, off)
{ not did(askedKeeper) and not Keeper_Talk:
    Ottla: Closed. #id 1401
}
->->

= ToQuay_Exit
-> Common.goTo(_Quay)

// Ottla

= Keeper_Look
{ current:
- _Parlo:
    Parlo: Ottla, the keeper. I have never seen her sitting down. She does it very hard. #id 1402
- _Grumm:
    Grumm: Seen that look on a conger. Let it keep the hook. #id 1403
- _Tovia:
    Tovia: She has her back to the tower. But she's got a little mirror in her sleeve. #id 1404
}
->->

= Keeper_Talk
-> Friends.makeRoomAtThing ->
{
- not did(askedKeeper):
    -> firstTalk
- not did(wonKey):
    $sit(KeeperCam)
    -> firstQuestion
- _act == 1:
    Ottla: You have the key. If you want the door as well, that's between you and the door. #id 1405
- did(litLamp):
    Ottla: Don't stand there being lit. Get down to the jetty and hail her in. #id 1406
- else:
    Ottla: "The harbour, broadly." Forty years, and I'm undone by an adverb. #id 1407
}
->->

= Keeper_Talk_Grumm
-> Friends.makeRoomAtThing ->
Grumm: Evening, Ottla. #id 1408
{
- not did(wonKey):
    Ottla: I've no quarrel with you, Grumm. It's the clerk I want to hear from. #id 1409
- _act == 1:
    Ottla: Mind the paint when you do it. #id 1410
- else:
    Ottla: You owe me a hinge. #id 1411
}
->->

= Keeper_Talk_Tovia
-> Friends.makeRoomAtThing ->
{
- _act == 1:
    Tovia: If you've resigned, am I allowed to touch things? #id 1412
    { did(wonKey):
        Ottla: The door, if you like. Much good may it do you. #id 1501
    - else:
        Ottla: No. And it's the clerk who must do the talking. #id 1413
    }
- did(litLamp):
    Ottla: It's a touch high on the seaward side. #id 1414
    Ottla: I couldn't have done it better. #id 1415
- else:
    Tovia: Any advice? #id 1416
    { did(readCard):
        Ottla: It's all on the card. Except "well done". That comes after. #id 1502
    - else:
        Ottla: It's all on the card by the lamp. I wrote it the week you came. #id 1417
    }
}
->->

= firstTalk
$sit(KeeperCam)
Parlo: Good evening, Ottla. I couldn't help noticing the dark. #id 1418
Ottla: Forty years I kept it lit and nobody looked up. One night off and I'm famous. #id 1419
Ottla: The oil never came. I wrote three times. So I have locked the door and resigned. #id 1420
Parlo: But the ferry! Might we at least borrow the key? #id 1421
Ottla: Show me one line this harbour ever wrote about me. One. Then you may have it. #id 1422
Parlo: There is the old ledger, in the office. On the top shelf. The very top. #id 1423
$faceObject(Tovia, Parlo)
Tovia: Did somebody say top? #id 1424
Parlo: Tovia, you are hereby deputised. So is Grumm, when he hears of it. #id 1425
~ deeds += askedKeeper
~ joined += (_Grumm, _Tovia)
$sitEnd()
$updatePlayerButtons()
$inGameMenu(show)
-> Common.completeObjective(_AskKeeper) ->
$objective(_WinKey, Started)
-> Common.startObjective(_FetchLedger, _Tovia) ->
Tovia: Pick my portrait when you want me. #id 1426
{ hasInGameSaves():
    $document(InGameSaves, Pausing)
}
->->

// A wrong answer earns a retort and the same question. The right ones appear once the ledger has been read.
= firstQuestion
Ottla: Well? What did they ever write about me? #id 1427
- (answer)
+ [Parlo: Cite the regulations. #id 1428]
    Parlo: Under section nine, a keeper may not resign during the hours of darkness. #id 1429
    Ottla: It wasn't dark until I did. #id 1430
+ [Parlo: Try flattery. #id 1431]
    Parlo: You are widely regarded as a beacon. #id 1432
    Ottla: That's the building. #id 1433
+ [Parlo: Offer a pay rise. #id 1434]
    Parlo: I am authorised to double your salary. #id 1435
    Ottla: There's a salary? #id 1436
+ { did(readLedger) } [Parlo: Read out: “Nothing to report.” #id 1437]
    -> Friends.sendForLedger ->
    -> Friends.openLedger ->
    Parlo: "Nothing to report." Forty years of it. #id 1438
    -> secondQuestion
+ [Parlo: Mention the weather. #id 1439]
    Parlo: Mild, for the time of night. #id 1440
    Ottla: Not on this bench. #id 1441
+ [Parlo: Take my leave. #id 1442]
    -> leave
- -> answer

= secondQuestion
Ottla: And that's praise? #id 1443
- (answer)
+ [Parlo: It is very neatly written. #id 1444]
    Parlo: The handwriting is exceptionally warm. #id 1445
    Ottla: So is my foot, and you're near it. #id 1446
+ [Parlo: Think of the pages before. #id 1447]
    Parlo: Before you came, there was plenty to report. #id 1448
    Parlo: Eleven ships, Ottla. Then you, and not one since. #id 1449
    << 1
    -> thirdQuestion
+ [Parlo: Take my leave. #id 1450]
    -> leave
- -> answer

= thirdQuestion
Ottla: Hm. And tonight? #id 1451
- (answer)
+ [Parlo: Tonight will need an appendix. #id 1452]
    Parlo: Tonight may run to several pages. With a diagram. #id 1453
    Ottla: You were doing so well. #id 1454
+ [Parlo: The same again. #id 1455]
    Parlo: I should like to write it again. #id 1456
    -> keyIsWon
+ [Parlo: Take my leave. #id 1457]
    -> leave
- -> answer

= leave
-> Friends.shutLedger ->
Parlo: I shall return better documented. #id 1458
->->

= keyIsWon
<< 1.2
$standardAnim(Ottla, Idle, moved)
$standardAnim(Ottla, Talk, wipe)
Ottla: There's salt in my eye. It's the sea air. It goes straight to the heart. #id 1459
$standardAnim(Ottla, Idle, offer)
$standardAnim(Ottla, Talk, offer-talk)
Ottla: Here's the key. Leave me the book. I may want to check your sums. #id 1460
~ deeds += wonKey
$item(_Ledger, remove)
-> Friends.shutLedger ->
$timeline(LedgerForKey, Play, async)
<< marker LedgerForKey:BookGiven
$show(LedgerSprite)
<< marker LedgerForKey:KeyTaken
$standardAnim(Ottla, Idle, moved)
$item(_Key, add)
<< 1.3
$forceIdle(Parlo)
$standardAnim(Ottla, Idle, idle)
$standardAnim(Ottla, Talk, talk)
$sitEnd()
$inGameMenu(show)
-> Common.completeObjective(_WinKey) ->
-> Common.startObjective(_OpenTower, _Grumm)

= Keeper_Ledger
{ did(readLedger):
    $sit(KeeperCam)
    -> firstQuestion
}
Ottla: I don't read squiggle. Read it yourself first, then tell me what it says. #id 1461
->->

= Keeper_Ledger_Tovia
Ottla: The clerk can read it, and the clerk can say it to my face. #id 1462
->->

= Keeper_Key
Ottla: I've only just got rid of that. #id 1463
->->

= Keeper_Oil
Ottla: Three weeks late and smelling of crab. The lamp won't mind. #id 1464
->->

= Keeper_Can
Ottla: I want it back full. #id 1503
->->

= Keeper_Card
Ottla: I know what it says. I was there. #id 1504
->->

= Keeper_UnhandledItem
Ottla: If that's a leaving present, I've had better. #id 1465
->->

// The tower door

= TowerDoor_Look
{ did(unlockedDoor):
    {me}: Unlocked, and still slammed. #id 1466
- else:
    {me}: Oak, iron and forty years of feelings. #id 1467
}
->->

= TowerDoor_Work
$interact(Rattle)
{
- did(unlockedDoor):
    {me}: It won't budge. It needs a shoulder, and Grumm has the only real one. #id 1468
    $playerButton(Grumm, attention)
- did(wonKey):
    {me}: Still locked. The key would be the polite way in. #id 1506
- did(askedKeeper):
    {me}: Locked. Ottla has the key. #id 1469
- else:
    {me}: Locked, and on purpose. #id 1505
}
->->

= TowerDoor_Work_Grumm
{ not did(unlockedDoor):
    Grumm: Not while it's locked. I'd have the tower over. #id 1470
    ->->
}
$sit(DoorCam)
Grumm: Beg pardon, door. #id 1471
$interact(Shove, TowerDoor, TowerDoorShut, on, TowerDoorOpen)
$camShake(8, 0.7)
$hotspot(ToLampRoom, On)
Grumm: It was only stuck. #id 1472
$objective(_OpenTower, Completed)
-> secondAct

= TowerDoor_Key
~ deeds += unlockedDoor
$sit(DoorCam)
$timeline(prefab:{me}:Unlocks, Play, async)
<< 0.8
$oneshotSound(Unlock, async)
<< 0.7
$item(_Key, remove)
<< 0.4
$forceIdle(p)
{me}: The key turns… #id 1473
$interact(Rattle)
{me}: …and the door doesn't. #id 1474
$sitEnd()
Ottla: When I slam a thing, it stays slammed. #id 1475
{ current == _Grumm:
    Grumm: We'll see. One good shove. #id 1476
- else:
    $move(AsideFromDoor{current})
    -> Friends.makeRoomAtThing ->
}
$autosave()
->->

= TowerDoor_UnhandledItem
{me}: It's a door. It understands keys and shoulders. #id 1478
->->

// Only one fits on the path to the tower door.
= leavePath(friend)
{ isInTheWay(friend, current):
    $move({nameOf(friend)}, From_Quay_{nameOf(friend)}, async)
}
->->

= secondAct
-> Common.raiseBackdrop ->
~ _act = 2
$act(2)
-> dress ->
$achievement(Act2)
{ not isHere(_Parlo):
    $teleportPlayerStart(Parlo, Lighthouse:MeetingParlo:3101)
}
{ not isHere(_Tovia):
    $teleportPlayerStart(Tovia, Lighthouse:MeetingTovia:3103)
}
Narration: Half past ten. Tide out. One door, opened with feeling. #id 1479
$nextTitleData(MorraAndVondo1)
Title: Act Two[@line-break]Low Water #id 1480
$teleport(Parlo, MeetingParlo)
$teleport(Grumm, MeetingGrumm)
$teleport(Tovia, MeetingTovia)
$sit(MeetingCam, 0)
// At their usual height Tovia's lines would cover Grumm's face.
$speakPosY(Tovia, 3.9)
$menu(Hide, Backdrop)
<< 0.6
Ottla: I'm still resigned, mind. Tovia, the lamp is yours tonight. #id 1481
Tovia: I'm not allowed to touch it, so I know exactly how it comes apart. #id 1482
Ottla: It's no use without oil. #id 1483
Parlo: Ah. The oil. Strictly speaking, it was delivered. To the harbour, broadly. #id 1484
Grumm: How broadly? #id 1485
Parlo: It rolled off the jetty. I had already signed for it. #id 1486
<< 1
Grumm: Tide's out. I'll go and see what it's left us. #id 1487
Tovia: And I'll see what the lamp needs. #id 1488
$speakPosY(Tovia, 3.02)
$sitEnd()
$inGameMenu(show)
-> Common.startObjective(_FetchOil, _Grumm) ->
-> Common.startObjective(_LightLamp, _Tovia) ->
$autosave()
->->

// The way up

= ToLampRoom_Exit
Parlo: A hundred and twelve steps, all of them upward. I delegate to Tovia. #id 1489
->->

= ToLampRoom_Exit_Grumm
Grumm: I'd go up those stairs like a cork. Tovia fits. #id 1490
->->

= ToLampRoom_Exit_Tovia
-> Common.goTo(_LampRoom) ->
-> LampRoom.entered

// In the yard

= Can_Look
{me}: Ottla's oil can. Polished, and perfectly empty. #id 1491
->->

= Can_Pick
~ deeds += tookCan
$hide(CanGlint)
$pick(_Can, Can, CanSprite)
Ottla: I want that back. Not that I work here. #id 1492
->->

= EmptyBarrel_Look
{me}: Last year's oil. She got the final drops out by staring at it. #id 1493
->->

= EmptyBarrel_Can
{me}: Now I have two empty things. The new oil never got this far. #id 1494
->->

= RottenRope_Look
{me}: It's only a rope out of habit. The sound ones come from the quay. #id 1495
->->

= Cottage_Look
{me}: Ottla's cottage. She left the light on. Habit. #id 1499
->->
