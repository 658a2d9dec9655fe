using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// Tells when the shapes of a 2D or 3D body must be rebuilt, by comparing its colliders and their places within the body with
/// those of the step before. The body's own movement does not count.
/// </summary>
/// <typeparam name="TForm">All that decides a collider's shape in its own space.</typeparam>
internal sealed class ShapeWatcher<TForm>
{
    private readonly Snapshot<(Component Collider, TForm Form)> _forms = new();
    private readonly Snapshot<(Vector3 Position, Quaternion Rotation, Vector3 Scale, Transform Of)> _links = new();

    /// <summary>Records one of this step's colliders, with the transforms between it and its body.</summary>
    public void Add(Transform body, Component collider, TForm form)
    {
        _forms.Add((collider, form));
        for (Transform link = collider.Transform; link != body; link = link.Parent!)
            _links.Add((link.LocalPosition, link.LocalRotation, link.LocalScale, link));
    }

    /// <summary>Ends this step's record; true when it differs from the last one.</summary>
    public bool EndStep() => _forms.End() | _links.End();

    /// <summary>A list that is written anew in each step, over its old content.</summary>
    private sealed class Snapshot<T>
        where T : IEquatable<T>
    {
        private readonly List<T> _values = [];
        private int _count;
        private bool _hasChanged;

        public void Add(in T value)
        {
            if (_count == _values.Count || !value.Equals(_values[_count]))
            {
                _hasChanged = true;
                CollectionsMarshal.SetCount(_values, _count);
                _values.Add(value);
            }
            _count++;
        }

        public bool End()
        {
            bool hasChanged = _hasChanged || _count < _values.Count;
            CollectionsMarshal.SetCount(_values, _count);
            _count = 0;
            _hasChanged = false;
            return hasChanged;
        }
    }
}
