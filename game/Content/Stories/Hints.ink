// Miren's hints. For each objective she first nudges, and afterwards names the next undone step plainly.

=== Hints ===

= ask
~ _isInHintSystem = true
// Her greeting would cover the portraits. The bar returns when the situation that the choice starts has ended.
$inGameMenu(hide)
$hint(show)
$oneshotSound(GullCry, async)
<< 0.6
{ ask == 1:
    Miren: I never give advice. I merely scream in the right direction. #id 1901
- else:
    Miren: You rang? I was eating that. #id 1902
}
// The game's functions cannot be called inside a choice, so the labels are fetched first. They come translated.
~ temp open = filterObjectives(LIST_ALL(_objective))
~ temp askKeeper = getObjectiveDescription(_AskKeeper)
~ temp fetchLedger = getObjectiveDescription(_FetchLedger)
~ temp winKey = getObjectiveDescription(_WinKey)
~ temp openTower = getObjectiveDescription(_OpenTower)
~ temp fetchOil = getObjectiveDescription(_FetchOil)
~ temp plaitWick = getObjectiveDescription(_PlaitWick)
~ temp lightLamp = getObjectiveDescription(_LightLamp)
~ temp hailFerry = getObjectiveDescription(_HailFerry)
+ { open ? _AskKeeper } [{askKeeper}] -> Objective_AskKeeper ->
+ { open ? _FetchLedger } [{fetchLedger}] -> Objective_FetchLedger ->
+ { open ? _WinKey } [{winKey}] -> Objective_WinKey ->
+ { open ? _OpenTower } [{openTower}] -> Objective_OpenTower ->
+ { open ? _FetchOil } [{fetchOil}] -> Objective_FetchOil ->
+ { open ? _PlaitWick } [{plaitWick}] -> Objective_PlaitWick ->
+ { open ? _LightLamp } [{lightLamp}] -> Objective_LightLamp ->
+ { open ? _HailFerry } [{hailFerry}] -> Objective_HailFerry ->
+ [Never mind. #id 1903]
    Miren: I never do. #id 1904
- $hint(hide)
~ _isInHintSystem = false
->->

=== Objective_AskKeeper ===
{ Objective_AskKeeper == 1:
    Miren: Keepers live uphill. #id 1905
- else:
    Miren: Take the path at the right-hand end of the quay, and talk to Ottla on her bench. #id 1906
}
->->

=== Objective_FetchLedger ===
{ Objective_FetchLedger == 1:
    Miren: Who here likes heights? Apart from me. #id 1907
- else:
    Miren: Be Tovia. Go to the office at the left-hand end of the quay, and take the ledger from the shelf. #id 1908
}
->->

=== Objective_WinKey ===
{
- Objective_WinKey == 1:
    Miren: Sometimes nothing is a compliment. #id 1909
- not did(fetchedLedger):
    Miren: First Tovia must fetch the ledger from the office. #id 1910
- not did(readLedger) and playerHasItem(_Ledger, "Parlo") == 0:
    Miren: As Tovia, use the ledger on Parlo's portrait. I'll do the flying. #id 1911
- not did(readLedger):
    Miren: Be Parlo, and examine the ledger among his things. With a mouse, that's the right button. #id 1912
- else:
    Miren: Parlo tells Ottla what it says, what it said before she came, and that he wants the same tonight. #id 1913
}
->->

=== Objective_OpenTower ===
{
- Objective_OpenTower == 1:
    Miren: First iron, then shoulder. #id 1914
- not did(unlockedDoor):
    Miren: Use the key on the tower door. #id 1915
- else:
    Miren: Bring Grumm up to the yard and let him work on the door. #id 1916
}
->->

=== Objective_FetchOil ===
{
- Objective_FetchOil == 1 and did(raisedCask):
    Miren: What won't go upstairs whole goes up in sips. #id 1932
- Objective_FetchOil == 1:
    Miren: The tide returns what it borrows. #id 1917
- not did(tookRope):
    Miren: Pick up the rope on the quay. Grumm will need it. #id 1918
- not did(raisedCask):
    Miren: Grumm must use the rope on the cask in the mud, by the jetty. #id 1919
- not did(tookCan):
    Miren: Fetch the oil can from the lighthouse yard. #id 1920
- else:
    Miren: Use the can on the cask. #id 1921
}
->->

=== Objective_PlaitWick ===
{ Objective_PlaitWick == 1:
    Miren: A wick is a very thin net. #id 1922
- else:
    Miren: Let Grumm work at his nets on the quay. #id 1923
}
->->

=== Objective_LightLamp ===
{
- Objective_LightLamp == 1 and did(readCard):
    Miren: That card isn't long. I've swallowed longer. #id 1933
- Objective_LightLamp == 1:
    Miren: Keepers write things down. #id 1924
- not did(readCard):
    Miren: Send Tovia up the tower to take the card from the wall. #id 1925
- not did(plaitedWick) or not did(drewOil):
    Miren: She needs a wick and a can of oil. Ask me about whichever is missing. #id 1926
- not did(soakedWick):
    Miren: Give one friend both the wick and the oil, and use one on the other. #id 1927
- not did(fittedWick):
    Miren: Tovia must carry the wick and the oil up. Then wick into lamp, then oil. #id 1928
- not did(filledLamp):
    Miren: Now the oil. Tovia pours it into the lamp. #id 1934
- else:
    Miren: Use the lamp. Must I strike the match as well? #id 1929
}
->->

=== Objective_HailFerry ===
{ Objective_HailFerry == 1:
    Miren: For once, louder would help. #id 1930
- else:
    Miren: Parlo, the hailer on the jetty, and "Keep the bell on your left". #id 1931
}
->->
