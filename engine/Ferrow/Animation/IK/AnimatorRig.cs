namespace Ferrow;

/// <summary>
/// The bones that inverse kinematics (IK) may turn; any of them can be left out. The figure faces along its animator's +z.
/// <code>{ "type": "Animator", "rig": { "body": "#Spine", "head": "#Head", "rightHand": "#HandR" } }</code>
/// </summary>
public sealed class AnimatorRig
{
    /// <summary>The bone that turns the upper body.</summary>
    public Transform? Body { get; set; }

    /// <summary>The bone that turns the head; the look-at is measured from it.</summary>
    public Transform? Head { get; set; }

    /// <summary>The bones that turn the eyes.</summary>
    public List<Transform> Eyes { get; set; } = [];

    /// <summary>A hand's parent is taken as its forearm, and the forearm's parent as the upper arm.</summary>
    public Transform? LeftHand { get; set; }

    /// <inheritdoc cref="LeftHand"/>
    public Transform? RightHand { get; set; }
}

/// <summary>A limb that <see cref="Animator.Reach"/> can move.</summary>
public enum Limb
{
    LeftHand = 2,
    RightHand = 3,
}
