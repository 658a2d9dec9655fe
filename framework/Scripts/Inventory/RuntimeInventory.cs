namespace TLW;

/// <summary>What the player holds and has selected. Not built yet: taking and selecting items.</summary>
public class RuntimeInventory : Component
{
    public InvCollection PlayerInvCollection { get; private set; } = new();
    public InvInstance? SelectedInstance { get; private set; }

    public void OnInitPersistentEngine()
    {
        SetNull();
        PlayerInvCollection = new InvCollection();
    }

    public void OnInitialiseScene() => SetNull();

    public void SetNull() => SelectedInstance = null;

    public void RemoveRecipes() { }

    public void AssignPlayerInventory(InvCollection invCollection) => PlayerInvCollection = invCollection;

    public virtual void DrawSelectedInventoryCount() { }
}
