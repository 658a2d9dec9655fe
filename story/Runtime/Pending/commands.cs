// Not built yet: placeholders for what the commands call in the screens and the animation commands.
#pragma warning disable CA1050

public static class PendingForCommands
{
    extension(RuntimeMenu)
    {
        public static void ShowFirstInventoryPage() { }

        public static void ShowLastInventoryPage() { }

        public static void NavigateTo(Menu menu) { }

        public static void NavigateToDocument(Document document, Corvel.DocumentBlockingType blockingType) { }

        public static void PlayerButtonAttention(int playerId) { }

        public static void HighlightPlayerButton(int playerId) { }
    }
}

public static class CalloutUILogic
{
    public static void QueueMessage(string message, bool isError = false) { }
}

public static class ForceIdleCommand
{
    public static void ForceIdle(Char? character, bool skipNextMixDuration) { }
}
