/*
 * Matches stitch names against one convention and reports which form fitted. Both regexes are
 * built when Match first needs them and kept until the reset registered with GameRun clears them.
 */
using System.Text.RegularExpressions;

namespace Corvel;

/// <summary>The generic and the player-specific pattern of one naming convention, built from the configuration at first use.</summary>
internal sealed class StitchPattern
{
    /// <summary>
    /// A function, not a string, because the text can include cursor icon names that have to be
    /// read again after a reset.
    /// </summary>
    private readonly Func<string> _generic;
    private readonly bool _hasPlayerForm;
    private Regex? _genericRegex;
    private Regex? _playerRegex;

    public StitchPattern(Func<string> generic, bool hasPlayerForm = true)
    {
        _generic = generic;
        _hasPlayerForm = hasPlayerForm;
        GameRun.RegisterReset(() => _genericRegex = _playerRegex = null);
    }

    public StitchMatch? Match(string stitchName)
    {
        if (_hasPlayerForm)
        {
            // The player group must stay last, since StitchParser takes the player from the final
            // group.
            _playerRegex ??= new Regex($"^{_generic()}_({RegexBuilder.Players})$");
            if (_playerRegex.Match(stitchName) is { Success: true } playerMatch)
                return new StitchMatch(playerMatch, IsGeneric: false);
        }
        _genericRegex ??= new Regex($"^{_generic()}$");
        return _genericRegex.Match(stitchName) is { Success: true } match ? new StitchMatch(match, IsGeneric: true) : null;
    }
}

internal sealed record StitchMatch(Match Match, bool IsGeneric);
