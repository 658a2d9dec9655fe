/*
 * Shows a number as a bar or block, or through a linked canvas slider, and lets the player change
 * it. PreDisplay reads the current value into amount and _visualAmount through CalculateValue.
 * Pointer, widget and keys go the other way: they yield a position, which UpdateValue turns into
 * an amount and writes to the volume or variable. For a drawn slider _visualAmount is a fraction
 * and amount lies on the scale of minValue and maxValue; with a living widget both hold the
 * widget's value.
 */
namespace TLW;

/// <summary>Sets a number between two bounds: a volume, a float variable, or the designer's own.</summary>
public class MenuSlider : MenuOptionElement
{
    /// <summary>A held key moves a stepped slider from end to end in this time.</summary>
    private const float SecondsPerSweep = 1.5f;

    /// <summary>
    /// For a CustomScript slider this field is itself the store. The other types overwrite it in
    /// each PreDisplay.
    /// </summary>
    public float amount = 1;
    public float minValue;
    public float maxValue = 1;
    public Texture? sliderTexture;
    public SliderDisplayType sliderDisplayType;
    public SliderOrientation sliderOrientation;
    public TLW_SliderType sliderType = TLW_SliderType.CustomScript;

    /// <summary>The moveable block, in fractions of the element's size.</summary>
    public Vector2 blockSize = new(0.05f, 1);

    /// <summary>A horizontal bar takes the whole element instead of its right half.</summary>
    public bool useFullWidth;
    /// <summary>
    /// A negative ID means that no variable is linked, and gives no warning.
    /// </summary>
    public int varID;

    /// <summary>0 for a continuous slider.</summary>
    public int numberOfSteps;
    /// <summary>
    /// Not started again while it is still running, as a drag can change the value in many frames.
    /// </summary>
    public ActionListAsset? actionListOnChange;

    private UiText? _uiText;
    private string _fullText = "";
    /// <summary>
    /// Holds the moment of the last step, not a duration. Negative infinity makes the wait look
    /// long over, so the first key press acts at once.
    /// </summary>
    private float _timeSinceStepChange = float.NegativeInfinity;

    /// <summary>The bar's position from 0 to 1; for a canvas slider the widget's value, as the widget has its own bounds.</summary>
    private float _visualAmount;

    public MenuSlider() => label = "Slider";

    public UiSlider? uiSlider { get; private set; }

    protected override Component? Widget => uiSlider;

    private bool IsHorizontal => sliderOrientation == SliderOrientation.Horizontal;

    /// <summary>
    /// An element at X 100 with a width of 200 has its bar at X 200 with a width of 100; the left
    /// half is left to the label.
    /// </summary>
    private Rect BarArea =>
        IsHorizontal && !useFullWidth
            ? relativeRect with
            {
                X = relativeRect.X + relativeRect.Width / 2,
                Width = relativeRect.Width / 2,
            }
            : relativeRect;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true)
    {
        // Also sets parentMenu, without which OnWidgetChanged ignores the widget's changes.
        uiSlider = LinkValueWidget<UiSlider, float>(menu, canvas, uiSlider, addEventListeners);
        _uiText = LinkChild(uiSlider, _uiText);
        SetUIInteractableState(true);
    }

    public override void SetUIInteractableState(bool state) => base.SetUIInteractableState(state && isClickable);

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        // Comes first, as the widget below is set from the _visualAmount found here.
        CalculateValue();
        _fullText = TaleGame.ConvertTokens(TranslateLabel(languageNumber), languageNumber);
        if (!uiSlider.Alive())
            return;
        _uiText.OrNull()?.Text = _fullText;
        // A change reported from here would come back through OnWidgetChanged as a click by the
        // player, hence the quiet setter.
        if (uiSlider.Value != _visualAmount)
            uiSlider.SetQuietly(_visualAmount);
        UpdateUISelectable(uiSlider, uiSelectableHideStyle);
        // Comes after UpdateUISelectable and can only switch the widget off, never on.
        uiSlider.IsInteractable &= isClickable;
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        DrawText(relativeRect, _fullText, style, zoom);
        DrawTexture(sliderTexture, GetFilledArea(), zoom);
    }

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (!menu.IsClickable())
            return false;
        // Without a position the value stays, but the click is still handled below.
        if (ReadPosition(menu) is float position)
            UpdateValue(position);
        // Called after UpdateValue, so that the custom handler finds the new amount.
        if (sliderType == TLW_SliderType.CustomScript)
            MenuSystem.OnElementClick(menu, this, slot, (int)mouseState);
        return base.ProcessClick(menu, slot, mouseState);
    }

    public override bool ProcessContinuousClick(Menu menu, MouseState mouseState)
    {
        if (KickStarter.stateHandler.IsInCutscene())
            return false;

        // Setting a volume writes the options to storage, so a pointer held still must not set it in every frame.
        if (ReadPosition(menu) is not float position || Maths.Same(position, _visualAmount))
            return true;
        UpdateValue(position);
        PlaySound(clickSound);
        if (sliderType == TLW_SliderType.CustomScript)
            MenuSystem.OnElementClick(menu, this, 0, (int)mouseState);
        return true;
    }

    /// <summary>Moves the slider by a held key. False for a direction across the slider, which moves the selection instead.</summary>
    public bool KeyboardControl(Vector2 direction)
    {
        // Only the direction counts, not how far a stick is pushed.
        int sign = Math.Sign(IsHorizontal ? direction.X : direction.Y);
        if (sign == 0)
            return false;

        // A continuous slider moves by the frame's real time, so a held key takes one second from
        // end to end.
        float step = numberOfSteps > 0 ? 1f / numberOfSteps : Time.RealDelta;
        // Ten steps give a step of 0.1 and a wait of 0.15 seconds, hence 1.5 seconds for the whole
        // bar. A key held during the wait still counts as handled.
        if (numberOfSteps > 0 && Time.RealNow - _timeSinceStepChange < step * SecondsPerSweep)
            return true;
        _timeSinceStepChange = Time.RealNow;
        PlaySound(clickSound);
        UpdateValue(Snap(_visualAmount + sign * step));
        return true;
    }

    protected override void AutoSize()
    {
        base.AutoSize();

        // The label has only the half that the bar leaves free.
        if (IsHorizontal && !useFullWidth && label.Length > 0)
            slotSize.X *= 2;
    }

    /// <summary>The position that the widget or the pointer asks for; null when the pointer has no say.</summary>
    private float? ReadPosition(Menu menu)
    {
        if (uiSlider.Alive())
            return uiSlider.Value;
        if (MenuNavigationInput.ReplacesPointer)
            return null;

        Rect bar = menu.GetRectAbsolute(BarArea.Moved(dragOffset));
        // An empty bar would cause a division by zero below.
        if (bar.Width <= 0 || bar.Height <= 0)
            return null;
        Vector2 fraction = (MenuSpace.Pointer - bar.Corner) / bar.Size;
        // Y grows downwards while a vertical slider grows upwards, hence the reversal: a pointer a
        // quarter of the way down gives 0.75. On a horizontal bar from 200 to 300, a pointer at
        // 230 gives 0.3.
        return Snap(IsHorizontal ? fraction.X : 1 - fraction.Y);
    }

    /// <summary>Half steps round to the even step.</summary>
    private float Snap(float position)
    {
        position = Math.Clamp(position, 0, 1);
        // With 4 steps, 0.6 becomes 2.4, rounds to 2 and gives 0.5. The halves 0.125 and 0.375 go
        // to 0 and 0.5.
        return numberOfSteps > 0 ? MathF.Round(position * numberOfSteps) / numberOfSteps : position;
    }

    private Rect GetFilledArea()
    {
        Rect bar = BarArea;
        // A custom amount can lie outside its bounds, and the drawing must not leave the bar.
        float position = Math.Clamp(_visualAmount, 0, 1);
        if (sliderDisplayType == SliderDisplayType.MoveableBlock)
        {
            Vector2 size = blockSize * relativeRect.Size;
            Vector2 place = IsHorizontal ? new Vector2(position, 0.5f) : new Vector2(0.5f, 1 - position);
            // The block is sized by the whole element but travels only the bar's length less its
            // own, so it stays inside. A block 10 wide on a bar of 100 starts at 45 for position
            // 0.5.
            return Rect.At(bar.Corner + (bar.Size - size) * place, size);
        }
        // A vertical bar fills from the bottom: at a height of 100 and position 0.25, the filled
        // part starts 75 down and is 25 high.
        return IsHorizontal
            ? bar with
            {
                Width = bar.Width * position,
            }
            : bar with
            {
                Y = bar.Y + bar.Height * (1 - position),
                Height = bar.Height * position,
            };
    }

    private void CalculateValue()
    {
        // Read anew each time, so that a change made elsewhere in the game shows up here.
        amount = sliderType switch
        {
            TLW_SliderType.Speech => Options.GetSpeechVolume(),
            TLW_SliderType.Music => Options.GetMusicVolume(),
            TLW_SliderType.SFX => Options.GetSFXVolume(),
            TLW_SliderType.FloatVariable => ReadVariable(),
            _ => amount,
        };
        // Bounds of 0 and 10 turn an amount of 4 into 0.4. Equal bounds give 0, as there is no
        // range to divide by.
        if (uiSlider.Alive())
            _visualAmount = amount;
        else
            _visualAmount = maxValue == minValue ? 0 : (amount - minValue) / (maxValue - minValue);
    }

    private float ReadVariable()
    {
        if (GetLinkedVariable() is not { } variable)
            return amount;
        // The bounds are sorted because Math.Clamp throws when the lower one is greater, and
        // minValue may exceed maxValue to reverse the slider.
        float value = Math.Clamp(variable.FloatValue, Math.Min(minValue, maxValue), Math.Max(minValue, maxValue));
        // Showing the slider can thus change the game's variable: with bounds of 0 and 10, a value
        // of 14 is written back as 10.
        if (value != variable.FloatValue)
            variable.FloatValue = value;
        return value;
    }

    private GVar? GetLinkedVariable()
    {
        GVar? variable = varID >= 0 ? GlobalVariables.GetVariable(varID) : null;
        if (variable is { type: VariableType.Float })
            return variable;
        // ShouldWarn comes last because it uses up the one warning; a negative ID must not do
        // that.
        if (varID >= 0 && ShouldWarn())
        {
            TLWDebug.LogWarning(
                variable == null
                    ? $"Slider {label} is referencing Gloval Variable {varID}, which does not exist."
                    : $"Cannot link MenuSlider {title} to Variable {varID} as it is not a Float."
            );
        }
        return null;
    }

    private void UpdateValue(float position)
    {
        _visualAmount = position;
        // The reverse of CalculateValue. Reversed bounds work as well: from 10 to 0, position 0.25
        // gives 7.5.
        amount = uiSlider.Alive() ? position : minValue + position * (maxValue - minValue);
        switch (sliderType)
        {
            case TLW_SliderType.Speech:
                Options.SetSpeechVolume(amount);
                break;
            case TLW_SliderType.Music:
                Options.SetMusicVolume(amount);
                break;
            case TLW_SliderType.SFX:
                Options.SetSFXVolume(amount);
                break;
            // Without a usable variable nothing is written, and amount alone keeps the new value.
            case TLW_SliderType.FloatVariable when GetLinkedVariable() != null:
                GlobalVariables.SetFloatValue(varID, amount);
                break;
        }
        if (actionListOnChange.Alive() && !KickStarter.actionListAssetManager.IsListRunning(actionListOnChange))
            TaleGame.RunActionListAsset(actionListOnChange);
    }
}

public enum TLW_SliderType
{
    Speech,
    Music,
    SFX,
    /// <summary>
    /// Has no case in UpdateValue: the value stays in amount, and clicks are passed to
    /// MenuSystem.OnElementClick.
    /// </summary>
    CustomScript,
    FloatVariable,
}

public enum SliderDisplayType
{
    FillBar,
    MoveableBlock,
}

public enum SliderOrientation
{
    Horizontal,
    Vertical,
}
