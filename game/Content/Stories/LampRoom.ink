// The top of the tower. Only Tovia comes here, so every section is hers.

=== LampRoom ===

= dress
$reverb(GlassReverb)
->->

= entered
{ entered == 1:
    Tovia: Hello, lamp. It's me. I'm allowed. #id 1601
}
->->

= ToLighthouse_Exit
-> Common.goTo(_Lighthouse)

= Window_Look
{ did(litLamp):
    Tovia: There she is! Three little lights, turning towards mine. #id 1602
- else:
    Tovia: Black sea, black rocks, black sky. Somewhere in that there's a ferry, guessing. #id 1603
}
->->

= Card_Look
Tovia: A card in Ottla's writing. It says "For Tovia, when". Just "when". #id 1604
->->

= Card_Pick
$hide(CardGlint)
$pick(_Card, Card, CardSprite)
~ deeds += readCard
$document(MicroPortal, Pausing)
<< 0.3
Tovia: A wick of net cotton, plaited. I only know how to do that backwards. #id 1605
-> Common.startObjective(_PlaitWick, _Grumm) ->
$autosave()
->->

= Lamp_Look
{
- did(litLamp):
    Tovia: I did that. #id 1606
- did(filledLamp):
    Tovia: Wick in, oil in. It only wants lighting. #id 1607
- did(fittedWick):
    Tovia: A fine new wick, and a dry tank. #id 1608
- else:
    Tovia: It ran dry and burned its own wick to nothing. It kept going as long as it could. #id 1609
}
->->

= Lamp_Work
{
- did(litLamp):
    Tovia: It's perfect. I'm forbidding myself to touch it. #id 1610
- did(filledLamp):
    -> light
- did(fittedWick):
    Tovia: Not on an empty tank. Fit, fill, light. #id 1611
- did(readCard):
    Tovia: There's nothing to light yet. First a soaked wick, then the oil. #id 1612
- else:
    { stopping:
    - Tovia: No wick, no oil. Otherwise it's in perfect order. #id 1623
    - Tovia: No wick, no oil. I'd better read that card on the wall. #id 1613
    }
}
->->

= Lamp_Wick
{ stopping:
- Tovia: Dry, it would burn away in a minute. #id 1614
- Tovia: Dry as ever. The card says to soak it first. #id 1624
}
->->

= Lamp_OiledWick
~ deeds += fittedWick
$sit(LampCam)
$timeline(FitsWick, Play, async)
<< marker FitsWick:Fitted
$item(_OiledWick, remove)
$show(WickSprite)
<< marker FitsWick:Down
$forceIdle(Tovia)
Tovia: Two screws, one collar. And no parts left over, which is a first. #id 1615
$sitEnd()
->->

= Lamp_Oil
{ not did(fittedWick):
    Tovia: The wick goes in first. It's a lamp, not a bucket. #id 1616
    ->->
}
~ deeds += filledLamp
$timeline(PoursOil, Play, async)
<< marker PoursOil:Poured
$item(_Oil, remove)
$show(OilSprite)
<< marker PoursOil:Done
$forceIdle(Tovia)
Tovia: Drink up. You've a long night. #id 1617
->->

= Lamp_Can
Tovia: It's empty. The lamp has had enough of that. #id 1618
->->

= Lamp_UnhandledItem
Tovia: That isn't one of the parts. I know all the parts. #id 1619
->->

= light
$sit(LampCam, 1.2)
Tovia: Fit, fill… #id 1620
~ deeds += litLamp
$timeline(LightsWick, Play, async)
<< marker LightsWick:Caught
$timeline(LampLights, Play, async)
<< marker LightsWick:Down
$forceIdle(Tovia)
<< marker LampLights:Lit
$show(LampLight)
$hide(DarkRoom)
$defaultCam(2.5)
Tovia: …light. #id 1621
<< 1
$oneshotSound(Toot)
Tovia: She's seen it! But at low water she'll need talking in. #id 1622
$sitEnd()
$inGameMenu(show)
-> Common.completeObjective(_LightLamp) ->
-> Common.startObjective(_HailFerry, _Parlo)
