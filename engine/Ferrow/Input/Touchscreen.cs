using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// The touchscreen. A touch begins in one frame and ends in a later one, however short the tap was; the ended one is
/// listed for that frame.
/// </summary>
public sealed class Touchscreen
{
    private const int MouseFinger = -1;

    private readonly List<Contact> _contacts = [];
    private readonly List<Touch> _touches = [];

    /// <summary>This frame's touches, oldest first.</summary>
    public ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(_touches);

    /// <summary>
    /// Touch simulation: the left mouse button acts as a finger, and the system cursor stays visible and free whatever the game
    /// asks for. The window ends it at the first real touch.
    /// </summary>
    public bool FollowsMouse { get; set; }

    /// <summary>Feeds the beginning of a touch.</summary>
    public void Press(int finger, Vector2 position)
    {
        Release(finger);
        _contacts.Add(new Contact { Finger = finger, Position = position });
    }

    /// <summary>Feeds a finger's position.</summary>
    public void MoveTo(int finger, Vector2 position)
    {
        if (Find(finger) is { } contact)
            contact.Position = position;
    }

    /// <summary>Feeds the end of a touch.</summary>
    public void Release(int finger, bool isCanceled = false)
    {
        if (Find(finger) is { } contact)
            contact.End = isCanceled ? TouchPhase.Canceled : TouchPhase.Ended;
    }

    internal void CancelAll()
    {
        foreach (Contact contact in _contacts)
            contact.End ??= TouchPhase.Canceled;
    }

    internal void BeginFrame(Mouse mouse)
    {
        if (FollowsMouse && mouse.WasPressed(0))
            Press(MouseFinger, mouse.Position);
        MoveTo(MouseFinger, mouse.Position);
        if (!mouse.IsHeld(0))
            Release(MouseFinger);

        _contacts.RemoveAll(static contact => contact.HasEnded);
        _touches.Clear();
        foreach (Contact contact in _contacts)
            _touches.Add(contact.Show());
    }

    private Contact? Find(int finger)
    {
        foreach (Contact contact in _contacts)
            if (contact.Finger == finger && contact.End is null)
                return contact;
        return null;
    }

    /// <summary>One touch from its beginning to its end.</summary>
    private sealed class Contact
    {
        public int Finger;
        public Vector2 Position;
        public TouchPhase? End;
        private Vector2 _shownPosition;
        private bool _hasBegun;

        public bool HasEnded { get; private set; }

        public Touch Show()
        {
            Vector2 delta = _hasBegun ? Position - _shownPosition : Vector2.Zero;
            TouchPhase phase = !_hasBegun
                ? TouchPhase.Began
                : End ?? (delta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved);
            HasEnded = _hasBegun && End is not null;
            _hasBegun = true;
            _shownPosition = Position;
            return new Touch(Finger, Position, delta, phase);
        }
    }
}
