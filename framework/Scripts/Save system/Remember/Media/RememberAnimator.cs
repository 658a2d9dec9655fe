/*
 * Packs an animator into four texts and plays them back in a coroutine. Parameters, weights and
 * states are matched by position and not by name, so reordering a controller's parameters or
 * layers gives older saves a different meaning. ValueText and SetValue are the two halves of one
 * format, as are StateText and PlayState, and each pair must change together. The default values
 * take the same way in through SetValue when the scene starts.
 */
using System.Collections;

namespace TLW;

/// <summary>Saves an animator's parameters, layer weights and states, and optionally its controller.</summary>
public class RememberAnimator : Remember
{
    public bool saveController;

    /// <summary>Applies <see cref="defaultAnimParameters"/> when the scene starts.</summary>
    public bool setDefaultParameterValues;

    /// <summary>One entry for each of the controller's parameters, in its order.</summary>
    public List<DefaultAnimParameter> defaultAnimParameters = [];

    private Animator? Animator => GameObject.Get<Animator>();

    public override string SaveData()
    {
        if (Animator is not { } animator)
            return "";

        IEnumerable<int> layers = Enumerable.Range(0, animator.LayerCount);
        // If a layer has a next state, that one is saved in place of the current one, so a restore
        // goes straight to the state being entered and not back into the transition.
        return Write(
            new AnimatorData
            {
                controllerID = saveController ? AssetLoader.GetAssetInstanceID(animator.Controller) : "",
                parameterData = ListText(animator.Parameters.Select(ValueText)),

                // The base layer always has full weight.
                layerWeightData = ListText(layers.Skip(1).Select(layer => SaveText.Of(animator.GetWeight(layer)))),
                stateData = ListText(layers.Select(layer => StateText(animator.Next(layer) ?? animator.Current(layer)))),
            }
        );
    }

    public override IEnumerator LoadDataCo(string stringData)
    {
        if (Animator is not { } animator || Read<AnimatorData>(stringData) is not { } data)
            yield break;

        // The controller comes first because the parameters and layers used below are those of the
        // controller in place, and the saved lists were written for the saved one.
        if (saveController)
            yield return AssetLoader.Restore(animator.Controller, data.controllerID, controller =>
                animator.Controller = controller
            );

        // Three parameters give a text such as "1|0|5|", which splits into four entries, the last
        // one empty. Zip stops at the shorter side, so that entry is dropped and parameters
        // without a saved value stay as they are.
        foreach ((AnimatorParameter parameter, string text) in animator.Parameters.Zip(data.parameterData.Split('|')))
            SetValue(parameter, text);

        // The base layer was left out when saving, so entry 0 belongs to layer 1: "0.5|1|" gives
        // layer 1 a weight of 0.5 and layer 2 a weight of 1. The empty entry after the last bar is
        // no number and is skipped.
        foreach ((int index, string text) in data.layerWeightData.Split('|').Index())
        {
            if (SaveText.TryFloat(text, out float weight))
                animator.SetWeight(index + 1, weight);
        }

        // Take drops the empty entry after the last bar, and also states of layers that the
        // present controller lacks.
        foreach ((int layer, string text) in data.stateData.Split('|').Take(animator.LayerCount).Index())
            PlayState(animator, layer, text);
    }

    protected override void OnInitialiseScene()
    {
        if (!setDefaultParameterValues || Animator is not { } animator)
            return;

        // Paired by order, so surplus entries on either side are ignored. A boolean goes through
        // intValue: 1 becomes "1" and is true, while 0 or 2 is false.
        foreach ((AnimatorParameter parameter, DefaultAnimParameter value) in animator.Parameters.Zip(defaultAnimParameters))
            SetValue(
                parameter,
                parameter.Kind == ParameterKind.Float ? SaveText.Of(value.floatValue) : SaveText.Of(value.intValue)
            );
    }

    /// <summary>
    /// Ends every entry with a bar, the last one too, so readers have to expect one empty entry
    /// more after splitting.
    /// </summary>
    private static string ListText(IEnumerable<string> entries) => string.Concat(entries.Select(entry => entry + "|"));

    private static string ValueText(AnimatorParameter parameter) =>
        parameter.Kind switch
        {
            ParameterKind.Float => SaveText.Of(parameter.Float),
            ParameterKind.Int => SaveText.Of(parameter.Int),
            ParameterKind.Bool when parameter.Bool => "1",
            _ => "0",
        };

    /// <summary>
    /// Text that does not parse for the parameter's kind changes nothing, and neither does a
    /// parameter that is not a float, an integer or a boolean.
    /// </summary>
    private static void SetValue(AnimatorParameter parameter, string text)
    {
        if (parameter.Kind == ParameterKind.Float && SaveText.TryFloat(text, out float number))
            parameter.Float = number;
        else if (parameter.Kind == ParameterKind.Int && SaveText.TryInt(text, out int wholeNumber))
            parameter.Int = wholeNumber;
        else if (parameter.Kind == ParameterKind.Bool && text.Length > 0)
            parameter.Bool = text == "1";
    }

    /// <summary>
    /// Time is counted in lengths of the state. At 2.25 a looping state is saved as 0.25, its place
    /// in the current round, and one that does not loop as 1, its end.
    /// </summary>
    private static string StateText(AnimatorState state)
    {
        float time = state.Time;
        if (time > 1)
            time = state.IsLooping ? time % 1 : 1;
        return $"{SaveText.Of(state.Hash)},{SaveText.Of(time)}";
    }

    /// <summary>
    /// Expects exactly two parts, such as "123,0.25" for hash 123 at a quarter of its length;
    /// anything else leaves the layer alone.
    /// </summary>
    private static void PlayState(Animator animator, int layer, string text)
    {
        // Hash 0 is a layer that was in no state.
        if (
            text.Split(',') is [var hashText, var timeText]
            && SaveText.Int(hashText) is not 0 and int hash
            && SaveText.TryFloat(timeText, out float time)
        )
            animator.Play(hash, layer, time);
    }
}

/// <summary>The start value of one animator parameter; a boolean is true for an <see cref="intValue"/> of 1.</summary>
public class DefaultAnimParameter
{
    public int intValue;
    public float floatValue;
}
