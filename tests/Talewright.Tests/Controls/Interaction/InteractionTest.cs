/*
 * Builds the scene that the interaction tests share, with helpers to aim, click and read back what
 * ran. The constructor registers the verbs and the key, gives the door a button for them, and lets
 * the scene run briefly with the mouse away from the door. A test then adjusts the settings, acts
 * through Hover or Click, and compares TakeNotes with the notes it expects. The managers are
 * reached through KickStarter, so they belong to the scene that Run holds open until Dispose.
 */
namespace TLW.Tests;

/// <summary>A 2D scene with a player, three verbs, a carried key and a door whose buttons note what ran.</summary>
public abstract class InteractionTest : IDisposable
{
    protected const int Use = 10;
    protected const int Look = 20;
    protected const int Talk = 30;
    protected const int KeyID = 7;

    protected static readonly Vector2 AtDoor = new(4, 1);
    protected static readonly Vector2 AtNothing = new(-4, 4);

    /// <summary>
    /// The initializer of Run opens the scene before this body executes, so the managers used here
    /// already exist.
    /// </summary>
    protected InteractionTest()
    {
        // The notes are static, so those of an earlier test would otherwise be read as this one's.
        ActionNote.Notes.Clear();
        Cursors.cursorIcons =
        [
            new() { id = Use, label = "Use" },
            new() { id = Look, label = "Look at" },
            new() { id = Talk, label = "Talk to" },
        ];
        Cursors.lookCursor_ID = Look;
        KickStarter.inventoryManager.items.Add(new InvItem { id = KeyID, label = "Key" });
        Inventory.PlayerInvCollection.Add(new InvInstance(KeyID, 1));

        Door = NewHotspot("Door", AtDoor);
        Door.useButtons = [NewButton("use", Use), NewButton("talk", Talk)];
        Door.lookButton = NewButton("look");
        Door.invButtons = [NewButton("key")];
        Door.invButtons[0].invID = KeyID;
        Door.provideUseInteraction = Door.provideLookInteraction = Door.provideInvInteraction = true;
        // Starts with no hotspot under the mouse; a test has to move it to the door itself.
        TestRun.PointAt(AtNothing);
        Run.Seconds(0.2f);
    }

    protected TestRun Run { get; } = TestRun.OpenWithPlayers(1);
    protected Hotspot Door { get; }

    protected static SettingsManager Settings => KickStarter.settingsManager;
    protected static CursorManager Cursors => KickStarter.cursorManager;
    protected static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    protected static PlayerInteraction Interaction => KickStarter.playerInteraction;
    protected static GameState State => KickStarter.stateHandler.gameState;

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Hotspot NewHotspot(string name, Vector2 position)
    {
        GameObject place = new(name);
        place.Transform.Position = new Vector3(position, 0);
        BoxCollider2D box = place.Add<BoxCollider2D>();
        box.Size = Vector2.One;
        box.IsTrigger = true;
        return place.Add<Hotspot>();
    }

    protected static T NewList<T>(params List<Action> actions)
        where T : ActionList, new()
    {
        T list = new GameObject("List").Add<T>();
        list.actions = actions;
        return list;
    }

    /// <summary>
    /// The look and key buttons keep the default of -1, which matches none of the three verbs; the
    /// key's button is tied to its item through invID instead.
    /// </summary>
    protected static Button NewButton(string note, int iconID = -1) =>
        new() { iconID = iconID, interaction = NewList<Interaction>(new ActionNote(note)) };

    protected static ActionListAsset NewAsset(string note) => new() { Name = note, actions = [new ActionNote(note)] };

    protected static string TakeNotes() => ActionNote.TakeNotes();

    protected static void SelectKey(SelectItemMode mode = SelectItemMode.Use) => Inventory.SelectItemByID(KeyID, mode, false);

    protected void Hover(Vector2 worldPoint)
    {
        TestRun.PointAt(worldPoint);
        // The scene needs frames to notice what is under the mouse before a press can act on it.
        Run.Frames(3);
    }

    /// <summary>Clicks where the mouse is, and waits until the next click cannot count as a double click.</summary>
    protected void Click(int mouseButton = 0)
    {
        Input.Mouse.Press(mouseButton);
        Run.Frames();
        Input.Mouse.Release(mouseButton);
        Run.Seconds(0.3f);
    }

    protected void Click(Vector2 worldPoint, int mouseButton = 0)
    {
        Hover(worldPoint);
        Click(mouseButton);
    }
}
