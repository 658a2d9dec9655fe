namespace TLW;

/// <summary>Writes a line to the log.</summary>
public class ActionComment : Action
{
    public string commentText = "";
    public TLWLogType tlwLogType = TLWLogType.AsInfo;

    private string _text = "";

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Comment";
    public override string Description => "Writes a line to the log.";

    public static ActionComment CreateNew(string text, bool displayAsWarning = false) =>
        new() { commentText = text, tlwLogType = displayAsWarning ? TLWLogType.AsWarning : TLWLogType.AsInfo };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _text = TaleGame.ConvertTokens(commentText, Options.GetLanguage(), null, parameters);

    public override float Run()
    {
        if (_text.Length == 0)
            return 0;
        switch (tlwLogType)
        {
            case TLWLogType.AsInfo:
                Log(_text);
                break;
            case TLWLogType.AsWarning:
                LogWarning(_text);
                break;
            case TLWLogType.AsError:
                LogError(_text);
                break;
        }
        return 0;
    }
}

/// <summary>Whether an action's comment is logged, and with which severity.</summary>
public enum TLWLogType
{
    No,
    AsInfo,
    AsWarning,
    AsError,
}
