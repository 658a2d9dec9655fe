/*
 * Gives derived test classes a running game with a known set of definitions, along with short ways
 * to reach its menu elements and variables. Opening the run takes DefineGame as a callback that
 * fills in the settings, items, tracks, players and variables. The constructor then adds the
 * inventory and a menu to the open game, and Dispose closes it.
 */
using static TLW.Tests.TestItems;

namespace TLW.Tests;

/// <summary>
/// A started game in the parlour scene, with two players and a definition of every kind. The player carries "key coin3".
/// </summary>
public abstract class ParlourTest : IDisposable
{
    /// <summary>The ID of the variable that <see cref="AddGlobal"/> makes.</summary>
    protected const int Added = 9;

    /// <summary>
    /// Set by a field initialiser, which runs before the constructor's body, so the game is already
    /// open when the body calls Carry and adds the menu.
    /// </summary>
    protected readonly TestRun Run = TestRun.Open("Actions/Parlour", DefineGame);

    protected ParlourTest()
    {
        Carry("key coin3");
        Menu desk = TestMenus.Define(
            MenuSource.Talewright,
            new MenuToggle { title = "Lamp" },
            new MenuLabel { title = "Sign" },
            new MenuJournal { title = "Diary", pages = [new(1, "a"), new(2, "b"), new(3, "c")] },
            new MenuCrafting { title = "Bench" }
        );
        desk.title = "Desk";
        desk.canClickInCutscene = true;
        TestMenus.Add(desk);
    }

    protected static Menu Desk => PlayerMenus.GetMenuWithName("Desk")!;

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Single throws unless exactly one element has the type, so a second element of the same type
    /// in the desk menu would break the tests that ask for it.
    /// </summary>
    protected static T Element<T>()
        where T : MenuElement => Desk.elements.OfType<T>().Single();

    protected static int Global(int id) => GlobalVariables.GetVariable(id)!.IntegerValue;

    /// <summary>
    /// Adds the variable to the running game and not to the definitions. The ID 9 is clear of 1 to
    /// 3, which are defined below; a second call in the same test would repeat it.
    /// </summary>
    protected static GVar AddGlobal(VariableType type)
    {
        GVar variable = new() { id = Added, type = type };
        KickStarter.runtimeVariables.globalVars.Add(variable);
        return variable;
    }

    private static void DefineGame(SettingsManager settings)
    {
        settings.useProfiles = true;
        settings.useAsyncLoading = true;
        settings.activeInputs.Add(new ActiveInput(1));
        settings.playerSwitching = PlayerSwitching.Allow;
        // Index pairs the clips with 0 and 1, so the loop makes two tracks and two players. One
        // track object goes into both the music and the ambience list, so a change to it shows in
        // both. The players share one prefab and take their IDs from those already in the
        // settings.
        foreach ((int id, string clip) in ((string[])["Long", "Three"]).Index())
        {
            MusicStorage track = new() { ID = id, audioClip = Assets.Find<AudioClip>($"Audio/{clip}") };
            settings.musicStorages.Add(track);
            settings.ambienceStorages.Add(track);
            settings.players.Add(
                new PlayerPrefab(settings.GetPlayerIDArray())
                {
                    playerOb = Assets.Find<GameObject>("Characters/Ann")!.Get<Player>(),
                    startingSceneName = "Parlour",
                    chooseSceneBy = ChooseSceneBy.Name,
                }
            );
        }

        Define();
        Item(DoorKey).linkedPrefab = Assets.Find<GameObject>("Inventory/Note");
        Item(DoorKey).combineInteractions.Add(new InvCombineInteraction(Coin));
        Item(Coin).vars = [new(2, VariableType.Integer) { val = 10 }];
        KickStarter.inventoryManager.documents.Add(new Document(6));
        KickStarter.inventoryManager.objectives.Add(new Objective { ID = 7 });

        VariablesManager variables = KickStarter.variablesManager;
        // Variables 1 and 2 start at 0. The pop-up starts at index 1, which is "on".
        variables.vars =
        [
            new GVar { id = 1, type = VariableType.Integer },
            new GVar { id = 2, type = VariableType.Integer },
            new GVar
            {
                id = 3,
                type = VariableType.PopUp,
                popUps = ["off", "on"],
                val = 1,
            },
        ];
        // Applying the preset takes variable 1 from 0 to 40; it has no value for the other two.
        variables.varPresets.Add(new VarPreset { presetValues = [new PresetValue { id = 1, val = 40 }] });
    }
}
