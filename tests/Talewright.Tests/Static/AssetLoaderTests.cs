/*
 * Checks that assets and templates written to a save as text are found again on loading. The first
 * tests go through the asset loader alone; the others pass global variables through the save
 * system, which stores a template by name.
 */
namespace TLW.Tests;

public class AssetLoaderTests
{
    /// <summary>
    /// Without keys the identifier is the full type name followed by the asset's name; with them it
    /// is the key.
    /// </summary>
    [Theory]
    [InlineData(false, "Ferrow.AnimatorControllerLamp")]
    [InlineData(true, "Lamp")]
    public void An_asset_is_found_again_by_its_saved_identifier_also_after_the_setting_changed(bool byKey, string expected)
    {
        using var run = TestRun.Open("Yard", settings => settings.saveAssetReferencesWithAddressables = byKey);
        AnimatorController lamp = Assets.Find<AnimatorController>("Animators/Lamp")!;
        string identifier = AssetLoader.GetAssetInstanceID(lamp);
        Assert.Equal(expected, identifier);

        // Flipped after the identifier was made: a save written under one setting must load under
        // the other.
        KickStarter.settingsManager.saveAssetReferencesWithAddressables = !byKey;
        Assert.Same(lamp, AssetLoader.RetrieveAsset<AnimatorController>(null, identifier));
        // An unknown identifier gives back the asset passed in, or null if there was none.
        Assert.Same(lamp, AssetLoader.RetrieveAsset(lamp, "gone"));
        Assert.Null(AssetLoader.RetrieveAsset<AnimatorController>(null, "gone"));
    }

    [Fact]
    public void A_changed_copy_is_found_again_as_the_asset_it_was_made_from()
    {
        using var run = TestRun.Open("Yard");
        // The " (Instance)" ending marks a runtime copy and must not get into the identifier, or
        // the lookup by name would miss.
        AnimatorController copy = new() { Name = "Lamp (Instance)" };
        Assert.Equal("Lamp", AssetLoader.RetrieveAsset<AnimatorController>(null, AssetLoader.GetAssetInstanceID(copy))?.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_global_variable_finds_its_template_again_by_name(bool byKey)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.saveAssetReferencesWithAddressables = byKey;
            // Emptied before the scene starts, so the variable added below is the only one in the
            // saved text.
            KickStarter.variablesManager.vars = [];
        });
        List<GVar> globals = KickStarter.runtimeVariables.globalVars;
        GameObject lantern = Assets.Find<GameObject>("SaveableData/Prefabs/Lantern")!;
        globals.Add(
            new GVar
            {
                id = 1,
                label = "Held",
                type = VariableType.GameObject,
                gameObjectVal = lantern,
            }
        );
        string text = SaveSystem.CreateVariablesData(globals, isOptionsData: false, VariableLocation.Global);
        // Variable ID and template name, the same under both settings.
        Assert.Equal("1:Lantern", text);

        // Cleared first, so that only a successful lookup can bring the lantern back.
        globals[0].GameObjectValue = null;
        SaveSystem.AssignVariables(text);
        Assert.Same(lantern, globals[0].gameObjectVal);
    }

    [Fact]
    public void A_template_that_is_gone_is_reported_and_changes_nothing()
    {
        using var run = TestRun.Open("Yard");
        GameObject lantern = new("Lantern");
        GVar held = new()
        {
            id = 1,
            label = "Held",
            type = VariableType.GameObject,
            gameObjectVal = lantern,
            gameObjectSaveReferences = GameObjectParameterReferences.ReferencePrefab,
        };
        // No template has this name. The variable must keep its old object instead of becoming
        // null, and a warning names what was missing.
        SaveSystem.UnloadVariablesData("1:Torch", updateExistingVars: true, [held]);
        Assert.Same(lantern, held.gameObjectVal);
        Assert.Contains(run.Logged(LogKind.Warning), line => line.StartsWith("Could not find a template called Torch"));
    }
}
