#pragma warning disable CA1050

// Placeholders for members that other subjects are about to land.

public class ActionConversation : TLW.Action
{
    public bool overrideOptions;
}
