namespace TLW;

/// <summary>An area of a sorting map: a band that begins where the previous one ends.</summary>
public class SortingArea
{
    /// <summary>How far from the map's object the band ends.</summary>
    public float z;
    public int order;
    public string layer = "";

    /// <summary>The size, in percent, of characters at the band's end.</summary>
    public int scale = 100;
}
