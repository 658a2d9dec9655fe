namespace TLW;

/// <summary>Which of the nearby hotspots can be selected.</summary>
public enum HotspotsInVicinity
{
    NearestOnly,
    CycleMultiple,
    ShowAll,
}
