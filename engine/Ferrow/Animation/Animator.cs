namespace Ferrow;

public class Animator : Component
{
    public AnimatorController? Controller { get => throw null!; set => throw null!; }
    public float Speed { get => throw null!; set => throw null!; }
    public bool UsesRealTime { get => throw null!; set => throw null!; }
    public bool MovesRoot { get => throw null!; set => throw null!; }
    public void Play(string state, int layer = 0) => throw null!;
    public void Play(string state, int layer, float time) => throw null!;
    public void Play(int hash, int layer, float time) => throw null!;
    public void Blend(string state, float share, int layer = 0, float time = 0) => throw null!;
    public void Advance(float seconds) => throw null!;
    public bool Has(string state, int layer = 0) => throw null!;
    public static int Hash(string state) => throw null!;
    public AnimatorState Current(int layer = 0) => throw null!;
    public AnimatorState? Next(int layer = 0) => throw null!;
    public IReadOnlyList<AnimatorParameter> Parameters { get => throw null!; }
    public AnimatorParameter? Find(string parameter) => throw null!;
    public int LayerCount { get => throw null!; }
    public float GetWeight(int layer) => throw null!;
    public void SetWeight(int layer, float weight) => throw null!;
}
