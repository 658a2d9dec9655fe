/*
 * The test reaches the same moment in two ways and compares the settings found there. Begin starts
 * a new game with the device and gives the expected text. Continue saves with another device,
 * relaunches with this one and loads the autosave. Both end in DescribeSettings, whose plain text
 * shows in a failed assertion which line differs.
 */
namespace Veskar.Tests;

public class DeviceChangeTests
{
    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void A_game_saved_with_another_device_goes_on_as_if_begun_with_this_one(InputMethod device)
    {
        string begun = Begin(device);
        foreach (InputMethod other in Enum.GetValues<InputMethod>().Where(other => other != device))
            Assert.Equal(begun, Continue(device, savedWith: other));
    }

    private static string Begin(InputMethod device)
    {
        using Play play = new(device);
        play.StartNewGame();
        play.Seconds(1);
        return DescribeSettings();
    }

    private static string Continue(InputMethod device, InputMethod savedWith)
    {
        using Play play = new(savedWith);
        play.StartNewGame();
        // Relaunching before the autosave is complete would leave "Continue" without the game it
        // has to load.
        play.Until(() => !play.IsSaving, "the autosave");
        play.Relaunch(device);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Continue");
        play.Until(() => !Play.IsAtTitle, "the saved game");
        play.Settle();
        play.Seconds(1);
        return DescribeSettings();
    }

    /// <summary>The movement, and the menus as a save would hold them.</summary>
    private static string DescribeSettings()
    {
        // The fresh MainData holds nothing from the loaded save, so the strings describe the menus
        // as they are now.
        MainData menus = KickStarter.playerMenus.SaveMainData(new MainData());
        string[] states = [menus.menuLockData, menus.menuVisibilityData, menus.menuElementVisibilityData];
        IEnumerable<string> characters = RuntimeGameState.SceneCharacters.Select(character =>
            $"{character.Name} walks at {character.walkSpeedScale} and runs at {character.runSpeedScale}"
        );
        // The entries between the bars are sorted, so "b|a" and "a|b" count as equal and only
        // their content matters.
        return string.Join(
            '\n',
            [
                $"{KickStarter.settingsManager.movementMethod}, {Play.Player.runningLocked}",
                .. characters,
                .. states.SelectMany(state => state.Split('|').Order()),
            ]
        );
    }
}
