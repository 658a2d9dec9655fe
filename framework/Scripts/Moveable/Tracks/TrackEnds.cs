namespace TLW;

/// <summary>The two invisible colliders that stop a draggable's rigid body at the ends of its track.</summary>
internal static class TrackEnds
{
    private const float Thickness = 0.1f;

    /// <summary>Creates or moves them. Each end is a point, and the direction from there into the track.</summary>
    public static void Place(DragTrack track, Moveable_Drag draggable, Ray lower, Ray upper)
    {
        draggable.minCollider = Place(draggable.minCollider, track, draggable, lower, "_LowerLimit");
        draggable.maxCollider = Place(draggable.maxCollider, track, draggable, upper, "_UpperLimit");
    }

    public static void Remove(Moveable_Drag draggable)
    {
        draggable.minCollider.OrNull()?.GameObject.Destroy();
        draggable.maxCollider.OrNull()?.GameObject.Destroy();
        draggable.minCollider = null;
        draggable.maxCollider = null;
    }

    private static Collider3D Place(Collider3D? existing, DragTrack track, Moveable_Drag draggable, Ray end, string suffix)
    {
        Collider3D collider = existing.OrNull() ?? Resource.DragCollider?.Copy().Get<Collider3D>() ?? CreatePlate(draggable);
        collider.GameObject.Name = draggable.Name + suffix;
        collider.Transform.Position = end.Origin;
        collider.Transform.Rotation = Maths.Look(-end.Direction, track.Transform.Forward);
        collider.Transform.SetParent(track.Transform);
        if (track.colliderMaterial is { } material)
        {
            collider.Friction = material.friction;
            collider.Bounce = material.bounce;
        }
        return collider;
    }

    /// <summary>For games without a template of their own: a plate that begins at its origin and extends forwards.</summary>
    private static BoxCollider3D CreatePlate(Moveable_Drag draggable)
    {
        GameObject plate = new();
        plate.Layer = Math.Max(Layers.Find("Ignore Raycast"), 0);
        BoxCollider3D box = plate.Add<BoxCollider3D>();
        box.Size = new Vector3(draggable.colliderRadius * 2, draggable.colliderRadius * 2, Thickness);
        box.Center = new Vector3(0, 0, Thickness / 2);
        return box;
    }
}
