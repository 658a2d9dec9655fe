namespace TLW;

/// <summary>A clip of a timeline that animates a character in place of what he does by himself.</summary>
public abstract class CharacterAnimationShot : TrackClip { }
