namespace Ferrow;

/// <summary>A slot's animation: its colour is interpolated between keys, its picture switches at once.</summary>
internal sealed class SlotMotion
{
    public string Name = "";
    public List<SlotKey> Keys = [];

    private (float Time, int Picture)[] _pictures = [];

    internal int Slot { get; private set; }

    internal void Prepare(SkeletonData data)
    {
        Slot = data.FindSlot(Name);
        _pictures =
        [
            .. Keys.Where(static key => key.Picture is not null).Select(key => (key.Time, data.Slots[Slot].Find(key.Picture!))),
        ];
    }

    /// <summary>The picture at this time; before the first key, the one it had.</summary>
    internal int PictureAt(float time, int before)
    {
        int picture = before;
        foreach ((float start, int shown) in _pictures)
            if (start <= time)
                picture = shown;
        return picture;
    }
}
