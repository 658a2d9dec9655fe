namespace Corvel;

/// <summary><c>$defaultPlayerStart(playerStart)</c> changes where players enter the scene, and with it the default camera.</summary>
public sealed class DefaultPlayerStartCommand : InkCommand
{
    private PlayerStart _playerStart = null!;

    protected override void BindInk()
    {
        _playerStart = NextRequiredComponent<PlayerStart>();
        _playerStart?.EnsureComponent<ConstantID>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, ActionNavMesh.CreateNew_ChangeDefaultPlayerStart(_playerStart));
}
