namespace TLW;

/// <summary>Calls a method by name on every component of an object that has it.</summary>
public class ActionSendMessage : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public GameObject? linkedObject;
    public int constantID;
    public int parameterID = -1;
    public bool affectChildren;

    public MessageToSend messageToSend;
    public string customMessage = "";
    public int customMessageParameterID = -1;
    public bool sendValue;
    public int customValue;
    public int customValueParameterID = -1;

    /// <summary>A skip otherwise sends the message, even when it has played already; set this where its effect adds up.</summary>
    public bool ignoreWhenSkipping;

    private GameObject? _receiver;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Send message";
    public override string Description => "Calls a method by name on the components of an object.";

    /// <param name="messageName">May be left out by a caller that sets <see cref="messageToSend"/> afterwards.</param>
    public static ActionSendMessage CreateNew(
        GameObject receivingObject,
        string messageName = "",
        bool affectChildren = false,
        bool ignoreWhenSkipping = false
    ) =>
        new()
        {
            linkedObject = receivingObject,
            messageToSend = MessageToSend.Custom,
            customMessage = messageName,
            affectChildren = affectChildren,
            ignoreWhenSkipping = ignoreWhenSkipping,
        };

    public static ActionSendMessage CreateNew(
        GameObject receivingObject,
        string messageName,
        int parameterValue,
        bool affectChildren = false,
        bool ignoreWhenSkipping = false
    )
    {
        ActionSendMessage action = CreateNew(receivingObject, messageName, affectChildren, ignoreWhenSkipping);
        action.sendValue = true;
        action.customValue = parameterValue;
        return action;
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _receiver = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)?.GameObject
            : AssignFile(parameters, parameterID, constantID, linkedObject);
        customMessage = AssignString(parameters, customMessageParameterID, customMessage);
        customValue = AssignInteger(parameters, customValueParameterID, customValue);
    }

    public override float Run()
    {
        if (!_receiver.Alive())
            LogWarning("Cannot send message - no receiving object set!");
        else if (messageToSend == MessageToSend.Custom)
            _receiver.Send(customMessage, sendValue ? customValue : null, affectChildren);
        else
            _receiver.Send(messageToSend.ToString(), null, affectChildren);
        ResultOfRun = _receiver;
        return 0;
    }

    public override void Skip()
    {
        if (ignoreWhenSkipping)
            return;
        if (FindStartedList() is { } started)
            started.History.PlayerSwitch?.Skip();
        else
            Run();
    }

    /// <summary>Such a list has joined the skip queue by itself or cannot be skipped; starting it again would play it twice.</summary>
    private ActionList? FindStartedList() =>
        messageToSend == MessageToSend.Interact && ReferenceEquals(ResultOfRun, _receiver)
            ? _receiver.OrNull()?.Get<ActionList>(affectChildren ? Scope.Children : Scope.Self)
            : null;
}

/// <summary>The standard messages, each named like the method it calls.</summary>
public enum MessageToSend
{
    TurnOn,
    TurnOff,
    Interact,
    Kill,
    Custom,
}
