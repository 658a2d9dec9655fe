/*
 * RememberSceneItem adds no members to Remember, so its behaviour is entirely inherited.
 */
#pragma warning disable CA1050
using TLW;

public class RememberSceneItem : Remember;
