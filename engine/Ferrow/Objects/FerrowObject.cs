namespace Ferrow;

/// <summary>Base of everything the engine keeps track of: scene objects, their components, and assets.</summary>
public abstract class FerrowObject
{
    private string _name = "";
    private int _instanceId;

    /// <summary>The object's name; a component answers with its object's.</summary>
    public virtual string Name
    {
        get => _name;
        set => _name = value ?? "";
    }

    /// <summary>A random positive ID, generated on first use; saved games may store it.</summary>
    public int InstanceId
    {
        get
        {
            if (_instanceId == 0)
                _instanceId = Random.Shared.Next(1, int.MaxValue);
            return _instanceId;
        }
    }

    /// <summary>True once the object has been destroyed; its members can still be read.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>Destroys the object at the next clean-up, or at the first one after a delay in seconds of game time.</summary>
    public void Destroy(float after = 0) => GameRun.Current.World.DestroyLater(this, after);

    /// <summary>Destroys the object immediately.</summary>
    public void DestroyNow()
    {
        if (!IsDestroyed)
            Dismantle();
    }

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Marks the object as destroyed; overrides release their own references first.</summary>
    internal virtual void Dismantle() => IsDestroyed = true;
}
