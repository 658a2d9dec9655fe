using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// Draws a mesh, rigid or skinned, with one material for each submesh. Opaque submeshes are drawn before everything else and
/// write the depth buffer; transparent ones sort with the sprites.
/// </summary>
public class MeshRenderer : Renderer
{
    private Matrix4x4[] _skin = [];
    private bool _wasInvalid;

    /// <summary>The mesh to draw; null draws nothing.</summary>
    public Mesh? Mesh { get; set; }

    /// <summary>The skeleton of a skinned mesh, which then follows these objects instead of its own.</summary>
    public Transform?[] Bones { get; set; } = [];

    /// <summary>True when bones or blend shapes deform the mesh.</summary>
    public bool IsSkinned => Bones.Length > 0 || Mesh is { Shapes.Count: > 0 };

    /// <summary>For each bone, the transform from the mesh's space into the bone's own.</summary>
    [DataMember(Name = "bindPoses")]
    internal Matrix4x4[] BindPoses { get; set; } = [];

    [DataMember(Name = "shapes")]
    internal List<float> ShapeWeights { get; } = [];

    internal override Bounds LocalBounds => Mesh.Alive() ? Mesh.Geometry.Bounds : default;

    private protected override Bounds WorldBounds
    {
        get
        {
            ReadOnlySpan<Matrix4x4> skin = FindSkin();
            Bounds bounds = skin.IsEmpty ? base.WorldBounds : EncloseBones(skin);
            // No camera sees a box that is not finite, so the mesh would vanish unreported.
            bool isInvalid = !float.IsFinite(bounds.Center.LengthSquared());
            if (isInvalid && !_wasInvalid)
                Log.Warning($"The mesh on \"{Name}\" is not drawn: its position is not a finite number.", this);
            _wasInvalid = isInvalid;
            return bounds;
        }
    }

    /// <summary>The weight of a blend shape, 0 to 100; 0 for one that the mesh lacks.</summary>
    public float GetShape(int index) => index >= 0 && index < ShapeWeights.Count ? ShapeWeights[index] : 0;

    /// <summary>Sets the weight of a blend shape, 0 to 100; one that the mesh lacks is ignored.</summary>
    public void SetShape(int index, float weight)
    {
        if (Mesh is null || index < 0 || index >= Mesh.Shapes.Count)
            return;
        while (ShapeWeights.Count <= index)
            ShapeWeights.Add(0);
        ShapeWeights[index] = weight;
    }

    internal override void Paint(DrawList list, Camera camera) => Paint(list, camera, DepthMode.Test);

    /// <summary>Adds the opaque submeshes (<see cref="DepthMode.TestAndWrite"/>) or the transparent ones.</summary>
    internal void Paint(DrawList list, Camera camera, DepthMode pass)
    {
        if (!Mesh.Alive())
            return;
        MeshPainter painter = GameRun.Current.Painter.Meshes;
        Submesh[] submeshes = Mesh.Geometry.Submeshes;
        bool isPosed = false;
        for (int i = 0; i < submeshes.Length; i++)
        {
            Material material = GetMaterial(Math.Min(i, MaterialCount - 1)) ?? painter.DefaultMaterial;
            if (material.Blends != (pass == DepthMode.Test))
                continue;
            if (!isPosed)
                painter.Pose(Mesh, CollectionsMarshal.AsSpan(ShapeWeights), FindSkin(), Transform.ToWorld);
            isPosed = true;
            painter.Paint(list, this, submeshes[i], material, camera.View.ToClip(), pass);
        }
    }

    private Bounds EncloseBones(ReadOnlySpan<Matrix4x4> skin)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach ((int bone, Bounds bounds) in Mesh!.Geometry.BoneBounds)
        {
            Bounds moved = bounds.Transformed(skin[bone]);
            low = Vector3.Min(low, moved.Center - moved.Extents);
            high = Vector3.Max(high, moved.Center + moved.Extents);
        }
        return Bounds.Between(low, high);
    }

    /// <summary>For each bone, the transform from the mesh's space to the world; empty when the mesh is drawn rigid.</summary>
    private ReadOnlySpan<Matrix4x4> FindSkin()
    {
        int count = Math.Min(Bones.Length, BindPoses.Length);
        if (!Mesh.Alive() || Mesh.Geometry.BoneBounds is not [.., var last] || last.Bone >= count)
            return [];
        if (_skin.Length != count)
            _skin = new Matrix4x4[count];
        for (int i = 0; i < count; i++)
            _skin[i] = Bones[i] is { IsDestroyed: false } bone ? BindPoses[i] * bone.ToWorld : Transform.ToWorld;
        return _skin;
    }
}
