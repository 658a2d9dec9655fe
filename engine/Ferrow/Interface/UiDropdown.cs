namespace Ferrow;

/// <summary>
/// A dropdown list. Its child "Label" shows the chosen option. A click opens its child "List", whose child "Option", a button
/// with a text, is copied for each option; without a list, a click cycles to the next option.
/// </summary>
public class UiDropdown : UiValue<int>
{
    /// <summary>An open list lies over everything on its canvas.</summary>
    private const int ListOrder = 1000;

    private readonly List<GameObject> _open = [];
    private string? _shownOption;

    /// <summary>The texts to choose from; the value is an index into them.</summary>
    public List<string> Options { get; } = [];

    private Transform? List => Transform.Find("List");

    private string ChosenOption => Value >= 0 && Value < Options.Count ? Options[Value] : "";

    /// <summary>Updates the label after <see cref="Options"/> has changed, which raises no event.</summary>
    internal void Settle()
    {
        if (ChosenOption != _shownOption)
            ShowValue();
    }

    /// <summary>Shows the options; the chosen one is selected.</summary>
    internal void Open()
    {
        if (List is not { } list || list.Find("Option") is not { } template)
            return;
        // After a tap, which is pressed and released in one frame, another list has not been closed yet.
        GameRun.Current.Interface.OpenDropdown?.Close();
        Canvas canvas = list.GameObject.Get<Canvas>() ?? list.GameObject.Add<Canvas>();
        canvas.Order = ListOrder;
        template.GameObject.IsActive = false;
        for (int i = 0; i < Options.Count; i++)
        {
            int index = i;
            GameObject option = template.GameObject.Copy(list);
            option.IsActive = true;
            if (option.Get<UiText>(Scope.Children) is { } label)
                label.Text = Options[i];
            if (option.Get<UiButton>() is { } button)
                button.Clicked += () => Choose(index);
            _open.Add(option);
        }
        list.GameObject.IsActive = true;
        if (EventSystem.Current is { } events && _open.Count > 0)
            events.Selected = _open[Math.Clamp(Value, 0, _open.Count - 1)];
        GameRun.Current.Interface.OpenDropdown = this;
    }

    internal void Close()
    {
        if (GameRun.Current.Interface.OpenDropdown == this)
            GameRun.Current.Interface.OpenDropdown = null;
        foreach (GameObject option in _open)
            option.Destroy();
        _open.Clear();
        if (List is { } list)
            list.GameObject.IsActive = false;
    }

    /// <summary>Closes the list when the player has turned to something else.</summary>
    internal void CloseIfLeft()
    {
        GameObject? selected = EventSystem.Current?.Selected;
        if (selected?.Transform.IsUnder(Transform) != true)
            Close();
    }

    internal override void EngineClick()
    {
        if (_open.Count > 0)
            Close();
        else if (List is not null)
            Open();
        else if (Options.Count > 0)
            Value = (Value + 1) % Options.Count;
    }

    internal override void ShowValue()
    {
        _shownOption = ChosenOption;
        if (Transform.Find("Label")?.GameObject.Get<UiText>() is { } label)
            label.Text = _shownOption;
    }

    internal override void EngineDisable()
    {
        base.EngineDisable();
        if (_open.Count > 0)
            Close();
    }

    private void Choose(int option)
    {
        Value = option;
        Close();
        if (EventSystem.Current is { } events)
            events.Selected = GameObject;
    }
}
