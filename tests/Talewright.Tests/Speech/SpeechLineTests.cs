/*
 * Checks which path and file name the speech manager builds for the audio or lip-sync file of a
 * line. Each test opens a scene, replaces the manager's lines with a single one of ID 7 and asks
 * for its name.
 */
namespace TLW.Tests;

public class SpeechLineTests
{
    /// <summary>
    /// No owner counts as Narrator, and the dot in "Dr. Ann" becomes an underscore. A player line
    /// goes under Player unless real names are used; then its owner names it, or the speaker passed
    /// in (Ben) if the owner is just "Player".
    /// </summary>
    [Theory]
    [InlineData("", false, false, "Speech/Narrator/Narrator7")]
    [InlineData("Dr. Ann", false, false, "Speech/Dr_ Ann/Dr_ Ann7")]
    [InlineData("Ann", true, false, "Speech/Player/Player7")]
    [InlineData("Ann", true, true, "Speech/Ann/Ann7")]
    [InlineData("Player", true, true, "Speech/Ben/Ben7")]
    public void Voice_files_are_grouped_by_speaker(string owner, bool isPlayer, bool usesRealNames, string expected)
    {
        using var run = TestRun.Open("Yard", settings => settings.playerSwitching = PlayerSwitching.Allow);
        SpeechManager manager = KickStarter.speechManager;
        manager.lines =
        [
            new SpeechLine
            {
                lineID = 7,
                owner = owner,
                isPlayer = isPlayer,
            },
        ];
        manager.placeAudioInSubfolders = true;
        manager.usePlayerRealName = manager.separateSharedPlayerAudio = usesRealNames;
        Assert.Equal(expected, manager.GetAutoAssetPathAndName(7, NewSpeaker("Ben"), "", forLipsync: false));
    }

    [Fact]
    public void A_line_can_have_a_file_name_of_its_own_in_each_language()
    {
        using var run = TestRun.Open("Yard");
        SpeechManager manager = KickStarter.speechManager;
        manager.lines = [new SpeechLine { lineID = 7, customFilename = "Knock" }];
        manager.referenceSpeechFiles = ReferenceSpeechFiles.ByNamingConvention;
        // The custom name replaces both owner and ID, and the language becomes a folder.
        Assert.Equal("Lipsync/German/Knock", manager.GetAutoAssetPathAndName(7, null, "German", forLipsync: true));
        // An unknown ID gives an empty name instead of failing.
        Assert.Equal(("Knock", ""), (manager.GetLineFilename(7), manager.GetLineFilename(8)));
    }

    private static NPC NewSpeaker(string name) => new GameObject(name).Add<NPC>();
}
