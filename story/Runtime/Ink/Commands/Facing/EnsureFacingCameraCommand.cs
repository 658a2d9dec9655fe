namespace Corvel;

/// <summary><c>$ensureFacingCam([character])</c> turns a character who is seen from behind.</summary>
public sealed class EnsureFacingCameraCommand : CharacterCommand
{
    protected override void BindInk() => BindCharacter(isLeftOut: !HasMoreParams);

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        CharacterUtils.EnsureFacingCamera(Character);
        return 0;
    }
}
