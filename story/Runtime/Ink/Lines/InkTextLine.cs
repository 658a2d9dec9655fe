/*
 * Works out who says a line of the story. FindSpeaker takes the name before the first colon, or
 * the default player's alias, and tries it as a system speaker before it resolves aliases and
 * looks up a character. App.IsPlaying divides the checks: outside play, unclear speakers and
 * players foreign to the scene are refused, while in play a player must have a Character.
 */
namespace Corvel;

/// <summary>A line that somebody says: "Speaker: text", or only the text for the scene's default player.</summary>
public abstract class InkTextLine : InkLine
{
    /// <summary>The speaker and the text, without any of the source's syntax.</summary>
    public string lineText = "";

    public SpeakerInfo FindSpeaker(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            throw new InkParseException("Empty speaker text");

        // Only the first colon counts: "Ann: wait: now" gives "Ann", and "Listen: run" gives
        // "Listen". A leading colon gives an empty name, not the default player.
        int colon = text.IndexOf(':');
        string speaker = colon < 0 ? GetDefaultSpeaker() : text[..colon].Trim();
        KnownSystemSpeaker systemSpeaker = EnumUtils.ParseName<KnownSystemSpeaker>(speaker) ?? KnownSystemSpeaker.None;
        CharacterInfo? character =
            systemSpeaker == KnownSystemSpeaker.None ? FindSpeakingCharacter(speaker, isNamed: colon >= 0) : null;
        return new SpeakerInfo
        {
            SpeakerPart = speaker,
            CharacterInfo = character ?? new CharacterInfo(),
            SystemSpeaker = systemSpeaker,
        };
    }

    private string GetDefaultSpeaker()
    {
        if (!App.IsPlaying && (IsProcessingSpecialKnot || ProcessingScene is { HasMultiplePlayers: true }))
            throw new InkParseException($"Must qualify speaker inside knot \"{ProcessingInfo?.KnotName}\"");

        SceneData scene = ProcessingScene ?? SettingsResolver.CurrentSceneData;
        // The alias returned here goes through the same look-up as a written name. A scene without
        // a default player, or a player without aliases, ends in the exception.
        return scene.DefaultPlayer?.PlayerInfo.InkAliases.FirstOrDefault()
            ?? throw new InkParseException($"Must qualify speaker inside scene \"{scene.Name}\"");
    }

    private CharacterInfo? FindSpeakingCharacter(string speaker, bool isNamed)
    {
        if (!App.IsPlaying && speaker == LibraryConstants.Ink_CurrentPlayerToken)
            CheckIsMarkedNotTranslatable();

        string name = ResolveAlias(speaker);
        CharacterInfo? found = FindCharacter(name);
        // Null and non-players skip the player checks; FindSpeaker turns null into an empty
        // CharacterInfo.
        if (found is not { IsPlayer: true })
            return found;

        if (!App.IsPlaying)
            CheckPlayerBelongsToScene(found);
        else if (found.Character is null)
        {
            string remedy = isNamed ? "" : ". The line names no speaker; if it is a choice that nobody says, put it in brackets";
            throw new InkObjectReferenceException(
                $"Speaking player \"{name}\" was not found in scene \"{SettingsResolver.CurrentSceneName}\"{remedy}"
            );
        }
        return found;
    }

    /// <summary>A character in the scene who bears the alias as a name wins over the mapping.</summary>
    private static string ResolveAlias(string speaker)
    {
        if (
            SettingsResolver.GetAliasMapping(speaker) is not { } mapping
            || Find.Component<Char>(speaker, throwOnFail: false) is not null
        )
            return speaker;
        // In play a mapped alias becomes the bare prefab name; otherwise the prefix marks it as a
        // prefab reference for FindCharacter.
        return (App.IsPlaying ? "" : LibraryConstants.Ink_PrefabReferencePrefix) + mapping.Prefab;
    }

    private void CheckIsMarkedNotTranslatable()
    {
        const string Comment = LibraryConstants.Ink_NotTranslatableComment;
        // Comparing with true makes a missing ProcessingInfo or Line fail as well. The comment
        // must match exactly and end the line.
        if (ProcessingInfo?.Line?.EndsWith(Comment, StringComparison.Ordinal) != true)
            throw new InkParseException($"Not translatable speech must end with \"{Comment}\" comment");
    }

    private void CheckPlayerBelongsToScene(CharacterInfo speaker)
    {
        if (IsProcessingSpecialKnot || ProcessingScene is not { } scene)
            return;
        // Players are compared by prefab, so the name used in the line doesn't matter.
        if (scene.UnassociatedPlayers.FirstOrDefault(player => player.PlayerPrefab == speaker.PlayerPrefab) is { } stranger)
            throw new InkObjectReferenceException(
                $"Speaking player \"{stranger.Name}\" isn't associated with scene \"{scene.Name}\""
            );
    }
}
