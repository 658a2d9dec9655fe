using Ink;

namespace Corvel;

/// <summary>A choice point: the story's current choices, shown as the options of the framework's conversation.</summary>
public sealed class InkChoice : InkTextLine
{
    public static new InkChoice Parse(string fullText, InkPath? inkPath, InkProcessingInfo? processingInfo = null) =>
        new()
        {
            fullText = fullText,
            lineText = App.IsPlaying ? fullText : GetChoiceSpeechPart(fullText),
            inkPath = inkPath,
            ProcessingInfo = processingInfo,
        };

    /// <summary>Whether a line of the story's source is a choice.</summary>
    public static bool IsMatch(string line) => line is ['+' or '*', ..];

    /// <summary>A choice's source line without its bullets, its label and its conditions.</summary>
    public static string GetChoiceSpeechPart(string line)
    {
        string text = line.TrimStart('*', '+', ' ');
        int parentheses = 0;
        int braces = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] is '(' or ')')
                parentheses += text[i] == '(' ? 1 : -1;
            else if (text[i] is '{' or '}')
                braces += text[i] == '{' ? 1 : -1;
            else if (parentheses == 0 && braces == 0 && !char.IsWhiteSpace(text[i]))
                return text[i..];
        }
        return text;
    }

    protected override void BindInk()
    {
        base.BindInk();
        if (!App.IsPlaying)
            FindSpeaker(lineText);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        Conversation conversation = SettingsResolver.AssetReferences.conversation
            ?? throw new InkObjectReferenceException("No conversation is assigned to the asset references");
        conversation.options.Clear();
        IReadOnlyList<Choice> choices = SettingsResolver.InkStory.CurrentChoices;
        for (int i = 0; i < choices.Count; i++)
        {
            int lineId = GetLineId(choices[i]);
            string label = TranslationUtils.GetTranslationInGame(lineId, choices[i].Text.RemoveKnownSpeakers());
            conversation.options.Add(new ButtonDialog(i, label, true) { lineID = lineId });
        }

        ActionConversation action = ActionConversation.CreateNew(conversation);
        action.willWait = true;
        return Queue(inkAction, action);
    }

    /// <summary>A choice carries only the tags that stand inside its brackets or before them.</summary>
    private static int GetLineId(Choice choice)
    {
        if (choice.Tags is not [var text, ..] || InkTag.Parse(text, null) is not LineIdTag tag)
            return -1;
        tag.Bind();
        return tag.lineId;
    }
}
