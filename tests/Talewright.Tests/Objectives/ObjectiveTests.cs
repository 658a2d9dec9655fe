/*
 * Checks how objectives change state, how they are saved and to whom they belong. Each test puts
 * its own objectives into the inventory manager and then works through the runtime objectives,
 * which hold the current states. Saved text has the form objective:state, with entries parted by a
 * bar.
 */
namespace TLW.Tests;

public class ObjectiveTests
{
    private static RuntimeObjectives Objectives => KickStarter.runtimeObjectives;

    [Fact]
    public void A_completed_objective_is_locked_and_check_actions_branch_on_its_state()
    {
        using var run = TestRun.Open("Yard");
        Objective escape = new() { title = "Escape" };
        escape.states.Add(new ObjectiveState(7, "Escaped unseen", ObjectiveStateType.Complete));
        KickStarter.inventoryManager.objectives = [escape];
        List<int?> updates = [];
        EventManager.OnObjectiveUpdate += (_, state) => updates.Add(state?.ID);
        (int, int) Outputs() =>
            (new ActionObjectiveCheck().GetNextOutputIndex(), new ActionObjectiveCheckType().GetNextOutputIndex());
        // Nothing has been set yet, so both checks take their first output.
        Assert.Equal((0, 0), Outputs());

        Objectives.SetObjectiveState(0, 0);
        Objectives.SetObjectiveState(0, 4);
        Objectives.SetObjectiveState(0, ObjectiveStateType.Complete);
        Objectives.SetObjectiveState(0, 7);
        Objectives.SetObjectiveState(0, 0);

        // State 4 doesn't exist and the last return to 0 meets the lock, so neither raises an
        // event.
        Assert.Equal([0, 7], updates);
        Assert.Equal((3, 2), Outputs());
        Assert.Single(run.Logged(LogKind.Warning), line =>
            line.Contains("Cannot set the state of objective 0 to 4 because it does not exist!")
        );
        Assert.Single(run.Logged(LogKind.Info), line =>
            line.Contains("Cannot update the state of completed Objective Escape as it is locked.")
        );
    }

    [Fact]
    public void Malformed_saved_objectives_are_skipped_and_an_unknown_state_matches_no_filter()
    {
        using var run = TestRun.Open("Yard");
        KickStarter.inventoryManager.objectives = [new() { ID = 3 }, new() { ID = 4 }, new() { ID = 5 }];

        // The second entry has a field too many, x is no number and 9 is no known objective. State
        // 8 is unknown too, but its entry is kept and written back; it just counts as neither
        // active nor complete.
        Objectives.AssignGlobalObjectives(new MainData { globalObjectivesData = "3:1|4:0:0|x:1|9:0|5:8" });

        Assert.Equal("3:1|5:8", Objectives.SaveGlobalObjectives(new MainData()).globalObjectivesData);
        Assert.Equal(2, Objectives.GetObjectives(ObjectiveDisplayType.All).Length);
        Assert.Empty(Objectives.GetObjectives(ObjectiveDisplayType.ActiveOnly));
        Assert.Single(Objectives.GetObjectives(ObjectiveStateType.Complete));
    }

    [Fact]
    public void Another_players_objectives_are_kept_in_that_players_record()
    {
        using var run = TestRun.OpenWithPlayers(2);
        KickStarter.inventoryManager.objectives =
        [
            new() { ID = 0, perPlayer = true },
            new() { ID = 1, perPlayer = true },
            new() { ID = 2 },
        ];

        // The third call replaces the state set by the first. Objective 2 isn't kept per player,
        // so it goes to the shared list despite the player ID.
        Objectives.SetObjectiveState(0, 0, playerID: 1);
        Objectives.SetObjectiveState(1, 0, playerID: 1);
        Objectives.SetObjectiveState(0, 1, playerID: 1);
        Objectives.SetObjectiveState(2, 0, playerID: 1);

        Assert.Equal("0:1|1:0", KickStarter.saveSystem.GetPlayerData(1)!.playerObjectivesData);
        Assert.Equal(1, Objectives.GetObjectiveState(0, playerID: 1)?.ID);
        Assert.Equal("2:0", Assert.Single(Objectives.GetObjectives()).SaveData);
    }
}
