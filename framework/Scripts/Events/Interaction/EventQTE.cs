/*
 * Runs the action list at one stage of a quick-time event, chosen by qteCondition. The type, input
 * name and duration are not handed on, since GetParameterReferences is not overridden.
 */
namespace TLW;

/// <summary>A quick-time event begins, is won or is lost.</summary>
public class EventQTE : EventBase
{
    public QteCondition qteCondition;

    /// <summary>
    /// The name is built from the enum member, so Win gives "OnQTEWin"; renaming a member changes
    /// the name.
    /// </summary>
    public override string EventName => $"OnQTE{qteCondition}";

    public override void Register()
    {
        EventManager.OnQTEBegin += OnQTEBegin;
        EventManager.OnQTEWin += OnQTEWin;
        EventManager.OnQTELose += OnQTELose;
    }

    public override void Unregister()
    {
        EventManager.OnQTEBegin -= OnQTEBegin;
        EventManager.OnQTEWin -= OnQTEWin;
        EventManager.OnQTELose -= OnQTELose;
    }

    private void OnQTEBegin(QTEType type, string inputName, float duration)
    {
        if (qteCondition == QteCondition.Begin)
            Run();
    }

    private void OnQTEWin(QTEType type)
    {
        if (qteCondition == QteCondition.Win)
            Run();
    }

    private void OnQTELose(QTEType type)
    {
        if (qteCondition == QteCondition.Lose)
            Run();
    }

    public enum QteCondition
    {
        Begin,
        Win,
        Lose,
    }
}
