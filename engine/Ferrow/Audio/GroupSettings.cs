namespace Ferrow;

/// <summary>A snapshot's settings for one group: volume in decibels, low-pass cutoff in Hertz, and reverb send.</summary>
internal record struct GroupSettings(float Volume, float LowPass, float Reverb)
{
    public const float AllTones = 22000;

    public static readonly GroupSettings Neutral = new();

    /// <summary>Neutral, since a mixer's file names only the settings that differ.</summary>
    public GroupSettings()
        : this(0, AllTones, 0) { }

    public static GroupSettings operator +(GroupSettings a, GroupSettings b) =>
        new(a.Volume + b.Volume, a.LowPass + b.LowPass, a.Reverb + b.Reverb);

    public static GroupSettings operator *(GroupSettings a, float share) =>
        new(a.Volume * share, a.LowPass * share, a.Reverb * share);

    public static GroupSettings Lerp(GroupSettings a, GroupSettings b, float share) => share >= 1 ? b : a + (b + a * -1) * share;
}
