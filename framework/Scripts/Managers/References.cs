namespace TLW;

/// <summary>Names the game's managers. Found as "References" among the game's resources.</summary>
public class References : ManagerSet { }
