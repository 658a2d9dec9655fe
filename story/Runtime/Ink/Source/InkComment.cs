namespace Corvel;

/// <summary>A structured comment with which the story's source describes a hotspot, an item or an objective to design-time tools.</summary>
public abstract class InkComment;
