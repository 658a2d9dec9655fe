namespace TLW;

/// <summary>The base of the elements with which the player changes one value: a label and a single control.</summary>
public abstract class MenuOptionElement : MenuTextElement, ITranslatable
{
    protected const string defaultLabelSuffix = " : ";

    public string label = "";
    public UISelectableHideStyle uiSelectableHideStyle;

    private bool _hasWarned;

    protected MenuOptionElement()
    {
        isClickable = true;
        anchor = TextAlign.Left;
    }

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        _hasWarned = false;
    }

    public override void OverrideLabel(string newLabel, int newLineID = -1)
    {
        label = newLabel;
        lineID = newLineID;
        ClearCache();
        parentMenu?.Recalculate();
    }

    public override string GetLabel(int slot, int languageNumber) => TranslateLabel(languageNumber);

    public virtual string GetTranslatableString(int index) => label;

    public virtual int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.MenuElement;

    protected override string GetLabelToTranslate() => label;

    protected override void AutoSize() => AutoSizeToLabel(GetLabel(0, Options.GetLanguage()));

    /// <summary>True once each time the menu is on: values are read every frame, and a fault must not flood the log.</summary>
    protected bool ShouldWarn()
    {
        bool shouldWarn = !_hasWarned;
        _hasWarned = true;
        return shouldWarn;
    }

    /// <summary>Reports a change that the player made to the widget's value as a click.</summary>
    protected void OnWidgetChanged<T>(T value)
    {
        if (parentMenu is not null)
            ProcessClickUI(parentMenu, 0, MouseState.SingleClick);
    }

    /// <summary>Links a widget with a value and, if asked, listens to its changes.</summary>
    protected TWidget? LinkValueWidget<TWidget, TValue>(Menu menu, Canvas canvas, TWidget? oldWidget, bool addEventListeners)
        where TWidget : UiValue<TValue>
    {
        parentMenu = menu;
        TWidget? widget = LinkUIElement(canvas, oldWidget);
        if (widget.Alive() && addEventListeners)
        {
            oldWidget?.Changed -= OnWidgetChanged;
            widget.Changed += OnWidgetChanged;
            CreateHoverSoundHandler(widget, menu);
        }
        return widget;
    }
}
