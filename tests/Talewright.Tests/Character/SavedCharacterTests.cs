/*
 * Checks that the records written by SaveData hold enough for LoadData to rebuild a character. The
 * round-trip tests alter one character with Change, load its record into a second one and save
 * that again, so comparing the two serialized records covers each field they contain. Other tests
 * cover sprite sorting, the default record taken from a template, and references that cannot be
 * saved. Numbered makes the targets that Change refers to, each with a constant ID by which a
 * record can name it.
 */
namespace TLW.Tests;

public class SavedCharacterTests
{
    [Fact]
    public void A_player_survives_save_and_load()
    {
        using var run = TestRun.Open("Scenes/Market", settings => settings.movingTurning = MovingTurning.Ferrow2D);
        Player ann = Characters.AddAnn(),
            other = Characters.AddAnn();
        Change(ann);
        ann.upMovementLocked = true;
        ann.runningLocked = PlayerMoveLock.AlwaysWalk;
        ann.ignoreGravity = true;
        ann.jumpingLocked = true;
        PlayerData saved = ann.SaveData(new PlayerData());

        System.Collections.IEnumerator load = other.LoadData(saved);
        // Loading a player is a routine. It is stepped to its end here, with no game frames in
        // between, so the comparison sees the state directly after loading.
        while (load.MoveNext()) { }
        Assert.Equal(Serializer.SerializeObject(saved), Serializer.SerializeObject(other.SaveData(new PlayerData())));
        // These assertions read the character itself, so the test does not rest on matching
        // records alone.
        Assert.Equal(new Vector3(-2, 1, 0), other.Transform.Position);
        Assert.Equal("Nan", other.GetName());
        Assert.True(other.jumpingLocked);

        run.Frames();
        // Change left the first character on a walk from (-2, 1, 0) to (2, 1, 0). The second one
        // must take up that walk after loading and end near the same destination.
        run.Until(() => !other.IsPathfinding(), atMostSeconds: 10);
        Assert.Equal(0, Vector3.Distance(new Vector3(2, 1, 0), other.Transform.Position), 0.4f);
    }

    [Fact]
    public void An_NPC_survives_save_and_load()
    {
        using var run = TestRun.Open("Scenes/Market", settings => settings.movingTurning = MovingTurning.Ferrow2D);
        Player ann = Characters.AddAnn(),
            other = Characters.AddAnn();
        Change(ann);
        // The type of the record picks the overload, so a Player can also be saved as an NPC.
        NPCData saved = ann.SaveData(new NPCData());
        // The rotation is set by hand from the record, so this test does not show whether LoadData
        // restores it.
        other.SetRotation(saved.RotY);
        other.LoadData(saved);
        Assert.Equal(Serializer.SerializeObject(saved), Serializer.SerializeObject(other.SaveData(new NPCData())));
    }

    [Fact]
    public void A_sorting_lock_is_saved_when_the_renderers_lie_below_the_sprite_child()
    {
        using var run = TestRun.Open("Scenes/Market");
        GameObject root = new("Bob");
        GameObject figure = new("Figure", root.Transform);
        // The renderer sits one level below the sprite child, so the sorting must be found and
        // applied further down than the sprite child itself.
        SpriteRenderer head = new GameObject("Head", figure.Transform).Add<SpriteRenderer>();
        figure.Add<FollowSortingMap>();
        NPC bob = root.Add<NPC>();
        bob.spriteChild = figure.Transform;

        bob.SetSorting(7);
        NPCData saved = bob.SaveData(new NPCData());
        // A value other than 7 is set in between, so that the 7 found at the end can come only
        // from the record.
        bob.SetSorting(2);
        bob.LoadData(saved);
        Assert.Equal(7, head.Order);
    }

    [Fact]
    public void A_template_that_was_never_in_a_scene_supplies_its_characters_data()
    {
        using var run = TestRun.Open("Scenes/Market");
        // The component is read from the asset itself, with no copy placed in a scene. The
        // character added next supplies the record to compare with.
        PlayerPrefab entry = new(Assets.Find<GameObject>("Characters/Ann")!.Get<Player>()!);
        Player ann = Characters.AddAnn();
        PlayerData fresh = ann.SaveData(new PlayerData()),
            expected = entry.GetDefaultPlayerData();
        // Fixed values are checked first, because two equally empty records would also pass the
        // comparison below.
        Assert.Equal(("idle", "Ann", 2f), (expected.playerIdleAnim, expected.playerSpeechLabel, expected.playerWalkSpeed));

        fresh.playerSpriteDirection = expected.playerSpriteDirection; // derived from the facing direction
        Assert.Equal(Serializer.SerializeObject(fresh), Serializer.SerializeObject(expected));
    }

    [Fact]
    public void A_reference_without_a_constant_ID_is_reported_when_saving()
    {
        using var run = TestRun.Open("Scenes/Market");
        Player ann = Characters.AddAnn();
        // Bird gets no ConstantID, so a record has nothing by which to name it.
        Transform bird = new GameObject("Bird").Transform;
        ann.FollowAssign(Characters.AddAnn(), false, 1, 2, 3, false, false);
        ann.SetHeadTurnTarget(bird, default, true);

        // Records are reused, so stale values must be overwritten.
        PlayerData saved = ann.SaveData(
            new PlayerData
            {
                followTargetID = 5,
                followFrequency = 1,
                headTargetID = 6,
            }
        );
        Assert.Equal((0, 0f, 0), (saved.followTargetID, saved.followFrequency, saved.headTargetID));
        // One warning is expected for each of the two lost references: the follow target and the
        // head-turning target.
        Assert.Equal(
            2,
            run.Logged(LogKind.Warning)
                .Count(line =>
                    line.StartsWith("Want to save follow data for Ann but Ann has no ID!")
                    || line.StartsWith(
                        "The Player's head-turning target Transform, Bird, was not saved because it has no Constant ID"
                    )
                )
        );
    }

    /// <summary>
    /// Gives the character a state worth saving: place, name, speeds, sprite settings, follow and
    /// head targets, and a walk under way.
    /// </summary>
    private static void Change(Player ann)
    {
        ann.Teleport(new Vector3(-2, 1, 0));
        ann.SetRotation(90);
        ann.SetName("Nan", 3);
        ann.walkSpeedScale = 2.5f;
        ann.runSpeedScale = 7;
        ann.SetSpriteDirection(CharDirection.Left);
        ann.lockScale = true;
        ann.spriteScale = 0.5f;
        ann.FollowAssign(Numbered<NPC>(7), false, 0.5f, 2, 6, true, true);
        ann.SetHeadTurnTarget(Numbered<Marker>(8).Transform, Vector3.UnitY, true);

        Paths round = Numbered<Paths>(9);
        round.nodes = [new(0, 0, 0), new(1, 0, 0)];
        // The path is set and ended before the walk begins, so at the time of saving it lies in
        // the past and the walk to the point is the active one.
        ann.SetPath(round);
        ann.EndPath();
        ann.MoveToPoint(new Vector3(2, 1, 0), run: false, usePathfinding: true);
    }

    private static T Numbered<T>(int number)
        where T : Component, new()
    {
        GameObject it = new(typeof(T).Name);
        it.Add<ConstantID>().constantID = number;
        KickStarter.stateHandler.Register(it.Get<ConstantID>()!);
        return it.Add<T>();
    }
}
