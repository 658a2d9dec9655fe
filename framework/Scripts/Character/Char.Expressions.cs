namespace TLW;

/// <summary>His face: the expression that he wears, and the portrait that goes with it.</summary>
public partial class Char
{
    private const int DefaultFace = 99;

    public CursorIconBase portraitIcon = new();
    public bool useExpressions;
    public List<Expression> expressions = [];

    /// <summary>None for his usual face.</summary>
    public Expression? CurrentExpression { get; private set; }

    public void SetExpression(int ID)
    {
        Expression? expression = expressions.Find(it => it.ID == ID);
        if (expression == null && ID != DefaultFace)
        {
            TLWDebug.LogWarning($"Cannot find expression with ID = {ID} on character {Name}", this);
        }
        Wear(ID == DefaultFace ? null : expression);
    }

    public void SetExpression(string name)
    {
        if (expressions.Find(it => it.label == name) is { } expression)
            Wear(expression);
        else
            TLWDebug.LogWarning($"Cannot find expression with name = {name} on character {Name}", this);
    }

    /// <summary>Back to his usual face, with all portraits at their beginning.</summary>
    public void ClearExpression()
    {
        if (CurrentExpression != null)
            Wear(null);
        portraitIcon.Reset();
        foreach (Expression expression in expressions)
            expression.portraitIcon.Reset();
    }

    /// <summary>-1 for a face that he doesn't have.</summary>
    public int GetExpressionID(string label) =>
        label is "None" or "none" ? DefaultFace : expressions.Find(it => it.label == label)?.ID ?? -1;

    public int GetExpressionID() => CurrentExpression?.ID ?? 0;

    public CursorIconBase GetPortrait() =>
        useExpressions && CurrentExpression is { portraitIcon: { texture: not null } icon } ? icon : portraitIcon;

    /// <summary>The picture of his portrait now; an animated one moves with his lips, or else while he talks.</summary>
    public Sprite? GetPortraitSprite()
    {
        CursorIconBase portrait = GetPortrait();
        if (!portrait.isAnimated)
            return portrait.GetSprite();
        return isLipSyncing ? portrait.GetAnimatedSprite(GetLipSyncFrame()) : portrait.GetAnimatedSprite(isTalking);
    }

    private void Wear(Expression? expression)
    {
        Expression? before = CurrentExpression;
        CurrentExpression = expression;
        animEngine?.OnSetExpression();
        if (expression != before)
            EventManager.Call_OnCharacterSetExpression(this, expression);
    }
}
