namespace TLW;

/// <summary>The character as a speaker: its name, its current line with the lip sync, and its expressions and portraits.</summary>
public partial class Char : ITranslatable
{
    private const int DefaultFace = 99;

    public string speechLabel = ""; // empty: the object's name
    public int lineID = -1;

    public Color speechColor = new(1, 1, 1);
    public Transform? speechMenuPlacement;
    public AudioSource? speechAudioSource;
    public AudioClip? textScrollClip;

    /// <summary>The shape group whose keys are the mouth shapes.</summary>
    public int lipSyncGroupID;
    public float lipSyncBlendShapeSpeedFactor = 1;

    public CursorIconBase portraitIcon = new();
    public bool useExpressions;
    public List<Expression> expressions = [];

    /// <summary>An expression activates the key of the same label in the shape group <see cref="expressionGroupID"/>.</summary>
    public bool mapExpressionsToShapeable;
    public int expressionGroupID;
    public float expressionTransitionTime = 0.2f;

    private string _cachedLabel = "";

    /// <summary>The translation line of the current name.</summary>
    public int displayLineID { get; internal set; } = -1;

    public Sound? speechSound => Voice.Sound;
    public bool isTalking => Voice.IsTalking;

    public bool isLipSyncing
    {
        get => Voice.IsLipSyncing;
        internal set => Voice.IsLipSyncing = value;
    }

    /// <summary>Null for the default face.</summary>
    public Expression? CurrentExpression { get; private set; }

    // The name
    public string GetTranslatableString(int index) => speechLabel;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Character;

    public string GetName(int languageNumber = 0)
    {
        if (speechLabel.Length == 0)
            return Name;
        if (languageNumber != Options.GetLanguage())
            return Translate(languageNumber);
        if (_cachedLabel.Length == 0)
            UpdateLabel(languageNumber);
        return _cachedLabel;
    }

    /// <summary>
    /// Renames the character, with the new name's translation line; without one, the original name's line is used.
    /// </summary>
    public void SetName(string newName, int _lineID)
    {
        if (newName.Length > 0)
        {
            speechLabel = newName;
            displayLineID = _lineID >= 0 ? _lineID : lineID;
        }
        else
            TLWDebug.Log($"Character {GetName(0)} cannot have a blank name.", this);
        UpdateLabel(Options.GetLanguage());
    }

    public void UpdateLabel(int languageNumber)
    {
        if (speechLabel.Length > 0)
            _cachedLabel = Translate(languageNumber);
    }

    // The current line
    public Speech? GetCurrentSpeech() => Voice.ActiveSpeech;

    public void SetSpeechVolume(float volume) => Voice.SetVolume(volume);

    /// <summary>Starts lip sync. The shapes are sorted by time.</summary>
    public void StartLipSync(List<LipSyncShape> shapes) => Voice.StartLipSync(shapes);

    /// <summary>Ends the lip sync and the voice.</summary>
    public void StopSpeaking() => Voice.Stop();

    /// <summary>The current mouth shape, as an index into the speech manager's phonemes.</summary>
    public int GetLipSyncFrame() => Voice.LipSyncFrame;

    /// <summary>The current lip-sync frame as a fraction of all phonemes.</summary>
    public float GetLipSyncNormalised() => Voice.LipSyncNormalised;

    /// <summary>Whether lip sync animates the character's object as well as its portrait.</summary>
    public bool LipSyncGameObject() =>
        isLipSyncing && KickStarter.speechManager.lipSyncOutput == LipSyncOutput.PortraitAndGameObject;

    /// <summary>Where the subtitle is anchored: by default above the head.</summary>
    public Vector3 GetSpeechWorldPosition() => SpeechAnchor.InWorld(this);

    /// <summary>The speech position in fractions of the screen, from its top left.</summary>
    public Vector2 GetSpeechScreenPosition(bool keepWithinScreen = true) => SpeechAnchor.OnScreen(this, keepWithinScreen);

    // Expressions and portraits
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

    private string Translate(int language) =>
        KickStarter.Optional.runtimeLanguages?.GetTranslation(speechLabel, displayLineID, language, TLW_TextType.Character)
        ?? speechLabel;
}
