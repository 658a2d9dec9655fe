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

    /// <summary>Labels the open choices in the current language.</summary>
    public static void Translate(Conversation conversation)
    {
        foreach ((ButtonDialog option, Choice choice) in conversation.options.Zip(SettingsResolver.InkStory.CurrentChoices))
            option.label = GetLabel(choice, option.lineID);
    }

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
            conversation.options.Add(new ButtonDialog(i, GetLabel(choices[i], lineId), true) { lineID = lineId });
        }

        ActionConversation action = ActionConversation.CreateNew(conversation);
        action.willWait = true;
        return Queue(inkAction, action);
    }

    private static string GetLabel(Choice choice, int lineId) =>
        TranslationUtils.GetTranslationInGame(lineId, choice.Text.RemoveKnownSpeakers());

    /// <summary>A choice carries only the tags that stand inside its brackets or before them.</summary>
    private static int GetLineId(Choice choice)
    {
        if (choice.Tags is not [var text, ..] || InkTag.Parse(text, null) is not LineIdTag tag)
            return -1;
        tag.Bind();
        return tag.lineId;
    }
}
