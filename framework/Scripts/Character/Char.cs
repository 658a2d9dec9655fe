namespace TLW;

/// <summary>Somebody who walks, talks and is animated.</summary>
public class Char : Component
{
    public virtual bool IsPlayer => false;

    public Vector3 TransformForward => Transform.Forward;
    public Vector3 TransformRight => Transform.Right;

    public string GetName(int languageNumber = 0) => Name;
    public void Halt(bool forceStop = false) { }
    public virtual void _Update() { }
    public virtual void _LateUpdate() { }
    public virtual void _FixedUpdate() { }

    public AnimEngine? GetAnimEngine() => throw new NotImplementedException();
    public void SetSorting(int order) => throw new NotImplementedException();
    public void SetSorting(string layer) => throw new NotImplementedException();
    public void ReleaseSorting() => throw new NotImplementedException();
}
