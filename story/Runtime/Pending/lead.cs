// Not built yet: placeholders for types that have not landed.
#pragma warning disable CA1050
public abstract class DocumentBehaviour : Component;

public static class RunAutomationCommand
{
    public static void OnFailed() { }
}

public static class PendingLead
{
    extension(Objective objective)
    {
        public string Title => "";
    }
    extension(Hotspot hotspot)
    {
        public List<Button> useButtons => [];
    }
    extension(Button button)
    {
        public int iconID => 0;
    }
    extension(RuntimeInventory inventory)
    {
        public bool IsCarryingItem(int id) => false;

        public void RemoveFromOtherPlayer(int a, int b) { }
    }
    extension(InvCollection collection)
    {
        public bool Contains(int id) => false;
    }
    extension(SaveSystem saves)
    {
        public void MoveInactivePlayer(int a, string b, TeleportPlayerStartMethod c, int d) { }

        public string GetPlayerSceneName(int id) => "";
    }
    extension(PlayerInteraction interaction)
    {
        public Hotspot? GetHotspotMovingTo() => null;
    }
    extension(SpeechLine line)
    {
        public List<string> translationText => [];
    }
    extension(Options options)
    {
        public static void SetLanguage(int i) { }

        public static string GetLanguageName() => "";

        public static string GetVoiceLanguageName() => "";
    }
}
