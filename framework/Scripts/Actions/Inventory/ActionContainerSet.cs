/*
 * Changes the contents of a container in Run, and works out in Skip how much of that change still
 * has to be made. Both use Change, which adds, deletes or transfers; a transfer to another
 * container also leaves a Delivery in ResultOfRun. Skip combines that record with HasPlayed and
 * with whether either container was spawned by the cutscene, so that items are neither doubled nor
 * lost. AssignValues must come first, because it resolves the containers and converts
 * transferToPlayer.
 */
namespace TLW;

/// <summary>Adds items to a container, or removes them from it and optionally moves them elsewhere.</summary>
public class ActionContainerSet : Action
{
    public enum ContainerAction
    {
        Add,
        Remove,
        RemoveAll,
    }

    public enum ContainerTransfer
    {
        DoNotTransfer,
        TransferToPlayer,
        TransferToOtherContainer,
    }

    public ContainerAction containerAction;
    public bool useActive; // the container that is open
    public Container? container;
    public int constantID;
    public int parameterID = -1;

    public int invID;
    public int invParameterID = -1;
    public bool setAmount;
    public int amount = 1;
    public int amountParameterID = -1;
    /// <summary>
    /// Read only when containerAction is Remove. It takes all of invID and ignores the amount.
    /// </summary>
    public bool removeAllInstances;

    public ContainerTransfer containerTransfer;
    public Container? transferContainer;
    public int transferContainerConstantID;
    public int transferContainerParameterID = -1;
    public bool transferToPlayer; // legacy form of containerTransfer

    private Container? _runtimeContainer;
    private Container? _runtimeTransferContainer;

    public override ActionCategory Category => ActionCategory.Container;
    public override string Title => "Add or remove";
    public override string Description => "Adds items to a container or removes them from it.";
    /// <summary>
    /// When the cutscene spawned neither container, the effect of the run is still in place, and
    /// repeating the action would change the contents twice.
    /// </summary>
    public override bool RepeatsWhenSkipped => IsSpawnedByCutscene(_runtimeContainer) || IsReceiverSpawned;

    private bool IsReceiverSpawned =>
        containerTransfer == ContainerTransfer.TransferToOtherContainer && IsSpawnedByCutscene(_runtimeTransferContainer);

    /// <param name="containerToModify">Null means the container that is open.</param>
    public static ActionContainerSet CreateNew_Add(Container? containerToModify, int itemIDToAdd, int instancesToAdd = 1) =>
        Create(ContainerAction.Add, containerToModify, itemIDToAdd, instancesToAdd, false);

    public static ActionContainerSet CreateNew_Remove(
        Container? containerToModify,
        int itemIDToRemove,
        int instancesToRemove = 1,
        bool transferToPlayer = false
    ) => Create(ContainerAction.Remove, containerToModify, itemIDToRemove, instancesToRemove, transferToPlayer);

    /// <summary>
    /// Item ID 0 and amount 1 only fill the arguments. RemoveAll acts on the whole collection and
    /// reads neither.
    /// </summary>
    public static ActionContainerSet CreateNew_RemoveAll(Container? containerToModify, bool transferToPlayer = false) =>
        Create(ContainerAction.RemoveAll, containerToModify, 0, 1, transferToPlayer);

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        invID = AssignInvItemID(parameters, invParameterID, invID);
        amount = AssignInteger(parameters, amountParameterID, amount);
        _runtimeContainer = useActive
            ? KickStarter.playerInput.activeContainer
            : AssignFile(parameters, parameterID, constantID, container);
        // Adding has no receiver, so the transfer settings are left alone.
        if (containerAction == ContainerAction.Add)
            return;

        // Converted once and then cleared, so that the next call does not overwrite a
        // containerTransfer that was set in the meantime.
        if (transferToPlayer)
        {
            containerTransfer = ContainerTransfer.TransferToPlayer;
            transferToPlayer = false;
        }
        if (containerTransfer == ContainerTransfer.TransferToOtherContainer)
            _runtimeTransferContainer = AssignFile(
                parameters,
                transferContainerParameterID,
                transferContainerConstantID,
                transferContainer
            );
    }

    public override float Run()
    {
        Change(isDelivered: false);
        return 0;
    }

    /// <summary>
    /// What has been taken out of a container that is spawned again is with its receiver already. A receiver that is spawned again
    /// has lost what it was given.
    /// </summary>
    public override void Skip()
    {
        // If the source was not spawned by the cutscene, it has already lost the items, and only a
        // new receiver may need them. Otherwise Change runs on the source. After an earlier run
        // whose receiver still exists, the items are only deleted from the source. If the action
        // has not played, or the receiver was spawned again too, the full transfer is made.
        if (HasPlayed && ResultOfRun is Delivery delivery && !IsSpawnedByCutscene(_runtimeContainer))
            GiveAgain(delivery);
        else
            Change(isDelivered: HasPlayed && !IsReceiverSpawned);
    }

    /// <summary>
    /// A null container sets useActive. setAmount is switched on because Change would otherwise
    /// ignore the given amount.
    /// </summary>
    private static ActionContainerSet Create(
        ContainerAction action,
        Container? container,
        int itemID,
        int amount,
        bool transferToPlayer
    ) =>
        new()
        {
            containerAction = action,
            container = container,
            useActive = container == null,
            invID = itemID,
            setAmount = true,
            amount = amount,
            containerTransfer = transferToPlayer ? ContainerTransfer.TransferToPlayer : ContainerTransfer.DoNotTransfer,
        };

    /// <summary>
    /// isDelivered means that the receiver already has the items, which turns a transfer into a
    /// deletion. Adding is tested first and ignores it.
    /// </summary>
    private void Change(bool isDelivered)
    {
        if (!_runtimeContainer.Alive())
            return;

        // With setAmount false one unit is used, even if amount is 5.
        int units = setAmount ? amount : 1;
        if (containerAction == ContainerAction.Add)
            _runtimeContainer.Add(invID, units);
        else if (containerTransfer == ContainerTransfer.DoNotTransfer || isDelivered)
            Delete(_runtimeContainer.InvCollection, units);
        else if (containerTransfer == ContainerTransfer.TransferToPlayer)
            Transfer(_runtimeContainer.InvCollection, KickStarter.runtimeInventory.PlayerInvCollection, units);
        else if (_runtimeTransferContainer.Alive())
            TransferTo(_runtimeTransferContainer, _runtimeContainer.InvCollection, units);
    }

    /// <summary>
    /// RemoveAll is tested before removeAllInstances, in the same order as in Transfer, so deleting
    /// and transferring pick the same items for the same settings.
    /// </summary>
    private void Delete(InvCollection items, int units)
    {
        if (containerAction == ContainerAction.RemoveAll)
            items.DeleteAll();
        else if (removeAllInstances)
            items.DeleteAllOfType(invID);
        else
            items.Delete(invID, units);
    }

    private void TransferTo(Container receiver, InvCollection from, int units)
    {
        // The array holds on to the source's own stack objects, so that their counts can be read
        // again after the transfer, even if the collection drops some of them.
        InvInstance[] stacks = [.. from.Stacks];
        // Copies preserve the counts from before the transfer, which changes the originals.
        InvInstance[] given = [.. stacks.Select(static stack => new InvInstance(stack))];
        Transfer(from, receiver.InvCollection, units);
        // The count before minus the count after is what was moved: a stack of 5 that is left with
        // 2 has given 3. This relies on the transfer lowering the count on the source's own stack
        // objects.
        for (int i = 0; i < stacks.Length; i++)
            given[i].Count -= stacks[i].count;
        ResultOfRun = new Delivery(receiver, given);
    }

    private void GiveAgain(Delivery delivery)
    {
        // The same receiver still has its items, and giving them again would double them.
        if (!_runtimeTransferContainer.Alive() || delivery.Receiver == _runtimeTransferContainer)
            return;
        // The receiver gets copies, so later changes to its stacks do not alter the recorded
        // counts.
        foreach (InvInstance stack in delivery.Items)
            _runtimeTransferContainer.Add(new InvInstance(stack));
        // Names the new receiver in the record, so that another skip with the same container gives
        // it nothing more.
        ResultOfRun = delivery with { Receiver = _runtimeTransferContainer };
    }

    private void Transfer(InvCollection from, InvCollection to, int units)
    {
        if (containerAction == ContainerAction.RemoveAll)
            to.TransferAll(from);
        else if (removeAllInstances)
            to.Transfer(invID, from);
        else
            to.Transfer(invID, from, units);
    }

    /// <summary>What a container has been given. A skip gives it again only to the one that is spawned in its place.</summary>
    private sealed record Delivery(Container Receiver, InvInstance[] Items);
}
