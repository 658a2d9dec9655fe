/*
 * Turns a press of a numbered button or key into running a conversation option. DetectButtons
 * polls the named input buttons, while DetectNumberKeys looks through the GUI key strokes. Both
 * first ask GetConversation, which gives null when the setting is off, and both end in Choose,
 * which adds the list's scroll offset.
 */
namespace TLW;

/// <summary>Chooses one of the first nine shown dialogue options by its input button or number key.</summary>
internal static class DialogueOptionKeys
{
    /// <summary>
    /// Index 0 holds "DialogueOption1" and index 8 "DialogueOption9", so an array index is also the
    /// option's place on the shown page.
    /// </summary>
    private static readonly string[] _buttons = Numbered("DialogueOption");
    private static readonly string[] _numberKeys = Numbered("Alpha");
    private static readonly string[] _keypadKeys = Numbered("Keypad");

    public static void DetectButtons(PlayerInput input)
    {
        if (GetConversation(input) is not { } conversation)
            return;
        for (int i = 0; i < _buttons.Length; i++)
        {
            if (input.InputGetButtonDown(_buttons[i]))
            {
                // Returning here limits a call to one option; if two buttons go down together, the
                // lower number wins.
                Choose(conversation, i);
                return;
            }
        }
    }

    public static void DetectNumberKeys(PlayerInput input)
    {
        if (GetConversation(input) is not { } conversation)
            return;
        foreach (KeyStroke stroke in Gui.Strokes)
        {
            // IndexOf gives -1 for a miss, so the larger result is the hit: "Keypad3" gives -1 and
            // 2, hence 2. A key in neither array stays at -1 and is skipped.
            int index = Math.Max(Array.IndexOf(_numberKeys, stroke.Key), Array.IndexOf(_keypadKeys, stroke.Key));
            if (index >= 0)
            {
                Choose(conversation, index);
                return;
            }
        }
    }

    private static string[] Numbered(string prefix) => [.. Enumerable.Range(1, 9).Select(number => prefix + number)];

    private static Conversation? GetConversation(PlayerInput input) =>
        KickStarter.settingsManager.runConversationsWithKeys ? input.activeConversation.OrNull() : null;

    /// <summary>
    /// With an offset of 9, the third key (index 2) runs option 11, counted from zero.
    /// </summary>
    private static void Choose(Conversation conversation, int index) =>
        conversation.RunOption(GetFirstOption(conversation) + index, false);

    /// <summary>A scrolled list that numbers its options from 1 on every page shifts the keys with it.</summary>
    private static int GetFirstOption(Conversation conversation) => conversation.LinkedDialogList?.NumberKeyOffset ?? 0;
}
