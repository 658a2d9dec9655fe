// The harbour office.

=== Office ===

= dress
{ _act == 2:
    $hide(Evening)
}
->->

= entered
{ did(askedKeeper) and not did(fetchedLedger) and not shelfRemark:
    -> shelfRemark
}
->->

= shelfRemark
{me}: The old ledger should be at the very top of that shelf. #id 1301
->->

= ToQuay_Exit
-> Common.goTo(_Quay)

= Shelf_Look
{
- did(fetchedLedger):
    {me}: There's a clean rectangle up there now. It's the only one in the room. #id 1302
- else:
    {me}: The older a ledger gets, the higher it's put. The oldest has its own weather. #id 1303
}
->->

= Shelf_Pick
{
- did(fetchedLedger):
    -> nothingLeft
- did(askedKeeper):
    { stopping:
    - Parlo: I get dizzy on thick carpet. #id 1304
    - Parlo: Tovia would be up there in a moment. I would be down again in less. #id 1317
    }
- else:
    Parlo: Some light reading later. First I must see Ottla, up at the lighthouse. #id 1305
}
->->

= Shelf_Pick_Grumm
{ did(fetchedLedger):
    -> nothingLeft
}
{ stopping:
- Grumm: I could bring the shelf down. The book'd be in there somewhere. #id 1318
- Grumm: If it's only the book you want, ask Tovia. #id 1306
}
->->

= Shelf_Pick_Tovia
{ did(fetchedLedger):
    -> nothingLeft
}
$face(Down)
Tovia: Who needs a ladder? It's a ladder with books in it. #id 1307
~ deeds += fetchedLedger
$face(Up)
$hide(LedgerGlint)
$timeline(ClimbShelf)
$hide(LedgerSprite)
$item(_Ledger, add)
$face(Down)
-> Common.completeObjective(_FetchLedger) ->
Tovia: Got it. It's all in squiggles, though. #id 1308
{ not isHere(_Parlo):
    Tovia: Whatever I hold up to a portrait, Miren delivers. She's a gull, but she's reliable. #id 1309
}
->->

= nothingLeft
{me}: The rest is tide tables. I know how they end. #id 1310
->->

= Shelf_Ledger
{me}: Not after all the trouble of getting it down. #id 1311
->->

= Shelf_Rope
{me}: That would bring down two centuries at once. #id 1312
->->

= Desk_Look
Parlo: In tray, out tray, and a tray for things that have gone out with the tide. #id 1313
->->

= Desk_Look_Grumm
Grumm: So this is where he sits it out. #id 1314
->->

= Desk_Look_Tovia
Tovia: He has a stamp that says "Stamped". #id 1315
->->

= Notice_Look
{me}: Everyone who has ever given to the Lamp Fund. It didn't take a big sheet. #id 1316
$document(BackersList, Pausing)
->->

= Clock_Look
{ current == _Parlo:
    Parlo: I set it correct to the minute. It's the minute that varies. #id 1320
- else:
    {me}: Parlo sets it by the tide, and then he blames the tide. #id 1321
}
->->

= Stove_Look
{me}: The stove. It runs on driftwood and rejected forms. #id 1322
->->
