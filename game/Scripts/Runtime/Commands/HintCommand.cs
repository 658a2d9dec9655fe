using Corvel;

namespace Veskar;

/// <summary><c>$hint(show|hide)</c> creates the hint character in the middle of the view, or removes it.</summary>
public sealed class HintCommand : InkCommand
{
    public const string HintPrefabName = "Miren";

    private const string HiddenAnimation = "Idle Hidden";

    private bool _isShow;

    private static GameObject? Existing => Find.GameObject(HintPrefabName, throwOnFail: false);

    /// <summary>A game loaded in the same scene keeps the objects that no save holds.</summary>
    public static void OnBeforeLoading(SaveFile? saveFile) => Existing?.DestroyNow();

    protected override void BindInk() => _isShow = NextShowHide();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        GameObject? existing = Existing;
        if (existing is null && !_isShow)
            throw new InkObjectReferenceException($"No \"{HintPrefabName}\" game object present in the scene");

        // At once, so that the next line cannot find the old one by its name.
        existing?.DestroyNow();
        if (_isShow)
            CreateHintCharacter();
        return defaultPauseTime;
    }

    private static void CreateHintCharacter()
    {
        GameObject template = CustomGameLogic.Instance.mirenPrefab
            ?? throw new InkObjectReferenceException($"No template is assigned to \"{nameof(CustomGameLogic.mirenPrefab)}\"");
        Vector3 viewCentre = KickStarter.mainCamera!.Transform.Position with { Z = 0 };
        GameObject character = template.Copy(viewCentre, Quaternion.Identity);
        character.Name = HintPrefabName;
        Find.ComponentInChildren<SpineReAnimator>(character).PlayAnimation(HiddenAnimation);
    }
}
