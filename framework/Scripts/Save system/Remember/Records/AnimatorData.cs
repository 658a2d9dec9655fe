namespace TLW;

/// <summary>An animator's controller, parameters, layer weights and states.</summary>
public class AnimatorData : RememberData
{
    public string controllerID = "";
    public string parameterData = "";
    public string layerWeightData = "";
    public string stateData = "";
}
