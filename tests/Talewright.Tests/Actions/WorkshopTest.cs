namespace TLW.Tests;

/// <summary>A started game in the workshop scene, which holds a target for every kind of action.</summary>
public abstract class WorkshopTest : IDisposable
{
    protected readonly TestRun Run = TestRun.Open("Actions/Workshop");

    protected static NPC Ben => Get<NPC>("Ben");
    protected static Transform Crate => Get<Transform>("Crate");

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Cutscene Start(params List<Action> actions) => Cutscenes.Start(actions);

    /// <summary>Rounded, and without negative zeros.</summary>
    protected static string Text(Vector3 v, int digits = 1) =>
        FormattableString.Invariant(
            $"{MathF.Round(v.X, digits) + 0f} {MathF.Round(v.Y, digits) + 0f} {MathF.Round(v.Z, digits) + 0f}"
        );

    protected bool WasWarned(string start) => Run.Logged(LogKind.Warning).Any(line => line.StartsWith(start));
}
