namespace TLW;

/// <summary>A scene's action list that only runs when something asks for it.</summary>
public class Cutscene : ActionList { }
