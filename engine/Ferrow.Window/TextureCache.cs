using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Ferrow.Window;

/// <summary>
/// The GPU copies of the textures that were drawn lately. A texture is decoded and uploaded in the frame that first draws it, gets
/// mipmaps once it is shown small enough to need them, and is evicted when the scene changes or it has not been drawn for a while.
/// </summary>
/// <param name="whileLoading">Called every few milliseconds while a frame waits for its textures.</param>
internal sealed class TextureCache(GraphicsDevice device, Action whileLoading) : IDisposable
{
    private const int LongestWait = 10; // milliseconds

    /// <summary>Long enough that the frames of a looping animation are not decoded again in every round.</summary>
    private static readonly TimeSpan _longestUnused = TimeSpan.FromSeconds(20);

    private sealed class Entry
    {
        public Texture2D? GpuTexture;
        public int Version = -1;
        public bool NeedsMipmaps;
        public AlphaMap? AlphaMap;
        public long LastDrawn;
    }

    private readonly Dictionary<Texture, Entry> _entries = [];
    private readonly HashSet<Texture> _outdated = [];
    private readonly uint[] _strip = new uint[64 * 1024];
    private Texture2D? _white;
    private Scene? _scene;

    /// <summary>Makes the textures of a frame available. It evicts first, so that two scenes are never in memory together.</summary>
    public void Prepare(DrawList list, Scene scene)
    {
        long now = Stopwatch.GetTimestamp();
        foreach (ref readonly DrawItem item in list.Items)
            if (item.Texture is not null)
                NoteUse(list, item, now);
        Evict(now, scene == _scene ? _longestUnused : TimeSpan.Zero);
        _scene = scene;
        if (_outdated.Count > 0)
            UploadOutdated();
        // Making a texture, for the cursor too, binds it in OpenGL without the device's knowledge. The device would take the last
        // frame's texture for the bound one, and draw that sprite with the new texture.
        device.Textures[0] = null;
    }

    /// <summary>The GPU copy of a texture of the prepared frame; plain white for none.</summary>
    public Texture2D Get(Texture? texture) => Find(texture)?.GpuTexture ?? (_white ??= MakeWhite());

    /// <summary>Where a texture of the prepared frame is transparent; null for plain white and for a video frame, both opaque.</summary>
    public AlphaMap? AlphaMapOf(Texture? texture) => Find(texture)?.AlphaMap;

    public void Dispose()
    {
        foreach (Entry entry in _entries.Values)
            entry.GpuTexture?.Dispose();
        _entries.Clear();
        _white?.Dispose();
    }

    private Entry? Find(Texture? texture) => texture is null ? null : _entries.GetValueOrDefault(texture);

    private void NoteUse(DrawList list, in DrawItem item, long now)
    {
        Texture texture = item.Texture!;
        if (!_entries.TryGetValue(texture, out Entry? entry))
            _entries[texture] = entry = new Entry();
        entry.LastDrawn = now;
        if (texture.StreamedPixels is { } streamed)
        {
            UploadStreamed(texture, streamed, entry);
            return;
        }
        bool lacksMipmaps = !entry.NeedsMipmaps && TextureUse.NeedsMipmaps(list, item);
        entry.NeedsMipmaps |= lacksMipmaps;
        if (lacksMipmaps || entry.Version != texture.Version)
            _outdated.Add(texture);
    }

    private void Evict(long now, TimeSpan longestUnused)
    {
        foreach ((Texture texture, Entry entry) in _entries)
        {
            // A paused window redraws its last frame, which may show a texture that has been destroyed since.
            TimeSpan allowed = texture.IsDestroyed ? TimeSpan.Zero : longestUnused;
            if (Stopwatch.GetElapsedTime(entry.LastDrawn, now) <= allowed)
                continue;
            OpenGl.DisposeNow(entry.GpuTexture);
            _entries.Remove(texture);
        }
    }

    private void UploadStreamed(Texture texture, uint[] pixels, Entry entry)
    {
        if (entry.Version == texture.Version)
            return;
        entry.Version = texture.Version;
        entry.GpuTexture ??= new Texture2D(device, texture.Width, texture.Height);
        entry.GpuTexture.SetData(pixels);
    }

    /// <summary>
    /// Workers decode, starting with the largest textures, which decide how long the frame waits. This thread takes the smallest
    /// itself, and uploads each as it becomes ready.
    /// </summary>
    private void UploadOutdated()
    {
        Texture[] bySize = [.. _outdated.OrderByDescending(static it => it.Width * it.Height)];
        _outdated.Clear();
        List<Task<TextureUpload>> decoding = [.. bySize[..^1].Select(static it => Task.Run(() => new TextureUpload(it)))];
        whileLoading();
        Finish(new TextureUpload(bySize[^1]));
        while (decoding.Count > 0)
        {
            whileLoading();
            int ready = Task.WaitAny([.. decoding], LongestWait);
            if (ready < 0)
                continue;
            Finish(decoding[ready].GetAwaiter().GetResult());
            decoding.RemoveAt(ready);
        }
    }

    private void Finish(TextureUpload upload)
    {
        Texture texture = upload.Texture;
        Entry entry = _entries[texture];
        if (entry.GpuTexture is null || (entry.NeedsMipmaps && entry.GpuTexture.LevelCount == 1))
        {
            OpenGl.DisposeNow(entry.GpuTexture);
            entry.GpuTexture = new Texture2D(device, texture.Width, texture.Height, entry.NeedsMipmaps, SurfaceFormat.Color);
        }
        entry.Version = texture.Version;
        entry.AlphaMap = upload.AlphaMap;
        using (upload)
            upload.CopyTo(entry.GpuTexture, _strip);
    }

    private Texture2D MakeWhite()
    {
        var white = new Texture2D(device, 1, 1);
        white.SetData([uint.MaxValue]);
        return white;
    }
}
