namespace TLW;

/// <summary>The action list of a conversation's option.</summary>
public class DialogueOption : ActionList { }
