// Not built yet: placeholders for types that have not landed.
#pragma warning disable CA1050
public abstract class DocumentBehaviour : Component;

public static class RunAutomationCommand
{
    public static void OnFailed() { }
}
