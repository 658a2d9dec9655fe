namespace TLW;

/// <summary>What makes a character's steps heard: the time that he has been walking, or his animation.</summary>
public enum FootstepPlayMethod
{
    Automatically,
    ViaAnimationEvents,
}
