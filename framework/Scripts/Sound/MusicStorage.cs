namespace TLW;

/// <summary>A track of music or ambience.</summary>
public class MusicStorage
{
}
