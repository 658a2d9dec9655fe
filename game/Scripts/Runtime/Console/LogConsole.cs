namespace Veskar;

/// <summary>The in-game log console: a window that shows the latest lines of the engine's log.</summary>
public sealed class LogConsole : Component
{
    private const int MaxLines = 200;
    private const int MaxLineLength = 2000;

    /// <summary>Its object is inactive, and the group not interactable, while the console is hidden.</summary>
    public CanvasGroup? window;
    public UiText? logText;
    public UiScrollView? scrollView;
    public Color warningColor = new(1, 0.8f, 0.3f);
    public Color errorColor = new(1, 0.45f, 0.4f);

    private readonly Queue<LogLine> _lines = [];
    private bool _isTextStale;

    public bool IsWindowVisible => window is { IsInteractable: true, GameObject.IsActiveInScene: true };

    public override void OnWake()
    {
        foreach (LogLine line in Log.Lines)
            Append(line);
        Log.Written += Append;
        HideWindow();
    }

    public override void OnDisable() => HideWindow();

    public override void OnDestroy() => Log.Written -= Append;

    public override void OnLate()
    {
        if (!_isTextStale || !IsWindowVisible)
            return;
        _isTextStale = false;
        logText?.Text = string.Join('\n', _lines.Select(Format));
        scrollView?.Position = Vector2.Zero;
    }

    public void ShowWindow() => SetWindowVisible(true);

    public void HideWindow() => SetWindowVisible(false);

    public void ClearLogs()
    {
        _lines.Clear();
        _isTextStale = true;
    }

    private static string Colored(string text, Color color) =>
        $"<color=#{(int)(color.R * 255):X2}{(int)(color.G * 255):X2}{(int)(color.B * 255):X2}>{text}</color>";

    private void SetWindowVisible(bool isVisible)
    {
        window?.IsInteractable = isVisible;
        window?.GameObject.IsActive = isVisible;
    }

    private void Append(LogLine line)
    {
        if (_lines.Count == MaxLines)
            _lines.Dequeue();
        _lines.Enqueue(line);
        _isTextStale = true;
    }

    private string Format(LogLine line)
    {
        // The end is kept: of the action log, which is written as one line, that is the part of interest.
        string text =
            line.Text.Length > MaxLineLength && line.Kind == LogKind.Info ? "…" + line.Text[^MaxLineLength..] : line.Text;
        return line.Kind switch
        {
            LogKind.Info => text,
            LogKind.Warning => Colored(text, warningColor),
            _ => Colored(text, errorColor),
        };
    }
}
