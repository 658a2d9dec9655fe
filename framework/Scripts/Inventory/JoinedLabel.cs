namespace TLW;

/// <summary>Joins two parts of a label and caches the result, because labels are asked for in every frame.</summary>
internal sealed class JoinedLabel
{
    private (string First, string Second, bool IsRightToLeft, bool LowersSecond) _parts = ("", "", false, false);
    private string _joined = "";

    /// <param name="lowersSecond">Lower-cases the second part when there is a first.</param>
    public string Join(string first, string second, int language, bool lowersSecond = false)
    {
        var parts = (first, second, KickStarter.runtimeLanguages.LanguageReadsRightToLeft(language), lowersSecond);
        if (parts != _parts)
        {
            _parts = parts;
            _joined = TaleGame.CombineLanguageString(
                first,
                lowersSecond && first.Length > 0 ? second.ToLowerInvariant() : second,
                language
            );
        }
        return _joined;
    }
}
