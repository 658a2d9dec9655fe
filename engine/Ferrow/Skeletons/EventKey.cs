namespace Ferrow;

/// <summary>Something that the game hears of.</summary>
internal sealed class EventKey
{
    public float Time;
    public string Name = "";
}
