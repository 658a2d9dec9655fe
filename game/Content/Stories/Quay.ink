// The quay: where the story begins and ends. A section without a friend's name is Parlo's, and everybody else's fallback.

=== Quay ===

= dress
{ _act == 2 and not lowWater:
    -> lowWater ->
}
{ did(litLamp):
    $show(FarLamp, Ferry)
}
->->

= lowWater
$hide(Dusk)
$show(LowWater, SunkCaskSprite)
$hotspot(SunkCask, On)
->->

= opening
$show(FarLamp)
$hide(Gloom)
$sit(OpeningCam, 0)
$menu(Hide, Backdrop)
<< 0.8
Parlo: Nine o'clock. Boats tied, tide punctual, lamp burning. #id 1101
Parlo: I believe I can go home. #id 1102
$cam(FarLampCam, 1.6)
$show(Gloom)
$timeline(LampDies)
$hide(FarLamp)
$cam(OpeningCam, 0.35)
$scare()
Parlo: The lamp is out. I have a form for that, but it's too dark to find it. #id 1103
$faceObject(Grumm, Parlo)
$faceObject(Parlo, Grumm)
$cam(AnswerCam)
Grumm: Ferry's due at midnight. #id 1104
Grumm: So are the rocks. What'll you do? #id 1105
+ [Parlo: Take charge. #id 1106]
    Parlo: I shall take charge. Firmly. By asking somebody. #id 1107
    Grumm: Bold. #id 1108
+ [Parlo: Panic. #id 1109]
    Parlo: I thought I might panic, briefly, in triplicate. #id 1110
    Grumm: Do it on the way. #id 1111
+ [Parlo: Wait for it to come back on. #id 1112]
    Parlo: Many problems go away if they are filed promptly. #id 1113
    Grumm: So do ferries. #id 1114
- Grumm: Ottla's kept that lamp forty years. Go up and ask her. Path's at the far end of the quay. #id 1115
$timeline(EyesAdjust, Play, async)
$move(Grumm, GrummAtNets, async)
-> Common.startObjective(_AskKeeper, _Parlo) ->
$firstGameplayStarted()
->->

// Ways out

= ToOffice_Exit
-> Common.goTo(_Office) ->
-> Office.entered

= ToLighthouse_Exit
-> Common.goTo(_Lighthouse) ->
-> Lighthouse.entered

// The rope

= Rope_Look
{me}: Good rope. It isn't holding on to anything at present. #id 1116
->->

= Rope_Look_Grumm
Grumm: Three strands, laid right-handed. Lovely manners. #id 1117
->->

= Rope_Pick
~ deeds += tookRope
$hide(RopeGlint)
$pick(_Rope, Rope, RopeSprite)
{ current:
- _Parlo:
    Parlo: One rope, requisitioned. I shall send myself a receipt. #id 1118
- _Grumm:
    Grumm: Never been sorry to have a rope. #id 1119
- _Tovia:
    Tovia: Nobody said I wasn't allowed to touch this one. #id 1120
}
->->

// The nets

= Nets_Look
{me}: Grumm's nets. Good soft cotton, mended so often that they're mostly Grumm. #id 1121
->->

= Nets_Look_Grumm
Grumm: A net is mostly holes. I look after the rest. #id 1122
->->

= Nets_Work
{ did(readCard) and not did(plaitedWick):
    { stopping:
    - {me}: I could plait a wick from that, if I could plait. #id 1172
    - {me}: That's the right cotton for a wick. But only Grumm can plait it. #id 1123
    }
- else:
    {me}: The last time I helped with those, Grumm had to cut me out. #id 1124
}
->->

= Nets_Work_Grumm
{
- did(plaitedWick):
    Grumm: One wick's enough. The fish have been promised the rest. #id 1125
- did(readCard):
    Grumm: Net cotton, plaited. Over, under, over. #id 1126
    ~ deeds += plaitedWick
    $timeline(prefab:Grumm:Plaits, Play, async)
<< 0.4
$oneshotSound(Plait, async)
<< 2.8
$item(_Wick, add)
<< 0.7
$forceIdle(Grumm)
    Grumm: First thing I ever made without holes. Feels wrong. #id 1127
    -> Common.completeObjective(_PlaitWick) ->
- else:
    $interact(Plait)
    Grumm: There. One big hole is now four small ones. #id 1128
}
->->

= Nets_Rope
{me}: Net and rope are related, but they don't get on. #id 1129
->->

// The cask, first in the mud and then on the quay

= SunkCask_Look
{me}: The oil. "Delivered to the harbour", and so it was. It's stuck fast in the mud. #id 1130
->->

= SunkCask_Pick
{ stopping:
- {me}: I'd sink to the ears, and it weighs more than I do. #id 1131
- {me}: It weighs more than I do. It doesn't weigh more than Grumm. #id 1173
}
->->

= SunkCask_Pick_Grumm
{
- SunkCask_Pick_Grumm == 1:
    Grumm: If I go down there, you'll have two things to haul out. #id 1132
- playerHasItem(_Rope, "Grumm"):
    Grumm: I'll stop up here. The rope can get its feet wet. #id 1174
- else:
    Grumm: I want a rope. Ropes don't mind mud. #id 1175
}
->->

= SunkCask_Rope
{ stopping:
- {me}: I could tie it on, but then the cask would pull me. #id 1133
- {me}: The cask would win. Grumm should have this rope. #id 1176
}
->->

= SunkCask_Rope_Grumm
$sit(CaskCam)
Grumm: Round the belly, twice. Now then. #id 1134
~ deeds += raisedCask
$item(_Rope, remove)
$hotspot(SunkCask, Off)
$timeline(RaiseCask, Play, async)
<< marker RaiseCask:Ashore
$camShake(2, 0.3, async)
<< marker RaiseCask:Landed
$hotspot(Cask, On, CaskSprite)
$hide(SunkCaskSprite)
<< 0.5
$forceIdle(Grumm)
Grumm: Best catch this year. Won't fit up the tower stairs, mind. #id 1135
$sitEnd()
$autosave()
->->

// Beside the casks there is water on one side, and on the other Grumm backs off with the rope. Each friend watches from a
// place of their own beside the nets.
= leaveEdge(friend)
{ isHere(friend):
    { xOf(friend) > 4.5:
        $move({nameOf(friend)}, {nameOf(friend)}Watches, async)
    }
}
->->

= SunkCask_Can
{me}: From here I'd get a can of mud. The cask has to come up first. #id 1136
->->

= Cask_Look
{me}: Best lamp oil, with a tap. Only the outside smells of low tide. #id 1137
->->

= Cask_Work
{
- did(drewOil):
    {me}: One can will see the night out. #id 1138
- playerHasItem(_Can, me):
    {me}: Better into the can than onto my feet. #id 1178
- did(tookCan):
    {me}: Not into my pockets. One of us has the oil can. #id 1179
- else:
    { stopping:
    - {me}: I could open the tap. Then we'd have a well-oiled quay. #id 1177
    - {me}: Not into my pockets. Ottla has an oil can up in the yard. #id 1139
    }
}
->->

= Cask_Can
~ deeds += drewOil
$timeline(prefab:{me}:DrawsOil, Play, async)
<< 0.8
$item(_Can, remove)
$show(OilStream)
$oneshotSound(Pour, async)
<< 1.6
$hide(OilStream)
$item(_Oil, add)
<< 1
$forceIdle(p)
{me}: Full to the spout. From here on, I walk slowly. #id 1140
-> Common.completeObjective(_FetchOil)

= Cask_Wick
{ did(drewOil):
    {me}: It'll soak better in the can of oil. #id 1141
- else:
    {me}: Under the tap it would only splash. It wants a proper bath. #id 1142
}
->->

// Only to look at

= Boat_Look
{ _act == 1:
    {me}: The Second Thoughts. She has never left the harbour. #id 1143
- else:
    {me}: She's sitting on the mud, and looks relieved. #id 1144
}
->->

= Crates_Look
{ current:
- _Parlo:
    Parlo: "This side up", on all six sides. I drafted that regulation. #id 1145
- _Grumm:
    Grumm: Herring. They came a long way to lie still. #id 1146
- _Tovia:
    Tovia: Climbed them. Twice. The view is of more crates. #id 1147
}
->->

= Boat_Rope
{me}: She's tied up already. A second rope would only worry her. #id 1190
->->

= Crates_Rope
{me}: Why tie them down? They haven't moved since spring. #id 1191
->->

= Beacon_Look
{ did(litLamp):
    {me}: It's lit. I've looked up three times already. #id 1192
- else:
    {me}: The lighthouse. You only notice it when it stops. #id 1193
}
->->

= Buoy_Look
{me}: The bell buoy. It nods to everybody, and keeps the rocks to itself. #id 1194
->->

// The hailer, and the end

= Hailer_Look
{me}: The harbour's speaking trumpet. With the right voice behind it, it carries a mile. #id 1148
->->

= Hailer_Work_Grumm
Grumm: Ahoy. #id 1149
-> squeal ->
{ stopping:
- Grumm: It doesn't care for my voice. Nor do I. #id 1180
- Grumm: It only likes Parlo. #id 1150
}
->->

= Hailer_Work_Tovia
Tovia: Testing, one, two… #id 1151
-> squeal ->
{ stopping:
- Tovia: Right. It takes a voice that's used to being ignored. #id 1152
- Tovia: It wants Parlo. He's been ignored by professionals. #id 1181
}
->->

// To the left of whoever speaks, the trumpet would hide a friend's face.
= leaveHailer(friend)
{ isHere(friend):
    { xOf(friend) > 0.8 and xOf(friend) < 5.3:
        $move({nameOf(friend)}, Finale{nameOf(friend)})
    }
}
->->

= squeal
$oneshotSound(Squeal, async)
$scare()
->->

= Hailer_Work
{ not did(litLamp):
    Parlo: I could tell the ferry to steer for the light. But there ought to be one first. #id 1153
    ->->
}
// Nobody stands behind the speaker, and both are where the ferry will find them.
{ isHere(_Grumm):
    $move(Grumm, FinaleGrumm, async)
}
{ isHere(_Tovia):
    $move(Tovia, FinaleTovia, async)
}
$sit(HailCam, 1.5)
$state(ComDevice, on)
Parlo: Ferry ahoy! This is the harbour, speaking in an official capacity! #id 1154
$oneshotSound(Toot)
- (hail)
+ [Parlo: Keep the bell on your right! #id 1155]
    Parlo: Keep the bell on your right! #id 1156
+ [Parlo: Keep the bell on your left! #id 1157]
    Parlo: Keep the bell on your left! Your left! Thank you! #id 1158
    $state(ComDevice, off)
    -> ferryArrives
+ [Parlo: Have you anything to declare? #id 1159]
    Parlo: Have you anything to declare? #id 1160
+ [Parlo: Please hold! #id 1161]
    Parlo: Please hold! Your arrival is important to us! #id 1162
    $state(ComDevice, off)
    ->->
- $oneshotSound(DoubtfulToot)
$state(ComDevice, off)
// At its usual height this line would cover Grumm's face.
$speakPosY(Parlo, 5.2)
Parlo: She doesn't sound convinced. What did the keeper's card say? #id 1163
$speakPosY(Parlo, 3.5)
$state(ComDevice, on)
-> hail

= ferryArrives
$objective(_HailFerry, Completed)
$menu(Hide, Feedback, async)
$music(Crossfade, Finale, 2, async)
$cam(SeaCam, 1.5, async)
$timeline(FerryArrives, Play, async)
<< marker FerryArrives:PastTheBell
// Beside his feet, so that the line does not cover the ferry.
$speakPosXY(Parlo, -5.6, -1.1)
Parlo: She's past the bell. She's past the rocks. She's past due, but I shan't mention it. #id 1164
<< marker FerryArrives:Docked
$fadeCam(out, 0.6)
{ not isHere(_Grumm):
    $teleportPlayerStart(Grumm, Quay:FinaleGrumm:2102)
}
$teleportPlayerStart(Tovia, Quay:FinaleTovia:2103)
<< 0.2
$teleport(Parlo, FinaleParlo)
$teleport(Grumm, FinaleGrumm)
// Each line stands above its speaker, but over everybody's heads.
$speakPosY(Tovia, 4.1)
$speakPosXY(Parlo, 0, 3.9)
$cam(FinaleCam, 0)
$fadeCam(in, 0.8)
Tovia: Ottla's taken over upstairs. She says she's still resigned, she's just doing it next to the lamp. #id 1165
Grumm: Whole deck's looking up. Look at them. #id 1166
Tovia: She's waving! No, she's polishing the glass. No, that was a wave. #id 1167
Grumm: What'll you put in the book? #id 1168
Parlo: Midnight. Ferry in, all friends present. #id 1169
<< 0.8
Parlo: "Nothing to report." #id 1170
$oneshotSound(Horn, async)
$cam(LastWordsCam, 3)
// No backdrop here: its tower is dark, and the last words belong under the burning lamp.
Narration: And in the margin, for the first time in forty years: "Thank you, Ottla." #id 1171
$achievement(GameCompleted)
// The game stands still while the page is open, so the pause ends only after the player has closed it.
$document(Credits, Pausing)
<< 0.5
$endGame(Completed)
->->
