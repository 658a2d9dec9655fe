// Examining and combining what the friends carry. These sections belong to no place.

=== Examine_Ledger ===
{ did(readLedger):
    {me}: Forty years of the same three squiggles. Parlo should tell Ottla what they mean. #id 1701
- else:
    { stopping:
    - {me}: Clerks' shorthand. It looks like a shrimp fell in the ink. #id 1702
    - {me}: Only Parlo can read this. He says it's a gift. #id 1722
        $playerButton(Parlo, attention)
    }
}
->->

=== Examine_Ledger_Parlo ===
{ did(readLedger):
    -> Friends.openLedger ->
    Parlo: "Nothing to report." It is the finest thing I have ever read. Ottla must hear it. #id 1703
    -> Friends.shutLedger ->
    ->->
}
-> Friends.openLedger ->
$oneshotSound(Paper, async)
Parlo: Let me see. Before her time, first. #id 1704
Narration: March. The Patience, on the rocks.[@line-break]May. The Good Intent, on the Patience. #id 1705
$oneshotSound(Paper, async)
Narration: First of June. New keeper, one Ottla. #id 1706
Narration: Second of June. Nothing to report. Third of June. Nothing to report. #id 1707
$oneshotSound(Paper, async)
Parlo: It goes on like that to the last page. Not one wreck. #id 1708
Parlo: Oh. We did write about her. We wrote about her every night. #id 1709
-> Friends.shutLedger ->
~ deeds += readLedger
$autosave()
->->

=== Examine_Key ===
{me}: The key to the tower. Still warm from being clenched. #id 1710
->->

=== Examine_Card ===
$document(MicroPortal, Pausing)
->->

=== Examine_Rope ===
{me}: Ten fathoms, with an end at each end. #id 1711
->->

=== Examine_Can ===
{me}: It holds one night's worth of light, when it holds anything. #id 1712
->->

=== Examine_Oil ===
{me}: Enough for one night, if nobody sneezes. #id 1713
->->

=== Examine_Wick ===
{ stopping:
- {me}: Beautifully plaited, and dry as a tide table. #id 1714
- {me}: Still dry as a tide table. It needs soaking in oil. #id 1723
}
->->

=== Examine_OiledWick ===
{me}: Ready for the lamp. So is my pocket, now. #id 1715
->->

=== Combine_Wick_Oil ===
~ deeds += soakedWick
$interact(Pour, _Wick, on, _OiledWick)
{me}: Soaked through, with plenty of oil left for the lamp. #id 1716
->->

=== Combine_Wick_Can ===
{me}: A dry wick in an empty can. It lacks a certain something. #id 1718
->->

=== Combine_Rope_Can ===
{me}: A can on a rope. The fish would only laugh. #id 1719
->->

=== Combine_OiledWick_Oil ===
{me}: Any wetter and it would be soup. #id 1720
->->

=== UnhandledCombine_Oil ===
{me}: That doesn't squeak, and it isn't meant to burn. #id 1721
->->
