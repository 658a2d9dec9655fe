namespace Ferrow;

/// <summary>Mixes what is heard.</summary>
internal sealed class SoundSystem : IDisposable
{
    /// <summary>Mixes as much sound as the frame lasted, unless a device takes what it needs by itself.</summary>
    public void Frame(float seconds) { }

    public void Dispose() { }
}
