namespace TLW;

/// <summary>The character's current expression, and the portrait that goes with it.</summary>
public partial class Char
{
    private const int DefaultFace = 99;

    public CursorIconBase portraitIcon = new();
    public bool useExpressions;
    public List<Expression> expressions = [];

    /// <summary>An expression activates the key of the same label in the shape group <see cref="expressionGroupID"/>.</summary>
    public bool mapExpressionsToShapeable;
    public int expressionGroupID;
    public float expressionTransitionTime = 0.2f;

    /// <summary>Null for the default face.</summary>
    public Expression? CurrentExpression { get; private set; }

    public void SetExpression(int ID)
    {
        Expression? expression = expressions.Find(it => it.ID == ID);
        if (expression == null && ID != DefaultFace)
        {
            TLWDebug.LogWarning($"Cannot find expression with ID = {ID} on character {Name}", this);
        }
        ChangeExpression(ID == DefaultFace ? null : expression);
    }

    public void SetExpression(string name)
    {
        if (expressions.Find(it => it.label == name) is { } expression)
            ChangeExpression(expression);
        else
            TLWDebug.LogWarning($"Cannot find expression with name = {name} on character {Name}", this);
    }

    /// <summary>Returns to the default face and restarts all animated portraits.</summary>
    public void ClearExpression()
    {
        if (CurrentExpression != null)
            ChangeExpression(null);
        portraitIcon.Reset();
        foreach (Expression expression in expressions)
            expression.portraitIcon.Reset();
    }

    /// <summary>-1 for an unknown label.</summary>
    public int GetExpressionID(string label) =>
        label is "None" or "none" ? DefaultFace : expressions.Find(it => it.label == label)?.ID ?? -1;

    public int GetExpressionID() => CurrentExpression?.ID ?? 0;

    public CursorIconBase GetPortrait() =>
        useExpressions && CurrentExpression is { portraitIcon: { texture: not null } icon } ? icon : portraitIcon;

    /// <summary>The current portrait sprite. An animated portrait follows the lip sync, or else plays while talking.</summary>
    public Sprite? GetPortraitSprite()
    {
        CursorIconBase portrait = GetPortrait();
        if (!portrait.isAnimated)
            return portrait.GetSprite();
        return isLipSyncing ? portrait.GetAnimatedSprite(GetLipSyncFrame()) : portrait.GetAnimatedSprite(isTalking);
    }

    public override void OnQuit()
    {
        portraitIcon.ClearCache();
        foreach (Expression expression in expressions)
            expression.portraitIcon.ClearCache();
    }

    private void ChangeExpression(Expression? expression)
    {
        Expression? before = CurrentExpression;
        CurrentExpression = expression;
        animEngine?.OnSetExpression();
        if (expression != before)
            EventManager.Call_OnCharacterSetExpression(this, expression);
    }
}
