// The automated playthrough behind the title screen's "Playthrough" button: the shortest walkthrough, and box mode.
// It starts at the first conversation. A choice is found by the start of its English text, and otherwise by its number.

INCLUDE Gateway.ink

=== Automation ===

= playthrough
$_choice("Take charge", 1)
$_boxMode()

// Act 1
$_hotspot(Quay.ToLighthouse, Exit)
$_hotspot(Lighthouse.Keeper, Talk)
$_switchPlayer(Tovia)
$_hotspot(Lighthouse.ToQuay, Exit)
$_hotspot(Quay.ToOffice, Exit)
$_hotspot(Office.Shelf, Pick)
$_transferItem(Tovia, Parlo, _Ledger)
$_switchPlayer(Parlo)
$_examine(_Ledger)
$_hotspot(Lighthouse.Keeper, Talk)
$_choice("Read out", 4)
$_choice("Think of the pages", 2)
$_choice("The same again", 2)
$_hotspot(Lighthouse.TowerDoor, _Key)
$_switchPlayer(Grumm)
$_hotspot(Quay.ToLighthouse, Exit)
$_hotspot(Lighthouse.TowerDoor, Work)

// Act 2
$_switchPlayer(Tovia)
$_hotspot(Lighthouse.ToLampRoom, Exit)
$_hotspot(LampRoom.Card, Pick)
$_hotspot(LampRoom.ToLighthouse, Exit)
$_switchPlayer(Grumm)
$_hotspot(Lighthouse.Can, Pick)
$_hotspot(Lighthouse.ToQuay, Exit)
$_hotspot(Quay.Rope, Pick)
$_hotspot(Quay.SunkCask, _Rope)
$_hotspot(Quay.Cask, _Can)
$_hotspot(Quay.Nets, Work)
$_combine(_Wick, _Oil)
$_transferItem(Grumm, Tovia, _OiledWick)
$_transferItem(Grumm, Tovia, _Oil)
$_switchPlayer(Tovia)
$_hotspot(Lighthouse.ToLampRoom, Exit)
$_hotspot(LampRoom.Lamp, _OiledWick)
$_hotspot(LampRoom.Lamp, _Oil)
$_hotspot(LampRoom.Lamp, Work)
$_switchPlayer(Parlo)
$_hotspot(Lighthouse.ToQuay, Exit)
$_hotspot(Quay.Hailer, Work)
$_choice("Keep the bell on your left", 2)
->->
