/*
 * Splits text such as "Hall:Lamp:42" into scene, object name and number, and throws an
 * InkObjectReferenceException at the first part that is wrong. In play the record is returned
 * without its component. A design-time check also finds the object if its scene is the current
 * one, and compares the number with the one stored in the object's ConstantID.
 */
using System.Globalization;

namespace Corvel;

/// <summary>A scene object named as "Scene:Object:123", which works while its scene is not open.</summary>
/// <param name="ComponentName">The name of the scene object.</param>
/// <param name="Component">Found only by a design-time check of the open scene.</param>
public sealed record ConstantIdData<T>(string SceneName, string ComponentName, int ConstantId, T? Component = null)
    where T : Component
{
    internal static ConstantIdData<T> Parse(string text, bool isInSpecialKnot)
    {
        // The text must have exactly three parts, so a colon inside the object's name makes it
        // invalid.
        if (text.Split(':') is not [var scene, var name, var number])
            throw new InkObjectReferenceException($"Invalid constant Id format: \"{text}\"");
        if (!SettingsResolver.CheckSceneExists(scene))
            throw new InkObjectReferenceException($"Constant Id scene \"{scene}\" not recognized");
        if (name.Length == 0)
            throw new InkObjectReferenceException($"Constant id component name \"{name}\" not recognized");
        if (!int.TryParse(number, CultureInfo.InvariantCulture, out int id))
            throw new InkObjectReferenceException($"Constant Id \"{number}\" not recognized");

        ConstantIdData<T> data = new(scene, name, id);
        if (App.IsPlaying)
            return data;
        if (scene == SettingsResolver.CurrentSceneName)
            return data with { Component = data.FindInOpenScene() };
        // The object's scene is not open here, so the number stays unchecked. A special knot may
        // still name it and gets a null Component; a line in any other knot fails.
        if (isInSpecialKnot)
            return data;
        throw new InkObjectReferenceException(
            "ConstantIdData must either be called from the scene in question from or a global knot (to guarantee that the constant id can be validated"
        );
    }

    private T FindInOpenScene()
    {
        T component = Find.Component<T>(ComponentName, throwOnFail: false) ?? throw Missing(typeof(T).Name);
        ConstantID found = component.GameObject.Get<ConstantID>() ?? throw Missing(nameof(ConstantID));
        // Finding the name is not enough: "Hall:Lamp:42" fails if the lamp's own number is 43.
        if (found.constantID == ConstantId)
            return component;
        throw new InkObjectReferenceException(
            $"Constant Id {ConstantId} does not match the one found on \"{ComponentName}\" ({found.constantID}) in scene \"{SceneName}\""
        );
    }

    private InkObjectReferenceException Missing(string type) =>
        new($"No {type} found on \"{ComponentName}\" when searching for constant id \"{ConstantId}\" in scene \"{SceneName}\"");
}
